/*
 * Prepares the export of the fund movements: the columns to start from, the reason to refuse, and
 * the request for the web view. `exportItemList` is both the full choice and the source of the
 * labels. A stored `prop` that it lacks passes through `storedColumns` and drops out in
 * `flowExport`.
 */
import type { SpreadsheetFormat, WebViewRequest } from '@/common/contracts/webView'
import { dayOf } from '@/common/dates'
import type { ListQuery } from '@/common/request'
import { parseJson, pick } from '@/common/values'
import { storage } from '@/platform/storage'

const STORAGE_KEY = 'flowExportItems'

export const exportItemList = [
  { label: '序号', prop: 'serialNumber' },
  { label: '关联单号', prop: 'orderNo' },
  { label: '日期', prop: 'flowTime' },
  { label: '主分类', prop: 'accountName' },
  { label: '客户/供应商/交易方', prop: 'customerName' },
  { label: '结算账户', prop: 'settleName' },
  { label: '收入', prop: 'amountIn' },
  { label: '支出', prop: 'amountOut' },
  { label: '备注', prop: 'remark' },
  { label: '操作人', prop: 'creatorName' },
  { label: '合计', prop: 'rowTotal' },
]

/** The columns of the last export, or all of them. */
export function storedColumns() {
  // A stored `[]` counts as no choice, like a missing entry, and gives all columns.
  const stored = parseJson<string[]>(storage.get<string>(STORAGE_KEY))
  return stored?.length ? stored : exportItemList.map(({ prop }) => prop)
}

/**
 * Written as JSON text, which `storedColumns` parses, so the two must change together.
 */
export const storeColumns = (props: string[]) => storage.set(STORAGE_KEY, JSON.stringify(props))

/**
 * Gives the message to show, or undefined when the export may go ahead. With neither dates nor
 * columns, the dates are asked for first.
 */
export function exportRefusal({ startTime, endTime }: ListQuery, props: string[]) {
  if (!startTime || !endTime) return '请选择日期区间！'
  return props.length === 0 ? '请选择导出项！' : undefined
}

/** The columns go in the order in which they were ticked. */
export function flowExport(
  filters: ListQuery,
  choice: { props: string[]; formatType: SpreadsheetFormat; companyName?: string },
): WebViewRequest {
  // `tableColumns$` looks up each ticked `prop` in turn: `['amountIn', 'orderNo']` gives 收入 before
  // 关联单号. Filtering `exportItemList` by the props would bring back its own order.
  const { props, formatType, companyName = '' } = choice
  return {
    title: '资金流水',
    formatType,
    from: 'flow-excel',
    fileName: `${companyName}资金流水-${dayOf(filters.startTime)}-${dayOf(filters.endTime)}`,
    params: {
      ...pick(filters, ['companyId', 'startTime', 'endTime', 'settleId', 'accountId', 'flowType']),
      tableColumns$: props.flatMap((prop) => exportItemList.filter((item) => item.prop === prop)),
    },
  }
}
