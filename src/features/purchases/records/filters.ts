/** The filter popups of the lists of purchase orders and of their lines. */
import type { Ref } from 'vue'
import type { PayTypeEntry } from '@/api/types/finance'
import {
  byCode,
  choiceField,
  choicesOf,
  clothProductTypes,
  colorField,
  productField,
  settlementFieldsOf,
  specField,
  supplierField,
  textField,
  unitField,
  usePayTypeChoices,
  useProductTypeChoices,
  useWarehouseChoices,
  type ScreenField,
} from '@/lists'

/** Runs in the page's setup and starts loading the choices. */
export type Popup = () => {
  screen: () => ScreenField[]
  payTypes: Ref<PayTypeEntry[] | undefined>
}

/**
 * Made once at import; the function it returns gets the warehouses and pay types afresh on each
 * call of `screen`.
 */
const settlementFields = settlementFieldsOf(
  'payType',
  choiceField('结算状态', 'payStatus', { 全部: '', 已付款: '1', 部分付款: '2', 未付款: '3' }),
)

/** The supplier, the goods, the settlement, and then the list's own rows. */
function usePopup(goods: ScreenField[], rest: () => ScreenField[]) {
  const warehouses = useWarehouseChoices()
  const payTypes = usePayTypeChoices()
  // A function, so that each call reads the refs again and picks up choices that arrived after
  // setup. An array built here would keep the values of that moment.
  const screen = () => [
    supplierField(),
    ...goods,
    ...settlementFields(warehouses.value, payTypes.value),
    ...rest(),
  ]
  return { screen, payTypes }
}

/**
 * These field objects are shared by the popup of the orders and that of the lines. Spreading
 * copies the array but not the fields, so changing one would show in both.
 */
const cloth = [productField(), colorField()]
const merchandise = [
  productField({ api: '/grocery/bhProduct/simpleList' }),
  colorField(),
  specField(),
]
const remark = textField('备注', 'remark')
const vat = textField('缸号', 'vat')
const batch = textField('批号', 'batch')

export const defaultOrderPopup: Popup = () => usePopup(cloth, () => [remark, vat, batch])

export const bhOrderPopup: Popup = () => usePopup(merchandise, () => [remark])

export const defaultLinePopup: Popup = () => {
  // Called in setup, outside the callback below, because that callback runs again each time the
  // rows are built. Until the types arrive, the type row offers `clothProductTypes`.
  const types = useProductTypeChoices()
  return usePopup([...cloth, unitField()], () => [
    choiceField(
      '类型',
      'productType',
      types.value ? choicesOf(byCode(types.value)) : clothProductTypes,
    ),
    remark,
    vat,
    batch,
    textField('供应商商品编号', 'supplierProductNumber'),
    textField('供应商颜色编号', 'supplierColorNumber'),
  ])
}

export const bhLinePopup: Popup = () =>
  usePopup([...merchandise, unitField()], () => [batch, remark])
