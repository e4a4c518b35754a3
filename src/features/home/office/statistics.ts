/*
 * Turns the server's business totals into labelled figures for the office home and holds the look
 * of its two column charts. The sales card and the state figures share one set of details, so a
 * change to these shows in both.
 */
import type { BusinessState } from '@/api/home'
import type { ColumnSeries } from '@/components/chart/columnChartOption'
import type { Figure } from '../figure'

/** The server's `timeType` is the position in this list, counted from 1. */
export const RANGES = ['今日', '昨日', '近7日', '近30天']

/**
 * The sign marks the figure as an amount of money; counts are built without it.
 */
const money = (label: string, value: Figure['value']): Figure => ({ label, value, sign: '￥' })

const salesDetails = (state: BusinessState): Figure[] => [
  money('销售回款', state.receivedAmount),
  { label: '销售单数', value: state.orderCount },
  money('欠款额', state.unreceivedAmount),
]

/**
 * The default covers a state not yet loaded: the labels are there, with undefined values.
 */
export const salesCard = (today: BusinessState = {}) => ({
  total: money('今日销售额', today.receivableAmount),
  details: salesDetails(today),
})

export const purchaseCard = (today: BusinessState = {}) => ({
  total: money('今日采购额', today.payableAmount),
  details: [
    { label: '采购单数', value: today.purchaseCount },
    money('欠款额', today.unpaidAmount),
    money('采购支出', today.paidAmount),
  ],
})

export const stateFigures = (state: BusinessState = {}) => [
  money('销售额', state.receivableAmount),
  ...salesDetails(state),
]

/**
 * The caption is plain text put with the series; the figures come from elsewhere.
 */
export const productSeries: ColumnSeries = {
  name: '商品销额排行',
  valueCaption: '商品销额:',
  color: '#4CA7FF',
  gradient: ['#7FE0FF', '#60BEFE', '#3F9BFE'],
}

export const debtSeries: ColumnSeries = {
  name: '客户欠款',
  valueCaption: '商品欠款:',
  color: '#E34532',
  gradient: ['#F8866E', '#EE6753', '#E1422F'],
}
