/** How the product lists of the four editions differ. */
import type { ProductRow } from '@/api/types/product'
import type { Edition } from '@/common/edition'
import { getFunction } from '@/common/rights'
import { choiceMenu, type TreeMenu } from '@/lists'
import {
  anyType,
  finishedGoods,
  knownType,
  textileTypeMenu,
  type TypeRequest,
} from '@/lists/products/productTypes'

interface ProductListEdition {
  editor: string
  /** Without a menu the list stays on the opener's type. */
  typeMenu: (request: TypeRequest) => TreeMenu | false
  /** The list names the types itself, whatever the server calls them. */
  namesTypes?: boolean
  showsType?: boolean
  liveSearch?: boolean
  photoSearch?: boolean
  mayAdd: (isPicker: boolean) => boolean
}

/** Here "全部" means finished and market goods only. */
function finishedGoodsMenu({ type }: TypeRequest) {
  if (type) return false
  return choiceMenu('类型', 'type', [anyType, ...finishedGoods], {
    write: (query, [chosen]) =>
      Object.assign(query, chosen ? { type: chosen } : { type: undefined, types: [1, 2] }),
  })
}

const outsidePicker = (isPicker: boolean) => !isPicker
const unitPair = { typeMenu: finishedGoodsMenu, namesTypes: true, mayAdd: outsidePicker }

export const productListEditions: Record<Edition, ProductListEdition> = {
  default: {
    editor: '/sub-product/pages/productDetail',
    typeMenu: textileTypeMenu,
    namesTypes: true,
    showsType: true,
    liveSearch: true,
    photoSearch: true,
    mayAdd: () => getFunction('add', 'productModule', 'product'),
  },
  zd: { editor: '/sub-product/pages/zd/productDetail', ...unitPair },
  xb: { editor: '/sub-product/pages/xb/productDetail', ...unitPair },
  bh: {
    editor: '/sub-product/pages/bh/productDetail',
    typeMenu: () => false,
    mayAdd: outsidePicker,
  },
}

export function captionRow(row: ProductRow, { namesTypes }: ProductListEdition): ProductRow {
  const type = namesTypes && knownType(row.type)
  return {
    ...row,
    cateName: row.prCateNameList?.join(',') || '未设置',
    ...(type && { type$: type.name }),
  }
}
