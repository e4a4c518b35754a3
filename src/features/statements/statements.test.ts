/*
 * Pins down where customers and suppliers differ in exports, statement lines and amounts. The
 * functions are called directly with small literal lines and choices, without mounting a page.
 * Dialogs are mocked and navigation is spied on, so that a tap on a line can be judged by the page
 * it opens and the words it shows.
 */
import { describe, expect, it, vi } from 'vitest'
import { copyOf } from '@/common/values'
import { toast } from '@/platform/dialogs'
import { navigateTo } from '@/platform/navigation'
import { debtExport } from './debts/debtExport'
import { debtSides } from './debts/sides'
import {
  exportPeriod,
  exportRefusal,
  statementExport,
  type ExportChoice,
} from './export/statementExport'
import { openLineDocument, withDayHeadings } from './statement/lines'
import { statementSides } from './statement/sides'

vi.mock('@/platform/dialogs')
// With `spy` the module keeps its real functions and records their calls, while the dialogs above
// are replaced outright.
vi.mock('@/platform/navigation', { spy: true })

it("exports a supplier under the supplier's fields for the statements only, and needs a period", () => {
  const { list, statements } = debtSides.supplier.exports
  const choice = { side: 'supplier', companyName: '锦澜', formatType: 'xls' } as const
  const period = { startTime: '2024-03-01 00:00:00', endTime: '2024-03-18 23:59:59' }
  const query = { ...period, customerId: '7', pageNo: 1, orderBy: [] }
  // The list export keeps `customerId` even for a supplier, and the paging and order of the query
  // are gone.
  expect(copyOf(debtExport(list, query, choice)?.params)).toEqual({ ...period, customerId: '7' })
  expect(debtExport(statements, query, choice)).toMatchObject({
    params: { supplierId: '7' },
    fileName: '锦澜供应商对账单2024-03-18',
  })
  // `toEqual` ignores the order of keys, so it is compared by hand: the group has to come before
  // the supplier.
  const grouped = copyOf(debtExport(statements, { ...query, groupId: '2' }, choice)?.params ?? {})
  expect(Object.keys(grouped).slice(-2)).toEqual(['groupId', 'supplierId'])
  // A missing end alone is enough to get no export, though the start is set.
  expect(debtExport(list, { ...query, endTime: '' }, choice)).toBeUndefined()
})

describe('statement lines', () => {
  it('carry the day over pages and over lines without a time', () => {
    const lines = (...times: string[]) => times.map((orderTime) => ({ orderTime }))
    // Three lines give one heading, since the second has no time and the third falls on the same
    // day.
    const first = withDayHeadings(lines('2024-03-02 10:00', '', '2024-03-02 09:00'), [])
    // Handing over the first page is what keeps 2024-03-02 from being headed a second time.
    const second = withDayHeadings(lines('2024-03-02 08:00', '2024-03-01 18:00'), first)
    expect([...first, ...second].map((line) => line.orderDate$ ?? '')).toEqual([
      '2024-03-02',
      '',
      '',
      '',
      '2024-03-01',
    ])
  })

  // The columns are side, kind, edition, page and toast. Kind 1 in edition 9 is a listed kind
  // without a page, so it does nothing, and kind 0 ends before the lookup. Kind 11 is unlisted and
  // speaks up for a customer only.
  it.each([
    ['customer', 1, 3, '/pages/tabbar/saleOrder/xbindex', undefined],
    ['customer', 1, 9, undefined, undefined],
    ['customer', 9, 9, '/sub-finance/financedetail', undefined],
    ['customer', 0, 1, undefined, undefined],
    ['customer', 11, 1, undefined, '单据类型：染色单,单号：RS1'],
    ['supplier', 16, 2, '/sub-purchaseReturn/pages/zdindex', undefined],
    ['supplier', 11, 1, undefined, undefined],
  ] as const)(
    'of a %s, kind %s, edition %s open %s',
    async (side, orderType, styleType, page, said) => {
      // Each row resets both mocks, or `lastCall` could report a call of the row before.
      const opened = vi.mocked(navigateTo).mockReset().mockResolvedValue(true)
      const toasted = vi.mocked(toast).mockReset()
      await openLineDocument(statementSides[side], {
        orderType,
        styleType,
        orderType$: '染色单',
        orderNo: 'RS1',
      })
      expect([opened.mock.lastCall?.[0], toasted.mock.lastCall?.[0]]).toEqual([page, said])
    },
  )

  it('show a return and what was refunded as positive amounts', () => {
    // One amount is a number and the other text, and both have to lose their minus.
    const line = { orderType: 4, originAmount: -80, amount: '-30' }
    expect(statementSides.customer.amountOf(line)).toMatchObject({ label: '退货总额：', value: 80 })
    expect(statementSides.customer.factsOf(line, false)).toMatchObject([{ value: 30 }])
  })

  it.each([
    [0, -300],
    [13, 300],
  ])("show a supplier's amount of -300, of kind %i, as %i", (orderType, value) => {
    expect(statementSides.supplier.amountOf({ orderType, amount: -300 })).toMatchObject({ value })
  })
})

describe("a statement's export", () => {
  // `Date` counts months from 0, so month 4 is May and the period runs from 2024-05-01 to
  // 2024-05-19.
  const choice: ExportChoice = {
    side: 'customer',
    kind: 'excel',
    exportTypeE: '3',
    formatType: 'xls',
    template: { id: '', name: '' },
    period: exportPeriod('本月', new Date(2024, 4, 19)),
    remark: '请核对',
  }

  it('of a customer as a spreadsheet needs a template', () => {
    expect(exportRefusal(choice)).toBe('请先选择模板')
    // The same choice passes for a supplier, so the template is demanded of customers only.
    expect(exportRefusal({ ...choice, side: 'supplier' })).toBeUndefined()
    expect(exportRefusal({ ...choice, kind: 'pdf', period: ['2024-05-01', ''] })).toBe(
      '请先指定对账截止时间',
    )
  })

  it("has the sheet's period and remark, and the template's type in place of the filter's", () => {
    const template = { id: '5', name: '月结', templateUrl: 'U' }
    // The type '1' and the old remark are here to be overridden, while `isExcludeCash` has to come
    // through unchanged.
    const query = { orderType: '1', orderBy: [], remark: '旧', isExcludeCash: 0 }
    const request = statementExport({ ...choice, kind: 'pdf', template }, query, {
      companyName: '锦澜',
      settleAccountIds: [],
    })
    // An extra field would fail this comparison, so it also shows that `orderBy` and the
    // template's `templateUrl` stay out of a PDF's parameters.
    expect(copyOf(request)).toEqual({
      title: '客户对账单',
      exportTypeE: '3',
      from: 'customer-pdf',
      fileName: '锦澜--2024-05-01~2024-05-19',
      params: {
        startTime: '2024-05-01 00:00:00',
        endTime: '2024-05-19 23:59:59',
        orderType: 64,
        remark: '请核对',
        isExcludeCash: 0,
        settleAccountIds: [],
        templateId: '5',
      },
    })
  })
})
