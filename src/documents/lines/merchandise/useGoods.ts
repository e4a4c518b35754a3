/** The identity block of general merchandise, which also asks for price and stock. */
import { computed, watch } from 'vue'
import { $api } from '@/api'
import type { Named } from '@/api/types/common'
import type { MerchandiseItem } from '@/api/types/document'
import type { Product, Sku } from '@/api/types/product'
import { dataOf } from '@/common/request/answers'
import { hasId, isOn, parseJson, sameValue } from '@/common/values'
import { holdSave } from '@/components/typeAhead/pendingWork'
import { useLineIdentity, type IdentityRules } from '../identity/useLineIdentity'
import type { LineEditor } from '../useLineEditor'
import { useGoodsUnits } from './candidates'
import type { PriceCause } from './skuPrice'

interface GoodsRules extends Omit<IdentityRules, 'onSku' | 'onUnit'> {
  getSkuPrice?: (by: PriceCause) => unknown
  getstockObj?: () => unknown
  /** The line has its SKU: the only one of a chosen product, or one that was looked up. */
  onSku?: (sku: Sku, from: 'product' | 'lookup') => void
}

/** The SKU that a product needs no colour or spec for. */
function soleSku({ skus }: Pick<Product, 'skus'>) {
  const plain = skus?.find(({ isNotSpecColor }) => isOn(isNotSpecColor))
  return plain ?? (skus?.length === 1 ? skus[0] : undefined)
}

/** The SKU of the line's colour or spec, where the product has only one with it. */
async function skuOnOneAxis(line: MerchandiseItem) {
  const { productId: id = '', productObj, colorId, colorName, specId, specName } = line
  if (colorName && specName) return undefined
  // Stored lines come without their product.
  const known = productObj?.skus
    ? productObj
    : await dataOf($api.product.remote('get.url_bh', { id }))
  const fitting = known?.skus?.filter((sku) =>
    hasId(colorId) ? sameValue(sku.colorId, colorId) : sameValue(sku.specId, specId),
  )
  return fitting?.length === 1 ? fitting[0] : undefined
}

function soleEntry(list?: string) {
  const entries = parseJson<Named[]>(list) ?? []
  return entries.length === 1 ? entries[0] : undefined
}

export function useGoods<Line extends MerchandiseItem>(
  editor: LineEditor<Line>,
  rules: GoodsRules = {},
) {
  const { line, configObj } = editor
  const write = (fields: MerchandiseItem) => void Object.assign(line.value, fields)

  const identity = useLineIdentity(editor, {
    edition: 'bh',
    units: useGoodsUnits(line),
    skuOnOneAxis: () => skuOnOneAxis(line.value),
    ...rules,
    onGoods(change) {
      write({ stockObj: {} })
      rules.onGoods?.(change)
    },
    onProduct: (product) => Promise.all([rules.onProduct?.(product), presetSku(product)]),
    onSku: (sku) => takeSku(sku, 'lookup'),
  })

  function takeSku(sku: Sku, from: 'product' | 'lookup', by: PriceCause = 'sku') {
    rules.onSku?.(sku, from)
    return Promise.all([rules.getSkuPrice?.(by), rules.getstockObj?.()])
  }

  function writeSku(sku: Sku) {
    const { colorId = '', colorName = '', specId = '', specName = '' } = sku
    write({ sku, skuId: sku.id, colorId, colorName, specId, specName })
    if (!hasId(line.value.attachId)) write({ picture: sku.picture ?? '' })
  }

  /**
   * Colour and spec, where the product leaves no choice. Others that were entered while it was looked up
   * stay. Gives the SKU when it is known by that.
   */
  function preset(product: Pick<Product, 'skus' | 'colors' | 'specs'>) {
    const { colorName, specName } = line.value
    const sku = soleSku(product)
    const isOther = (entered?: string, own?: string) => entered && entered !== own
    if (sku) {
      if (isOther(colorName, sku.colorName) || isOther(specName, sku.specName)) return undefined
      writeSku(sku)
      return sku
    }
    if (!product.skus?.length) return undefined
    const [color, spec] = [soleEntry(product.colors), soleEntry(product.specs)]
    const presetsColor = color && !isOther(colorName, color.name)
    const presetsSpec = spec && !isOther(specName, spec.name)
    if (presetsColor) write({ colorId: color.id, colorName: color.name })
    if (presetsSpec) write({ specId: spec.id, specName: spec.name })
    // The other one may have been entered already. The lookup itself waits for the product.
    if (presetsColor || presetsSpec) holdSave(identity.lookUpSku())
    return undefined
  }

  function presetSku(product: Product) {
    const sku = preset(product)
    return sku && takeSku(sku, 'product')
  }

  // "继续添加" keeps the product. Nothing else would bring its only SKU or spec a second time.
  watch(editor.round, () => {
    if (!preset(line.value.productObj ?? {})) return
    holdSave(rules.getSkuPrice?.('quantity'))
    holdSave(rules.getstockObj?.())
  })

  /** Puts goods from a barcode, a label or a photo on the line. */
  function fill(fields: MerchandiseItem) {
    // Goods without a price of their own must not keep that of the goods before them.
    if (!hasId(fields.skuId) || !sameValue(fields.skuId, line.value.skuId)) write({ unitPrice: '' })
    identity.replaceGoods(fields)
    write({ stockObj: {} })
    if (!hasId(fields.productId)) rules.onGoods?.({ field: 'product', typed: false })
  }

  return {
    ...identity,
    configObj,
    /** The company also counts this merchandise in pieces. */
    countsPieces: computed(() => isOn(configObj.value.isBhTotalPieces)),
    /** The unit that the line has already can be chosen again, for its price. */
    selectUnit(...choice: Parameters<typeof identity.selectUnit>) {
      identity.selectUnit(...choice)
      return rules.getSkuPrice?.('choice')
    },
    fill,
    /** The SKU of filled goods, with its stock and, whatever the line holds, its price. */
    identify: () => identity.loadSku((sku) => takeSku(sku, 'lookup', 'choice')),
  }
}

export type Goods = ReturnType<typeof useGoods>
