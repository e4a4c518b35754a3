/*
 * Builds the buttons of a receipt or payment and carries them out through the shared document
 * helpers and the side's own requests. Saving and submitting take one path: pending input is
 * settled, the document is checked, and a remark that speaks of a deposit may raise a question
 * first. The answer to that question then stores the document, under the deposit item if the user
 * agrees.
 */
import { ref } from 'vue'
import { allowsPrinting } from '@/common/companyConfig'
import { openPrint } from '@/common/contracts/print'
import { session } from '@/common/session'
import { hasId, isOn, sameValue, type Id } from '@/common/values'
import { settleTypeAheads } from '@/components/typeAhead'
import {
  DocumentStatus,
  removeDocument,
  reopenDocument,
  saveDocument,
  START_QUESTION,
  statusToSave,
  useActions,
  usualActions,
  voidDocument,
} from '@/documents'
import { writeOffFault } from '../write-off/rules'
import { bodyOf, mentionsDeposit } from './form'
import type { MoneyRecord } from './sides'
import type { MoneyDocumentPage } from './useMoneyDocument'

/** The buttons of a receipt or payment, and the question about a deposit. */
export function useMoneyActions(money: MoneyDocumentPage) {
  const { side, doc, writeOff, approval } = money
  const askingDeposit = ref(false)
  // The flag belongs to the document on show, so a question left open must not carry over to the
  // next one filled in.
  doc.onFill(() => (askingDeposit.value = false))

  // Gives the text of the fault, or something falsy when the document may be saved. The party is
  // checked first.
  const check = () =>
    hasId(doc.form.customerId)
      ? writeOffFault(writeOff.sumAll, writeOff.sumWriteAll)
      : side.texts.noParty

  // A given accountId replaces the form's for this one request and leaves the form as it is.
  function store({ submit = false, accountId }: { submit?: boolean; accountId?: Id } = {}) {
    return saveDocument(doc, {
      check,
      async body() {
        // The form is read only after this wait, because the arriving accounts can still fill in
        // the settlement account. Built earlier, the body would go out without it.
        await money.accountsArrived()
        return {
          ...bodyOf(side, doc.form, writeOff.linesToSave, money.shows('Time')),
          accountId: accountId ?? doc.form.accountId,
          companyId: session.companyId,
          status: statusToSave(doc),
          requestId: doc.requestId,
        }
      },
      send: (body: MoneyRecord) => side.api.save(body),
      done: '添加成功！',
      ...(submit && { question: START_QUESTION, submit: approval.toStart }),
    })
  }

  /** The remark speaks of a deposit, but the money is booked as something else. */
  async function looksLikeDeposit() {
    // Tested first, so that an ordinary remark does not make the save wait for the account items.
    if (!mentionsDeposit(doc.form.remark)) return false
    await money.itemsArrived()
    const deposit = money.itemOf(side.depositCode)
    return deposit && !sameValue(deposit.id, doc.form.accountId)
  }

  async function addfinance(submit: boolean) {
    await settleTypeAheads()
    // A faulty document goes straight to store, whose own check stops it there, so nobody is asked
    // about a deposit for something that cannot be saved.
    if (check() || !(await looksLikeDeposit())) return store({ submit })
    // The question's answers only save, also on the way to an approval.
    const ask = () => (askingDeposit.value = true)
    return submit ? doc.ask(START_QUESTION, ask) : ask()
  }

  /** The dialog can still be tapped while it fades out. */
  const answerDeposit = (asDeposit: boolean) =>
    askingDeposit.value && store(asDeposit ? { accountId: money.itemOf(side.depositCode)?.id } : {})

  const actions = useActions(
    doc,
    [
      { ...usualActions.submit, run: 'submit' },
      usualActions.withdraw,
      usualActions.decide,
      { text: '保存', run: 'save', primary: true, when: ({ readOnly }) => !readOnly },
      {
        text: '修改',
        run: 'revoke',
        // An approved document can be reopened only if the company allows it; an unapproved one
        // needs just the confirmed state and the right to add or edit.
        when: ({ confirmed, approved, may }) =>
          confirmed &&
          may(['add', 'edit']) &&
          (!approved || isOn(session.companyObj.isApprovalRevoke)),
      },
      {
        ...usualActions.print,
        when: ({ saved, confirmed, configObj }) => saved && allowsPrinting(configObj, confirmed),
      },
      { ...usualActions.copy, more: false },
      {
        text: '删除',
        run: 'remove',
        more: true,
        danger: true,
        when: (state) => state.saved && side.deletable(state) && state.may('del'),
      },
      {
        ...usualActions.abolish,
        // The side can only narrow the usual condition: a receipt that came with an order loses
        // the button, a payment never does.
        when: (state) => usualActions.abolish.when(state) && side.voidable(state),
      },
      usualActions.history,
      usualActions.flowRecord,
    ],
    {
      ...approval.commands,
      ...money.history.commands,
      save: () => addfinance(false),
      submit: () => addfinance(true),
      setShowNewOrder: doc.setShowNewOrder,
      print: () => openPrint({ orderId: doc.id, ...side.print }),
      revoke: () =>
        reopenDocument(doc, {
          send: (id) => side.api.revoke({ id }),
          after: () => money.readDebt(),
        }),
      abolish: () =>
        voidDocument(doc, {
          send: (id) => side.api.revoke({ id, status: DocumentStatus.voided }),
          after: () => money.refresh(),
        }),
      remove: () =>
        removeDocument(doc, { send: (id) => side.api.remove({ id }), question: '是否确定删除？' }),
    },
  )

  return { actions, askingDeposit, answerDeposit }
}
