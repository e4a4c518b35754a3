/*
 * Keeps the product, colour and unit of one demand line consistent while the user types, chooses a
 * candidate or returns from a picker. Product choices by either route end in selectProduct, which
 * fetches the details and writes them to the line. Two guards are shared: `lookups` discards
 * answers overtaken by a later choice or typing, and `unit` tells whether the unit was entered
 * after the product. Both must be updated whenever the product changes.
 */
import type { Ref } from 'vue'
import { $api } from '@/api'
import type { Unit } from '@/api/types/catalogue'
import type { Named } from '@/api/types/common'
import type { DevelopDemandItem } from '@/api/types/demand'
import type { ProductHit } from '@/api/types/product'
import { createTurns } from '@/common/async'
import {
  colorPicker,
  openColorPicker,
  openProductPicker,
  productPicker,
  ProductTypeCode,
} from '@/common/contracts/catalogue'
import { reportError } from '@/common/errors'
import { dataOf } from '@/common/request'
import { hasId, sameValue } from '@/common/values'
import { useCandidates } from '@/components/typeAhead'
import { settleNames, track } from '@/components/typeAhead/pendingWork'
import { isTypedProduct, watchUnit } from '@/documents/lines/identity/typedProduct'
import { offer } from '@/platform/navigation'

const firstPage = { pageNo: 1 }
const byName = { firstPage, pageSize: 50, textField: ['keyword', 'name'] }

/**
 * The product, colour and unit of a demand's line: their candidates, pickers and consequences. Only
 * finished goods are developed.
 */
export function useDemandGoods(line: Ref<DevelopDemandItem>) {
  const lookups = createTurns()
  const unit = watchUnit(() => line.value)

  // The colour goes too, since it was chosen for the former product. Cancelling first stops a
  // pending answer from filling the line again.
  function dropProduct() {
    lookups.cancel()
    Object.assign(line.value, {
      productId: '',
      productName: '',
      productNameEn: '',
      colorId: '',
      colorName: '',
      skuId: '',
      productObj: undefined,
    })
  }

  async function selectProduct({ id, name, number }: ProductHit) {
    // When the choice only confirms a name already entered without an id, the details entered for
    // it stay. Any other product clears them and notes the unit, so that only a unit entered from
    // here on counts as newer.
    if (!isTypedProduct({ name }, line.value.productId, line.value.productName)) {
      dropProduct()
      unit.note()
    }
    const isLatest = lookups.take()
    const product = await dataOf($api.product.remote('get', { id }))
    if (!isLatest()) return
    // Written in one go after the answer. The number stands in for a missing name, and the
    // product's stock unit is taken only if no newer unit was entered meanwhile.
    Object.assign(line.value, {
      productType: ProductTypeCode.finished,
      productId: id,
      productName: name || number || '',
      productObj: product,
      ...(!unit.isNewer() && {
        unitId: product?.stockUnitId ?? '',
        unitName: product?.stockUnitName ?? '',
      }),
    })
  }

  offer(productPicker, {
    selectProduct(row) {
      // Picking the same product again leaves the line as it is, with its colour and unit.
      if (sameValue(row.id, line.value.productId)) return
      Object.assign(line.value, { productType: row.type, productTypeName: row.type$ })
      track(selectProduct(row)).catch(reportError)
    },
  })

  offer(colorPicker, {
    selectColor(color) {
      // A line holds a single colour, so an empty or multiple choice is ignored.
      if (!color || Array.isArray(color)) return
      // A choice may carry `id` and `name`, or `colorId` and `colorName`; the presence of `id`
      // decides which pair is read.
      line.value.colorId = color.id || color.colorId
      line.value.colorName = color.id ? color.name : color.colorName
    },
  })

  return {
    products: useCandidates<ProductHit>((query) => $api.product.remote('simpleList', query), {
      firstPage,
      textField: 'keyword',
      query: () => ({ type: ProductTypeCode.finished }),
    }),
    colors: useCandidates<Partial<Named>>($api.color.list.post, {
      ...byName,
      // The colours come from the product's SKUs, and the list is empty until its details have
      // arrived.
      own: () =>
        line.value.productObj?.skus?.map((sku) => ({ id: sku.colorId, name: sku.colorName })) ?? [],
    }),
    units: useCandidates<Unit>($api.unit.list.post, { ...byName, query: () => ({ status: 1 }) }),

    async chooseProduct(product: ProductHit) {
      if (!sameValue(product.id, line.value.productId)) await selectProduct(product)
    },

    typeProduct(name: string) {
      // Typing overrides a choice still under way. A product with an id is dropped with its
      // details, while further typing without one leaves them alone.
      lookups.cancel()
      if (hasId(line.value.productId)) dropProduct()
      line.value.productName = name
      unit.note()
    },

    pickProduct: () => openProductPicker({ type: ProductTypeCode.finished, onlyType: true }),

    async pickColor() {
      // The line is read only after this wait, so the picker gets the product and colour as they
      // stand then. Without a product name it doesn't open.
      await settleNames()
      const { productId: id, productName: name, colorId, colorName } = line.value
      if (!name) return
      const oldSelects = [{ colorId, colorName }]
      await openColorPicker({ type: ProductTypeCode.finished, oldSelects, proModel: { id, name } })
    },
  }
}
