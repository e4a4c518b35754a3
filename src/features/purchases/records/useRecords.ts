/*
 * Turns an edition into the parts that a purchase list is made of. `useRecords` belongs in the
 * page's setup, as it calls its composables and the edition's popup at once, while the functions
 * it returns read the configuration and the permissions when called. An edition without a popup
 * gives no popup rows, no pay types and no reload on clearing the search.
 */
import type { PurchaseOrderRow } from '@/api/types/purchase'
import { PrintDocumentType } from '@/common/contracts/print'
import { isOn, sameValue, type Id, type Numeric } from '@/common/values'
import {
  dateSorts,
  shareAction,
  sortMenu,
  sumFact,
  totalQuantity,
  unfiltered,
  useListApproval,
  useListContext,
  useSalesmanMenu,
} from '@/lists'
import { navigateTo, usePage } from '@/platform/navigation'
import type { RecordsEdition } from './editions'

export const purchaseSort = sortMenu(dateSorts('采购日期', 'enterTime'))

interface Sums {
  count: Numeric
  pieces: Numeric
  price: Numeric
}

/** What the list of orders and the list of lines share. */
export function useRecords(edition: RecordsEdition) {
  const { group, ungated, orderPage, styleType } = edition
  const approval = useListApproval('purchaseOrder', { flow: edition.flowRules })
  const context = useListContext(3, { module: 'purchaseModule', group }, ungated)
  const { config, may } = context
  const popup = edition.popup?.()
  const showsTotals = () => !!edition.totalQuantity && isOn(config.value.showListTotal)

  return {
    approval,
    context,
    payTypes: popup?.payTypes,
    salesmanMenu: useSalesmanMenu(config, { needsEmployees: true }),
    showsTotals,

    // The page's query is spread first, so the fields written after it win: a `customerId` in the
    // query is dropped.
    listOptions: (status: '' | 1) => ({
      pageFromAnswer: true,
      flag: edition.flag,
      search: { placeholder: '搜索单号/供应商', reloadOnClear: !!popup },
      screen: popup?.screen,
      // The empty `supplierId` overrides the popup's, whose supplier so filters by name alone.
      fields: {
        ...unfiltered(usePage().query),
        customerId: undefined,
        supplierId: '',
        status,
        styleType,
      },
    }),

    // While `sums` is undefined the entries are still made, from undefined. Without the
    // `unitPrice` permission the amount's place holds false.
    totals: (sums: Sums | undefined) =>
      showsTotals() && [
        totalQuantity(sums && edition.totalQuantity?.(context, sums.count, sums.pieces)),
        may('unitPrice') && sumFact('总金额：', sums, 'price', true),
      ],

    buttons: () => [may('add') && { text: '新增采购单', run: () => navigateTo(orderPage) }],

    // `printRequest` is spread last, so an edition can replace the document type, its label or the
    // module type.
    share: (orderId: Id | undefined, row: Pick<PurchaseOrderRow, 'status' | 'isBatchInput'>) =>
      may('print') &&
      sameValue(row.status, 1) &&
      shareAction(orderId, {
        orderType: PrintDocumentType.purchaseOrder,
        orderType$: '采购单',
        moduleType: 3,
        ...edition.printRequest(row),
      }),
  }
}
