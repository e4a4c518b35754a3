/*
 * Builds the card texts of a processing line. Both cards share the title and the ordered quantity;
 * the layer card goes without a picture, while the general one adds lot, price and a link that
 * opens the roll-up.
 */
import type { ProcessingSkuItem } from '@/api/types/processing'
import { joined } from '@/common/texts'
import type { LineCardView } from '@/documents'
import { productAndColor } from '../shared/product'
import { amountText, rollUpText } from './rolls'

const orderedCard = (line: ProcessingSkuItem) => ({
  title: productAndColor(line),
  quantity: `下单：${amountText(line, line.unitName)}`,
})

export const lotAndPrice = (line: ProcessingSkuItem) =>
  joined('缸号：', line.vat, '　单价：¥', line.unitPrice || 0)

export const layerCard = (line: ProcessingSkuItem): LineCardView => ({
  ...orderedCard(line),
  pictureless: true,
})

export const generalCard = (line: ProcessingSkuItem, openRollUp: () => unknown): LineCardView => ({
  ...orderedCard(line),
  variant: lotAndPrice(line),
  link: { text: `打卷：${rollUpText(line)}`, run: openRollUp },
})
