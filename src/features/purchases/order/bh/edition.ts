/*
 * Describes the bh edition to the purchase order page. Stored lines come in through `lineOfRecord`
 * and recognised ones through `lineOfRecognised`; `toBody` goes the other way and turns lines and
 * form into the request. How details are entered is kept in the form, which starts from stored
 * switches and takes the mode of a record through `fieldsOf`. The form must therefore be filled
 * before lines are converted.
 */
import { $api } from '@/api'
import type { RecognisedProduct } from '@/api/ai'
import { isOn, pick } from '@/common/values'
import { emptyFields, mayRemoveUnapproved, mayReopen, productBody, usualActions } from '@/documents'
import { receivedLine, receivedLineBody } from '@/documents/buying/form'
import type { BoughtGoodsLine as Line } from '@/documents/buying/useBoughtGoods'
import { goodsCard } from '@/documents/lines/merchandise/card'
import { detailModeOf, inDetailMode, splitRows } from '@/documents/lines/merchandise/detailRows'
import { pricedLineOfPhoto } from '@/documents/lines/merchandise/photos'
import { detailQuery, storedDetailMode } from '@/documents/lines/merchandise/useDetailSwitches'
import { blankLine } from '../../line/bh/line'
import { inStockRule, refundRule, submitRule } from '../actionRules'
import type { OrderState, PurchaseOrderEdition } from '../edition'
import { storedInStock } from '../inStockSwitch'

/**
 * The left side names the fields of the form, the right side the keys handed to
 * `storedDetailMode`.
 */
export const DETAIL_KEYS = {
  switchCloth: 'switchPurchaseCloth',
  switchBhSellBatch: 'switchBhPurchaseBatch',
}

/**
 * Used twice: `newFields` starts these fields empty and `toBody` sends them back, so a field added
 * here takes part in both.
 */
const ECHOED = ['number', 'updateTime', 'attachUrl'] as const

/**
 * The record's `takeCount` becomes the line's `num`. Of its stocks only the first is kept, and
 * `stockObj` is undefined when there is none.
 */
const lineOfRecord = (line: Line, { form }: OrderState): Line => ({
  ...receivedLine(line),
  ...inDetailMode({ num: line.takeCount, cloth: line.cloth }, form),
  stockObj: line.stocks?.[0],
})

/**
 * The blank line comes first, so that fields the photo does not fill still exist.
 */
export function lineOfRecognised(found: RecognisedProduct, { form, configObj }: OrderState): Line {
  return { ...blankLine(), ...pricedLineOfPhoto(found, Boolean(form.switchCloth), configObj) }
}

/**
 * Folded rows are split into single ones again before they are sent. With `switchCloth` off an
 * empty list goes out, even if the line still holds rows.
 */
const getOrderItem = (line: Line, { form, configObj }: OrderState) => ({
  ...receivedLineBody(line),
  ...productBody(line, configObj),
  ...pick(line, ['batch', 'barCode']),
  cloth: form.switchCloth ? splitRows(line.cloth) : [],
})

export const bhOrder: PurchaseOrderEdition<Line> = {
  edition: 'bh',
  api: $api.bhpurchaseOrder,
  listFlag: 'bhPurchaseList',
  lineEditor: '/sub-purchase/pages/bhorderItems',
  guardsPrices: true,
  sendsRequestId: true,
  refundFlag: 'bhPurchaseRefundList',
  settlesCash: true,
  roundsGoods: true,

  newFields: () => ({
    ...emptyFields(ECHOED),
    ...storedInStock(),
    ...storedDetailMode(DETAIL_KEYS),
  }),
  fieldsOf: ({ isInStock, isBatchInput, items }, form) => ({
    isInStock,
    ...detailModeOf({ isBatchInput, items: items as Line[] }, form),
  }),
  linesOf: (items: Line[], order) => items.map((line) => lineOfRecord(line, order)),
  // Changes the line in place and, like `lineOfRecord`, takes the first stock only.
  takeStocks: (line, [stock]) => (line.stockObj = stock),
  // The line editor reads `warehouseId` from its query. The query is the same for a new line and a
  // stored one.
  editorQuery: ({ form }) => ({ ...detailQuery(form), warehouseId: form.warehouseId }),
  card: (line, order) =>
    goodsCard(line, order, { pieces: isOn(line.totalPieces) ? `/${line.totalPieces}匹` : '' }),

  toBody: (lines, order) => ({
    ...pick(order.form, ECHOED),
    styleType: 4,
    isBatchInput: isOn(order.form.isBatchInput) ? '1' : '0',
    isInStock: isOn(order.form.isInStock) ? 1 : 0,
    items: lines.map((line) => getOrderItem(line, order)),
  }),

  actions: [
    submitRule,
    usualActions.decide,
    usualActions.save,
    { ...usualActions.reopen, when: mayReopen },
    usualActions.print,

    { ...usualActions.remove, when: mayRemoveUnapproved },
    usualActions.abolish,
    usualActions.copy,
    refundRule('purchaseRefund-bh'),
    inStockRule(['edit']),
    usualActions.history,
    usualActions.flowRecord,
  ],
}
