/*
 * Turns an order's lines into the texts of their cards. Both kinds of card share the goods,
 * quantity and roll details from one helper, then add their own variant and price and warehouse
 * rows.
 */
import type { OrderItem } from '@/api/types/document'
import type { GoodsReceiptLine, MaterialIssueLine } from '@/api/types/outsourcing'
import { formatMoney } from '@/common/decimal'
import { joinWith } from '@/common/texts'
import { colorText, productText, quantityAndPieces, type LineCardView } from '@/documents'
import type { Kind } from '../kinds'

/**
 * The label is put straight before the quantity, so it has to bring its own colon.
 */
function goodsCard(line: OrderItem, quantityLabel: string) {
  // Rolls of 10 and 12.5 are listed as "10、12.5"; a line without rolls gets no details row.
  const counts = (line.cloth ?? []).map((roll) => roll.count)
  return {
    tag: line.productTypeName,
    title: joinWith('-', productText(line), colorText(line)) || '请填写入库商品',
    quantity: quantityLabel + quantityAndPieces(line.totalCount, line.unitName, line.totalPieces),
    details: counts.length > 0 ? [`数量明细：${counts.join('、')}`] : [],
  }
}

export const issueCard = (line: MaterialIssueLine, { instruction }: Kind): LineCardView => ({
  ...goodsCard(line, '数量：'),
  variant: `${instruction.label} ${line[instruction.field] ?? ''}`,
  rows: [`成本单价：¥${formatMoney(line.unitPrice)}`, `仓库：${line.warehouseName ?? ''}`],
})

export const receiptCard = (line: GoodsReceiptLine): LineCardView => ({
  ...goodsCard(line, '回货：'),
  variant: `投胚数量：${line.embryoCountValue ?? ''}`,
  rows: [`费用：¥${formatMoney(line.sumTotalPrice)}`, `入库仓库：${line.warehouseName ?? ''}`],
})
