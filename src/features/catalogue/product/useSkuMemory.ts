import { watch, type Ref } from 'vue'

/**
 * Gives the product's SKUs and, after them, those that have left it since its record arrived, as far
 * as they still fit. So a colour or spec that is put back before the save has its own SKUs again, with
 * their ids, prices and stock.
 */
export function useSkuMemory<Sku>(
  product: Ref<{ skus: Sku[] }>,
  fits: (former: Sku) => boolean = () => true,
) {
  let known: Sku[] = []
  watch(product, () => (known = []))
  return () => (known = [...product.value.skus, ...known.filter(fits)])
}
