/** What an edition tells the document page, for one direction: data in fields, logic in functions. */
import type { CompanyConfig, ModuleType } from '@/api/types/companyConfig'
import type { StockDocumentItem } from '@/api/types/stock-document'
import type { Rights } from '@/common/rights'
import type {
  ActionRule,
  DocumentOptions,
  DocumentState,
  LineCardView,
  LineTotals,
} from '@/documents'
import type { QueryInput } from '@/platform/navigation'
import type { FlagName } from '@/store/flags'
import { plainActions, type StockCommand } from '../document/actions'
import { headerOfRecord, type StockForm } from '../document/form'

export interface StockKind<
  Line extends StockDocumentItem<unknown> = StockDocumentItem<unknown>,
> extends Pick<DocumentOptions<StockForm, StockForm>, 'readOnly' | 'toForm'> {
  page: string
  lineEditor: string
  listFlag: FlagName
  /** Whose configuration the document page reads. */
  moduleType: ModuleType
  rights?: Rights
  /** Goes with the read of a document and of the list. */
  readQuery?: { styleType: number }
  sendsRequestId?: boolean
  actions: readonly ActionRule<StockCommand, StockForm>[]
  /** Lines can be neither added nor deleted. */
  isFixed(form: StockForm): boolean
  /** The title once "修改" has reopened the document. */
  reopenedTitle: string
  newFields?(): StockForm
  /** What the line editor is told. `line` is absent for a new one. */
  editorQuery(form: StockForm, line?: Line): QueryInput
  /** Runs when the form has been filled. */
  linesOf(items: Line[], form: StockForm): Line[]
  /** What stays of a line when the document moves to another warehouse. */
  moved?(line: Line): Line
  card(line: Line, state: DocumentState<StockForm>): LineCardView
  /** The texts beside the heading of the lines. */
  totalsOf(lines: { items: Line[]; totals: LineTotals }, config: CompanyConfig): string[]
  /** What a save adds to the form: the lines, at least. */
  fieldsOf(lines: Line[], form: StockForm, config: CompanyConfig): StockForm
}

const looseGoods = {
  moduleType: 3,
  actions: plainActions,
  readOnly: (_usual, { confirmed }) => confirmed,
  toForm: headerOfRecord,
} satisfies Partial<StockKind>

// prettier-ignore
const entryPages = {
  zd: { page: '/sub-stockenter/pages/zd/stockEnter', lineEditor: '/sub-stockenter/pages/zd/stockEnterOrderItems' },
  xb: { page: '/sub-stockenter/pages/xb/stockEnter', lineEditor: '/sub-stockenter/pages/xb/stockEnterOrderItems' },
  bh: { page: '/sub-stockenter/pages/bh/stockEnter', lineEditor: '/sub-stockenter/pages/bh/stockEnterOrderItems' },
}

// prettier-ignore
const outPages = {
  zd: { page: '/sub-stockenter/pages/zd/stockout', lineEditor: '/sub-stockenter/pages/zd/stockoutOrderItems' },
  xb: { page: '/sub-stockenter/pages/xb/stockout', lineEditor: '/sub-stockenter/pages/xb/stockoutOrderItems' },
  bh: { page: '/sub-stockenter/pages/bh/stockout', lineEditor: '/sub-stockenter/pages/bh/stockoutOrderItems' },
}

/** What the zd, xb and bh documents have in common. */
export const looseEntry = (edition: 'zd' | 'xb' | 'bh') => ({
  ...looseGoods,
  ...entryPages[edition],
  listFlag: `${edition}StockEnterList` as const,
  reopenedTitle: '入库单-修改中',
})

export const looseOut = (edition: 'zd' | 'xb' | 'bh') => ({
  ...looseGoods,
  ...outPages[edition],
  listFlag: `${edition}StockoutList` as const,
  reopenedTitle: '出库单-修改中',
})

/** zd and xb tell such a document by its source's caption. */
export const isOfPurchase = ({ orderTypeName }: StockForm) => orderTypeName === '采购单'
