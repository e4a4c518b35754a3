/** What an edition tells the sales order page: data in fields, logic in pure functions. */
import type { Call } from '@/api/entry'
import type { ById } from '@/api/types/common'
import type { CompanyConfig } from '@/api/types/companyConfig'
import type { ReceiptLine, StatusChange } from '@/api/types/document'
import type { AccountItem } from '@/api/types/finance'
import type { PreOrderItem } from '@/api/types/pre-order'
import type { SaleOrder, SaleOrderItem } from '@/api/types/sales'
import type { PrintRequest } from '@/common/contracts/print'
import type { Rights } from '@/common/rights'
import type {
  ActionRule,
  DocumentOptions,
  DocumentState,
  LineCardView,
  LineTotals,
  MoneyTotals,
  PayTypeOptions,
  UsualCommand,
} from '@/documents'
import type { DetailMode } from '@/documents/lines/merchandise/detailRows'
import type { QueryInput } from '@/platform/navigation'
import type { FlagName } from '@/store/flags'

/** The header as the page edits it. The edition's switches are fields of it too. */
export type OrderForm = Omit<SaleOrder, 'items' | 'receives'> & DetailMode

export type OrderLine = SaleOrderItem<unknown>

export type OrderState = DocumentState<OrderForm>

/** The page at the moment of a save. */
export interface OrderSheet<Line> {
  form: OrderForm
  items: Line[]
  /** Those to send, the automatic cash receipt included. */
  receives: ReceiptLine[]
  totals: LineTotals & MoneyTotals
  configObj: CompanyConfig
  accountItems: AccountItem[]
  may: OrderState['may']
}

/** What every edition's page can do. */
export type OrderCommand = UsualCommand | 'saveOpen' | 'saveAndSubmit' | 'toRefund'

/** `Stored` is a line on the wire, where the page holds its lines in another shape. */
export interface SalesOrderEdition<
  Line extends OrderLine,
  OwnCommand extends string = never,
  Stored extends OrderLine = Line,
> {
  api: {
    get: { get: Call<ById, SaleOrder<Stored>> }
    insertOrUpdate: { post: Call<SaleOrder<Stored>, SaleOrder<Stored>> }
    delete: { post: Call<ById, unknown> }
    revoke: { post: Call<StatusChange, Pick<SaleOrder<Stored>, 'items'>> }
  }
  rights: Rights
  listFlag: FlagName
  lineEditor: string
  preOrderList: string
  refundPage?: string
  /** The list flag of the returns that are made on that page. */
  refundFlag?: FlagName
  saveQuestion: string
  payTypes: PayTypeOptions
  /** A customer brings a salesman, a signer and an address, and their debt shows. */
  customerDetails?: boolean
  /** A cash pay type adds a receipt for the unpaid rest. */
  settlesCash: boolean
  /** A new receipt goes to the order's salesman instead of the logged-in employee. */
  salesmanReceives: boolean
  actions: readonly ActionRule<OrderCommand | OwnCommand, OrderForm>[]
  caption?: DocumentOptions<OrderForm, unknown>['caption']
  showsPrices(state: OrderState): boolean
  print(form: OrderForm): Partial<PrintRequest>

  /** What the edition's new form starts with. */
  newFields?(): OrderForm
  /** What its form holds otherwise than the record. */
  fieldsOf?(record: SaleOrder<Stored>, form: OrderForm): OrderForm
  /** Runs when the form has been filled. */
  linesOf(record: SaleOrder<Stored>, state: OrderState): Line[]
  linesOfPreOrder(lines: PreOrderItem[], state: OrderState): Line[]
  /** Gives a line the stock that a reopening or a void has answered. */
  takeStocks?(line: Line, stocks: NonNullable<Line['stocks']>): void
  /** Besides `customerId` and `currencySign`. */
  editorQuery?(form: OrderForm): QueryInput
  /** Without `money`, which the page adds. */
  card(line: Line, state: OrderState): LineCardView

  /** The edition's own fault of the form, which is looked for first. */
  check?(form: OrderForm): string | undefined
  /** The body's own fields, laid over those of `commonBody`. */
  toBody(sheet: OrderSheet<Line>): SaleOrder<Stored>
}
