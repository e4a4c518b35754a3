/*
 * Turns a username into a session and loads the data of its company on the way. `find` looks for
 * the profile that lists the username, puts that company into this World if it is not there yet,
 * and then searches the employees of the companies loaded so far. Seeding is shared by the whole
 * process through `seeds`, while a World gets the result of `copy()`.
 */
import type { Accounts, Session } from './area.ts'
import { companyProfiles, PASSWORD, type CompanyProfile } from './companies.ts'
import { Company, type Actor } from './company.ts'
import { areas } from './registry.ts'
import { today } from './values.ts'

export interface PlannedFailure {
  path: string
  code?: number
  message?: string
}

/** What the companies start with, by name and day: seeds are dated from today. */
const seeds = new Map<string, Company>()

type User = Actor & { username?: string }

const usersOf = (company: Company) => (company.tables.get('employees') ?? []) as User[]

/** A whole copy of the data. A company is seeded when somebody first asks for it. */
export class World implements Accounts {
  readonly tokens = new Map<string, string>()
  readonly files = new Map<string, File>()
  readonly failures: PlannedFailure[] = []
  #passwords = new Map<string, string>()
  #companies = new Map<CompanyProfile, Company>()

  passwordOf(username: string) {
    return this.#passwords.get(username) ?? PASSWORD
  }

  setPassword(username: string, password: string) {
    this.#passwords.set(username, password)
  }

  /**
   * A username that no profile lists can still be found, as an employee of a company loaded
   * earlier.
   */
  find(username: string): Session | undefined {
    if (!username) return undefined
    const home = companyProfiles.find(({ accounts }) => Object.values(accounts).includes(username))
    if (home && !this.#companies.has(home)) this.#companies.set(home, seededOn(today(), home))

    for (const company of this.#companies.values()) {
      const user = usersOf(company).find((employee) => employee.username === username)
      if (user) return { company, user }
    }
    return undefined
  }
}

function seed(profile: CompanyProfile) {
  // Counted from 1. The first profile gives 181, fifteen zeros and a closing 1, 19 digits in all.
  const position = companyProfiles.indexOf(profile) + 1
  const company = new Company(`18${position}`.padEnd(18, '0') + '1', profile)
  for (const area of areas.values()) {
    // The user is looked up again for each area, since an earlier seed may have added the
    // employees. Until then a system user with id 0 stands in.
    area.seed?.({ company, user: usersOf(company)[0] ?? { id: '0', name: '系统' } })
  }
  return company
}

function seededOn(day: string, profile: CompanyProfile) {
  // The day is part of the key, so a process that runs past midnight seeds afresh.
  const key = `${day} ${profile.name}`
  const company = seeds.get(key) ?? seed(profile)
  seeds.set(key, company)
  return company.copy()
}
