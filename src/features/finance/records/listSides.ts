/** Where the receipt list and the payment list differ. */
import { $api } from '@/api'
import type { ById, Named } from '@/api/types/common'
import type { PrintRequest } from '@/common/contracts/print'
import { toNumber } from '@/common/decimal'
import type { ListQuery, PageResult } from '@/common/request'
import { signOf } from '@/common/texts'
import type { Numeric } from '@/common/values'
import type { Answer } from '@/documents'
import { choiceMenu, type FilterMenu, type ListOptions } from '@/lists'
import type { MoneyKind, MoneyRecord, MoneySide } from '../money/sides'

export type MoneyRow = MoneyRecord & ById
/**
 * Any of the sums may be absent from an answer, so whoever reads one must allow for undefined.
 */
type Sums = Partial<Record<'receiveAmountSum' | 'payAmountSum' | 'discountSum', Numeric>>

interface ListSide {
  texts: Record<'title' | 'search' | 'party' | 'confirm' | 'total' | 'add', string>
  load(query: ListQuery): Answer<PageResult<MoneyRow>>
  loadTotals(query: ListQuery): Answer<Sums>
  loadParties(query: ListQuery): Answer<PageResult<Named>>
  /**
   * Picks the side's own total out of what loadTotals answers: receiveAmountSum for receipts,
   * payAmountSum for payments.
   */
  totalField: keyof Sums
  /**
   * Taken from the list's own options, so the values allowed here follow that type. Receipts use
   * 'omit' and payments 'send'.
   */
  emptyFilters: ListOptions<MoneyRow, unknown, unknown>['emptyFilters']
  /** The page can be opened for one party and one direction. */
  takesQuery?: boolean
  /** The approval state that the list opens on under a flow. */
  approvalPreset?: string
  /**
   * Maps each caption to a field and a direction joined by "#", where 1 goes with the upward arrow
   * and 2 with the downward one: '单号↓' gives 'number#2'. Values should differ within a side, or
   * two choices could not be told apart.
   */
  sorts: Record<string, string>
  /**
   * Only receipts have one. It is preset to '-1', the manual documents, so the other sources show
   * up only after the user changes the choice.
   */
  sourceMenu?: FilterMenu
  /**
   * Receipts pass the row to the shared signOf, while payments ignore it.
   */
  signOf(row: MoneyRow): string
  print?: PrintRequest
}

/**
 * Keyed by MoneyKind, so a new kind does not compile until it has an entry here. The optional
 * members are left out where a side lacks the feature, as print is for receipts.
 */
export const listSides: Record<MoneyKind, ListSide> = {
  receipt: {
    texts: {
      title: '收款记录',
      search: '请输入单号/客户',
      party: '客户',
      confirm: '确认收款',
      total: '总收款：',
      add: '新增收款',
    },
    load: $api.collection.getfinancereceive.post,
    loadTotals: $api.collection.recTotalCount.post,
    loadParties: $api.collection.getCustomer.post,
    totalField: 'receiveAmountSum',
    emptyFilters: 'omit',
    takesQuery: true,
    sorts: {
      '收款时间↑': 'receiveTime#1',
      '收款时间↓': 'receiveTime#2',
      '单号↑': 'number#1',
      '单号↓': 'number#2',
      '收款金额↑': 'receiveAmount#1',
      '收款金额↓': 'receiveAmount#2',
      '优惠金额↑': 'discount#1',
      '优惠金额↓': 'discount#2',
    },
    sourceMenu: choiceMenu(
      '来源',
      'orderType',
      { 不限: '', 手动单: '-1', 销售单: '1', 销售退货单: '4' },
      { preset: ['-1'] },
    ),
    signOf,
  },
  payment: {
    texts: {
      title: '付款记录',
      search: '请输入单号/供应商',
      party: '供应商',
      confirm: '确认付款',
      total: '总付款：',
      add: '新增付款',
    },
    load: $api.payment.list.post,
    loadTotals: $api.collection.payTotalCount.post,
    loadParties: $api.supplier.dropdownList.post,
    totalField: 'payAmountSum',
    emptyFilters: 'send',
    approvalPreset: '2',
    sorts: {
      // The third part is not sent; it tells this choice from "付款时间↓".
      默认: 'payTime#2#default',
      '付款时间↑': 'payTime#1',
      '付款时间↓': 'payTime#2',
      '单号↑': 'number#1',
      '单号↓': 'number#2',
      '付款金额↑': 'payAmount#1',
      '付款金额↓': 'payAmount#2',
      '优惠金额↑': 'discount#1',
      '优惠金额↓': 'discount#2',
    },
    // The same sign for each payment, refunds included; their minus comes from amountOf.
    signOf: () => '￥',
    print: { moduleType: 4 },
  },
}

/** A refund is stored like other money and told by its direction alone. */
export const amountOf = ({ fields, flowType }: MoneySide, row: MoneyRow) =>
  row.flowType === flowType.refund ? -Math.abs(toNumber(row[fields.amount])) : row[fields.amount]
