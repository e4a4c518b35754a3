/*
 * Adapts one shared pre-purchase page to four editions. For each, `linesOf` turns stored items
 * into the lines of the page, `card` displays a line, and `toBody` turns the lines back into what
 * a save sends. In the xb edition several stored items become one line and are split again on
 * saving, so its functions must all take the grid mode from `modeOf`. The button sets come from
 * the actions module, and zd and xb share the bar, the deposit label and the caption.
 */
import type { PrePurchaseItem } from '@/api/types/pre-order'
import { sumBy } from '@/common/decimal'
import type { Edition } from '@/common/edition'
import { isOn, pick, sameValue } from '@/common/values'
import { storedSwitch } from '@/components/settings'
import {
  approvalCaption,
  colorText,
  emptyFields,
  idOrName,
  lineBody,
  productBody,
} from '@/documents'
import { clothCard, plainCard } from '@/documents/booking'
import { cellLines, gridCard, groupCells, type GridCell } from '@/documents/lines/grid/cells'
import { GridMode, gridModeOf, gridQuery } from '@/documents/lines/grid/mode'
import { offersProcessing, PROCESSING_FIELDS } from '@/documents/lines/pair/amounts'
import { blankPair, specAndColor } from '@/documents/lines/pair/pair'
import { tickedParams } from '@/documents/lines/params'
import { goodsCard } from '../goodsCard'
import { barActions, bhActions, inBatches, textileActions } from './actions'
import type { Form, Line, PrePurchaseEdition, State } from './edition'

// prettier-ignore
const LINE_FIELDS = [
  'supplierProductNumber', 'productType', 'picture', 'attachId', 'totalCount', 'totalPrice',
  'totalPieces', 'unitPrice', 'skuId', 'remark',
] as const

/**
 * The item body that zd and bh build on. The textile edition composes its own, since it also sends
 * the pack size and either an id or a name for colour and unit.
 */
const getOrderItem = (line: Line) => ({ ...lineBody(line, LINE_FIELDS), ...tickedParams(line) })

/**
 * The type's name is taken from `productType$` even if the row has a `productTypeName`; without
 * `productType$` the name becomes undefined.
 */
const typed = (line: Line): Line => ({ ...line, productTypeName: line.productType$ })

/**
 * A 0 or an empty text becomes undefined, so the query then carries no model.
 */
const showModelQuery = ({ form }: State) => ({ showModel: form.showModel || undefined })

const textile: PrePurchaseEdition = {
  fullHeader: true,
  linePictures: true,
  depositFields: { isPrereceive: '0' },
  // A new form takes both flags from the stored switches, while a form for a record takes them
  // from that record through `fieldsOf`.
  newFields: () => ({
    isBatchInput: storedSwitch('switchSellBatch'),
    isInStock: storedSwitch('switchPurchaseIsInStock'),
  }),
  fieldsOf: ({ isBatchInput, isInStock }) => ({ isBatchInput, isInStock }),
  linesOf: (items) => items.map(typed),
  card: (line) => ({ ...clothCard(line), variant: `颜色：${colorText(line)}` }),
  // The two flags go out as 0 or 1 whatever form they have on the page. An empty line id becomes
  // undefined, so a copied line is not sent with an empty id. The product, colour and unit parts
  // are spread last and win over the picked fields.
  toBody: (lines, { form, configObj }, { due }) => ({
    ...pick(form, ['discount', 'payType']),
    isBatchInput: Number(isOn(form.isBatchInput)),
    isInStock: Number(isOn(form.isInStock)),
    usePrereceiveAmount: form.usePrereceiveAmount || 0,
    payablePrice: due,
    items: lines.map((line) => ({
      id: line.id || undefined,
      ...pick(line, [...LINE_FIELDS, 'packSize']),
      ...tickedParams(line),
      ...productBody(line, configObj),
      ...idOrName(line, 'colorId', 'colorName'),
      ...idOrName(line, 'unitId', 'unitName'),
    })),
  }),
  actions: textileActions,
  leavesAtOnce: true,
}

const zdb = {
  depositLabel: '订金：',
  // The title has no void state.
  caption: (usual, order) => (order.voided ? approvalCaption(order) : usual),
} satisfies Partial<PrePurchaseEdition>

const zd: PrePurchaseEdition = {
  ...zdb,
  keepsFlag: true,
  // A row without a product name shows its number instead, and one without `cloth` gets a blank
  // pair, so the editor and the save have one to work with.
  linesOf: (items) =>
    items.map((line) => ({
      ...typed(line),
      productName: line.productName || line.productNumber,
      cloth: line.cloth ?? blankPair(),
    })),
  card: (line) => ({
    ...plainCard(line),
    variant: specAndColor(pick(line, ['specName', 'colorName'])),
  }),
  editorQuery: showModelQuery,
  // Spreading false adds nothing, so the processing fields are sent only while processing is
  // offered.
  toBody: (lines) => ({
    styleType: 2,
    items: lines.map((line) => ({
      ...getOrderItem(line),
      cloth: line.cloth,
      ...(offersProcessing() && pick(line, PROCESSING_FIELDS)),
    })),
  }),
  actions: barActions,
}

/**
 * A grid line's `cloth` holds the cells that are separate items on the server.
 */
type GridLine = PrePurchaseItem<GridCell[]>

/** What was typed for a grid line is true of each of its cells. */
const CELL_FIELDS = [
  'remark',
  'supplierProductNumber',
  'customParamsObj',
  'productCustomParamsObj',
] as const

/** The mode is the record's or the switch's, never the company's, and never the general one. */
export const modeOf = ({ specColorModel }: Form) =>
  sameValue(specColorModel, GridMode.colorFirst) ? GridMode.colorFirst : GridMode.specFirst

const xb: PrePurchaseEdition = {
  ...zdb,
  hasGridMode: true,
  // A record for which `gridModeOf` gives the general mode takes the form's mode, so the page
  // works only in one of the two specific modes.
  fieldsOf(record, form) {
    const stored = gridModeOf(record.specColorModel, GridMode.general)
    return { specColorModel: stored === GridMode.general ? modeOf(form) : stored }
  },
  // Each cell keeps its own converted count, because grouping leaves only the line visible; the
  // line then shows the sum, as 1.1 and 0.2 give 1.3.
  linesOf: (items, { form }) =>
    groupCells(items.map(typed), modeOf(form), {
      shared: ['unitPrice', ...CELL_FIELDS],
      keep: (item) => ({ converted: item.alreadyPurchaseOrderCount }),
    }).map((line) => ({
      ...line,
      alreadyPurchaseOrderCount: sumBy(line.cloth, (cell) => cell.converted),
    })),
  card: (line, { form }) => ({ ...plainCard(line), ...gridCard(line as GridLine, modeOf(form)) }),
  editorQuery: ({ form }) => gridQuery(modeOf(form)),
  // Splits the lines into cells again in the mode that grouped them; a different mode here would
  // read the cells the wrong way round.
  toBody: (lines, { form }) => ({
    styleType: 3,
    ...pick(form, ['discount', 'payType']),
    specColorModel: modeOf(form),
    items: cellLines(lines as GridLine[], modeOf(form), { fields: CELL_FIELDS }),
  }),
  actions: barActions,
  // This is the one place where the company's own grid mode counts: batches need the switch and
  // the general mode. Otherwise "转采购单" converts the whole order in one step.
  inBatches: (order) =>
    inBatches(order) && gridModeOf(order.configObj.specColorModel) === GridMode.general,
  reopened: '操作成功！',
}

const bh: PrePurchaseEdition = {
  detail: 'getGrocery',
  keepsFlag: true,
  fullHeader: true,
  attachment: true,
  roundsGoods: true,
  depositLabel: '订金：',
  showsPieces: ({ configObj }) => isOn(configObj.isBhTotalPieces),
  newFields: () => ({ attachUrl: '' }),
  copyFields: emptyFields(['storeId', 'storeName', 'sourceNo']),
  // Only the first stock row is used; a line without stocks gets an undefined `stockObj`.
  linesOf: (items) => items.map((line) => ({ ...line, stockObj: line.stocks?.[0] })),
  // `tag` is set to undefined after the spread to remove the one that `goodsCard` may give.
  card: (line, { configObj }) => ({ ...goodsCard(line, configObj), tag: undefined }),
  editorQuery: showModelQuery,
  toBody: (lines, { form, configObj }) => ({
    styleType: 4,
    attachUrl: form.attachUrl,
    items: lines.map((line) => ({ ...getOrderItem(line), ...productBody(line, configObj) })),
  }),
  actions: bhActions,
}

/**
 * The `Record` type makes a new edition fail to compile until it has an entry here.
 */
export const prePurchaseEditions: Record<Edition, PrePurchaseEdition> = {
  default: textile,
  zd,
  xb,
  bh,
}
