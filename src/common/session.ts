/** Reads what the login unit has stored. Secrets are in protected storage, the rest in plain. */
import type { Account, LoginRecord } from '@/api/user'
import { protectedStorage, storage } from '@/platform/storage'
import { editionOf } from './edition'
import type { Id } from './values'

export interface SavedAccount extends Account {
  employeeId?: Id
  employeeName?: string
}

export const session = {
  get token() {
    return protectedStorage.get<string>('authorization') ?? ''
  },
  /** The account that automatic logins use. */
  get account() {
    return protectedStorage.get<Account>('ID')
  },
  get savedAccounts() {
    return protectedStorage.get<SavedAccount[]>('loginAcc') ?? []
  },
  get companyObj(): Partial<LoginRecord> {
    return protectedStorage.get<LoginRecord>('companyObj') ?? {}
  },
  get companyId() {
    return this.companyObj.companyId ?? ''
  },
  get industry() {
    return this.companyObj.industry
  },
  get edition() {
    return editionOf(this.industry)
  },
  /** Stored as true or 1, and as the text "0" after a logout. */
  get isBoss() {
    return Number(storage.get('isBoss')) === 1
  },
}

/** The key by which the server drops a repeated save. A document page makes one when it opens. */
export function createRequestId() {
  const digits = String(Math.floor(Math.random() * 100)).padStart(2, '0')
  return `${session.companyObj.id ?? ''}${Date.now()}0${digits}`
}
