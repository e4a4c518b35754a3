/** The filters that the lists of orders and of lines share. */
import {
  choiceField,
  colorField,
  customerField,
  dateSorts,
  productField,
  settlementFieldsOf,
  specField,
} from '@/lists'

/**
 * One object shared by the lists; `plainFilters` spreads it to add a flag instead of changing it.
 */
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

/**
 * A function of the warehouses and pay types, which are known only once loaded, so callers run it
 * inside `screen`.
 */
export const settlementFields = settlementFieldsOf('receiveType', receiveStatusField)
