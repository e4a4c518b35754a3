/** The customer's electronic signature of an order. */
import { $api } from '@/api'
import type { SaleOrder } from '@/api/types/sales'
import { dataOf, isTestEnvironment } from '@/common/request'
import { settings } from '@/common/settings'
import { isOn, type Id } from '@/common/values'
import type { DocumentWith } from '@/documents'
import { shareToChat } from '@/platform/share'
import type { OrderForm, OrderState } from './edition'

export const signTypeList = [
  { id: 1, name: '手写验证' },
  { id: 2, name: '人脸验证' },
  { id: 3, name: '人脸验证+手写签字' },
]

const CAPTIONS: Partial<Record<string, string>> = { 1: '待签单', 2: '已签单', 3: '已撤销' }

export const newSignatureFields = (): OrderForm => ({
  needElectronicSignature: false,
  signatureStatus: 0,
  signType: 1,
  idName: '',
  idNo: '',
})

/** Only a contract holds the signer: without one the form keeps its own. */
export function signatureFieldsOf(record: SaleOrder<unknown>, form: OrderForm): OrderForm {
  const { idName, idNo } = record.electronicContract ?? form
  return { needElectronicSignature: isOn(record.signatureStatus), idName, idNo }
}

/** A new order has the company's sign type, and so has one from before signatures were used. */
export function useSignType(doc: DocumentWith<OrderForm>) {
  doc.onFill(() => (doc.form.signType ||= doc.configObj.signType || 1))
  doc.onNew(() => (doc.form.signType = doc.configObj.signType || doc.form.signType))
}

export const signsOrders = (state: OrderState) => isOn(state.showForm.hasElectronicSignature)

/** A confirmed order is titled by its signature. */
export function signatureCaption(usual: string | undefined, state: OrderState) {
  if (!signsOrders(state) || !state.confirmed) return usual
  return CAPTIONS[String(state.form.signatureStatus)] ?? usual
}

function signingLink(orderId: Id) {
  const host = isTestEnvironment ? settings.testContractUrl : settings.contractUrl
  return `${host}/#/?sourceId=${orderId}&status=1`
}

/** Shares the signing link as text (type 1) or as its QR picture (type 2). */
export async function shareSign(orderId: Id, type: 1 | 2) {
  const url = signingLink(orderId)
  if (type === 1) return shareToChat({ text: url })
  return shareToChat({ picture: await dataOf($api.signBill.getQRCode.get({ url })) })
}
