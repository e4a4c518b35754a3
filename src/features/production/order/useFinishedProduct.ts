import { $api } from '@/api'
import type { ProductHit } from '@/api/types/product'
import type { SpecAndColor } from '@/api/types/production'
import { createTurns } from '@/common/async'
import { dataOf, rowsOf } from '@/common/request'
import { hasId, pick, sameValue, type Id } from '@/common/values'
import { useCandidates } from '@/components/typeAhead'
import { lookUpFigures } from '../lines/figures'
import { NO_SPEC_OR_COLOR } from '../lines/rules'
import { archivedMaterial } from './form'
import type { OrderPage } from './useProductionOrder'

export const FINISHED_PRODUCT = 1

/** The choice of the finished product, and the bill of materials that comes with it. */
export function useFinishedProduct(doc: OrderPage) {
  const turns = createTurns()

  const products = useCandidates<ProductHit>(
    (query) => $api.product.remote('simpleList.url_zd', query),
    { textField: 'keyword', query: () => ({ type: FINISHED_PRODUCT }) },
  )

  const refreshFigures = () =>
    Promise.all(
      doc.form.bomItems
        .filter(({ materialId }) => hasId(materialId))
        .map((line) => lookUpFigures(line, () => doc.form.warehouseId)),
    )

  /** Never over lines that the order already has. */
  async function getBomList() {
    const isLatest = turns.take()
    if (!hasId(doc.form.productId) || doc.form.bomItems.length > 0) return
    const sku = pick(doc.form, ['productId', 'colorId', 'specId'])
    const lines = await rowsOf($api.manufactureOrder.bomList.post(sku))
    if (!isLatest() || doc.form.bomItems.length > 0) return
    doc.form.bomItems = lines.map((line) => archivedMaterial(line, doc.form.produceTotal))
    await refreshFigures()
  }

  async function takeUnit(id: Id) {
    const { stockUnitId, stockUnitName } = await dataOf($api.product.remote('get.url_zd', { id }))
    if (!sameValue(id, doc.form.productId)) return
    Object.assign(doc.form, { unitId: stockUnitId, unitName: stockUnitName })
  }

  async function selectProduct({ id, name }: ProductHit) {
    if (sameValue(id, doc.form.productId)) return
    Object.assign(doc.form, { productId: id, productName: name ?? '' }, NO_SPEC_OR_COLOR)
    await Promise.all([takeUnit(id), getBomList()])
  }

  function typeProduct(productName: string) {
    if (!productName) return
    turns.cancel()
    const unpicked = { productId: '', unitId: '', unitName: '', ...NO_SPEC_OR_COLOR }
    Object.assign(doc.form, { productName, ...unpicked })
  }

  // The archive is kept by SKU, so it may have lines only once spec and colour are known.
  function pickSpecOrColor(choice: SpecAndColor) {
    Object.assign(doc.form, choice)
    return getBomList()
  }

  return { products, selectProduct, typeProduct, pickSpecOrColor, refreshFigures }
}
