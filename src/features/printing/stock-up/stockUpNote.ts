/*
 * Reshapes a picking note into captioned texts, and flattens those into plain lines for a label
 * printer. Rolls are grouped twice: by batch into rows, then by length within a row into a tally.
 * The label is built from the finished note, so it repeats the same texts.
 */
import type { PickingNote } from '@/api/saleDistribution'
import type { ClothRoll } from '@/api/types/document'
import { isNumeric, toNumber } from '@/common/decimal'
import { groupBy } from '@/common/operationUtils'

/**
 * Serves as grouping key and as shown text: 10 and "10.0" both give "10", a count that is not
 * numeric stays as typed, and a missing one gives an empty text.
 */
const lengthOf = ({ count }: ClothRoll) => `${isNumeric(count) ? toNumber(count) : (count ?? '')}`

/** Rolls of 10, 10 and 12.5 read "2支×10，12.5". */
const tally = (rolls: ClothRoll[]) =>
  groupBy(rolls, lengthOf)
    .map((equal) => (equal.length > 1 ? `${equal.length}支×` : '') + lengthOf(equal[0]))
    .join('，')

/** What the warehouse reads: a row for each batch of each item. */
export function stockUpNote(note: PickingNote) {
  const caption = (label: string, value?: string) => label + (value ?? '')
  return {
    title: caption('备货单-', note.warehouseName),
    head: [
      caption('客户：', note.customerName),
      caption('单号：', note.number),
      caption('日期：', note.deliveryTime),
    ],
    rows: (note.items ?? []).flatMap((item) =>
      groupBy(item.cloth ?? [], (roll) => roll.batch ?? '').map((rolls) => ({
        productColor: `${item.productName ?? ''}-${item.colorName ?? ''}`,
        batch: rolls[0].batch ?? '',
        warehouseName: item.warehouseName ?? '',
        clothamount: tally(rolls),
      })),
    ),
    people: [
      caption('接单员：', note.businessName),
      caption('提货人：', note.receiverName),
      caption('提货类型：', note.deliveryType$),
      caption('备货人：', note.salesmanName),
    ],
    remark: caption('备注：', note.remark),
  }
}

export type StockUpNote = ReturnType<typeof stockUpNote>

/** The note for a label printer. Control characters in typed values would be commands to it. */
export function labelText({ title, head, rows, people, remark }: StockUpNote) {
  const goods = rows.flatMap((row) => [
    row.productColor,
    `批号：${row.batch} 货位：${row.warehouseName}`,
    `明细：${row.clothamount}`,
  ])
  const lines = [title, ...head, ...goods, ...people, remark]
  // Each line is cleaned before its line feed is added, because \p{Cc} matches line feeds too.
  return lines.map((line) => `${line.replace(/\p{Cc}/gu, ' ')}\n`).join('')
}
