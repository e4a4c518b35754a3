/*
 * Saves a stored order in four editions and checks that a receipt holding only a discount is sent
 * and counted as received. Each run opens order 5, runs the save action, confirms the question and
 * inspects the body that the fake server caught.
 */
import { expect, test, vi } from 'vitest'
import type { SaleOrder } from '@/api/types/sales'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '@/documents/testing'
import { bhOrder } from './bh/edition'
import type { OrderLine, SalesOrderEdition } from './edition'
import { textileOrder } from './textile/edition'
import { useOrderActions } from './useOrderActions'
import { useSalesOrder } from './useSalesOrder'
import { xbOrder } from './xb/edition'
import { zdOrder } from './zd/edition'

vi.mock('@/common/rights', () => ({ rightsOf: () => () => true, getFunction: () => true }))

const editions = { textile: textileOrder, zd: zdOrder, xb: xbOrder, bh: bhOrder }

test.each(Object.entries(editions))(
  '%s: a receipt with only a discount is booked, as the total says',
  async (_, edition) => {
    // The first receipt has no amount but a discount of 5, so it must stay; the second has neither
    // and must go.
    const receives = [{ receiveAmount: '', discount: 5 }, { receiveAmount: 0 }]
    const stored = { id: 5, status: 2, items: [{ totalPrice: 100 }], receives }
    const saves: SaleOrder[] = []
    fakeServer(({ path, data }) => {
      if (path.endsWith('/insertOrUpdate')) saves.push(data)
      if (path.includes('/saleOrder/')) return ok(stored)
      return ok(path.endsWith('hasDeployModel') ? false : [])
    })
    const { order, actions } = await inPage(
      () => {
        const page = useSalesOrder(edition as SalesOrderEdition<OrderLine, string>)
        const own = { editRemark() {}, shareSign() {}, outStock() {} }
        return { order: page, actions: useOrderActions(page, own) }
      },
      { id: '5' },
    )
    await actions.value.find(({ text }) => text === '保存')?.run()
    await order.doc.question.confirmModal()
    // Array lengths must match here, so this also proves a single save with a single receipt.
    expect(saves).toMatchObject([{ receivePrice: 5, receives: [{ discount: 5 }] }])
  },
)
