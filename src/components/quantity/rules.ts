import { dec, isNumeric, round, toNumber } from '@/common/decimal'
import { METRES_PER_YARD, YARDS_PER_METRE } from '@/common/util'
import { hasId, isBlank, type Id, type Numeric } from '@/common/values'
import { toast } from '@/platform/dialogs'
import { storage } from '@/platform/storage'

export interface Conversion {
  coefficient: Numeric
  /** Decimals to keep, 0 to 2. */
  digit: number
}

export interface RatioConversion extends Conversion {
  /** So many old units equal `newNum` new ones. */
  odlNum: Numeric
  newNum: Numeric
  /** "" when the unit stays. */
  unitId: Id
  unitName: string
  /** The price is converted too. */
  price: boolean
}

/** What a conversion changes of the unit: nothing when the unit stays. */
export const newUnitOf = ({ unitId, unitName }: RatioConversion) =>
  hasId(unitId) ? { unitId, unitName } : {}

export interface Adjustment extends Conversion {
  /** Add, subtract, multiply, divide. */
  type: '1' | '2' | '3' | '4'
  /** The stock-in quantity, the settlement quantity, or both. */
  poorType: 1 | 2 | 3
  poorTypeName: string
}

export const shortcuts = [
  { text: '米转码1.0936', coefficient: YARDS_PER_METRE, unitNames: ['码', 'N', 'n'] },
  { text: '码转米0.9144', coefficient: METRES_PER_YARD, unitNames: ['米'] },
]

export type Shortcut = (typeof shortcuts)[number]

const DEFAULT_DIGIT = 2

export function lastDigit() {
  const stored = storage.get<Numeric>('digit')
  return isBlank(stored) ? DEFAULT_DIGIT : toNumber(stored)
}

/** A side that is empty or 0 counts as 1. */
export const ratioOf = (odlNum: Numeric, newNum: Numeric) =>
  round(dec(toNumber(newNum) || 1).div(toNumber(odlNum) || 1), 6)

export const conversionFault = ({ coefficient }: Conversion) =>
  dec(coefficient).gt(0) ? undefined : '请输入正确的系数'

export function adjustmentFault({ type, coefficient }: Pick<Adjustment, 'type' | 'coefficient'>) {
  const value = dec(coefficient)
  const isSound = isNumeric(coefficient) && (type === '4' ? value.gt(0) : value.gte(0))
  return isSound ? undefined : '请输入正确的统+/-值'
}

/** Tells the user of a fault; without one, remembers the decimals for the next opening. */
export function accepted({ digit }: Conversion, fault: string | undefined) {
  if (fault) toast(fault)
  else storage.set('digit', String(digit))
  return !fault
}

export const convertQuantity = (quantity: Numeric, { coefficient, digit }: Conversion) =>
  round(dec(quantity).times(dec(coefficient)), digit)

const OPERATIONS = { '1': 'plus', '2': 'minus', '3': 'times', '4': 'div' } as const

type Operation = Pick<Adjustment, 'type' | 'coefficient' | 'digit'>

export const applyAdjustment = (quantity: Numeric, { type, coefficient, digit }: Operation) =>
  round(dec(quantity)[OPERATIONS[type]](dec(coefficient)), digit)

/** A roll without a quantity stays as it is. */
export function adjustQuantity<Quantity extends Numeric>(quantity: Quantity, operation: Operation) {
  return dec(quantity).lte(0) ? quantity : applyAdjustment(quantity, operation)
}
