import type { Id, Numeric } from '@/common/values'

/** A status or a kind. The server sends a number; forms and filters may hold its text. */
export type Code = number | string

/** A yes or no, as 1 and 0, their texts or a boolean. Read it with `isOn`. */
export type Flag = number | string | boolean

export interface ById {
  id: Id
}

export interface Named {
  id: Id
  name: string
}

/** What the records of a company's own lists have in common. */
export interface MasterRecord extends Named {
  companyId?: Id
  /** 1 enabled, 3 disabled. */
  status?: Code
  status$?: string
  /** A larger value stands first. */
  sort?: Numeric
  createTime?: string
}

export interface Pictured {
  picture?: string
  attachId?: Id
}

/** A custom parameter with its value on one product or line. */
export interface CustomValue {
  id?: Id
  name?: string
  field?: string
  value?: string
  remark?: string
  checked?: boolean
}
