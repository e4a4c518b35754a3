/** What the two stock lists share, and how they hand a line to their details pages. */
import { $api } from '@/api'
import type { BatchStockRow, StockRow } from '@/api/types/stock'
import type { ListQuery } from '@/common/request'
import { session } from '@/common/session'
import { joined } from '@/common/texts'
import { copyOf } from '@/common/values'
import { choiceField, choicesOf, dateField, useSource } from '@/lists'
import {
  defineContract,
  MissingOpenerError,
  navigateTo,
  offer,
  useOpener,
  type Contract,
} from '@/platform/navigation'

interface StockSubject<Row> {
  stockItem: Row
  /** The list's filters when the line was tapped. */
  screenObj: ListQuery
}

type StockLine<Row> = Contract<() => StockSubject<Row> | undefined>

export const textileStockLine: StockLine<StockRow> = defineContract('textileStockLine')
export const bhStockLine: StockLine<BatchStockRow> = defineContract('bhStockLine')

/** Gives the function that opens a line's details. */
export function offerDetails<Row>(
  contract: StockLine<Row>,
  path: string,
  filters: () => ListQuery,
) {
  let subject: StockSubject<Row> | undefined
  offer(contract, () => subject)
  return (stockItem: Row) => {
    subject = copyOf({ stockItem, screenObj: filters() })
    return navigateTo(path)
  }
}

/** A details page without a tapped line below it (a reload, a link) goes home. */
export function requireSubject<Row>(contract: StockLine<Row>) {
  const subject = useOpener(contract)?.()
  if (!subject) throw new MissingOpenerError(contract.description)
  return subject
}

/** The popup rows that both lists start with. */
export function useEntryFields() {
  const { companyId } = session
  const warehouses = useSource(() =>
    $api.warehouse.list.post({ pageSize: 1000, pid: '0', companyId }),
  )
  return () => [
    dateField('入库开始时间', 'startTime'),
    dateField('入库结束时间', 'endTime'),
    choiceField('仓库', 'warehouseId', choicesOf(warehouses.value, '全部')),
  ]
}

export const goodsTitle = (name?: string, number?: string) => joined(name, '（', number, '）')

export const bhGoodsCard = (row: BatchStockRow) => ({
  picture: row.picture,
  title: `品名：${goodsTitle(row.productName, row.productNumber)}`,
  lines: [
    { label: '颜色：', value: row.colorName },
    { label: '规格：', value: row.specName },
  ],
})
