/** Textiles: rolls by dye lot. Those of an entry are typed, those of a stock out come from stock. */
import type { ClothRoll } from '@/api/types/document'
import type { RollGroup, StockDocumentItem } from '@/api/types/stock-document'
import { toNumber } from '@/common/decimal'
import { jargon } from '@/common/jargon'
import type { Rights } from '@/common/rights'
import { session } from '@/common/session'
import { piecesText } from '@/common/texts'
import { hasId, isOn, pick, sameValue } from '@/common/values'
import { colorText, countAndPiecesText, emptyFields, productText } from '@/documents'
import { BULK } from '@/documents/lines/pricing'
import { batchHead, colorDiffHead, vatHead, type RollColumn } from '@/documents/lines/rolls/columns'
import { unfoldRolls } from '@/documents/lines/rolls/grouping'
import { isEmpty } from '@/documents/lines/rolls/roll'
import { withoutStockRolls, withRolls } from '@/documents/lines/rolls/rollsByDyeLot'
import { outCountOf } from '@/documents/lines/rolls/takenRolls'
import type { RollSheetOptions } from '@/documents/lines/rolls/useRollSheet'
import { approvalRulesWithoutVoid, clothProductTypes, piecesFact, sumFact } from '@/lists'
import { enumerations } from '@/local/enumerations'
import type { DirectionName } from '../directions'
import { stockActions } from '../document/actions'
import {
  formOfRecord,
  inWarehouseOf,
  isDerived,
  namedAsOnPage,
  numberApart,
  ownFields,
} from '../document/form'
import type { StockEdition, StockKind } from './types'

/** How the line editors of the two directions differ. */
export interface TextileLineKind {
  /** What a new line has besides its identity. */
  blank: StockDocumentItem
  /** Rolls are taken from stock; otherwise they are typed, and the line chooses its warehouse. */
  fromStock: boolean
  sheet: RollSheetOptions<ClothRoll>
  heads: RollColumn[]
  editable?(roll: ClothRoll): boolean
  /** The group whose `shortEdit` shows the price. Without one the line has no price. */
  priceRights?: Rights
  keepsEmptiedColor?: boolean
  confirmsReadOnly?: boolean
}

interface TextileKind extends StockKind<StockDocumentItem> {
  line: TextileLineKind
}

const ANY = { name: '不限', value: '' }
const ENTRY_RIGHTS: Rights = { module: 'stockModule', group: 'enterStockOrder' }

/** Before the quantity, above the lines and on a list row. */
const QUANTITY_LABELS = { entry: '数量：', out: '总数量：' }

/**
 * A roll of an order can have come in at another length than the paid one. Stock counts the former: while
 * its line is edited the two change places.
 */
export const asBooked = (roll: ClothRoll): ClothRoll =>
  toNumber(roll.enterCount) !== 0
    ? { ...roll, count: roll.enterCount, enterCount: roll.count }
    : roll

const lineOfRecord = (line: StockDocumentItem) => withRolls(namedAsOnPage(line), line.cloth ?? [])

function card(line: StockDocumentItem, captionOf: (group: RollGroup) => string) {
  const details = (line.vatList ?? []).flatMap((group) => {
    const lengths = group.list.filter((roll) => !isEmpty(roll)).map(({ count }) => count)
    return lengths.length > 0 ? captionOf(group) + lengths.join('、') : []
  })
  return {
    title: productText(line),
    variant: colorText(line),
    quantity: countAndPiecesText(line),
    details,
  }
}

const common = (direction: DirectionName) =>
  ({
    actions: stockActions,
    sendsRequestId: true,
    toForm: formOfRecord,
    isFixed: isDerived,
    totalsOf: ({ totals }) => [
      `${QUANTITY_LABELS[direction]}${totals.totalCount}`,
      `${jargon('xima-pishu')}：${piecesText(totals.totalPieces)}`,
    ],
  }) satisfies Partial<TextileKind>

const entry: TextileKind = {
  ...common('entry'),
  page: '/sub-stockenter/pages/stockEnter',
  lineEditor: '/sub-stockenter/pages/stockEnterOrderItems',
  listFlag: 'stockEnterList',
  moduleType: 1,
  rights: ENTRY_RIGHTS,
  reopenedTitle: '入库单-修改中',
  editorQuery: (form, line) => ({
    ...(line && { partDisabled: isDerived(form) }),
    warehouseId: form.warehouseId ?? '',
  }),
  /** A stored line names the document's warehouse as its own, but has to follow when that is corrected. */
  linesOf: (items, { warehouseId }) =>
    items.map((line) => ({
      ...lineOfRecord(line),
      ...(sameValue(line.warehouseId, warehouseId) && { warehouseId: '', warehouseName: '' }),
    })),
  card: (line, { form, may }) => ({
    ...card(
      {
        ...line,
        vatList: line.vatList?.map(({ vat, list }) => ({ vat, list: list.map(asBooked) })),
      },
      ({ vat }) => (vat ? `缸号${vat}：` : ''),
    ),
    note: line.warehouseName || form.warehouseName,
    money: may('shortEdit')
      ? { sign: '￥', unitPrice: line.unitPrice || 0, totalPrice: line.totalPrice || 0 }
      : undefined,
  }),
  /** A line goes whole, with what only the screen needs, and each of its rolls on its own. */
  fieldsOf: (lines, form) => ({
    companyId: session.companyId,
    items: lines.map((line) => ({
      ...(hasId(line.warehouseId) ? line : inWarehouseOf(line, form)),
      cloth: unfoldRolls(line.cloth ?? []),
      clothType: BULK,
      count: line.totalCount,
      pieces: line.totalPieces,
    })),
  }),
  line: {
    blank: emptyFields(['unitPrice', 'remark', 'placeCount', 'placePieces']),
    fromStock: false,
    sheet: {
      groupBy: ['vat', 'batch', 'colorDiff'],
      blank: () => ({
        ...emptyFields(['vat', 'batch', 'count', 'enterCount', 'orderPieces']),
        colorDiff: '100',
      }),
    },
    heads: [vatHead, batchHead, colorDiffHead],
    priceRights: ENTRY_RIGHTS,
    keepsEmptiedColor: true,
    confirmsReadOnly: true,
  },
}

const out: TextileKind = {
  ...common('out'),
  page: '/sub-stockenter/pages/stockout',
  lineEditor: '/sub-stockenter/pages/stockoutOrderItems',
  listFlag: 'stockoutList',
  moduleType: 3,
  reopenedTitle: '出库单-待出库',
  editorQuery: (form, line) => ({ ...(line && { partDisabled: isDerived(form) }) }),
  /** The server tells and takes `outCount` in the line's unit, the picker in that of the roll. */
  linesOf: (items) =>
    items.map((line) => {
      const cloth = line.cloth?.map((roll) => ({ ...roll, outCount: outCountOf(roll) }))
      return lineOfRecord({ ...line, cloth })
    }),
  moved: withoutStockRolls,
  card: (line) => ({
    ...card(line, ({ vat }) => `数量${vat ?? ''}：`),
    tag: line.productTypeName,
  }),
  /** A line has no price on the wire, and its goods and unit go by their ids. */
  fieldsOf: (lines, _form, config) => ({
    items: lines.map((line) => ({
      ...pick(line, ['productId', 'productName', 'colorId', 'colorName', 'skuId', 'unitId']),
      ...ownFields(line),
      ...numberApart(line, config),
      count: line.totalCount,
      pieces: line.totalPieces,
      cloth: (line.cloth ?? []).map(({ enterCount, ...roll }) => ({
        ...roll,
        outCount: toNumber(enterCount) === 0 ? roll.count : enterCount,
      })),
    })),
  }),
  line: {
    blank: {},
    fromStock: true,
    sheet: {
      groupBy: ['vat', 'warehouseName'],
      // The picker of another line offers what this one leaves of the roll.
      follow: ({ count }, roll) => ({ enterCount: count, outCount: outCountOf(roll) }),
    },
    heads: [{ ...vatHead, readonly: true }],
    editable: (roll) => isOn(roll.isSplit),
  },
}

export const textile = {
  entry,
  out,
  list: {
    sources: {
      entry: [ANY, ...enumerations.orderType_rk],
      out: [ANY, ...enumerations.orderType_ck],
    },
    productTypes: clothProductTypes,
    flowBadges: approvalRulesWithoutVoid,
    quantityOf: (row, _config, direction) => [
      { label: QUANTITY_LABELS[direction], value: row.totalCount ?? 0 },
      piecesFact(row.totalPieces),
    ],
    totals: {
      moduleType: 2,
      variant: 'url',
      factsOf: (sums) => [
        sumFact('总数量：', sums, 'totalCountSum'),
        { label: `总${jargon('xima-pishu')}：`, value: sums && piecesText(sums.totalPiecesSum) },
      ],
    },
  },
} satisfies StockEdition<StockDocumentItem>
