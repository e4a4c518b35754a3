/** What the type-aheads of a line offer. */
import type { Ref } from 'vue'
import { $api } from '@/api'
import type { Unit } from '@/api/types/catalogue'
import type { OrderItem } from '@/api/types/document'
import type { ProductHit } from '@/api/types/product'
import type { ChosenColor, ChosenSpec } from '@/common/contracts/catalogue'
import { editions, type Edition } from '@/common/edition'
import type { ListQuery } from '@/common/request'
import { rowsOf } from '@/common/request/answers'
import { session } from '@/common/session'
import { hasId } from '@/common/values'
import {
  useCandidates,
  type CandidateEntry,
  type CandidateOptions,
} from '@/components/typeAhead/useCandidates'
import { catalogueEditions } from './editions'

export const CANDIDATE_PAGE_SIZE = 50
const pageSize = CANDIDATE_PAGE_SIZE

/** A search that numbers its first page too, and sends its text under both names. */
export const KEYWORD_SEARCH = { textField: ['keyword', 'name'], firstPage: { pageNo: 1 } }

export const useUnitCandidates = (options?: CandidateOptions<Unit>) =>
  useCandidates<Unit>($api.unit.list.post, { pageSize, query: () => ({ status: 1 }), ...options })

export interface SearchRules {
  /** Further pages of the spec search come from the product's specs, not the company's. */
  pagesOwnSpecs?: boolean
  /** Further pages of the product search name no product type. */
  pagesAnyType?: boolean
  /**
   * Colours and specs are searched with these fields, not by product, and also before it is chosen.
   * The product's own ones are then those of its SKUs.
   */
  axisQuery?: () => ListQuery
  /** How the product search is paged, where that is not 50 at a time. */
  productPaging?: Pick<CandidateOptions<ProductHit>, 'pageSize' | 'firstPage'>
}

export function useCatalogueCandidates(
  line: Ref<Omit<OrderItem, 'cloth'>>,
  edition: Edition,
  productQuery: () => ListQuery,
  { pagesOwnSpecs, pagesAnyType, axisQuery, productPaging }: SearchRules = {},
) {
  const { variant } = editions[edition]
  const ownQuery = () => ({
    companyId: session.companyId,
    pageSize: 1000,
    productId: line.value.productId,
  })
  const axis = axisQuery
    ? { pageSize, ...KEYWORD_SEARCH, query: axisQuery }
    : {
        pageSize,
        when: () => line.value.productNumber,
        query: (pageNo: number) =>
          pageNo === 1 || catalogueEditions[edition].pagesNameProduct
            ? { productId: line.value.productId ?? '' }
            : {},
      }

  /** Without repeats, in the order of the SKUs of the product's detail. */
  function ofSkus(id: 'colorId' | 'specId', name: 'colorName' | 'specName') {
    if (!hasId(line.value.productId)) return []
    const skus = (line.value.productObj?.skus ?? []).filter((sku) => hasId(sku[id]))
    const rows = skus.map((sku) => ({ id: sku[id], name: sku[name], [name]: sku[name] }))
    return [...new Map(rows.map((row) => [`${row.id}`, row])).values()]
  }

  const specPage: CandidateEntry<Partial<ChosenSpec>> = async (query) => {
    if (!pagesOwnSpecs || !query.pageNo) return $api.spec.list.post(query)
    if (!hasId(line.value.productId)) return { code: 0, data: [] }
    return $api.product.remote(`specList.${variant}`, query)
  }

  return {
    products: useCandidates<ProductHit>(
      (query) => $api.product.remote(`simpleList.${variant}`, query),
      {
        pageSize,
        ...productPaging,
        textField: 'keyword',
        query: (pageNo) => ({
          ...((pageNo === 1 || !pagesAnyType) && { type: line.value.productType }),
          ...productQuery(),
        }),
      },
    ),
    colors: useCandidates<Partial<ChosenColor>>($api.color.list.post, {
      ...axis,
      own: () =>
        axisQuery || !hasId(line.value.productId)
          ? ofSkus('colorId', 'colorName')
          : rowsOf($api.product.remote(`colorList.${variant}`, ownQuery())),
    }),
    specs: useCandidates<Partial<ChosenSpec>>(specPage, {
      ...axis,
      own: () =>
        axisQuery || !hasId(line.value.productId)
          ? ofSkus('specId', 'specName')
          : rowsOf($api.product.remote(`specList.${variant}`, ownQuery())),
    }),
  }
}
