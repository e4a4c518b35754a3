import type { ApiResponse, ListQuery, PageResult } from '@/common/request'
import type { Id, Numeric } from '@/common/values'
import { post } from './entry'

/** A product read from a photo. An id is empty when the catalogue has no such entry. */
export interface RecognisedProduct {
  productId?: Id
  productName?: string
  productNumber?: string
  colorId?: Id
  colorName?: string
  specId?: Id
  specName?: string
  skuId?: Id
  unitId?: Id
  unitName?: string
  count?: Numeric
  costPrice?: Numeric
  unitPrice?: Numeric
}

export interface OutfitRequest {
  modelUrl: string
  clothesUrl: string
  /** "Upper-body", "Lower-body" or "Dress". */
  clothesType: string
}

interface SkuPicture {
  picture: string
  /** The product's name. */
  name?: string
  colorName?: string
}

interface Recognised {
  product: RecognisedProduct
  productList: RecognisedProduct[]
  /** Roll lengths, or a message for the user. */
  xima: Numeric[] | string
}

type AnalyzeImg = <Type extends keyof Recognised>(photo: {
  filePath: string
  type: Type
}) => Promise<ApiResponse<Recognised[Type]>>

// prettier-ignore
export const ai = {
  ocr: post<{ filePath: string }>('read', '/ai/ocr'),
  analyzeImg: post('read', '/ai/analyzeImg') as { url: string; name: string; post: AnalyzeImg },
  changeClothes: post<OutfitRequest, string>('read', '/zqai/makeImg/changeClothes'),
  getSkuPictures: post<ListQuery, PageResult<SkuPicture>>('read', '/product/getSkuPictures'),
}
