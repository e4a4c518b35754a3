/** bh: general merchandise, whose quantity is one figure or is told piece by piece. */
import type { MerchandiseItem } from '@/api/types/document'
import type { StockDocumentItem } from '@/api/types/stock-document'
import { sumBy } from '@/common/decimal'
import type { Rights } from '@/common/rights'
import { isOn, pick } from '@/common/values'
import { emptyFields, type DocumentState } from '@/documents'
import { goodsCard } from '@/documents/lines/merchandise/card'
import { detailModeOf, inDetailMode, splitRows } from '@/documents/lines/merchandise/detailRows'
import { detailQuery, storedDetailMode } from '@/documents/lines/merchandise/useDetailSwitches'
import { rowQuantityText, totalQuantity, totalQuantityText } from '@/lists'
import {
  headerOfRecord,
  isDerived,
  namedAsOnPage,
  numberApart,
  ownFields,
  wholeLine,
  type StockForm,
} from '../document/form'
import { blankLine } from '../line/looseLine'
import { looseEntry, looseOut, looseList } from './loose'
import type { StockEdition, StockKind } from './types'

export type GoodsStockLine = StockDocumentItem & MerchandiseItem

export const BH_ENTRY_RIGHTS: Rights = { module: 'stockModule', group: 'enterStockOrder-bh' }

/**
 * Each direction has its own pair of keys, so a switch of the entries is told apart from that of
 * the stock outs.
 */
export const DETAIL_KEYS = {
  entry: { switchCloth: 'switchStockCloth', switchBhSellBatch: 'switchBhStockBatch' },
  out: { switchCloth: 'switchStockOutCloth', switchBhSellBatch: 'switchBhStockOutBatch' },
}

export const blankGoodsLine = (): GoodsStockLine => ({
  ...blankLine(),
  ...emptyFields(['barCode', 'batch', 'num', 'totalPieces']),
  cloth: [],
})

/** The documents count in 匹 whatever the trade's word is, which the line editor uses. */
const card = (line: GoodsStockLine, state: DocumentState) =>
  goodsCard(line, state, {
    captioned: true,
    pieces: Number(line.totalPieces) > 0 ? `/${line.totalPieces}匹` : '',
  })

/**
 * Both directions send this; only `lineBody` differs. `pieces` and `cloth` come after it and so
 * replace what it copied from the line. With `switchCloth` on, a folded row `{ count: 5,
 * orderPieces: 3 }` goes out as three rows of 5. With it off the list is empty, even if the line
 * still holds pieces.
 */
const bodyOf = (
  lines: GoodsStockLine[],
  form: StockForm,
  lineBody: (line: GoodsStockLine) => GoodsStockLine,
): StockForm => ({
  switchCloth: undefined,
  // The service takes the text here, not the number.
  isBatchInput: isOn(form.isBatchInput) ? '1' : '0',
  totalPieces: sumBy(lines, (line) => line.totalPieces),
  items: lines.map((line) => ({
    ...lineBody(line),
    pieces: line.totalPieces,
    cloth: form.switchCloth ? splitRows(line.cloth) : [],
  })),
})

const common = {
  sendsRequestId: true,
  isFixed: isDerived,
  // `headerOfRecord` takes over neither `isBatchInput` nor `switchCloth`, so the detail mode is
  // worked out from the record and its items. `linesOf` and `bodyOf` depend on it.
  toForm: (record, form) => ({
    ...headerOfRecord(record, form),
    ...detailModeOf(
      { isBatchInput: record.isBatchInput, items: record.items as GoodsStockLine[] },
      form,
    ),
  }),
  // Needs the form that `toForm` made: for batch input, pieces of 5, 5, 3 and 5 become one row of
  // 5 with `orderPieces` 3 and one of 3 with `orderPieces` 1.
  linesOf: (items, form) =>
    items.map((line) => ({
      ...namedAsOnPage(line),
      ...inDetailMode({ num: line.count, cloth: line.cloth }, form),
    })),
  totalsOf: ({ totals }, config) => [
    `总数量：${totals.totalCount}`,
    ...(isOn(config.isBhTotalPieces) ? [`匹数：${totals.totalPieces}匹`] : []),
  ],
} satisfies Partial<StockKind<GoodsStockLine>>

// prettier-ignore
const SENT_OUT = [
  'productId', 'productName', 'colorId', 'colorName', 'specId', 'specName', 'unitId', 'barCode',
  'batch',
] as const

export const bh: StockEdition<GoodsStockLine> = {
  entry: {
    ...looseEntry('bh'),
    ...common,
    rights: BH_ENTRY_RIGHTS,
    newFields: () => storedDetailMode(DETAIL_KEYS.entry),
    // A new line has no `partDisabled` at all; an existing one gets it, true where the document's
    // `orderId` is above 0.
    editorQuery: (form, line) => ({
      ...detailQuery(form),
      ...(line && { partDisabled: isDerived(form) }),
    }),
    // Without the `shortEdit` right the card has no money; with it, an empty price shows as 0.
    card: (line, state) => ({
      ...card(line, state),
      money: state.may('shortEdit')
        ? { sign: '￥', unitPrice: line.unitPrice || 0, totalPrice: line.totalPrice || 0 }
        : undefined,
    }),
    fieldsOf: (lines, form) => bodyOf(lines, form, (line) => wholeLine(line, form)),
  },
  out: {
    ...looseOut('bh'),
    ...common,
    rights: { module: 'stockModule', group: 'outFlowStockOrder-bh' },
    newFields: () => storedDetailMode(DETAIL_KEYS.out),
    editorQuery: (form) => detailQuery(form),
    card: (line, state) => ({ ...card(line, state), tag: line.productTypeName }),
    // Only picked fields leave, so a price on the line is not sent. `ownFields` adds the picture
    // only beside an `attachId`, and the unit's name only where there is no `unitId`.
    fieldsOf: (lines, form, config) =>
      bodyOf(lines, form, (line) => ({
        ...pick(line, SENT_OUT),
        ...ownFields(line),
        ...numberApart(line, config),
        skuId: line.skuId ?? '',
        count: line.totalCount,
      })),
  },
  list: {
    ...looseList,
    guardsAdding: true,
    // Replaces the quantity of `looseList`, which tells the count without the pieces.
    quantityOf: (row, config) =>
      totalQuantity(rowQuantityText({ config }, row.totalCount, row.totalPieces)),
    totals: {
      moduleType: 3,
      variant: 'url_bh',
      factsOf: (sums, config) => [
        totalQuantity(
          sums && totalQuantityText({ config }, sums.totalCountSum, sums.totalPiecesSum),
        ),
      ],
    },
  },
}
