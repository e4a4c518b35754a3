/** What a file in areas/ declares. */
import type { Edition } from './companies.ts'
import type { Actor, Company } from './company.ts'
import type { ModuleCode } from './modules.ts'

/** Who does something, and in which company. Seeds are given one too, with the boss acting. */
export interface Session {
  company: Company
  user: Actor
}

/** The part of the data that belongs to no company. */
export interface Accounts {
  /** The session of a login name, whatever its password. */
  find(username: string): Session | undefined
  passwordOf(username: string): string
  setPassword(username: string, password: string): void
  /** Login names by token. */
  tokens: Map<string, string>
  files: Map<string, File>
}

interface OpenContext {
  world: Accounts
  token: string
}

export type Context = Session & OpenContext

/**
 * Takes the JSON body, the query (all texts) or the form of an upload, typed by the handler itself.
 * Gives the answer's `data`, or a whole Response.
 */
export type Handler<C = Context> = (body: never, context: C) => unknown

export type Routes<C = Context> = Record<`${'GET' | 'POST' | 'PUT'} /${string}`, Handler<C>>

export interface Right {
  module: ModuleCode
  group: string
  name: string
  actions: string[]
  /** The group's code ends in "-zd", "-xb" or "-bh" in those editions. */
  suffixed?: boolean
  editions?: Edition[]
  /** The actions that the salesperson and the workshop start with. A boss holds them all. */
  sales?: string[]
  workshop?: string[]
}

export interface Menu {
  module: ModuleCode
  name: string
  /** The name of a Vant icon. */
  icon: string
  /** One page for all editions, or a page for each edition that has the entry. */
  route: string | Partial<Record<Edition, string>>
  /** "group" or "group.action", without edition suffix, or "nothing". Left out: bosses only. */
  needs?: string
  /** Lower comes first within the module; 50 by default. */
  order?: number
}

export interface Area {
  routes?: Routes
  /** Signed, but need no login. */
  openRoutes?: Routes<OpenContext>
  /** Unsigned, with the token in the header or in the query: uploads and downloads. */
  fileRoutes?: Routes
  /** Neither signed nor logged in: pages and pictures. */
  publicRoutes?: Routes<OpenContext>
  /** The areas, by file name, whose seeds must have run before this one's. */
  after?: string[]
  seed?(session: Session): void
  rights?: Right[]
  menus?: Menu[]
}

export const defineArea = (area: Area) => area
