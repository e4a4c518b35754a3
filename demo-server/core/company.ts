import type { Id } from '@/common/values'
import type { CompanyProfile, Edition } from './companies.ts'

export type Settings = Record<string, unknown>

/** Somebody who acts: the logged-in employee, or the one a seed names. */
export interface Actor {
  id: string
  name: string
  admin?: boolean
  roleIds?: Id[]
}

/** One company's data. Collections keep their rows here by name. */
export class Company {
  readonly id: string
  readonly profile: CompanyProfile
  readonly edition: Edition
  tables = new Map<string, unknown[]>()
  config: Settings = {}
  showStatus: Settings = {}
  #counters = new Map<string, number>()

  constructor(id: string, profile: CompanyProfile) {
    this.id = id
    this.profile = { ...profile }
    this.edition = profile.edition
  }

  copy() {
    const copy = new Company(this.id, this.profile)
    const { tables, config, showStatus } = this
    Object.assign(copy, structuredClone({ tables, config, showStatus }))
    copy.#counters = new Map(this.#counters)
    return copy
  }

  /** 1, 2, 3 … for each name. */
  count(name: string) {
    const next = (this.#counters.get(name) ?? 0) + 1
    this.#counters.set(name, next)
    return next
  }

  /** Nineteen digits, so that a client that turns an id into a number loses it. */
  nextId() {
    return String(BigInt(this.id) + BigInt(this.count('id')))
  }
}
