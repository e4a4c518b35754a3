/** What an edition tells the purchase order page: data in fields, logic in pure functions. */
import type { Call } from '@/api/entry'
import type { ById } from '@/api/types/common'
import type { StatusChange } from '@/api/types/document'
import type { AccountItem } from '@/api/types/finance'
import type { PurchaseOrder } from '@/api/types/purchase'
import type { Edition } from '@/common/edition'
import type { Id } from '@/common/values'
import type { ActionRule, DocumentState, LineCardView, UsualCommand } from '@/documents'
import type { BoughtLine, SupplierForm } from '@/documents/buying/form'
import type { SupplierOrderRules } from '@/documents/buying/useSupplierOrder'
import type { DetailMode } from '@/documents/lines/merchandise/detailRows'
import type { GridMode } from '@/documents/lines/grid/mode'
import type { QueryInput } from '@/platform/navigation'
import type { FlagName } from '@/store/flags'

/** The header as the page edits it. The edition's switches are fields of it too. */
export interface OrderForm extends SupplierForm, DetailMode {
  /** xb: the mode that the user has chosen in the place of the company's. */
  chosenMode?: GridMode
  /** xb: colours lead the grid. The mode decides until a record or the user says so. */
  specColorModelShow?: boolean
}

export type OrderState = DocumentState<OrderForm>

type OrderCommand =
  UsualCommand | 'saveAndSubmit' | 'savePrices' | 'editPrices' | 'toRefund' | 'inStockOrder'

export type OrderRule = ActionRule<OrderCommand, OrderForm>

type PassedOn = 'listFlag' | 'captions' | 'newFields' | 'fieldsOf' | 'roundsGoods'

export interface PurchaseOrderEdition<Line extends BoughtLine> extends Pick<
  SupplierOrderRules<OrderForm, Line>,
  PassedOn
> {
  /** The rights group, the print style and the pages of returns and stock entries follow from it. */
  edition: Edition
  api: {
    get: { get: Call<ById, PurchaseOrder> }
    insertOrUpdate: { post: Call<PurchaseOrder, PurchaseOrder> }
    delete: { post: Call<ById, unknown> }
    revoke: { post: Call<StatusChange, PurchaseOrder> }
    update?: { post: Call<PurchaseOrder, PurchaseOrder> }
    inStock?: { post: Call<ById, Id> }
  }
  lineEditor: string
  actions: readonly OrderRule[]
  /** The cards' prices need the right `unitPrice`. */
  guardsPrices?: boolean
  sendsRequestId?: boolean
  /** The list flag of the returns that are made from the page. */
  refundFlag?: FlagName
  /** A cash pay type adds a payment of the unpaid rest to the body. */
  settlesCash?: boolean

  /** Runs when the form has been filled. */
  linesOf(items: BoughtLine[], order: OrderState): Line[]
  /** Gives a line the stock that a reopening or a void has answered. */
  takeStocks?(line: Line, stocks: NonNullable<BoughtLine['stocks']>): void
  /** `line` is absent for a new one. */
  editorQuery(order: OrderState, line?: Line): QueryInput
  /** Without `money`, which the page adds. */
  card(line: Line, order: OrderState): LineCardView

  /** The edition's own fault of the form. It is looked for before the lines are. */
  check?(form: OrderForm, lines: Line[]): string | undefined
  /** The body's own fields, laid over the common ones. */
  toBody(lines: Line[], order: OrderState, accountItems: AccountItem[]): PurchaseOrder
}
