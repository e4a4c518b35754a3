import type { DeliveryFields } from '@/api/types/document'
import { isMobileNumber } from '@/common/formats'

/** The fields of the delivery card, in its order. */
export const DELIVERY_LABELS = {
  logisticsName: '物流公司',
  branch: '物流网点',
  fromNumber: '运单号',
  carNumber: '车牌号',
  driverName: '司机',
  driverPhone: '司机电话',
  fromAddress: '发货地址',
  receiverName: '收货人',
  receiverPhone: '联系电话',
  receiverAddress: '收货地址',
} satisfies Partial<Record<keyof DeliveryFields, string>>

type DeliveryField = keyof typeof DELIVERY_LABELS

export const deliveryFields = Object.keys(DELIVERY_LABELS) as DeliveryField[]

/** Empty fields go as "", except the departure address, which goes as it is held. */
export const deliveryBody = (form: DeliveryFields): DeliveryFields => ({
  ...Object.fromEntries(deliveryFields.map((field) => [field, form[field] || ''])),
  deliveryType: form.deliveryType,
  fromAddress: form.fromAddress,
})

export const deliveryFault = ({ receiverPhone }: DeliveryFields) =>
  receiverPhone && !isMobileNumber(receiverPhone) ? '请输入正确的联系人电话！' : undefined
