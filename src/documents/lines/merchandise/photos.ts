/** Goods that the server reads from a photo. */
import { $api } from '@/api'
import type { RecognisedProduct } from '@/api/ai'
import type { CompanyConfig } from '@/api/types/companyConfig'
import type { MerchandiseItem } from '@/api/types/document'
import { askForPhotos } from '@/common/permissions'
import { dataOf } from '@/common/request/answers'
import { toast, withLoading } from '@/platform/dialogs'
import { placesOf } from '../../money/totals'
import { lineAmount } from '../pricing'
import { goodsOfPhoto } from './codes'
import { detailRow } from './detailRows'

/** Nothing when the user takes no photo. */
async function recognise<Type extends 'product' | 'productList'>(type: Type) {
  const [filePath] = await askForPhotos()
  if (!filePath) return undefined
  const request = () => dataOf($api.ai.analyzeImg.post({ filePath, type }))
  return { found: await withLoading('识别中，请稍等', request) }
}

export async function readProductPhoto() {
  const product = (await recognise('product'))?.found
  return product?.productName ? product : undefined
}

/** The lines of a written order; nothing when none were found, so that the document keeps its own. */
export async function readOrderPhoto() {
  const answer = await recognise('productList')
  if (answer?.found?.length) return answer.found
  if (answer) toast('未识别到商品')
  return undefined
}

/** A line of a photographed order, to lay over a blank line. Its totals are the document's affair. */
export function lineOfPhoto(found: RecognisedProduct, switchCloth: boolean): MerchandiseItem {
  const count = found.count || 0
  return {
    ...goodsOfPhoto(found),
    productNumber: found.productName ?? '',
    productObj: {},
    unitPrice: found.unitPrice || '',
    pieceNumber: 1,
    totalPieces: 1,
    num: switchCloth ? '' : count,
    cloth: switchCloth ? [detailRow(count)] : [],
    showBase: false,
  }
}

/** The same with its totals, for documents whose amount is just quantity × price. */
export function pricedLineOfPhoto(
  found: RecognisedProduct,
  switchCloth: boolean,
  config: CompanyConfig,
): MerchandiseItem {
  const totalCount = found.count || 0
  const line = { ...lineOfPhoto(found, switchCloth), num: totalCount, totalCount }
  return { ...line, totalPrice: lineAmount(line, placesOf(config, 'itemPriceAccuracy')) }
}
