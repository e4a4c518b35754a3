import type { Accounts, Session } from './area.ts'
import { companyProfiles, PASSWORD, type CompanyProfile } from './companies.ts'
import { Company, type Actor } from './company.ts'
import { areas } from './registry.ts'

export interface PlannedFailure {
  path: string
  code?: number
  message?: string
}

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

  find(username: string): Session | undefined {
    if (!username) return undefined
    const home = companyProfiles.find(({ accounts }) => Object.values(accounts).includes(username))
    if (home && !this.#companies.has(home)) this.#companies.set(home, seeded(home))

    for (const company of this.#companies.values()) {
      const user = usersOf(company).find((employee) => employee.username === username)
      if (user) return { company, user }
    }
    return undefined
  }
}

function seeded(profile: CompanyProfile) {
  const company = new Company(profile, companyProfiles.indexOf(profile))
  for (const area of areas.values()) {
    area.seed?.({ company, user: usersOf(company)[0] ?? { id: '0', name: '系统' } })
  }
  return company
}
