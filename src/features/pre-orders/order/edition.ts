import type { CompanyConfig } from '@/api/types/companyConfig'
import type { PreOrderItem, SalePreOrder } from '@/api/types/pre-order'
import type { Edition } from '@/common/edition'
import type { DocumentOptions, DocumentState, LineCardView } from '@/documents'
import type { QueryInput } from '@/platform/navigation'

export type PreOrderLine = PreOrderItem<unknown>

/** The whole record, unknown fields included. Its `items` are the lines as last read. */
export type PreOrderForm = SalePreOrder<PreOrderLine>

export type PreOrderState = DocumentState<PreOrderForm>

/**
 * How the pre-order page of one edition differs. Where a rule depends on the page's own state (a
 * temporary edit, a grid mode), the page spreads the table and adds that rule.
 */
export interface PreOrderEdition<Line extends PreOrderLine = PreOrderLine> extends Pick<
  DocumentOptions<PreOrderForm, PreOrderForm>,
  'caption' | 'readOnly'
> {
  /** Gives the style type, the rights, the list flag and the pages that are opened. */
  name: Edition
  /** The entry that reads the record; `get` unless given. */
  detail?: 'get' | 'getGrocery'
  /** What a new form has besides the fields of all editions. */
  newFields?: PreOrderForm
  /** The number can be typed, where the company allows that. */
  manualNumber?: boolean
  sendsRequestId?: boolean
  showsPrices(state: PreOrderState): boolean
  /** The decimals of the total price; 2 unless given. */
  pricePlaces?(config: CompanyConfig): number
  /** The caption and the unit of the total pieces, where they are shown. */
  pieces?(state: PreOrderState): { label: string; unit: string } | undefined
  /** The edition's lines have pieces, so a save sends their sum. */
  sendsPieces?: boolean
  /** Prices and converted quantities are added by the page. */
  card(line: Line, state: PreOrderState): Omit<LineCardView, 'money'>
  /** The page's lines from a copy of the stored ones, and back. They are the same unless given. */
  linesOf?(stored: PreOrderLine[], state: PreOrderState): Line[]
  storedLinesOf?(lines: Line[]): PreOrderLine[]
  /** More for the line editor than the currency sign and the customer. */
  editorQuery?(line: Line | undefined): QueryInput
  /** A message when this line must not be deleted. */
  keeps?(line: Line): string | false | undefined
  /** False converts in one step, whatever the company's switches say. */
  allowsBatches?(): boolean
}
