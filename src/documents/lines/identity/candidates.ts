/** What the type-aheads of a line offer. */
import { $api } from '@/api'
import type { Unit } from '@/api/types/catalogue'
import type { Code } from '@/api/types/common'
import type { ProductHit } from '@/api/types/product'
import type { ChosenColor, ChosenSpec } from '@/common/contracts/catalogue'
import { editions, type Edition } from '@/common/edition'
import { rowsOf } from '@/common/request/answers'
import { session } from '@/common/session'
import { hasId } from '@/common/values'
import { useCandidates, type CandidateOptions } from '@/components/typeAhead/useCandidates'
import type { LineEditor } from '../useLineEditor'
import { catalogueEditions } from './editions'
import type { IdentityLine } from './goods'

export const CANDIDATE_PAGE_SIZE = 50
const pageSize = CANDIDATE_PAGE_SIZE

/** A search that numbers its first page too, and sends its text under both names. */
export const KEYWORD_SEARCH = { textField: ['keyword', 'name'], firstPage: { pageNo: 1 } }

export const useUnitCandidates = (options?: CandidateOptions<Unit>) =>
  useCandidates<Unit>($api.unit.list.post, { pageSize, query: () => ({ status: 1 }), ...options })

export type SearchedLine = Pick<LineEditor<IdentityLine>, 'line' | 'query' | 'customerId'>

export interface SearchRules {
  /**
   * Bookings look for colours and specs by customer, not by product, and also before it is chosen. The
   * product's own ones are then those of its SKUs. They are listed in rows.
   */
  isBooking?: boolean
  /** The editor takes only goods of this type, and its line names none. */
  productType?: Code
}

export function useCatalogueCandidates(
  { line, query, customerId }: SearchedLine,
  edition: Edition,
  { isBooking, productType }: SearchRules,
  productLoaded: () => Promise<unknown>,
) {
  const { variant } = editions[edition]
  const customer = () => (customerId ? { customerId } : {})
  const ownQuery = () => ({
    companyId: session.companyId,
    pageSize: 1000,
    productId: line.value.productId,
  })
  const axis = isBooking
    ? { pageSize, ...KEYWORD_SEARCH, query: customer, of: () => line.value.productId }
    : {
        pageSize,
        when: () => line.value.productNumber,
        query: (pageNo: number) =>
          pageNo === 1 || catalogueEditions[edition].pagesNameProduct
            ? { productId: line.value.productId ?? '' }
            : {},
      }

  /** Without repeats, in the order of the SKUs of the product's detail. */
  async function ofSkus(id: 'colorId' | 'specId', name: 'colorName' | 'specName') {
    if (!hasId(line.value.productId)) return []
    await productLoaded()
    const skus = (line.value.productObj?.skus ?? []).filter((sku) => hasId(sku[id]))
    const rows = skus.map((sku) => ({ id: sku[id], name: sku[name], [name]: sku[name] }))
    return [...new Map(rows.map((row) => [`${row.id}`, row])).values()]
  }

  return {
    products: useCandidates<ProductHit>(
      (query) => $api.product.remote(`simpleList.${variant}`, query),
      {
        ...(isBooking ? { pageSize: 20, firstPage: { pageNo: 1 } } : { pageSize }),
        textField: 'keyword',
        query: () => ({
          type: productType ?? line.value.productType,
          ...customer(),
          authMerchantId: query.authMerchantId || undefined,
        }),
      },
    ),
    colors: useCandidates<Partial<ChosenColor>>($api.color.list.post, {
      ...axis,
      own: () =>
        isBooking || !hasId(line.value.productId)
          ? ofSkus('colorId', 'colorName')
          : rowsOf($api.product.remote(`colorList.${variant}`, ownQuery())),
    }),
    specs: useCandidates<Partial<ChosenSpec>>($api.spec.list.post, {
      ...axis,
      own: () =>
        isBooking || !hasId(line.value.productId)
          ? ofSkus('specId', 'specName')
          : rowsOf($api.product.remote(`specList.${variant}`, ownQuery())),
    }),
    units: useUnitCandidates(isBooking ? KEYWORD_SEARCH : undefined),
  }
}
