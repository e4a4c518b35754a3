/** The filters that the lists of orders, lines and returns share. */
import type { Named } from '@/api/types/common'
import type { PayTypeEntry } from '@/api/types/finance'
import type { ListQuery } from '@/common/request'
import {
  byCode,
  choiceField,
  choicesOf,
  colorField,
  customerField,
  numberSorts,
  productField,
  specField,
} from '@/lists'
import type { Query } from '@/platform/navigation'

/**
 * What a list sends until a menu says otherwise. The page's `customerId`, even an empty one,
 * overrides the popup's, whose customer so filters by name alone.
 */
export const unfiltered = ({ customerId = '', sourceNo }: Query = {}): ListQuery => ({
  customerId,
  sourceNo: sourceNo || undefined,
  orderBy: [],
  startTime: '',
  endTime: '',
})

export const search = { placeholder: '搜索单号/客户' }

export const orderSorts = { '订单日期 ↑': 'saleTime#1', '订单日期 ↓': 'saleTime#2', ...numberSorts }

export const clothTypeField = choiceField('类型', 'clothType', { 全部: '', 大货: '1', 剪版: '2' })

export const receiveStatusField = choiceField('结算状态', 'receiveStatus', {
  全部: '',
  已收款: '1',
  部分收款: '2',
  未收款: '3',
})

export const bhGoodsFields = () => [
  customerField(),
  productField({ api: '/grocery/bhProduct/simpleList' }),
  colorField(),
  specField(),
]

export const settlementFields = (warehouses?: Named[], payTypes?: PayTypeEntry[]) => [
  choiceField('仓库', 'warehouseId', choicesOf(warehouses, '全部')),
  choiceField('结算方式', 'receiveType', choicesOf(byCode(payTypes), '全部')),
  receiveStatusField,
]
