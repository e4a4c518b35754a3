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
  readonly tables = new Map<string, unknown[]>()
  config: Settings = {}
  showStatus: Settings = {}
  #counters = new Map<string, number>()

  constructor(profile: CompanyProfile, position: number) {
    this.id = `18${position + 1}`.padEnd(18, '0') + '1'
    this.profile = { ...profile }
    this.edition = profile.edition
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
