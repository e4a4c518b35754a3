/** The amount of a zd line: goods, the auxiliary quantity, and contract processing (代加工). */
import type { CompanyConfig } from '@/api/types/companyConfig'
import type { OrderItem } from '@/api/types/document'
import { add, dec, floor, multiply, round, sumBy, toFixed, toNumber } from '@/common/decimal'
import { session } from '@/common/session'
import { sameValue, type Numeric } from '@/common/values'
import { placesOf } from '../../money/totals'

type Line = OrderItem<unknown>

export const offersProcessing = () => sameValue(session.companyObj.industry, 4)
export const offersAuxiliaryCount = () => sameValue(session.companyObj.industry, 8)

// prettier-ignore
export const PROCESSING_FIELDS = [
  'rawType', 'unitWeight', 'processUnitPrice', 'unitWeightCount', 'processPrice', 'productPrice',
] as const

/** What turning the processing switch, either way, writes into the line. */
export const NO_PROCESSING = { unitWeight: '0', processUnitPrice: '0' }

/** An empty or zero auxiliary quantity counts 1. */
export const auxiliaryFactor = (line: Line) => toNumber(line.auxiliaryCount) || 1

export function auxiliarySum(lines: readonly Line[], config: CompanyConfig) {
  const sum = sumBy(lines, (line) => line.auxiliaryCount)
  return round(sum, placesOf(config, 'totalCountAccuracy'))
}

const roundedUp = (value: Numeric) => -floor(dec(value).neg(), 0)

/** The amount is rounded twice, as goods and again after the factor, and is a text. */
export function pairAmounts(line: Line, places: number) {
  const weight = toNumber(line.totalCount) > 0 ? multiply(line.unitWeight, line.totalCount) : 0
  const unitWeightCount = weight > 0 ? roundedUp(weight) : '0'
  const fee = multiply(line.processUnitPrice, unitWeightCount)
  const processPrice = fee > 0 ? toFixed(fee, places) : '0'
  const productPrice = round(dec(line.totalCount).times(dec(line.unitPrice)), places)
  const goods = round(dec(productPrice).times(auxiliaryFactor(line)), places)
  const totalPrice = toFixed(add(goods, processPrice), places)
  return { unitWeightCount, processPrice, productPrice, totalPrice }
}

export type PairAmounts = ReturnType<typeof pairAmounts>
