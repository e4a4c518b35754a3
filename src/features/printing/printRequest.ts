import type { PrintRequest } from '@/common/contracts/print'
import { editions } from '@/common/edition'
import { pick, sameValue } from '@/common/values'

/** The request with its defaults. The server has no templates of the xb edition: it uses zd's. */
export function readPrintRequest(params: PrintRequest) {
  const isBags = sameValue(params.styleType, editions.xb.styleType)
  return {
    orderId: params.orderId || '',
    orderType: params.orderType || '1',
    orderType$: params.orderType$ || '',
    styleType: isBags ? editions.zd.styleType : params.styleType || '1',
    moduleType: params.moduleType || '1',
    lsType: params.lsType || -1,
    batchInput: params.batchInput ?? undefined,
    signBtnShow: Boolean(params.signBtnShow),
  }
}

export type PrintedDocument = ReturnType<typeof readPrintRequest>

/** What names the document to a printer whose pages the server renders. */
export const documentFields = (request: PrintedDocument) =>
  pick(request, ['batchInput', 'orderId', 'orderType', 'moduleType', 'styleType'])
