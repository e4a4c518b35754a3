import type { Id, Numeric } from '@/common/values'
import type { Code, Flag, MasterRecord } from './common'

export interface Color extends MasterRecord {
  groupId?: Id
}

export interface Spec extends MasterRecord {
  groupId?: Id
}

export interface Unit extends MasterRecord {
  isDefault?: Flag
  /** Main and secondary unit, in the editions that count in a unit pair. */
  isFirst?: Flag
  isSecond?: Flag
}

export interface Category extends MasterRecord {
  remark?: string
  pid?: Id
  /** The ancestors' ids joined by ",". */
  pids?: string
  level?: Code
  imageUrl?: string
  attachId?: Id
  subList?: Category[]
}

export interface ProductType extends MasterRecord {
  /** The type's number; 1 to 6 are the fixed types. */
  cateId?: Code
  isDefault?: Flag
  isCalculatePiece?: Flag
}

/** A product type as the dictionary gives it to line editors and filters. */
export interface ProductTypeEntry {
  code: Code
  name: string
  isDefault?: Flag
  /** 0: lines of this type count no pieces. */
  isCalculatePiece?: Flag
}

/** How a line's unit converts into one of the units that a SKU is stocked in. */
export interface UnitConversion {
  toUnitName: string
  coefficient?: Numeric
  /** 0: one line unit is `coefficient` roll units; 1: the other way round. */
  isDivision?: Flag
  /** The two sides as typed: line unit and roll unit. */
  odlNum?: Numeric
  newNum?: Numeric
}
