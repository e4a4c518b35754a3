/** What a receipt and a payment each call things, and where they differ. */
import { $api } from '@/api'
import type { ById } from '@/api/types/common'
import type { StatusChange } from '@/api/types/document'
import type { Payment, Receipt } from '@/api/types/money-document'
import type { Customer } from '@/api/types/partner'
import { PrintDocumentType, type PrintRequest } from '@/common/contracts/print'
import { isOn } from '@/common/values'
import type { CandidateOptions } from '@/components/typeAhead'
import type { Answer, DocumentState } from '@/documents'
import type { FlagName } from '@/store/flags'
import type { WriteOffSide } from '../write-off/useWriteOff'

export type MoneyKind = 'receipt' | 'payment'
/**
 * Has the fields of both kinds, so that shared code can read and write a record through the names
 * in a side's fields without knowing which kind it holds.
 */
export type MoneyRecord = Receipt & Payment

type ByDirection<Value> = Record<'plain' | 'refund', Value>
/**
 * Judges only what the state of the document permits. The user's rights are checked separately,
 * where the buttons are built.
 */
type Rule = (state: DocumentState<MoneyRecord>) => boolean

/**
 * All that shared code needs to know about one kind of document. Forms, actions and write-offs
 * take a side as a parameter and look names, codes and requests up in it, so a new difference
 * belongs here and not in a branch elsewhere.
 */
export interface MoneySide {
  name: string
  page: string
  /** Also the permission group. */
  flowKey: string
  listFlag: FlagName
  keepsFlag?: boolean
  party: 'customer' | 'supplier'
  partyLookup?: CandidateOptions<Customer>
  texts: Record<'amount' | 'time' | 'balance' | 'depositUsed' | 'debt' | 'noParty', string>
  /**
   * Maps the form's common names to the server's. Loading reads the record through these keys and
   * saving writes through them, so a wrong name here would lose the value both ways.
   */
  fields: {
    amount: 'receiveAmount' | 'payAmount'
    time: 'receiveTime' | 'payTime'
    depositUsed: 'usePrereceiveAmount' | 'usePrepayAmount'
    lines: 'receivables' | 'payables'
  }
  /** What a new document, and one made from a void one, carry besides. */
  newFields?: MoneyRecord
  copyFields?: MoneyRecord
  /**
   * The same flow means opposite things on the two sides: 'IN' is a plain receipt but a refund
   * from a supplier. A record's direction must therefore be compared with its own side's value.
   */
  flowType: ByDirection<'IN' | 'OUT'>
  accountCode: ByDirection<number>
  lineCaptions: ByDirection<readonly [total: string, open: string]>
  /** The account item for money taken in advance. */
  depositCode?: number
  /**
   * Decides whether the currency fields are loaded and sent at all; left out, they never reach the
   * body.
   */
  hasCurrency?: boolean
  /** The storage keys of the field switches start with this. */
  switchPrefix: string
  bookingModeKey: string
  writeOff: WriteOffSide
  api: {
    get(query: ById): Answer<MoneyRecord>
    save(record: MoneyRecord): Answer<MoneyRecord>
    /**
     * Serves two actions: without a status it reopens a confirmed document, with the voided status
     * it voids one.
     */
    revoke(change: StatusChange): Answer
    remove(body: ById): Answer
  }
  deletable: Rule
  voidable: Rule
  print: PrintRequest
}

/**
 * The order matters: the total comes first, then what is still open.
 */
const RECEIVABLE = ['应收总额', '未收总额'] as const
const PAYABLE = ['应付总额', '未付总额'] as const

/** What came with an order: its receipt can be deleted but not voided, its payment the reverse. */
const madeByHand: Rule = ({ form }) => !isOn(form.fromOrder)
/**
 * Shared by both kinds, including the receipt's orderType; the payment adds an lsType of its own.
 */
const print = { batchInput: false, styleType: 1, orderType: PrintDocumentType.receipt }

/**
 * A refund pays money out, so it swaps the captions of the open documents to the payable ones as
 * well as changing flow and account code.
 */
const receipt: MoneySide = {
  name: '收款单',
  page: '/sub-finance/financedetail',
  flowKey: 'receiveOrder',
  listFlag: 'collectionRecord',
  party: 'customer',
  texts: {
    amount: '收款金额',
    time: '收款日期',
    balance: '预收余额',
    depositUsed: '使用预收款',
    debt: '客户欠款',
    noParty: '请选择客户',
  },
  fields: {
    amount: 'receiveAmount',
    time: 'receiveTime',
    depositUsed: 'usePrereceiveAmount',
    lines: 'receivables',
  },
  newFields: { printNum: '' },
  copyFields: { printNum: 0 },
  flowType: { plain: 'IN', refund: 'OUT' },
  accountCode: { plain: 9002, refund: 9004 },
  lineCaptions: { plain: RECEIVABLE, refund: PAYABLE },
  depositCode: 9007,
  hasCurrency: true,
  switchPrefix: 'switchPayee',
  bookingModeKey: 'finAccountTimeType',
  writeOff: {
    totalField: 'receivableAmount',
    openField: 'unreceivedAmount',
    openLines: $api.collection.getRecvList.post,
    depositBalance: $api.customer.getPreReceiveAmount.get,
  },
  api: {
    get: $api.collection.getdetail.get,
    save: $api.collection.financeSave.post,
    revoke: $api.collection.revoke.post,
    remove: $api.collection.receiveDel.post,
  },
  // A void receipt can be deleted even if it was approved; otherwise it must be open and not
  // approved. Where it came from plays no part here.
  deletable: ({ voided, open, approved }) => voided || (open && !approved),
  voidable: madeByHand,
  print: { ...print, orderType$: '收款单' },
}

/**
 * The mirror image of the receipt: plain is 'OUT' and a refund 'IN'. It has no currency and no
 * deposit code.
 */
const payment: MoneySide = {
  name: '付款单',
  page: '/sub-finance/paymentDetail',
  flowKey: 'payOrder',
  listFlag: 'paymentList',
  keepsFlag: true,
  party: 'supplier',
  partyLookup: { textField: ['keyword', 'name'], firstPage: { pageNo: 1 } },
  texts: {
    amount: '付款金额',
    time: '付款日期',
    balance: '预付余额',
    depositUsed: '使用预付款',
    debt: '应付欠款',
    noParty: '请选择供应商',
  },
  fields: {
    amount: 'payAmount',
    time: 'payTime',
    depositUsed: 'usePrepayAmount',
    lines: 'payables',
  },
  flowType: { plain: 'OUT', refund: 'IN' },
  accountCode: { plain: 9003, refund: 9005 },
  lineCaptions: { plain: PAYABLE, refund: RECEIVABLE },
  switchPrefix: 'switchPay',
  bookingModeKey: 'pinAccountTimeType',
  writeOff: {
    totalField: 'payableAmount',
    openField: 'unpaidAmount',
    openLines: $api.collection.getPaybList.post,
    depositBalance: $api.customer.getPrePayAmount.get,
  },
  api: {
    get: $api.payment.get.get,
    save: $api.payment.save.post,
    revoke: $api.payment.revoke.post,
    remove: $api.payment.del.post,
  },
  // Being made by hand is required even of a void payment, so one that came with an order can
  // never be deleted. Any other must be void, or neither locked nor approved.
  deletable: (state) => madeByHand(state) && (state.voided || !(state.readOnly || state.approved)),
  // Adds no limit of its own; the usual condition for voiding still applies where the button is
  // built.
  voidable: () => true,
  print: { ...print, orderType$: '付款单', lsType: PrintDocumentType.payment },
}

export const moneySides = { receipt, payment }
