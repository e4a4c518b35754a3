/** The textile order's lines: as they arrive, as their cards show them, as they are sent. */
import type { PurchaseItem } from '@/api/types/purchase'
import { isOn, pick } from '@/common/values'
import { colorText, productBody, productText, quantityAndPieces } from '@/documents'
import type { LineCardView } from '@/documents'
import { receivedLine, receivedLineBody } from '@/documents/buying/form'
import { withoutEmpty } from '@/documents/lines/rolls/roll'
import { blankRoll } from '../../line/textile/rolls'
import type { OrderState } from '../edition'

export const lineOfRecord = (line: PurchaseItem): PurchaseItem => ({
  ...receivedLine(line),
  stockList: line.stocks?.length ? line.stocks : line.stockList,
  // A complaint opens a zd or xb order here too, whose `cloth` is no list of rolls.
  cloth: Array.isArray(line.cloth) ? line.cloth : [],
  productTypeName: line.productType$,
})

/** A line after the order has gone over to entry without rolls, or back to rolls. */
export const inRollMode = (line: PurchaseItem, isNoCloth: boolean): PurchaseItem =>
  isNoCloth
    ? { ...line, cloth: [] }
    : { ...line, cloth: [blankRoll()], totalCount: 0, totalPieces: 0, totalPrice: 0 }

export function cardOf(line: PurchaseItem): LineCardView {
  const { unitName, placeCount, placePieces } = line
  const counts = withoutEmpty(line.cloth).map((roll) => roll.count)
  return {
    tag: line.productTypeName,
    title: productText(line),
    variant: colorText(line),
    quantity: `收货数量：${quantityAndPieces(line.totalCount, unitName, line.totalPieces)}`,
    rows: isOn(placeCount)
      ? [`下单数量：${quantityAndPieces(placeCount, unitName, placePieces)}`]
      : [],
    details: counts.length > 0 ? [`数量明细：${counts.join('、')}`] : [],
  }
}

/** A stored line has one dye lot and one batch, which every roll takes. */
export function getOrderItem(line: PurchaseItem, order: OrderState): PurchaseItem {
  const { form, showForm, configObj } = order
  const { specId: _specId, specName: _specName, ...common } = receivedLineBody(line)
  const lot = pick(line, ['vat', 'batch'])
  const rolls = isOn(form.isNoCloth) ? [] : withoutEmpty(line.cloth)
  return {
    ...common,
    // Either record can tell that name and number are kept apart. The line editor goes by the latter.
    ...productBody(line, isOn(showForm.productNameAndNumberSplit) ? showForm : configObj),
    ...pick(line, ['placeCount', 'placePieces', 'packSize']),
    ...lot,
    supplierColorNumber: line.supplierColorNumber ?? '',
    cloth: rolls.map((roll) => ({ ...roll, vat: lot.vat, batch: lot.batch })),
  }
}
