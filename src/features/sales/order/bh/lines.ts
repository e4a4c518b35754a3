/** The bh order's lines: as they arrive, as they are worked out, as their cards show them. */
import type { RecognisedProduct } from '@/api/ai'
import type { CompanyConfig } from '@/api/types/companyConfig'
import type { PreOrderItem } from '@/api/types/pre-order'
import type { BhSaleOrderItem as Line } from '@/api/types/sales'
import { jargon } from '@/common/jargon'
import { isOn } from '@/common/values'
import { outWarehouseText, placesOf, productOf, type LineCardView } from '@/documents'
import { goodsCard } from '@/documents/lines/merchandise/card'
import { inDetailMode } from '@/documents/lines/merchandise/detailRows'
import { lineOfPhoto } from '@/documents/lines/merchandise/photos'
import { BULK, isCut, lineAmount } from '@/documents/lines/pricing'
import { tallyRolls } from '@/documents/lines/rolls/totals'
import { enteredQuantity, quantitiesOf } from '@/documents/lines/metreYard'
import { blankLine, lineTotals } from '../../line/bh/line'
import type { OrderForm, OrderState } from '../edition'

/**
 * The quantity is put back as it was entered, and the detail mode then decides the form of the
 * quantity and the rows, replacing those of the record. Missing or empty `stocks` leave `stockObj`
 * empty.
 */
export const lineOfRecord = (line: Line, form: OrderForm): Line => ({
  ...line,
  ...inDetailMode({ num: enteredQuantity(line, form), cloth: line.cloth }, form),
  stockObj: line.stocks?.length ? { list: line.stocks } : {},
  productObj: productOf(line),
  showBase: false,
})

/**
 * The pre-order line's own id is left out, so it does not pass for the id of a sales line. Its
 * total count becomes the entered quantity, and the goods count as bulk.
 */
export const lineOfPreOrder = ({ id: _id, ...line }: PreOrderItem, form: OrderForm): Line => ({
  ...line,
  ...inDetailMode({ num: line.totalCount }, form),
  productTypeName: line.productType$,
  clothType: BULK,
  showBase: false,
})

/** Converted whether or not the order's metre/yard switch is on. */
export function lineOfRecognised(found: RecognisedProduct, form: OrderForm, config: CompanyConfig) {
  // Later spreads win: the recognised values go over the blank line. A missing cost or one of 0
  // becomes blank.
  const line: Line = {
    ...blankLine(),
    ...lineOfPhoto(found, Boolean(form.switchCloth)),
    costPrice: found.costPrice || '',
  }
  const places = {
    count: placesOf(config, 'totalCountAccuracy'),
    amount: placesOf(config, 'itemPriceAccuracy'),
  }
  const priceConverted = isOn(form.priceForAfterConver)
  return { ...line, ...lineTotals(line, found.count, { places, priceConverted }) }
}

/** After a change of the metre/yard switches. A row below 0 lowers the quantity, as in the editor. */
export function figuresOf(line: Line, form: OrderForm, config: CompanyConfig) {
  const { sum } = tallyRolls(line.cloth ?? [])
  // Rows of 30 and -5 give 25. When they add up to 0, as without rows, the line's own `num` is
  // used instead.
  const quantities = quantitiesOf(sum.eq(0) ? line.num : sum, line.unitName, form, config)
  // The amount is priced on the new total count, not on the one the line still carries.
  const priced = { totalCount: quantities.totalCount, unitPrice: line.unitPrice }
  return { ...quantities, totalPrice: lineAmount(priced, placesOf(config, 'itemPriceAccuracy')) }
}

const CONVERTED_UNITS = new Map([
  ['米', '码'],
  ['码', '米'],
  ['N', '米'],
  ['n', '米'],
])

export function cardOf(line: Line, order: OrderState): LineCardView {
  const { unitName = '' } = line
  // With the switch on, a line in 米 shows 码 on its goods card. With it off, or for a unit outside
  // the map, the own unit stays. The quantity in `details` keeps the line's own unit either way.
  const converted = isOn(order.form.priceForAfterConver) && CONVERTED_UNITS.get(unitName)
  const pieces = `/${line.totalPieces || 0}${jargon('xima-pi')}`
  return {
    ...goodsCard(line, order, { pieces, unitName: converted || unitName }),
    note: line.clothTypeName || (isCut(line.clothType) ? '剪版' : '大货'),
    details: [`数量：${line.totalCount || 0}${unitName}`, outWarehouseText(line)],
  }
}
