/** The bh order's lines: as they arrive, as they are worked out, as their cards show them. */
import type { RecognisedProduct } from '@/api/ai'
import type { CompanyConfig } from '@/api/types/companyConfig'
import type { PreOrderItem } from '@/api/types/pre-order'
import type { BhSaleOrderItem as Line } from '@/api/types/sales'
import { showsColor, showsSpec } from '@/common/companyConfig'
import { toNumber } from '@/common/decimal'
import { jargon } from '@/common/jargon'
import { hasId, isOn, type Id } from '@/common/values'
import { placesOf, productOf, productText, type LineCardView } from '@/documents'
import { inDetailMode } from '@/documents/lines/merchandise/detailRows'
import { lineOfPhoto } from '@/documents/lines/merchandise/photos'
import { BULK, isCut, lineAmount } from '@/documents/lines/pricing'
import { isFilled } from '@/documents/lines/rolls/roll'
import { isMetreUnit, isYardUnit, tallyRolls } from '@/documents/lines/rolls/totals'
import { quantitiesOf } from '@/documents/lines/metreYard'
import { blankLine, lineTotals } from '../../line/bh/line'
import type { OrderForm, OrderState } from '../edition'

/** The quantity as it was entered. Priced after conversion, `totalCount` is the converted one. */
function enteredOf(line: Line, form: OrderForm) {
  if (toNumber(line.num) !== 0) return line.num
  if (isOn(form.priceForAfterConver)) {
    if (isMetreUnit(line.unitName)) return line.totalMiCount || line.totalCount
    if (isYardUnit(line.unitName)) return line.totalMaCount || line.totalCount
  }
  return line.totalCount
}

export const lineOfRecord = (line: Line, form: OrderForm): Line => ({
  ...line,
  ...inDetailMode({ num: enteredOf(line, form), cloth: line.cloth }, form),
  stockObj: line.stocks?.length ? { list: line.stocks } : {},
  productObj: productOf(line),
  showBase: false,
})

export const lineOfPreOrder = ({ id: _id, ...line }: PreOrderItem, form: OrderForm): Line => ({
  ...line,
  ...inDetailMode({ num: line.totalCount }, form),
  productTypeName: line.productType$,
  clothType: BULK,
  showBase: false,
})

/** Converted whether or not the order's metre/yard switch is on. */
export function lineOfRecognised(found: RecognisedProduct, form: OrderForm, config: CompanyConfig) {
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

/** After a change of the metre/yard switches. Unlike the editor it leaves negative rows out. */
export function figuresOf(line: Line, form: OrderForm, config: CompanyConfig) {
  const { sum } = tallyRolls((line.cloth ?? []).filter(isFilled))
  const quantities = quantitiesOf(sum.eq(0) ? line.num : sum, line.unitName, form, config)
  const priced = { totalCount: quantities.totalCount, unitPrice: line.unitPrice }
  return { ...quantities, totalPrice: lineAmount(priced, placesOf(config, 'itemPriceAccuracy')) }
}

const CONVERTED_UNITS = new Map([
  ['米', '码'],
  ['码', '米'],
  ['N', '米'],
  ['n', '米'],
])

export function cardOf(line: Line, { form, configObj, showForm }: OrderState): LineCardView {
  const { unitName = '' } = line
  const totalCount = line.totalCount || 0
  const shownUnit = (isOn(form.priceForAfterConver) && CONVERTED_UNITS.get(unitName)) || unitName
  const pieces = `/${line.totalPieces || 0}${jargon('xima-pi')}`

  // Red is what a photo's reading could not match to the catalogue.
  const part = (text: string | undefined, id: Id | undefined) => ({
    text,
    red: isOn(showForm.hasAnalyzeProductPhoto) && !hasId(id),
  })
  const variant = [
    ...(showsSpec(configObj) && line.specName ? [part(line.specName, line.specId)] : []),
    ...(showsColor(configObj) && line.colorName ? [part(line.colorName, line.colorId)] : []),
  ]

  return {
    title: [part(productText(line), line.productId)],
    note: line.clothTypeName || (isCut(line.clothType) ? '剪版' : '大货'),
    variant: variant.length === 2 ? variant.toSpliced(1, 0, { text: '/', red: false }) : variant,
    quantity: [
      { text: `数量：${totalCount}` },
      part(shownUnit, line.unitId),
      { text: isOn(configObj.isBhTotalPieces) ? pieces : '' },
    ],
    details: [`数量：${totalCount}${unitName}`, `出库仓库：${line.warehouseName ?? ''}`],
  }
}
