import type { Edition } from '@/common/edition'

interface CatalogueEdition {
  productPicker: string
  /** A SKU is product × spec × colour; without specs its `specId` is 0. */
  hasSpecs: boolean
  /** Further pages of the colour search name the product, as the first always does. */
  pagesNameProduct: boolean
  /** The company may keep a typed product's name and number apart. */
  maySplitName?: boolean
  isZhiDai?: 1
}

const withSpecs = { hasSpecs: true, pagesNameProduct: true, isZhiDai: 1 } as const

export const catalogueEditions: Record<Edition, CatalogueEdition> = {
  default: {
    productPicker: '/sub-product/pages/productManage',
    hasSpecs: false,
    pagesNameProduct: false,
    maySplitName: true,
  },
  zd: { productPicker: '/sub-product/pages/zd/productManage', ...withSpecs },
  xb: { productPicker: '/sub-product/pages/xb/productManage', ...withSpecs },
  bh: { productPicker: '/sub-product/pages/bh/productManage', ...withSpecs, maySplitName: true },
}
