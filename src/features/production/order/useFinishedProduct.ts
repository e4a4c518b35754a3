import { $api } from '@/api'
import type { ProductHit } from '@/api/types/product'
import type { BomItem, ProductionOrder, SpecAndColor } from '@/api/types/production-order'
import { createTurns } from '@/common/async'
import { ProductTypeCode } from '@/common/contracts/catalogue'
import { dataOf, rowsOf } from '@/common/request'
import { hasId, pick, sameValue, type Id } from '@/common/values'
import { useCandidates } from '@/components/typeAhead'
import { isTypedProduct, watchUnit } from '@/documents/lines/identity/typedProduct'
import { mayClear } from '@/platform/dialogs'
import { lookUpFigures } from '../lines/figures'
import { NO_SPEC_OR_COLOR } from '../lines/rules'
import { archivedMaterial } from './form'
import type { OrderPage } from './useProductionOrder'

/** The choice of the finished product, and the bill of materials that comes with it. */
export function useFinishedProduct(doc: OrderPage) {
  const turns = createTurns()
  const unit = watchUnit(() => doc.form)

  const products = useCandidates<ProductHit>(
    (query) => $api.product.remote('simpleList.url_zd', query),
    { textField: 'keyword', query: () => ({ type: ProductTypeCode.finished }) },
  )

  const refreshFigures = () =>
    Promise.all(
      doc.form.bomItems
        .filter(({ materialId }) => hasId(materialId))
        .map((line) => lookUpFigures(line, () => doc.form.warehouseId)),
    )

  // An edit replaces its line and a save replaces them all, so identity tells what is untouched.
  let brought: BomItem[] = []
  const isUntouched = () => doc.form.bomItems.every((line) => brought.includes(line))

  /** The archived materials replace those of the order. */
  async function getBomList() {
    const isLatest = turns.take()
    if (!hasId(doc.form.productId)) return
    const sku = pick(doc.form, ['productId', 'colorId', 'specId'])
    const lines = await rowsOf($api.manufactureOrder.bomList.post(sku))
    if (!isLatest() || lines.length === 0) return
    if (!isUntouched() && !(await mayClear('物料清单'))) return
    doc.form.bomItems = lines.map((line) => archivedMaterial(line, doc.form.produceTotal))
    brought = [...doc.form.bomItems]
    await refreshFigures()
  }

  /** The materials that came with the former product go with it. */
  function changeProduct(product: ProductionOrder) {
    Object.assign(doc.form, product, NO_SPEC_OR_COLOR, { unitId: '', unitName: '' })
    unit.note()
    if (isUntouched()) doc.form.bomItems = []
    return getBomList()
  }

  async function takeUnit(id: Id) {
    const { stockUnitId, stockUnitName } = await dataOf($api.product.remote('get.url_zd', { id }))
    if (!sameValue(id, doc.form.productId) || unit.isNewer()) return
    Object.assign(doc.form, { unitId: stockUnitId, unitName: stockUnitName })
  }

  async function selectProduct(found: ProductHit) {
    const { id, name } = found
    const { productId, productName } = doc.form
    if (sameValue(id, productId)) return
    const product = { productId: id, productName: name ?? '' }
    const isFound = isTypedProduct(found, productId, productName)
    if (isFound) Object.assign(doc.form, product)
    await Promise.all([isFound ? getBomList() : changeProduct(product), takeUnit(id)])
  }

  async function typeProduct(productName: string) {
    if (productName) await changeProduct({ productName, productId: '' })
  }

  // The archive is kept by SKU, so it may have lines only once spec and colour are known.
  function pickSpecOrColor(choice: SpecAndColor) {
    Object.assign(doc.form, choice)
    return getBomList()
  }

  return { products, selectProduct, typeProduct, pickSpecOrColor, refreshFigures }
}
