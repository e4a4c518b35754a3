import type { PreOrderItem } from '@/api/types/pre-order'
import { jargon } from '@/common/jargon'
import { colorText, productText, quantityAndPieces } from '@/documents'
import type { PreOrderEdition } from '../edition'

export const textilePreOrder: PreOrderEdition<PreOrderItem> = {
  name: 'default',
  newFields: {
    approveStatus: '-1',
    saleOrderIds: [],
    purchasePreorderIds: [],
    outProcedureIds: [],
  },
  manualNumber: true,
  sendsRequestId: true,
  sendsPieces: true,
  showsPrices: (order) => order.may('unitPrice'),
  pieces: () => ({ label: jargon('xima-pishu'), unit: jargon('xima-pi') }),
  card: (line) => ({
    tag: line.productTypeName || line.productType$,
    title: productText(line),
    note: line.clothTypeName,
    variant: colorText(line),
    quantity: `数量：${quantityAndPieces(line.totalCount, line.unitName, line.totalPieces)}`,
  }),
}
