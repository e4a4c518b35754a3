import type { Id } from '@/common/values'
import type { Code, Flag, MasterRecord, Named } from './common'

export interface Company extends Named {
  introduction?: string
  thumbnail?: string
  telephone?: string
  address?: string
  mainBusiness?: string
  /** Received, never sent back. */
  brilliantList?: unknown
  attachIdThumb?: Id
  /** Printed sales orders show the customer's latest debt. */
  printShowLastDebt?: Flag
}

export interface PcAccess {
  /** Despite its name: 0 turns the computer edition off, 1 allows it. */
  isPcTurnedOff: Code
}

/** A position (职位) and the functions it grants. */
export interface Role extends MasterRecord {
  /** 1 sales, 2 follow-up, 3 finance, 4 workshop, 5 other. */
  roleType?: Code
  roleTypeName?: string
  roleFunctionList?: { functionId: Id }[]
}

export interface DeliveryType extends MasterRecord {
  /** Up to 4 are the fixed types. */
  cateId?: Code
  /** The base type: 1 pick-up, 2 logistics, 3 named place, 4 own vehicle. */
  defaultDeliveryType?: Code
  defaultDeliveryType$?: string
}
