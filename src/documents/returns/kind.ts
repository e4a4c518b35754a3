/** What a return page is told: data in fields, logic in pure functions. */
import type { ById, Code, Flag } from '@/api/types/common'
import type { CompanyConfig } from '@/api/types/companyConfig'
import type { DocumentHeader, ReceiptLine, StatusChange } from '@/api/types/document'
import type { PurchaseReturn } from '@/api/types/purchase-return'
import type { SalesReturn, SalesReturnLine } from '@/api/types/sales-return'
import type { PrintRequest } from '@/common/contracts/print'
import type { Id } from '@/common/values'
import type { QueryInput } from '@/platform/navigation'
import type { LineCardView } from '../cards/card'
import type { DocumentState } from '../lifecycle/state'
import type { Answer, DocumentOptions } from '../lifecycle/types'
import type { DetailMode } from '../lines/merchandise/detailRows'
import type { MetreYardSwitches } from '../lines/metreYard'
import type { LineTotals, MoneyTotals } from '../money/totals'
import type { MoneyRowOptions } from '../money/useMoneyRows'

/** On the page a line counts in `totalCount` and `totalPieces`, as cards and editors expect. */
export type ReturnLine<Cloth = unknown> = SalesReturnLine<Cloth>

/** The page serves both sides. What a kind says of its own fields is held to those of its side. */
export interface ReturnRecord extends Omit<SalesReturn, 'items'>, Omit<PurchaseReturn, 'items'> {
  items?: ReturnLine[]
}

type FormOf<Stored> = Omit<Stored, 'items' | 'receives' | 'payables'> & DetailMode
export type ReturnForm = FormOf<ReturnRecord>
export type ReturnState = DocumentState<ReturnForm>

/** The order whose goods go back. */
export interface LinkedOrder extends DocumentHeader<ReturnLine>, MetreYardSwitches {
  isTempCustomer?: Flag
  /** Bought for a sale: the goods never were in stock. */
  isSalePurchase?: Flag
}

/** The page at the moment of a save. `rows` are the refunds that have an amount. */
export interface ReturnSheet<Form = ReturnForm> {
  form: Form
  items: ReturnLine[]
  rows: ReceiptLine[]
  totals: LineTotals & MoneyTotals
  configObj: CompanyConfig
}

/** Whom the goods go back to or come back from. `Stored` is the side's own record. */
export interface ReturnSide<Stored = ReturnRecord> {
  party: 'customer' | 'supplier'
  /** "客户" or "供应商" unless given. */
  partyLabel?: string
  /** The start of the names of the link's two fields. */
  link: 'saleOrder' | 'purchaseOrder'
  linkLabel: string
  /** The refusal of a save without a link. */
  linkFault: string
  saveQuestion: string
  money: MoneyRowOptions
  newFields(): FormOf<Stored>
  fieldsOf(record: Stored): FormOf<Stored>
  rowsOf(record: Stored): ReceiptLine[]
  partyOf(order: LinkedOrder): FormOf<Stored>
  toBody(sheet: ReturnSheet<FormOf<Stored>>): Stored
}

/** The lines of one quantity model. All three mappers run once the form has been filled. */
export interface ReturnLines<Line extends ReturnLine> {
  editor: string
  editorQuery?(state: ReturnState): QueryInput
  ofRecord(items: Line[], state: ReturnState): Line[]
  ofOrder(items: Line[], state: ReturnState): Line[]
  /** Without `money`, which the page adds. */
  card(line: Line, state: ReturnState): LineCardView
  toBody(lines: Line[], state: ReturnState): ReturnLine[]
}

type Subject = StatusChange & { styleType?: Code }

/** `Stored` is the record of the kind's side. */
export interface ReturnKind<
  Line extends ReturnLine = ReturnLine,
  Stored = ReturnRecord,
> extends Omit<DocumentOptions<ReturnForm, ReturnRecord>, 'form' | 'read' | 'toForm'> {
  side: ReturnSide
  lines: ReturnLines<Line>
  api: {
    get: { get(query: ById, loading?: boolean): Answer<ReturnRecord> }
    insertOrUpdate: { post(body: ReturnRecord, loading?: boolean): Answer<ReturnRecord> }
    delete: { post(subject: Subject, loading?: boolean): Answer }
    revoke: { post(subject: Subject, loading?: boolean): Answer }
  }
  /** Left out where the return has no approval. */
  flowKey?: string
  readOrder(id: Id): Answer<LinkedOrder>
  /** The order picker, and what it is told besides the party's name. */
  picker: string
  pickerQuery?: QueryInput
  /** With it, a stored return cannot change its link, which opens this page instead. */
  orderPage?: string
  /** The field of the query that names an order to start from. */
  orderQuery?: string
  /** The company's `refundNeedLink` applies. */
  needsLink?: boolean
  sendsRequestId?: boolean
  /** Sent with a save, a delete and a reopening. */
  styleType?: number
  print(form: ReturnForm): Omit<PrintRequest, 'orderId'>

  /** The kind's own fields of a new form, of a record, of a linked order and of the body. */
  newFields?(): FormOf<Stored>
  fieldsOf?(record: Stored, form: FormOf<Stored>): FormOf<Stored>
  fieldsOfOrder?(order: LinkedOrder, form: FormOf<Stored>): FormOf<Stored>
  toBody?(sheet: ReturnSheet<FormOf<Stored>>): Stored
}
