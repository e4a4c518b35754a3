/** What income and expense outside the company's trade each call things. */
import { $api } from '@/api'
import type { ById } from '@/api/types/common'
import type { StatusChange } from '@/api/types/document'
import type { AccountItem } from '@/api/types/finance'
import type {
  ExpenseLine,
  IncomeLine,
  NoncoreDocument,
  NoncoreRow,
} from '@/api/types/money-document'
import type { AppEvent } from '@/common/events'
import type { ListQuery, PageResult } from '@/common/request'
import type { Call } from '@/api/entry'
import { defineContract } from '@/platform/navigation'
import type { FlagName } from '@/store/flags'

export type NoncoreKind = 'income' | 'expense'
export type Line = IncomeLine & ExpenseLine
export type Noncore = NoncoreDocument<Line>

export interface NoncoreSide {
  name: string
  approvalName: string
  page: string
  lineEditor: string
  /** Also the permission group. */
  flowKey: string
  listFlag: FlagName
  keepsFlag?: boolean
  /** Tells the list of a save or a delete. */
  event: AppEvent
  api: {
    insertOrUpdate: { post: Call<Noncore, Noncore> }
    detail: { get: Call<ById & Noncore, Noncore> }
    list: { post: Call<ListQuery, PageResult<NoncoreRow>> }
    changeStatus: { post: Call<StatusChange, unknown> }
  }
  fields: {
    amount: 'incomePrice' | 'payPrice'
    time: 'incomeTime' | 'payTime'
    party: 'payer' | 'receiver'
    documentId: 'incomeId' | 'expendId'
  }
  /** The types of account item that a line can be booked under. */
  accountTypes: number[]
  /** A line can be marked as paid in advance by an employee. */
  hasAdvance?: boolean
  texts: Record<'party' | 'time' | 'cardTime' | 'total' | 'lineTitle', string>
  list: {
    title: string
    amount: string
    add: string
    fields?: ListQuery
    /** The approval state that the list opens on under a flow. */
    approvalPreset?: string
    /** A confirmed row reads "已确认", not the usual caption. */
    saysConfirmed?: boolean
  }
}

export const noncoreSides: Record<NoncoreKind, NoncoreSide> = {
  income: {
    name: '非主营收入单',
    approvalName: '经营收入单',
    page: '/sub-otherOrder/pages/otherIncome',
    lineEditor: '/sub-otherOrder/pages/oiItem',
    flowKey: 'noncoreIncome',
    listFlag: 'otherIncomeList',
    keepsFlag: true,
    event: 'otherIncomeUpdate',
    api: $api.otherIncome,
    fields: { amount: 'incomePrice', time: 'incomeTime', party: 'payer', documentId: 'incomeId' },
    accountTypes: [1, 4],
    texts: {
      party: '付款方',
      time: '收入日期',
      cardTime: '收入时间',
      total: '合计收入',
      lineTitle: '非主营收入单项',
    },
    list: {
      title: '非主营收入记录',
      amount: '收款总额：',
      add: '新增非主营收入',
      fields: { status: '' },
    },
  },
  expense: {
    name: '非主营支出单',
    approvalName: '经营支出单',
    page: '/sub-otherOrder/pages/otherExpense',
    lineEditor: '/sub-otherOrder/pages/oeItem',
    flowKey: 'noncoreExpend',
    listFlag: 'otherExpenseList',
    event: 'otherExpenseUpdate',
    api: $api.otherExpense,
    fields: { amount: 'payPrice', time: 'payTime', party: 'receiver', documentId: 'expendId' },
    accountTypes: [2, 4],
    hasAdvance: true,
    texts: {
      party: '收款方',
      time: '支出日期',
      cardTime: '支出日期',
      total: '合计支出',
      lineTitle: '非主营支出单项',
    },
    list: {
      title: '非主营支出记录',
      amount: '付款总额：',
      add: '新增非主营支出',
      approvalPreset: '2',
      saysConfirmed: true,
    },
  },
}

export const itemsFor = (side: NoncoreSide, items: readonly AccountItem[] = []) =>
  items.filter(({ type }) => side.accountTypes.includes(Number(type)))

/** What the document offers its line editor. An index of -1 is a new line. */
export const noncoreLines = defineContract<{
  updateItem(index: number, line: Line): void
  delCell(index: number): unknown
}>('noncoreLines')
