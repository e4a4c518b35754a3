/** What the three reports by product share: their popup rows and the way from a card onward. */
import { dec, toNumber } from '@/common/decimal'
import { session } from '@/common/session'
import { pick, sameValue, type Id, type Numeric } from '@/common/values'
import { colorField, productField, useWarehouseChoices, type ScreenValues } from '@/lists'
import type { Query } from '@/platform/navigation'
import { recordField } from '../shared/filters'

export function useWarehouseField() {
  const warehouses = useWarehouseChoices({ pageSize: 1000, pid: '0' })
  return () => recordField('仓库', 'warehouseId', warehouses.value)
}

/** The product and the colour, preset to the opener's. */
export const goodsFields = (opener: Query = {}) => [
  productField({
    ...(session.edition === 'bh' && { api: '/grocery/bhProduct/simpleList' }),
    value: opener.productId,
    value2: opener.productName,
  }),
  colorField({ value: opener.colorId, value2: opener.colorName }),
]

/** A card's product, in the report's period and colour. A colour that was only typed stays behind. */
export const drillDown = (row: { productId?: Id; productName?: string }, filter: ScreenValues) => ({
  ...pick(row, ['productId', 'productName']),
  ...pick(filter, ['startTime', 'endTime']),
  ...(!!filter.colorId && pick(filter, ['colorId', 'colorName'])),
})

/** In per cent, unrounded; 0 unless both amounts are above 0. */
export const shareOf = (amount: Numeric, total: Numeric) =>
  dec(amount).gt(0) && dec(total).gt(0) ? toNumber(dec(amount).times(100).div(dec(total))) : 0

export const showsDiscounts = () => sameValue(session.companyObj.saleCostPriceType, 1)
