import type { StockDocumentItem } from '@/api/types/stock-document'
import { jargon } from '@/common/jargon'
import type { Rights } from '@/common/rights'
import { piecesText } from '@/common/texts'
import { withoutStockRolls } from '@/documents/lines/rolls/rollsByDyeLot'
import type { DirectionName } from '../directions'
import { stockActions } from '../document/actions'
import { formOfRecord, isDerived } from '../document/form'
import {
  entryCard,
  entryFields,
  entryLineOfRecord,
  lineOfRecord,
  outCard,
  outFields,
  outLineOfRecord,
} from '../document/textileLines'
import type { StockKind } from './kind'

type TextileKind = StockKind<StockDocumentItem>

export const ENTRY_RIGHTS: Rights = { module: 'stockModule', group: 'enterStockOrder' }

/** Before the quantity, above the lines and on a list row. */
export const QUANTITY_LABELS = { entry: '数量：', out: '总数量：' }

const common = (direction: DirectionName) =>
  ({
    actions: stockActions,
    sendsRequestId: true,
    toForm: formOfRecord,
    isFixed: isDerived,
    linesOf: (items) => items.map(lineOfRecord),
    totalsOf: ({ totals }) => [
      `${QUANTITY_LABELS[direction]}${totals.totalCount}`,
      `${jargon('xima-pishu')}：${piecesText(totals.totalPieces)}`,
    ],
  }) satisfies Partial<TextileKind>

export const textileKinds: Record<DirectionName, TextileKind> = {
  entry: {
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
    linesOf: (items, form) => items.map((line) => entryLineOfRecord(line, form)),
    card: entryCard,
    fieldsOf: entryFields,
  },
  out: {
    ...common('out'),
    page: '/sub-stockenter/pages/stockout',
    lineEditor: '/sub-stockenter/pages/stockoutOrderItems',
    listFlag: 'stockoutList',
    moduleType: 3,
    reopenedTitle: '出库单-待出库',
    editorQuery: (form, line) => ({ ...(line && { partDisabled: isDerived(form) }) }),
    linesOf: (items) => items.map(outLineOfRecord),
    moved: withoutStockRolls,
    card: outCard,
    fieldsOf: (lines, _form, config) => outFields(lines, config),
  },
}
