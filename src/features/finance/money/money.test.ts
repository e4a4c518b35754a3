/*
 * Drives the receipt page as a user would, against a fake server, and checks what lands in its
 * form, its write-off lines and the saved body. The cases share one opener that mounts the page
 * and hands back small helpers for typing, choosing a customer and pressing buttons. Several hold
 * a reply back in a promise to test the order in which answers arrive. The cases after the group
 * call the pure functions and the rules of both sides directly.
 */
import { flushPromises } from '@vue/test-utils'
import dayjs from 'dayjs'
import { afterEach, describe, expect, it, vi } from 'vitest'
import type { Customer } from '@/api/types/partner'
import { fakeServer, ok, type FakeRequest } from '@/common/testing'
import { settleTypeAheads } from '@/components/typeAhead'
import { ApprovalState, isLocked, stageOf, type DocumentState } from '@/documents'
import { inPage } from '@/documents/testing'
import { protectedStorage } from '@/platform/storage'
import { bodyOf, bookingDayOfMonth, newForm, restOfDebt } from './form'
import { moneySides, type MoneyRecord } from './sides'
import { useMoneyActions } from './useMoneyActions'
import { useMoneyDocument } from './useMoneyDocument'

/**
 * Hoisted because the mock factory below is itself moved above the imports. The flag is looked up
 * at each call, so a case can take the rights away before it opens the page.
 */
const rights = vi.hoisted(() => ({ held: true }))
vi.mock('@/common/rights', () => ({ rightsOf: () => () => rights.held, getFunction: () => true }))

const { receipt, payment } = moneySides

/**
 * The usual answers by path, which a case can override. With wipedType 3 the open documents are
 * listed; the case that sets 1 gets none. Item ids are built from their codes, so that an expected
 * 'item9004' tells which code was picked.
 */
const ANSWERS: Record<string, unknown> = {
  '/companyConfig/getDetail': { wipedType: 3 },
  '/companyConfig/getShowStatus': { moreCurrency: true },
  '/accountItem/list': [9002, 9004].map((code) => ({ id: `item${code}`, code })),
  '/store/dropdownList': [{ id: 'main', name: '总店' }],
  '/productCurrency/list': [
    { id: 'cny', name: '人民币', exchangeRate: 1, isDefault: 1 },
    { id: 'usd', name: '美元', alias: 'USD', exchangeRate: 7.1 },
  ],
  '/finance/receivable/list': [
    { id: 'a', unreceivedAmount: 100 },
    { id: 'b', unreceivedAmount: 100 },
  ],
}

/**
 * Opens a receipt page on the fake server, a case's own answers winning over the usual ones. An
 * answer may be a function, which gets the request and is awaited, so a case can delay a reply or
 * make it depend on the customer. A path without an entry is answered with ok and no data.
 */
async function openReceipt(answers: Record<string, unknown> = {}, query = {}) {
  let chosen: Partial<Customer> = {}
  fakeServer(async (request) => {
    const all: Record<string, unknown> = { '/customer/get': chosen, ...ANSWERS, ...answers }
    const answer = all[request.path]
    return ok(typeof answer === 'function' ? await answer(request) : answer)
  })
  const { money, actions } = await inPage(() => {
    const page = useMoneyDocument(receipt)
    return { money: page, actions: useMoneyActions(page).actions }
  }, query)
  const offers = (button: string) => actions.value.some(({ text }) => text === button)
  const run = (button: string) => actions.value.find(({ text }) => text === button)!.run()
  // Flushes after the change, so that whatever reacts to the form has run before the case goes on.
  const type = (fields: object) => (Object.assign(money.doc.form, fields), flushPromises())
  // The record is set before the form changes, because the fake server reads it at the moment of
  // the request. The selection itself is not awaited: in some cases its replies come late or
  // never, and awaiting it would hang them.
  async function choose(customer: Partial<Customer>) {
    chosen = customer
    money.doc.form.customerId = customer.id
    void money.selectCustomer()
    await flushPromises()
  }
  const wiped = () => money.writeOff.fkList.map((line) => line.wipedAmount)
  return { money, type, choose, wiped, offers, run }
}

// The flag is shared by the whole module, so a case that withdrew the rights would otherwise spoil
// those after it.
afterEach(() => {
  rights.held = true
})

describe('a receipt', () => {
  it("takes its customer's currency, at their own rate if they have one", async () => {
    const { money, choose } = await openReceipt()
    expect(money.doc.form).toMatchObject({ currencyId: 'cny', exchangeRate: 1 })
    // The customer brings a sign and a rate but no alias; 'USD' has to come from the currency
    // list, while their own 7.2 wins over its 7.1.
    await choose({ id: 1, currencyId: 'usd', currencySign: '$', exchangeRate: 7.2 })
    expect(money.doc.form).toMatchObject({ currencyAlias: 'USD', exchangeRate: 7.2 })
    expect(money.currency).toMatchObject({ fixed: true, sign: '$' })
    // A rate of 1 does not count as the customer's own beside a foreign currency, so the list's
    // 7.1 applies.
    await choose({ id: 2, currencyId: 'usd', exchangeRate: 1 })
    expect(money.doc.form).toMatchObject({ exchangeRate: 7.1 })
    // A customer without a currency leaves the form as it was, but no longer fixes it, and the
    // sign falls back to the usual one.
    await choose({ id: 3 })
    expect(money.doc.form).toMatchObject({ currencyId: 'usd', exchangeRate: 7.1 })
    expect(money.currency).toMatchObject({ fixed: false, sign: '￥' })
  })

  it('is in the currency of a customer who was handed over by name', async () => {
    const { money } = await openReceipt(
      { '/customer/get': { id: 1, currencyId: 'usd' } },
      { company: JSON.stringify({ id: 1, name: '云裳' }) },
    )
    expect(money.doc.form).toMatchObject({ currencyId: 'usd', exchangeRate: 7.1 })
  })

  it('pays a refund off against what the customer is owed', async () => {
    const { money, type, choose, wiped } = await openReceipt({
      '/finance/receivable/list': [
        { id: 'a', unreceivedAmount: 100 },
        { id: 'b', unreceivedAmount: -80 },
      ],
    })
    await choose({ id: 1 })
    await type({ amount: '50' })
    // The 50 received and the credit of 80 make 130, enough to settle the 100 in full.
    expect(wiped()).toEqual([100, -80])
    await money.turnRefund(true)
    // As a refund the 50 goes against the credit alone, and the line of 100 is left untouched.
    expect(wiped()).toEqual([0, -50])
    // Within a refund the sign of the amount must not move the document to another account item:
    // after -50 and then 40 it is still 9004.
    for (const amount of ['-50', '40']) await type({ amount })
    expect(money.doc.form.accountId).toBe('item9004')

    await money.turnRefund(false)
    await type({ amount: '-60' })
    await money.turnRefund(true)
    // Turned into a refund, -60 loses its sign, since the direction now expresses it, and 60 of
    // the 80 credit is written off.
    expect(money.doc.form).toMatchObject({ amount: '60', accountId: 'item9004' })
    expect(wiped()).toEqual([0, -60])
  })

  it('uses the deposit only when an amount is there as the customer is chosen', async () => {
    const { money, type, choose, wiped } = await openReceipt({
      '/customer/getPreReceiveAmount': 30,
    })
    await choose({ id: 1 })
    await type({ amount: '90' })
    // The balance of 30 stays unused, because no amount was there when the customer was chosen:
    // just the 90 is spread.
    expect(wiped()).toEqual([90, 0])

    await choose({ id: 2 })
    // Now 90 is already typed, so the 30 is added: 120 settles the first 100 and leaves 20 for the
    // second line.
    expect(wiped()).toEqual([100, 20])

    // A line changed by hand does not survive choosing a customer anew, even the same one.
    money.writeOff.fkList[1]!.wipedAmount = '5'
    await choose({ id: 2 })
    expect(wiped(), 'chosen again').toEqual([100, 20])

    // A negative amount drops the deposit and moves to the refund item, although turnRefund was
    // not called.
    await type({ amount: '-5' })
    expect(money.doc.form).toMatchObject({ depositUsed: 0, accountId: 'item9004' })
    // A deposit typed beside a negative amount is dropped again at the next change of that amount.
    await type({ depositUsed: '10' })
    await type({ amount: '-6' })
    expect(money.doc.form.depositUsed).toBe(0)
  })

  it('holds a save back until the open documents of the given customer are there', async () => {
    let resolve = (_lines: object[]) => {}
    const promise = new Promise((settle) => (resolve = settle))
    const { money, type } = await openReceipt(
      { '/finance/receivable/list': () => promise },
      { company: JSON.stringify({ id: 1, name: '云裳' }) },
    )
    await type({ amount: '60' })
    // The lines are read inside the callback, after the pending work has settled. Read at once,
    // they would still lack the open document that arrives below.
    const saved = settleTypeAheads().then(() => money.writeOff.linesToSave)
    await flushPromises()
    resolve([{ id: 'a', unreceivedAmount: 100 }])
    // Of the 100 that is open, the 60 typed before the line arrived is written off.
    expect(await saved).toMatchObject([{ id: 'a', wipedAmount: 60 }])
  })

  it('is not saved before the account has come that it starts with', async () => {
    let arrive = (_accounts: object[]) => {}
    const accounts = new Promise((settle) => (arrive = settle))
    const booked = vi.fn()
    const { choose, run } = await openReceipt({
      '/settleAccount/list': () => accounts,
      '/finance/receive': ({ data }: FakeRequest) => booked(data),
    })
    await choose({ id: 1 })
    // Kept as a promise, because the save cannot finish until the accounts arrive two steps
    // further on; awaiting it here would never end.
    const saving = run('保存')
    await flushPromises()
    arrive([{ id: 'cash', first: 1 }])
    await saving
    // The form had no settlement account when the button was pressed, so its presence in the body
    // proves that the body was put together after the wait.
    expect(booked).toHaveBeenCalledWith(expect.objectContaining({ settleId: 'cash' }))
  })

  it('keeps the lines and the date of a stored receipt that is full of nulls', async () => {
    const stored = {
      customerId: null,
      settleId: null,
      approveStatus: null,
      inAccountTime: null,
      id: 7,
      status: 1,
      receiveTime: '2025-03-01 10:00:00',
      receivables: [{ id: 'b', wipedAmount: 40 }],
    }
    const { money, wiped } = await openReceipt({ '/finance/receive/detail': stored }, { id: '7' })
    // Just the stored line is shown, with its stored 40; the usual open documents are not added to
    // this confirmed receipt.
    expect(wiped()).toEqual([40])
    // The last argument says that the page has no date field of its own, so the booking date would
    // normally be sent as receiveTime. It is null here, and the stored day must stand in. The lone
    // '-' in the discount goes out as an empty string.
    const body = bodyOf(receipt, { ...money.doc.form, discount: '-' }, [], false)
    expect(body).toMatchObject({ receiveTime: '2025-03-01', settleId: '', discount: '' })
    expect(body).not.toHaveProperty('approveStatus')
  })

  it('drops the late answers for an earlier customer', async () => {
    let release = () => {}
    const held = new Promise<void>((resolve) => (release = resolve))
    // The requests name the customer either id or customerId, so both are tried. Customer 1 gets
    // the late answer once the promise is released, all others their own at once.
    const slowForFirst =
      (late: unknown, own: unknown) =>
      async ({ data }: FakeRequest) =>
        `${data.id ?? data.customerId}` === '1' ? held.then(() => late) : own
    const { money, choose } = await openReceipt({
      '/customer/getDebtAmount': slowForFirst(999, 5),
      '/customer/getPreReceiveAmount': slowForFirst(999, 0),
      '/finance/receivable/list': slowForFirst([{ id: 'late' }], [{ id: 'own' }]),
    })
    await choose({ id: 1 })
    await choose({ id: 2 })
    // Released when the second customer is already on the page, so a missing guard would let 999
    // or the line 'late' overwrite the newer values.
    release()
    await flushPromises()
    expect(money).toMatchObject({ debt: 5, writeOff: { sumYF: 0, fkList: [{ id: 'own' }] } })
  })

  it("shows nothing of the former customer while the next one's documents are read", async () => {
    const { money, choose } = await openReceipt({
      '/customer/getPreReceiveAmount': ({ data }: FakeRequest) =>
        `${data.id}` === '1' ? 30 : new Promise(() => {}),
    })
    await choose({ id: 1 })
    expect(money.writeOff).toMatchObject({ sumYF: 30, showYFList: true })
    await choose({ id: 2 })
    expect(money.writeOff).toMatchObject({ sumYF: 0, showYFList: false, fkList: [] })
  })

  it('keeps what was stored until an amount changes', async () => {
    const stored = {
      id: 7,
      status: 2,
      customerId: 1,
      storeId: 'closed',
      accountId: 'own',
      receiveAmount: 40,
      usePrereceiveAmount: 20,
      receivables: [{ id: 'b', wipedAmount: 60 }],
    }
    const { money, type, wiped } = await openReceipt(
      { '/finance/receive/detail': stored, '/customer/getPreReceiveAmount': 30 },
      { id: '7' },
    )
    expect(money.doc.form).toMatchObject({ storeId: 'closed', accountId: 'own', currencyId: '' })
    expect(money.doc.form.depositUsed).toBe(20)
    // The stored 40 and deposit of 20 make 60, kept on line b as stored. A fresh spread would have
    // put it on the first line.
    expect(wiped()).toEqual([0, 60])

    await type({ amount: '50' })
    // Now it is spread afresh: 50 and the 20 of deposit make 70, and all of it fits on the first
    // line.
    expect(wiped()).toEqual([70, 0])

    await money.turnRefund(true)
    expect(money.doc.form.depositUsed).toBe('')
    await money.turnRefund(false)
    // Turning to a refund cleared the stored 20, so turning back offers the full balance of 30
    // instead.
    expect(money.doc.form.depositUsed, 'all there is').toBe(30)
  })

  it('writes off an amount that is typed again while the open orders are on their way', async () => {
    let arrive = (_lines: object[]) => {}
    const lines = new Promise((resolve) => (arrive = resolve))
    const stored = {
      id: 7,
      status: 2,
      customerId: 1,
      receiveAmount: 40,
      receivables: [{ id: 'b', unreceivedAmount: 100, wipedAmount: 40 }],
    }
    const { type, wiped } = await openReceipt(
      { '/finance/receive/detail': stored, '/finance/receivable/list': () => lines },
      { id: '7' },
    )
    await type({ amount: '' })
    await type({ amount: '40' })
    // Until the open orders arrive, the stored line is the one there is, and the retyped 40 goes
    // back to it.
    expect(wiped()).toEqual([40])
    arrive([
      { id: 'b', unreceivedAmount: 30 },
      { id: 'c', unreceivedAmount: 100 },
    ])
    await flushPromises()
    // The fresh list says that b has only 30 open, so the other 10 of the 40 moves on to c.
    expect(wiped()).toEqual([30, 10])
  })

  it.each([
    ['approved and reopened', ApprovalState.toSubmit, ApprovalState.approved],
    ['rejected', ApprovalState.inApproval, ApprovalState.rejected],
  ])('keeps its write-offs among all open orders once %s', async (_, approveStatus, outcome) => {
    // Without this setting an approved receipt offers no button to reopen it, and the first of the
    // two cases could not go on.
    protectedStorage.set('companyObj', { isApprovalRevoke: 1 })
    const stored = {
      id: 7,
      status: 2,
      approveStatus,
      customerId: 1,
      receiveAmount: 40,
      usePrereceiveAmount: 20,
      receivables: [{ id: 'b', wipedAmount: 10 }],
    }
    const { money, wiped, run } = await openReceipt(
      {
        '/approvalFlow/hasDeployModel': true,
        '/finance/receive/detail': stored,
        '/customer/getPreReceiveAmount': 500,
      },
      { id: '7' },
    )
    await money.approval.approvalOperation({ code: 0, data: outcome })
    // An approved receipt is locked and must be reopened through its button and the question that
    // follows; a rejected one is editable straight away.
    if (money.doc.readOnly) {
      run('修改')
      await money.doc.question.confirmModal()
    }
    await flushPromises()
    expect(money.doc).toMatchObject({ readOnly: false, form: { depositUsed: 20 } })
    // The 40 and the deposit of 20 could cover 60, yet the stored 10 on line b has to stand,
    // because no amount was changed.
    expect(wiped()).toEqual([0, 10])
  })

  it('is not taken back by those who may not book one', async () => {
    rights.held = false
    const stored = { id: 7, status: 1, customerId: 1, receiveAmount: 40 }
    const { offers } = await openReceipt({ '/finance/receive/detail': stored }, { id: '7' })
    // Printing needs no booking rights, so it shows that the page did load its actions and that
    // only the reopening is withheld.
    expect([offers('打印/分享'), offers('修改')]).toEqual([true, false])
  })

  // The balance is 30: a stored 20 fits and is kept, an empty one stays empty, and 90 is cut to
  // 30.
  it.each([
    ['', ''],
    [20, 20],
    [90, 30],
  ])('of the %j used by a void one, its copy uses %j', async (usePrereceiveAmount, used) => {
    const stored = {
      id: 7,
      status: 3,
      fromOrder: 1,
      customerId: 1,
      receiveAmount: 40,
      usePrereceiveAmount,
      receivables: [{ id: 'b', wipedAmount: 40 }],
    }
    const { money, wiped } = await openReceipt(
      { '/finance/receive/detail': stored, '/customer/getPreReceiveAmount': 30 },
      { id: '7' },
    )
    money.doc.setShowNewOrder()
    await flushPromises()
    expect(money.doc.form).toMatchObject({ depositUsed: used, fromOrder: '' })
    // Only the cut changes the sum, so only then are the lines spread afresh: 40 and 30 make 70
    // for the first line. Otherwise the stored 40 on line b is copied.
    expect(wiped()).toEqual(used === 30 ? [70, 0] : [0, 40])
  })

  it('lists nothing and follows no sign where the server writes off by itself', async () => {
    const { money, type, choose } = await openReceipt({
      '/companyConfig/getDetail': { wipedType: 1 },
    })
    await choose({ id: 1 })
    await type({ amount: '-5' })
    expect(money.writeOff).toMatchObject({ showYFList: false, linesToSave: [] })
    // Elsewhere -5 would switch to item 9004; here the plain item stays.
    expect(money.doc.form.accountId).toBe('item9002')
  })
})

it('sends a refund from a supplier under the names of a payment', () => {
  const form = { ...newForm(payment), isRefund: true, amount: '9', inAccountTime: '2025-02-28' }
  const body = bodyOf(payment, form, [], false)
  expect(body).toMatchObject({
    flowType: 'IN',
    payAmount: '9',
    payTime: '2025-02-28',
    payables: [],
  })
  // The id is blank, an approveStatus of '-1' is not sent, currency and printNum belong to the
  // receipt, and the amount goes out under payAmount.
  for (const field of ['id', 'approveStatus', 'currencyId', 'printNum', 'amount'])
    expect(body).not.toHaveProperty(field)
})

it('settles the debt in the currency of the document', () => {
  // A refund turns the sign of the debt: -100 becomes 100, less the 10 given leaves 90.
  expect(restOfDebt({ ...newForm(payment), isRefund: true }, -100, 10)).toBe(90)
  // The debt is converted first and the tax added after: 1000 / 7.1 is about 140.845, and 3 more
  // gives 143.845, rounded to 143.85.
  expect(restOfDebt({ ...newForm(receipt), exchangeRate: 7.1, taxAmount: '3' }, 1000, '')).toBe(
    143.85,
  )
})

it('books a month on its last day, the running month today', () => {
  // The day of reference is passed in, so the result does not depend on when the test runs.
  expect(bookingDayOfMonth('2025-02-01', dayjs('2025-03-14'))).toBe('2025-02-28')
  expect(bookingDayOfMonth('2025-03-01', dayjs('2025-03-14'))).toBe('2025-03-14')
})

// Each row gives a stored state, then what the receipt and what the payment offer. The middle row
// shows the difference: an approved document made by hand can still be deleted as a receipt, but
// not as a payment.
it.each<[MoneyRecord, string, string]>([
  [{ status: 2, approveStatus: 0, fromOrder: 1 }, 'delete', 'void'],
  [{ status: 2, approveStatus: 2, fromOrder: 0 }, 'delete void', 'void'],
  [{ status: 1, approveStatus: 1, fromOrder: 0 }, 'void', 'void'],
])('%j: a receipt offers "%s", a payment "%s"', (form, ...expected) => {
  const stage = stageOf(form, true)
  // The flags come from the same functions that the pages use, not from the table; the cast covers
  // the parts of the state that the rules never read.
  const state = { ...stage, form, readOnly: isLocked(stage) } as DocumentState<MoneyRecord>
  const offered = [receipt, payment].map((side) =>
    [side.deletable(state) && 'delete', side.voidable(state) && 'void'].filter(Boolean).join(' '),
  )
  expect(offered).toEqual(expected)
})
