/** A bh SKU has one barcode row per unit: the stock unit first, then the further units in order. */
import type { Named } from '@/api/types/common'
import type { Product, Sku, SkuBarCode } from '@/api/types/product'
import { joinWith } from '@/common/texts'
import { copyOf, hasId, isBlank, isOn, sameValue, type Id, type Numeric } from '@/common/values'

/** Holds a price group's price as typed. The columns travel with the save. */
type PriceColumn = `PG${string}`

const ZERO_WHEN_EMPTY = [
  'wholesalePrice',
  'startCount',
  'stockCount',
  'purchasePrice',
  'retailPrice',
] as const

export type GoodsFigure = (typeof ZERO_WHEN_EMPTY)[number] | PriceColumn

export interface BarCodeRow extends SkuBarCode {
  [column: PriceColumn]: Numeric
}

export interface BhSku extends Sku {
  barCodes: BarCodeRow[]
}

export const priceColumn = (group: Named): PriceColumn => `PG${group.id}`

/** The row with each group's column filled from its stored prices. */
export function readBarCode(stored: SkuBarCode, groups: readonly Named[]) {
  const row: BarCodeRow = { ...stored }
  for (const group of groups) {
    const price = stored.otherPriceList?.find((own) => sameValue(own.priceGroupId, group.id))
    row[priceColumn(group)] = price?.unitPrice ?? ''
  }
  return row
}

export const newBarCode = (unitId: Id | undefined, groups: readonly Named[]) =>
  readBarCode(
    {
      unitId: unitId ?? '',
      conversionValue: 1,
      barCode: '',
      ...Object.fromEntries(ZERO_WHEN_EMPTY.map((field) => [field, ''])),
    },
    groups,
  )

/** Gives every row a column for each group that is new; typed prices stay. */
export function addPriceColumns(skus: readonly BhSku[], groups: readonly Named[]) {
  for (const row of skus.flatMap((sku) => sku.barCodes)) {
    for (const group of groups) row[priceColumn(group)] ??= ''
  }
}

const GOODS_FIELDS = ['unitId', 'unitName', 'conversionValue', 'barCode', 'otherPriceList']

const isFigure = (field: string) =>
  field.startsWith('PG') || ZERO_WHEN_EMPTY.some((figure) => figure === field)

const isOfGoods = (field: string) => isFigure(field) || GOODS_FIELDS.includes(field)

/** Whether something goes with the SKU. Stock hangs on its id. */
export const isFilled = ({ id, barCodes }: BhSku) =>
  hasId(id) ||
  barCodes.some(
    (row) =>
      !isBlank(row.barCode) ||
      Object.entries(row).some(([field, value]) => isFigure(field) && isOn(value)),
  )

/** The row with another SKU's figures. What else the server keeps in it, such as its id, stays. */
export const withFiguresOf = (source: BarCodeRow, own?: BarCodeRow): BarCodeRow => ({
  ...own,
  ...copyOf(Object.fromEntries(Object.entries(source).filter(([field]) => isOfGoods(field)))),
})

export const barCodeBody = (row: BarCodeRow, groups: readonly Named[]): BarCodeRow => ({
  ...row,
  ...Object.fromEntries(ZERO_WHEN_EMPTY.map((field) => [field, row[field] || 0])),
  otherPriceList: groups.map((group) => ({
    priceGroupId: group.id,
    unitPrice: row[priceColumn(group)] || 0,
  })),
})

export const skuLabel = (sku: Sku, { useSpec, useColor }: Pick<Product, 'useSpec' | 'useColor'>) =>
  joinWith('/', isOn(useSpec) && sku.specName, isOn(useColor) && sku.colorName)
