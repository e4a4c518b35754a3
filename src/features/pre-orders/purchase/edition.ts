import type { ReceiptLine } from '@/api/types/document'
import type { PrePurchase, PrePurchaseItem } from '@/api/types/pre-order'
import type { ActionRule, DocumentOptions, DocumentState } from '@/documents'
import type { LineCardView, MoneyTotals, UsualCommand } from '@/documents'
import type { QueryInput } from '@/platform/navigation'

export type Form = Omit<PrePurchase, 'items' | 'pays'>
export type State = DocumentState<Form>
export type Line = PrePurchaseItem

// prettier-ignore
export type Command =
  | UsualCommand | 'editRemark' | 'inStockOrder' | 'toComplete' | 'removePurchaseOrder' | 'toPurchase'
  | 'saveForceCompletion'

export type Action = ActionRule<Command, Form>

/** How the pre-purchase page of one edition differs. */
export interface PrePurchaseEdition extends Pick<
  DocumentOptions<Form, PrePurchase>,
  'caption' | 'keepsFlag'
> {
  /** The entry that reads the record; `get` unless given. */
  detail?: 'get' | 'getGrocery'
  /** The header has a remark and a number that can be typed, and a save has a key against repeats. */
  fullHeader?: boolean
  attachment?: boolean
  /** A line's picture can be changed on its card. */
  linePictures?: boolean
  /** The page offers "先选颜色". */
  hasGridMode?: boolean
  showsPieces?(state: State): boolean
  /** The amount due starts from the goods' rounded value, not from the exact one. */
  roundsGoods?: boolean
  /** Before a deposit's amount; "实付：" unless given. */
  depositLabel?: string
  /** What a new deposit has besides the fields of all editions. */
  depositFields?: ReceiptLine & { isPrereceive?: string }

  /** The edition's own fields: of a new form, of the form for a record, and of a copy. */
  newFields?(): Form
  fieldsOf?(record: PrePurchase, form: Form): Form
  copyFields?: Form

  linesOf(items: Line[], state: State): Line[]
  /** Prices and converted quantities are added by the page. */
  card(line: Line, state: State): LineCardView
  editorQuery?(state: State): QueryInput
  /** The lines of a save, and the header fields that not all editions send. */
  toBody(lines: Line[], state: State, money: MoneyTotals): PrePurchase

  actions(page: { lines(): Line[]; goesInBatches(state: State): boolean }): Action[]
  /** Whether "转采购单" goes line by line; by the company's switch unless given. */
  inBatches?(state: State): boolean
  /** The toast after "修改"; that of a save unless given. */
  reopened?: string
  /** After a delete the page does not wait for its toast. */
  leavesAtOnce?: boolean
}
