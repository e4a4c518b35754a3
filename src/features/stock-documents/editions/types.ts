/** What an edition tells the document page, its list and its editor: data in fields, logic in functions. */
import type { Ref } from 'vue'
import type { CompanyConfig, ModuleType } from '@/api/types/companyConfig'
import type { QuantityTotals } from '@/api/types/sales'
import type { StockDocument, StockDocumentItem } from '@/api/types/stock-document'
import type { Rights } from '@/common/rights'
import type {
  ActionRule,
  DocumentOptions,
  DocumentState,
  LineCardView,
  LineTotals,
} from '@/documents'
import type { Choices, Fact, FactLine, StatusFields, StatusRule } from '@/lists'
import type { QueryInput } from '@/platform/navigation'
import type { FlagName } from '@/store/flags'
import type { DirectionName } from '../directions'
import type { StockCommand } from '../document/actions'
import type { StockForm } from '../document/form'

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

/** Of the lists of both directions. */
interface StockList {
  sources: Record<DirectionName, Choices>
  productTypes: Choices
  /** Before those by the document's own date. */
  firstSorts?: Record<string, string>
  flowBadges: StatusRule<StatusFields>[]
  /** A new document needs the right `add`. */
  guardsAdding?: boolean
  quantityOf(row: StockDocument, config: Ref<CompanyConfig>, direction: DirectionName): FactLine
  /** A list without totals reads no configuration. */
  totals?: {
    moduleType: ModuleType
    variant: 'url' | 'url_bh'
    factsOf(sums: QuantityTotals | undefined, config: Ref<CompanyConfig>): Fact[]
  }
}

export interface StockEdition<
  Line extends StockDocumentItem<unknown> = StockDocumentItem<unknown>,
> extends Record<DirectionName, StockKind<Line>> {
  list: StockList
}
