/** A kind of record, kept per company, with the routes that nearly every kind has. */
import type { Id } from '@/common/values'
import type { Routes, Session } from './area.ts'
import type { Company } from './company.ts'
import { page, select, tree, type ListQuery, type Search } from './query.ts'
import { refuse } from './refusal.ts'
import { isBlank, isId, now, same } from './values.ts'

/** What the server adds to every record. */
interface Stamp {
  id: string
  companyId: string
  createTime: string
  creatorId: string
  creatorName: string
  updateTime?: string
}

export type Stored<T> = Omit<T, keyof Stamp> & Stamp
export type Draft<T> = Omit<T, keyof Stamp> & { id?: Id; createTime?: string }

export interface CollectionOptions<T> extends Search<Stored<T>> {
  /** What a new record has unless it says otherwise. */
  defaults?: Partial<T>
  /** Fields whose values, taken together, no two records share. */
  unique?: (keyof T & string)[]
  /** Derived fields, such as the name behind an id. They are answered and can be filtered by. */
  view?(row: Stored<T>, company: Company): object
  /** Runs before a record is stored; it may complete the record or `refuse`. */
  beforeSave?(row: Stored<T>, session: Session): void
  beforeRemove?(row: Stored<T>, session: Session): void
}

export type Operation = 'list' | 'all' | 'tree' | 'detail' | 'add' | 'update' | 'save' | 'remove'
export type Paths<Name extends string> = Partial<Record<Name, string | string[]>>

/** Binds operations to paths; the operation `detail` is a GET, all others are POSTs. */
export function bind<Name extends string>(
  paths: Paths<Name>,
  handlers: Record<Name, (body: never, session: Session) => unknown>,
): Routes {
  const routes = (Object.keys(paths) as Name[]).flatMap((name) =>
    [paths[name] ?? []].flat().map((path) => {
      return [`${name === 'detail' ? 'GET' : 'POST'} ${path}`, handlers[name]]
    }),
  )
  return Object.fromEntries(routes)
}

/** For a company's own lists: enabled when new, the larger `sort` first, each name once. */
export const masterData = {
  defaults: { status: 1, sort: 100 },
  unique: ['name' as const],
  orderBy: [{ field: 'sort', rule: 2 }],
}

export class Collection<T extends object> {
  readonly name: string
  readonly options: CollectionOptions<T>

  constructor(name: string, options: CollectionOptions<T> = {}) {
    this.name = name
    this.options = options
  }

  /** The stored rows themselves: changing one changes the data. */
  rows(company: Company) {
    if (!company.tables.has(this.name)) company.tables.set(this.name, [])
    return company.tables.get(this.name) as Stored<T>[]
  }

  find(company: Company, id: unknown) {
    return this.rows(company).find((row) => same(row.id, id))
  }

  get(company: Company, id: unknown) {
    return this.find(company, id) ?? refuse('数据不存在或已被删除')
  }

  /** The rows that have all these values. */
  where(company: Company, values: { [Field in keyof Stored<T>]?: unknown }) {
    const fields = Object.keys(values) as (keyof Stored<T>)[]
    return this.rows(company).filter((row) => fields.every((key) => same(row[key], values[key])))
  }

  /** The first row with these values, added when there is none: for names typed into a form. */
  ensure(session: Session, values: Draft<T>) {
    return this.where(session.company, values as object)[0] ?? this.add(session, values)
  }

  /** A row as the client gets it. */
  view(company: Company, row: Stored<T>): Stored<T> {
    return { ...row, ...this.options.view?.(row, company) }
  }

  select(company: Company, query: object = {}) {
    const rows = this.rows(company).map((row) => this.view(company, row))
    return select(rows, query, this.options)
  }

  page(company: Company, query: ListQuery) {
    return page(this.select(company, query), query)
  }

  add(session: Session, draft: Draft<T>) {
    const { company, user } = session
    const row = {
      ...structuredClone(this.options.defaults),
      ...draft,
      id: company.nextId(),
      companyId: company.id,
      createTime: draft.createTime || now(),
      creatorId: user.id,
      creatorName: user.name,
    } as Stored<T>
    this.check(session, row)
    this.rows(company).push(row)
    return row
  }

  /** Fields that are not sent keep their values. A refused change leaves the record as it was. */
  update(session: Session, changes: Partial<Draft<T>>) {
    const row = this.get(session.company, changes.id)
    const { id, companyId, createTime, creatorId, creatorName } = row
    const stamp = { id, companyId, createTime, creatorId, creatorName, updateTime: now() }
    const changed = { ...row, ...changes, ...stamp }
    this.check(session, changed)
    return Object.assign(row, changed) as Stored<T>
  }

  save(session: Session, draft: Draft<T>) {
    return isId(draft.id) ? this.update(session, draft) : this.add(session, draft)
  }

  remove(session: Session, id: unknown) {
    const row = this.get(session.company, id)
    this.options.beforeRemove?.(row, session)
    const rows = this.rows(session.company)
    rows.splice(rows.indexOf(row), 1)
  }

  /**
   * `list` answers a page, `all` a bare list, `tree` the top rows with their `subList`,
   * `add` the new id and `save` the record.
   */
  routes(paths: Paths<Operation>) {
    return bind(paths, {
      list: (query: ListQuery, { company }) => this.page(company, query),
      all: (query: ListQuery, { company }) => this.select(company, query),
      tree: (query: ListQuery, { company }) =>
        page(tree(this.select(company, query)), { pageSize: -1 }),
      detail: ({ id }: { id: Id }, { company }) => this.view(company, this.get(company, id)),
      add: (draft: Draft<T>, session) => this.add(session, draft).id,
      save: (draft: Draft<T>, session) => this.view(session.company, this.save(session, draft)),
      update: (draft: Draft<T>, session) => {
        this.update(session, draft)
        return '更新成功'
      },
      remove: ({ id }: { id: Id }, session) => {
        this.remove(session, id)
        return '删除成功'
      },
    })
  }

  protected check(session: Session, row: Stored<T>) {
    const unique = (this.options.unique ?? []) as (keyof Stored<T>)[]
    if (unique[0] && !isBlank(row[unique[0]])) {
      const key = (record: Stored<T>) => unique.map((field) => record[field] ?? '').join('\n')
      const isTwin = (other: Stored<T>) => other.id !== row.id && key(other) === key(row)
      if (this.rows(session.company).some(isTwin)) refuse(`“${row[unique[0]]}”已存在`)
    }
    this.options.beforeSave?.(row, session)
  }
}
