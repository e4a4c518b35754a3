/** How the product lists of the four editions differ. */
import type { ProductRow } from '@/api/types/product'
import type { Edition } from '@/common/edition'
import { getFunction } from '@/common/rights'
import { sameValue } from '@/common/values'
import { choiceMenu, type TreeMenu } from '@/lists'

/** What the opener asked for. */
export interface TypeRequest {
  type: string
  onlyType: boolean
}

export interface ProductListEdition {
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

// The blank that ends "市场普货 " travels on into the lines of documents.
const finishedGoods = [
  { name: '成品', value: 1 },
  { name: '市场普货 ', value: 2 },
]
const knownTypes = [...finishedGoods, { name: '胚布', value: 3 }]
const anyType = { name: '全部', value: '' }

const knownType = (type: unknown) => knownTypes.find(({ value }) => sameValue(value, type))

/** The opener's type holds until the user chooses, even one that the menu does not offer. */
function textileTypeMenu({ type, onlyType }: TypeRequest) {
  if (onlyType) return false
  const preset = knownType(type)
  return choiceMenu('类型', 'type', [anyType, ...knownTypes], {
    preset: preset && [preset.value],
    write: (query, [chosen = type]) => Object.assign(query, { type: chosen }),
  })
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
