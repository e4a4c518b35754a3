/** What the lists of both sides share: menus, badges, the way to the page, and the picker mode. */
import type { ById } from '@/api/types/common'
import type { SalePreOrder } from '@/api/types/pre-order'
import { useWriteGuard } from '@/common/async'
import { preOrderPicker } from '@/common/contracts/preOrders'
import { documentPage } from '@/common/documentRouter'
import type { Edition } from '@/common/edition'
import { dataOf, type PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import type { Answer } from '@/documents'
import { choiceMenu, clothProductTypes, dateMenu, dateSorts, sortMenu, statusMenu } from '@/lists'
import { useList, useListApproval, useListContext, useSalesmanMenu } from '@/lists'
import type { Choices, ListOptions } from '@/lists'
import type { ApprovalRow, BadgeRules } from '@/lists/actions/useListApproval'
import { navigateTo, requireOpener, usePage } from '@/platform/navigation'
import { preOrderRights, sides, type Side } from '../editions'

/** What an order can still pull in. */
export const CHOOSABLE = { status: 1, isToOrder: 0 }

interface RecordRules<Row> extends Omit<
  ListOptions<Row, PageResult<Row>, unknown>,
  'menus' | 'flag'
> {
  badges: BadgeRules<Row>
  /** The choices of "状态" where there is no flow. */
  states: Choices
  hasTypeMenu: boolean
  /** Makes the list a picker: its one choice of "状态", and how it reads the tapped record. */
  picker: false | { state: string; read(id: Id): Answer<Omit<SalePreOrder, 'items'>> }
}

export function useRecords<Row extends ApprovalRow & ById>(
  side: Side,
  edition: Edition,
  { badges, states, hasTypeMenu, picker, ...options }: RecordRules<Row>,
) {
  const { key, moduleType, places } = sides[side]
  const page = usePage()
  const opener = picker ? requireOpener(preOrderPicker) : undefined
  const orderPage = documentPage(key, edition) ?? ''
  const { config, may } = useListContext(moduleType, preOrderRights(edition, side))
  const approval = useListApproval(key, badges)
  const salesmanMenu = useSalesmanMenu(config)

  const list = useList<Row, PageResult<Row>>({
    ...options,
    overlay: true,
    flag: places[edition].listFlag,
    menus: () => [
      dateMenu(),
      salesmanMenu(),
      picker
        ? statusMenu(false, { [picker.state]: CHOOSABLE })
        : statusMenu(approval.hasApproveFlow, states),
      hasTypeMenu && choiceMenu('类型', 'productType', clothProductTypes),
      sortMenu(dateSorts('订货日期', 'orderTime')),
    ],
  })

  // The page still takes taps while it slides away.
  let chosen = false
  const toChooseOrder = useWriteGuard().guard(async ({ id }: Row) => {
    if (chosen || !picker) return
    const record = await dataOf(picker.read(id))
    chosen = true
    opener?.returnChooseOrder(record)
    page.close()
  })

  return {
    list,
    approval,
    config,
    may,
    toOrderDetail: (row: Row) =>
      picker ? toChooseOrder(row) : navigateTo(orderPage, { id: row.id }),
    newSale: () => navigateTo(orderPage),
  }
}
