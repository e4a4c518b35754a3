/** How the progress and the summary of production items differ from those of development items. */
import dayjs from 'dayjs'
import { $api } from '@/api'
import type { FollowProgress } from '@/api/types/follow'
import { toNumber } from '@/common/decimal'
import { isBlank, sameValue } from '@/common/values'
import type { Tone } from '@/components/tone'
import {
  choiceField,
  choiceMenu,
  customerField,
  dateField,
  sortMenu,
  supplierField,
  textField,
} from '@/lists'
import type { Fact, FilterMenu, ScreenField } from '@/lists'
import type { FlagName } from '@/store/flags'
import { IN_DEVELOPMENT, orderAndFactory, OrderType, styleAndColor } from '../follow'
import type { FollowContext } from '../follow'
import { orderPeriod } from './query'

/**
 * Everything in which the two kinds differ, as data and small functions, so that code using a kind
 * need not ask which one it has. A new difference belongs here as a field that both objects fill.
 */
export interface FollowKind {
  orderType: number
  /** The caption of the person in charge, and that person's fields in the summary. */
  person: { caption: string; id: 'ownerId' | 'developerId'; name: 'ownerName' | 'developerName' }
  summaryTitle: string

  title: string
  progressPage: string
  /**
   * Typed by the production endpoint, so the development endpoint must stay assignable to the same
   * signature.
   */
  load: typeof $api.xbsmProductionOrderItem.progressPageList.post
  flag: FlagName
  period: FilterMenu
  /** The menus after that of the person. */
  menus: FilterMenu[]
  /** Chosen at first, by the key of its menu. */
  preset: [key: string, value: string | number]
  screen: ScreenField[]

  heading(row: FollowProgress): string | undefined
  facts(row: FollowProgress): Fact[]
  pictureField: 'picture' | 'url'
  dueCaption: string
  /**
   * Undefined means that the date gets no tone.
   */
  dueTone(row: FollowProgress): Tone | undefined
  quantities(row: FollowProgress): Fact
  /** With fewer follow items the strip has no arrows. */
  arrowsFrom: number
  /**
   * Whether the row's state allows following: production items do in any state, development items
   * only while in development.
   */
  mayFollow(row: FollowProgress): boolean
  hasQualityRecords: boolean
  orderField: 'productionOrderId' | 'orderId'
  /** What the page of follow records is told about the item. */
  describe(row: FollowProgress): FollowContext
}

/**
 * A multiple choice holds its value as a list, but the query carries a single one: finishQuery
 * takes the first entry, so ['1'] is sent as '1' and an empty list as 0.
 */
const overdueField = choiceField('是否逾期', 'overdue', { 已逾期: '1' }, { type: 'multiple' })

/**
 * The part of the description common to both kinds. Missing values become empty text, so these
 * four keys are present in what the next page receives.
 */
const described = (row: FollowProgress) => ({
  developerName: row.developerName ?? '',
  orderNumber: row.orderNumber ?? '',
  picture: row.picture ?? '',
  productNumber: row.productNumber ?? '',
})

/**
 * Production items open sorted by delivery date, through a preset whose key and value must match
 * an option of the sort menu below.
 */
const production: FollowKind = {
  orderType: OrderType.production,
  person: { caption: '负责人', id: 'ownerId', name: 'ownerName' },
  summaryTitle: '生产跟进汇总',

  title: '生产进度',
  progressPage: '/sub-procedure/scheduleList',
  load: $api.xbsmProductionOrderItem.progressPageList.post,
  flag: 'scheduleList',
  period: orderPeriod('订货日期'),
  menus: [
    sortMenu({
      '单号 ↑': 'productionOrderNumber#1',
      '单号 ↓': 'productionOrderNumber#2',
      '订货日期 ↑': 'orderTime#1',
      '订货日期 ↓': 'orderTime#2',
      '交货日期 ↑': 'deliveryTime#1',
      '交货日期 ↓': 'deliveryTime#2',
    }),
  ],
  preset: ['sort', 'deliveryTime#1'],
  screen: [
    dateField('交货开始时间', 'deliveryTimeStart'),
    dateField('交货结束时间', 'deliveryTimeEnd'),
    customerField(),
    supplierField({ name: '工厂', field: 'factoryId', field2: 'factoryName' }),
    textField('订货单号', 'orderNumber'),
    textField('生产单号', 'productionOrderNumber'),
    choiceField('生产状态', 'orderState', { 全部: '', 生产中: '0', 生产完成: '1' }),
    overdueField,
  ],

  heading: styleAndColor,
  facts: orderAndFactory,
  pictureField: 'picture',
  dueCaption: '交货：',
  // The order of the tests decides. State 2 comes first, so a finished item stays green however
  // old its date; the date comes next, so an overdue item is red even in state 0 or 1.
  dueTone({ state, expectedCompletionTime: due }) {
    if (sameValue(state, 2)) return 'success'
    // A missing date skips this test. The comparison includes the present moment, so an item due
    // exactly now already counts as late.
    if (due && dayjs(due).valueOf() <= Date.now()) return 'danger'
    if (sameValue(state, 0)) return 'warning'
    return sameValue(state, 1) ? 'primary' : undefined
  },
  // A missing quantity leaves its side of the slash empty instead of showing 0 or undefined: 120
  // produced with no undelivered figure reads "120/".
  quantities: (row) => ({
    label: '生产/未交：',
    value: `${row.productionQuantity ?? ''}/${row.undeliveredQuantity ?? ''}`,
  }),
  arrowsFrom: 5,
  mayFollow: () => true,
  hasQualityRecords: true,
  orderField: 'productionOrderId',
  // Adds who created the item and when, which the development description leaves out.
  describe: (row) => ({
    ...described(row),
    creatorName: row.creatorName ?? '',
    createTime: row.createTime ?? '',
  }),
}

/**
 * Development items open filtered to those in development, the same state that mayFollow demands,
 * so the rows first asked for are the ones that can be followed.
 */
const development: FollowKind = {
  orderType: OrderType.development,
  person: { caption: '开发人', id: 'developerId', name: 'developerName' },
  summaryTitle: '开发跟进汇总',

  title: '开发进度',
  progressPage: '/sub-factory/newXb/scheduleList',
  load: $api.xbsmDevelopmentOrderItem.progressPageList.post,
  flag: 'scheduleList2',
  period: orderPeriod('下单日期'),
  menus: [
    choiceMenu('状态', 'state', {
      不限: '',
      待开发: '0',
      开发中: 1,
      开发完成: 2,
      核算完成: 3,
      已交付: 4,
    }),
    sortMenu({
      '单号 ↑': 'number#1',
      '单号 ↓': 'number#2',
      '下单数量 ↑': 'quantity#1',
      '下单数量 ↓': 'quantity#2',
      '交付数量 ↑': 'deliverQuantity#1',
      '交付数量 ↓': 'deliverQuantity#2',
      '下单日期 ↑': 'orderTime#1',
      '下单日期 ↓': 'orderTime#2',
      '完成日期 ↑': 'expectedCompletionTime#1',
      '完成日期 ↓': 'expectedCompletionTime#2',
    }),
  ],
  preset: ['state', IN_DEVELOPMENT],
  screen: [
    dateField('完成开始时间', 'deliveryTimeStart'),
    dateField('完成结束时间', 'deliveryTimeEnd'),
    customerField(),
    overdueField,
  ],

  heading: (row) => row.productNumber,
  facts: (row) => [
    { label: '订单号：', value: row.orderNumber },
    { label: '开发人：', value: row.developerName },
  ],
  pictureField: 'url',
  dueCaption: '完成日期：',
  // Judges lateness by the server's count of remaining days rather than by a date and the clock,
  // as production does. State 4 with -2 days left is still a success, while state 1 with -2 days
  // left is danger.
  dueTone({ state, remainingDays, deliverQuantity }) {
    // Number lets the state come as text or as a number; a missing state becomes NaN, which
    // matches none of the three.
    if ([2, 3, 4].includes(Number(state))) return 'success'
    // This has to stand before the conversions: a blank count says nothing about lateness and must
    // not be taken for zero days left.
    if (isBlank(remainingDays)) return undefined
    if (toNumber(remainingDays) < 0) return 'danger'
    // With zero or more days left, the item warns only while nothing has been delivered. A missing
    // delivered quantity counts as zero here, so { state: 1, remainingDays: 0 } gives a warning,
    // and a delivered quantity of 10 gives no tone.
    return toNumber(deliverQuantity) === 0 ? 'warning' : undefined
  },
  quantities: (row) => ({
    label: '生产/已交付：',
    value: `${row.quantity ?? ''}/${row.deliverQuantity ?? ''}`,
  }),
  arrowsFrom: 1,
  // Compared with sameValue, so a state sent as '1' also qualifies.
  mayFollow: (row) => sameValue(row.state, IN_DEVELOPMENT),
  hasQualityRecords: false,
  orderField: 'orderId',
  // Passes the state along untouched, unlike the four texts, so it stays undefined when the row
  // has none.
  describe: (row) => ({ ...described(row), state: row.state }),
}

/**
 * The keys are also the values of the `kind` prop in the route table, so renaming one means
 * changing the routes too.
 */
export const followKinds = { production, development }

export type FollowKindName = keyof typeof followKinds
