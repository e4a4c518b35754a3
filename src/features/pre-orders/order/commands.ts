/** What the buttons of a pre-order page can run. An edition's action table picks from these. */
import { $api } from '@/api'
import { openPrint } from '@/common/contracts/print'
import { editions } from '@/common/edition'
import { session } from '@/common/session'
import {
  DocumentStatus,
  removeDocument,
  saveDocument,
  statusToSave,
  useSubmission,
  type ActionRule,
  type SaveOptions,
} from '@/documents'
import { bookingSave, editedFields, REMOVED } from '@/documents/booking'
import { printRequestOf } from '../editions'
import { conversionCommands } from './conversionCommands'
import type { PreOrderForm, PreOrderLine } from './edition'
import type { PreOrder } from './usePreOrder'

/** The whole form goes back, with whatever the server has put into it. */
function headerBody<Line extends PreOrderLine>({ doc, edition, totals }: PreOrder<Line>) {
  // `totalPieces` is taken out of the totals so that they bring it along only for editions that
  // send it. The other sums are spread after the form and replace its old values.
  const { totalPieces, ...sums } = totals
  return {
    ...doc.form,
    ...sums,
    ...(edition.sendsPieces && { totalPieces }),
    ...(edition.sendsRequestId && { requestId: doc.requestId }),
    companyId: session.companyId,
    styleType: editions[edition.name].styleType,
  }
}

/** The plain save, for `saveDocument`. */
export function saveOptions<Line extends PreOrderLine>(order: PreOrder<Line>) {
  const { doc } = order
  return {
    ...bookingSave(order.storedLines),
    // The order matters: the edited fields go over the header, and the status is set last, so
    // neither of them can override it.
    body: (): PreOrderForm => ({
      ...headerBody(order),
      ...editedFields(doc.form, order.storedLines()),
      status: statusToSave(doc),
    }),
    send: (body) => $api.salePreOrder.remote('insertOrUpdate', body, true),
  } satisfies SaveOptions<PreOrderForm, PreOrderForm>
}

/**
 * Merges the approval, history and conversion commands with the page's own. Later entries win over
 * earlier ones of the same name.
 */
export function preOrderCommands<Line extends PreOrderLine>(order: PreOrder<Line>) {
  const { doc } = order
  return {
    ...order.approval.commands,
    ...order.history.commands,
    ...conversionCommands(order),
    taskStart: useSubmission(doc, order.approval, saveOptions(order)),
    // The options are built at each call, and `body` is a function, so the form is read when the
    // body is asked for.
    save: () => saveDocument(doc, saveOptions(order)),
    /** Reopens by saving the record as it was read. */
    modify: () =>
      saveDocument(doc, {
        ...saveOptions(order),
        check: undefined,
        // Leaves out `editedFields`, unlike the plain save, and sets the status to open instead of
        // deriving it. The `check` of the plain save is switched off above, and the user is asked
        // to confirm.
        body: (): PreOrderForm => ({ ...headerBody(order), status: DocumentStatus.open }),
        question: '是否确定修改？',
      }),
    remove: () =>
      removeDocument(doc, {
        ...REMOVED,
        send: (id) => $api.salePreOrder.remote('del', { id }, true),
      }),
    // The request's own fields are spread last, so an `orderId` among them would replace the
    // document's id.
    print: () => openPrint({ orderId: doc.id, ...printRequestOf(doc.form) }),
    setShowNewOrder: doc.setShowNewOrder,
  }
}

/**
 * The command names are taken from what `preOrderCommands` returns, so a table entry that names an
 * unknown command fails to compile. `Own` adds the names that an edition supplies itself, such as
 * 'abolish' for bh.
 */
export type PreOrderAction<Own extends string = never> = ActionRule<
  keyof ReturnType<typeof preOrderCommands> | Own,
  PreOrderForm
>
