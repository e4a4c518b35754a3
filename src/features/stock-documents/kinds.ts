/** One row for each edition and direction: what its page and its list have of their own. */
import type { CompanyConfig, ModuleType } from '@/api/types/companyConfig'
import type { StockDocument, StockDocumentItem } from '@/api/types/stock-document'
import { editions, type Edition } from '@/common/edition'
import type { Rights } from '@/common/rights'
import type { ActionRule, DocumentState, LineCardView } from '@/documents'
import type { QueryInput } from '@/platform/navigation'
import type { FlagName } from '@/store/flags'
import { directions, type DirectionName } from './directions'
import { stockActions, type StockCommand } from './document/actions'
import { isDerived, type StockForm } from './document/form'
import { entryCard, entryFields, lineOfRecord, outCard, outFields } from './document/textileLines'

export const ENTRY_RIGHTS: Rights = { module: 'stockModule', group: 'enterStockOrder' }

export interface StockKind<Line extends StockDocumentItem<unknown> = StockDocumentItem<unknown>> {
  page: string
  lineEditor: string
  listFlag: FlagName
  /** Whose configuration the document page reads. */
  moduleType: ModuleType
  rights?: Rights
  /** The title once "修改" has reopened the document. */
  reopenedTitle: string
  /** Before the quantity, above the lines and on a list row. */
  quantityLabel: string
  actions: readonly ActionRule<StockCommand, StockForm>[]
  /** What the line editor is told. `line` is absent for a new one. */
  editorQuery(form: StockForm, line?: Line): QueryInput
  linesOf(items: Line[]): Line[]
  card(line: Line, state: DocumentState<StockForm>): LineCardView
  /** What a save adds to the form: the lines, at least. */
  fieldsOf(lines: Line[], form: StockForm, config: CompanyConfig): StockDocument<Line>
}

const textileEntry: StockKind<StockDocumentItem> = {
  page: '/sub-stockenter/pages/stockEnter',
  lineEditor: '/sub-stockenter/pages/stockEnterOrderItems',
  listFlag: 'stockEnterList',
  moduleType: 1,
  rights: ENTRY_RIGHTS,
  reopenedTitle: '入库单-修改中',
  quantityLabel: '数量：',
  actions: stockActions,
  editorQuery: (form, line) => ({
    ...(line && { partDisabled: isDerived(form) }),
    warehouseId: form.warehouseId ?? '',
  }),
  linesOf: (items) => items.map(lineOfRecord),
  card: (line, { may }) => entryCard(line, may('shortEdit')),
  fieldsOf: entryFields,
}

const textileOut: StockKind<StockDocumentItem> = {
  page: '/sub-stockenter/pages/stockout',
  lineEditor: '/sub-stockenter/pages/stockoutOrderItems',
  listFlag: 'stockoutList',
  moduleType: 3,
  reopenedTitle: '出库单-待出库',
  quantityLabel: '总数量：',
  actions: stockActions,
  editorQuery: (form, line) => ({ ...(line && { partDisabled: isDerived(form) }) }),
  linesOf: (items) => items.map(lineOfRecord),
  card: outCard,
  fieldsOf: (lines, _form, config) => outFields(lines, config),
}

const kinds = {
  default: { entry: textileEntry, out: textileOut },
} satisfies Partial<Record<Edition, Record<DirectionName, StockKind>>>

export interface KindName {
  direction: DirectionName
  edition: keyof typeof kinds
}

/** A row of the table together with its direction, and the variant of its server entries. */
export function kindOf({ direction, edition }: KindName) {
  const own: StockKind = kinds[edition][direction]
  return { ...directions[direction], ...own, variant: editions[edition].variant }
}

export type Kind = ReturnType<typeof kindOf>
