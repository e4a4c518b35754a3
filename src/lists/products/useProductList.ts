import { $api } from '@/api'
import type { Variant } from '@/api/entry'
import type { ProductRow } from '@/api/types/product'
import type { ListQuery } from '@/common/request'
import { chooseAndUpload } from '@/common/upload'
import { usePage } from '@/platform/navigation'
import { categoryMenu, newestFirstMenu } from '../filter/menus'
import type { TreeMenu } from '../filter/types'
import { useCategories } from '../sources'
import { useList } from '../useList'
import type { TypeRequest } from './productTypes'

const PHOTO_SEARCH_SOURCE = 40
const PHOTO_PAGE_SIZE = 40

interface ProductListOptions {
  variant: Variant
  liveSearch?: boolean
  typeMenu: (request: TypeRequest) => TreeMenu | false
  /** Overrides the category menu. */
  category?: Partial<TreeMenu>
  /** A search by photo goes on to this many rows or to an empty page, whatever its total says. */
  photoTotal?: number
  caption: (row: ProductRow) => ProductRow
}

/** The products, by text, category, type or photo. The page's query can name a customer and a type. */
export function useProductList(options: ProductListOptions) {
  const { customerId, type = '', onlyType } = usePage().query
  const categories = useCategories()

  /** Set for one start from page 1 only. Later pages repeat that query; the next start ends it. */
  let imageUrl: string | undefined

  async function loadByPhoto(query: ListQuery, overlay: boolean) {
    const answer = await $api.product.remote('listByImage', query, overlay)
    if (options.photoTotal && answer?.data?.data) answer.data.total = options.photoTotal
    return answer
  }

  const list = useList<ProductRow>({
    load: (query, overlay) =>
      query.imageUrl
        ? loadByPhoto(query, overlay)
        : $api.product.remote(`list.${options.variant}`, query, overlay),
    pageSize: 15,
    overlay: true,
    search: { placeholder: '请输入品名/编号', omitEmpty: true, live: options.liveSearch },
    menus: () => [
      categoryMenu(categories.value, options.category),
      options.typeMenu({ type, onlyType: onlyType === 'true' }),
      newestFirstMenu({ '编号↑': 'number', '编号↓': 'number_' }),
    ],
    fields: () => ({
      customerId: customerId || undefined,
      type,
      ...(imageUrl && { imageUrl, pageSize: PHOTO_PAGE_SIZE }),
    }),
    prepare: (rows) => rows.map(options.caption),
  })

  async function searchByPhoto() {
    const picture = await chooseAndUpload(PHOTO_SEARCH_SOURCE, 'none')
    if (!picture) return
    list.keyword.value = ''
    list.filters.clear()
    imageUrl = picture.path
    void list.reload()
    imageUrl = undefined
  }

  return { list, searchByPhoto }
}
