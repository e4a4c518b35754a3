/** The quotation list: the price range of each product that has one. */
import { defineArea, paged, type ListQuery } from '../core/index.ts'
import { products } from './products.ts'

type Query = ListQuery & { sortingFields?: { field: string; order: string }[] }

export default defineArea({
  routes: {
    'POST /product-quotation-info/product-group-page': (query: Query, { company }) => {
      // `flatMap` both maps and filters: an empty array drops a product without quotation, and
      // only the first entry of its list supplies the range.
      const rows = products.rows(company).flatMap(({ id, name, number, ...product }) => {
        const [range] = product.productQuotationInfoList ?? []
        if (!range) return []
        const prices = { minPrice: Number(range.minPrice), maxPrice: Number(range.maxPrice) }
        return { ...prices, remark: range.remark, productId: id, name, number }
      })
      // Sort fields arrive in snake case, while the rows use camel case: `min_price` becomes
      // `minPrice`. Anything but `desc` sorts ascending. Without sorting fields `orderBy` is
      // undefined and, being spread after the query, also replaces an `orderBy` sent there.
      const orderBy = query.sortingFields?.map(({ field, order }) => ({
        field: field.replace('_p', 'P'),
        rule: order === 'desc' ? 2 : 1,
      }))
      return paged(
        rows,
        { ...query, orderBy },
        { filters: { name: (row, text: string) => `${row.number} ${row.name}`.includes(text) } },
      )
    },
  },

  menus: [
    {
      module: 'productModule',
      name: '报价列表',
      icon: 'discount-o',
      route: { textile: '/sub-product/pages/quotationList' },
      needs: 'product.list',
      order: 60,
    },
  ],
})
