/** The lines of the textile stock documents: as they arrive, as they are shown, as they are saved. */
import type { CompanyConfig } from '@/api/types/companyConfig'
import type { ClothRoll } from '@/api/types/document'
import type { RollGroup, StockDocument, StockDocumentItem } from '@/api/types/stock-document'
import { toNumber } from '@/common/decimal'
import { session } from '@/common/session'
import { hasId, pick, sameValue } from '@/common/values'
import {
  colorText,
  countAndPiecesText,
  productText,
  type DocumentState,
  type LineCardView,
} from '@/documents'
import { BULK } from '@/documents/lines/pricing'
import { unfoldRolls } from '@/documents/lines/rolls/grouping'
import { withRolls } from '@/documents/lines/rolls/rollsByDyeLot'
import { isEmpty } from '@/documents/lines/rolls/roll'
import { outCountOf } from '@/documents/lines/rolls/takenRolls'
import { inWarehouseOf, namedAsOnPage, numberApart, ownFields, type StockForm } from './form'

export const lineOfRecord = (line: StockDocumentItem): StockDocumentItem =>
  withRolls(namedAsOnPage(line), line.cloth ?? [])

/** A stock out tells `outCount` in the line's unit, the picker in that of the roll. */
export const outLineOfRecord = (line: StockDocumentItem): StockDocumentItem =>
  lineOfRecord({
    ...line,
    cloth: line.cloth?.map((roll) => ({ ...roll, outCount: outCountOf(roll) })),
  })

/** A stored line names the document's warehouse as its own, but has to follow when that is corrected. */
export const entryLineOfRecord = (line: StockDocumentItem, form: StockForm): StockDocumentItem => ({
  ...lineOfRecord(line),
  ...(sameValue(line.warehouseId, form.warehouseId) && { warehouseId: '', warehouseName: '' }),
})

/**
 * A roll of an order can have come in at another length than the paid one. Stock counts the former: while
 * its line is edited the two change places.
 */
export const asBooked = (roll: ClothRoll): ClothRoll =>
  toNumber(roll.enterCount) !== 0
    ? { ...roll, count: roll.enterCount, enterCount: roll.count }
    : roll

function card(
  line: StockDocumentItem,
  captionOf: (group: RollGroup) => string,
  counted = (roll: ClothRoll) => roll,
): LineCardView {
  const details = (line.vatList ?? []).flatMap((group) => {
    const rolls = group.list.filter((roll) => !isEmpty(roll))
    const lengths = rolls.map((roll) => counted(roll).count)
    return lengths.length > 0 ? captionOf(group) + lengths.join('、') : []
  })
  return {
    title: productText(line),
    variant: colorText(line),
    quantity: countAndPiecesText(line),
    details,
  }
}

export const entryCard = (
  line: StockDocumentItem,
  { form, may }: Pick<DocumentState<StockForm>, 'form' | 'may'>,
): LineCardView => ({
  ...card(line, ({ vat }) => (vat ? `缸号${vat}：` : ''), asBooked),
  note: line.warehouseName || form.warehouseName,
  money: may('shortEdit')
    ? { sign: '￥', unitPrice: line.unitPrice || 0, totalPrice: line.totalPrice || 0 }
    : undefined,
})

export const outCard = (line: StockDocumentItem): LineCardView => ({
  ...card(line, ({ vat }) => `数量${vat ?? ''}：`),
  tag: line.productTypeName,
})

/** An entry's line goes whole, with what only the screen needs, and each of its rolls on its own. */
export const entryFields = (lines: StockDocumentItem[], form: StockForm): StockDocument => ({
  companyId: session.companyId,
  items: lines.map((line) => ({
    ...(hasId(line.warehouseId) ? line : inWarehouseOf(line, form)),
    cloth: unfoldRolls(line.cloth ?? []),
    clothType: BULK,
    count: line.totalCount,
    pieces: line.totalPieces,
  })),
})

/** The server takes `outCount` in the line's unit here, whatever the picker gave. */
const rollTakenOut = ({ enterCount, ...roll }: ClothRoll): ClothRoll => ({
  ...roll,
  outCount: toNumber(enterCount) === 0 ? roll.count : enterCount,
})

/** A stock out's line has no price on the wire, and its goods and unit go by their ids. */
export const outFields = (lines: StockDocumentItem[], config: CompanyConfig): StockDocument => ({
  items: lines.map((line) => ({
    ...pick(line, ['productId', 'productName', 'colorId', 'colorName', 'skuId', 'unitId']),
    ...ownFields(line),
    ...numberApart(line, config),
    count: line.totalCount,
    pieces: line.totalPieces,
    cloth: (line.cloth ?? []).map(rollTakenOut),
  })),
})
