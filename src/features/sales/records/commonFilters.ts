/** The filters that the lists of orders and of lines share. */
import type { Named } from '@/api/types/common'
import type { PayTypeEntry } from '@/api/types/finance'
import {
  byCode,
  choiceField,
  choicesOf,
  colorField,
  customerField,
  dateSorts,
  productField,
  specField,
} from '@/lists'

export const search = { placeholder: '搜索单号/客户' }

export const orderSorts = dateSorts('订单日期', 'saleTime')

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
