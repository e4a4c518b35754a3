/*
 * Reads and adds a SKU's unit conversions; `get` may answer null, and `add` sends the source unit
 * with its target units.
 */
import type { Id } from '@/common/values'
import { post } from './entry'
import type { UnitConversion } from './types/catalogue'

export interface ConversionSource {
  skuId?: Id
  fromUnitId?: Id
  fromUnitName?: string
}

// prettier-ignore
export const unitConvert = {
  get: post<ConversionSource, UnitConversion[] | null>('read', '/unitConvert/detail'),
  add: post<ConversionSource & { companyId: Id; toUnitList: UnitConversion[] }>('note', '/unitConvert/add'),
}
