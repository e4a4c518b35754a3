/** The carrier's payable, which is saved with its document. */
import type { DocumentHeader, FreightOrder } from '@/api/types/document'
import type { AccountItem, PayTypeEntry } from '@/api/types/finance'
import { isOn, sameValue } from '@/common/values'
import { withLoading } from '@/platform/dialogs'
import { useAccountItems } from '../header/references'
import type { DocumentWith } from '../lifecycle/types'
import { AccountItemCode } from '../money/useMoneyRows'

export const blankFreight = (payType?: PayTypeEntry): FreightOrder => ({
  id: '',
  number: '',
  supplierId: '',
  supplierName: '',
  totalPrice: '',
  payPrice: '',
  payType: payType?.code ?? 1,
  payTypeName: payType?.name ?? '月结',
})

export const freightFault = ({ totalPrice, supplierName }: FreightOrder) =>
  isOn(totalPrice) && !supplierName ? '请选择物流或清空运费' : undefined

/** The account items for `freightBody`. A document without freight does not need them. */
export const freightItems = async (doc: DocumentWith<{ supplierOtherOrder?: FreightOrder }>) =>
  isOn(doc.form.supplierOtherOrder?.totalPrice)
    ? withLoading('加载中...', () => useAccountItems.required(doc))
    : []

/** Nothing without a freight above 0. It is saved unpaid. */
export function freightBody(
  freight: FreightOrder,
  header: Pick<DocumentHeader, 'salesman' | 'storeId'> & { orderTime?: string },
  accountItems: readonly AccountItem[],
) {
  if (!isOn(freight.totalPrice)) return undefined
  const item = accountItems.find(({ code }) => sameValue(code, AccountItemCode.freight))
  return {
    ...freight,
    ...header,
    payPrice: 0,
    accountId: item?.id ?? '',
    payablePrice: freight.totalPrice,
    payables: [],
  }
}
