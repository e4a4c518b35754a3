/** A kind of business document: a collection whose records are numbered, confirmed and revoked. */
import dayjs from 'dayjs'
import type { ChangeLogEntry } from '@/api/types/approval'
import type { DocumentRecord, StatusChange } from '@/api/types/document'
import type { Numeric } from '@/common/values'
import type { Session } from './area.ts'
import { bind, Collection } from './collection.ts'
import type { CollectionOptions, Draft, Operation, Paths, Stored } from './collection.ts'
import type { Company } from './company.ts'
import { NEWEST_FIRST, page, select, type ListQuery, type Search } from './query.ts'
import { refuse } from './refusal.ts'
import { isId, same, sum } from './values.ts'

export const Status = { deleted: 0, confirmed: 1, open: 2, void: 3 }
export const Approval = { none: -1, toSubmit: 0, approved: 1, running: 2, rejected: 3 }

const statusNames = ['', '已保存', '修改中', '已作废']
const approvalNames = ['待提交', '审批通过', '审批中', '审批不通过']

/** How other records refer to the document that they come from. */
export interface Source {
  sourceId: string
  sourceNo: string
  sourceType: number
  sourceType$: string
  orderTime: string
}

/** What a document does while it is confirmed. An `apply` that refuses must change nothing. */
export interface Effect<T> {
  apply(document: Stored<T>, session: Session, source: Source): void
  undo(document: Stored<T>, session: Session): void
}

/** What a confirmed document does to a party's debt and to a settlement account. */
export interface Posting {
  side: 'customer' | 'supplier'
  partyId?: unknown
  /** Adds to the debt: goods sold or bought. Negative for a return. */
  charged?: Numeric
  /** Takes from the debt: money received from a customer or paid to a supplier. */
  paid?: Numeric
  /** Takes from the debt without money moving. */
  discount?: Numeric
  settleId?: unknown
  /** The day it counts on, with the time if known, where that is not the document's. */
  bookedOn?: string
  /** The account item that the money is booked under, where it is not the document's. */
  accountId?: unknown
  /** Moves money in an account, but is no turnover. */
  outsideTrade?: boolean
  /** The documents, by id, against which the money is written off. */
  settles?: { id: unknown; amount: Numeric }[]
}

interface DocumentOptions<T> extends CollectionOptions<T> {
  title: string
  /** Numbers read prefix, date, count: XS20250314001. */
  prefix: string
  /** The number of this kind in `orderType` and `sourceType`. */
  typeCode: number
  flowKey?: string
  effects?: Effect<T>[]
  postings?(document: Stored<T>, company: Company): Posting[]
  /** The answer of the totals routes: for each of its fields, the field or value that is summed. */
  totals?: Record<string, string | ((document: Stored<T>) => Numeric)>
}

type Fields = Record<string, unknown>
type DocumentOperation = 'confirm' | 'revoke' | 'remark' | 'printed' | 'shared'
type Report = 'totals' | 'lines' | 'lineTotals'

const TOTALS = {
  totalCountSum: 'totalCount',
  totalPiecesSum: 'totalPieces',
  totalPrice: 'totalPrice',
}

export const changeLog = new Collection<ChangeLogEntry & { orderId: string }>('changeLog')

/** Each document's latest save, for as long as nothing else has happened to the document. */
const latestSaves = new WeakMap<object, string>()

export const documentKinds: DocumentKind<DocumentRecord>[] = []

/** The document with this id, of whatever kind. */
export function findDocument(company: Company, id: unknown) {
  const kind = documentKinds.find((candidate) => candidate.find(company, id))
  return kind && { kind, document: kind.get(company, id) }
}

export class DocumentKind<T extends DocumentRecord> extends Collection<T> {
  declare readonly options: DocumentOptions<T>

  constructor(name: string, options: DocumentOptions<T>) {
    super(name, { orderBy: NEWEST_FIRST, ...options })
    documentKinds.push(this as unknown as DocumentKind<DocumentRecord>)
  }

  hasFlow(company: Company) {
    return Boolean(this.options.flowKey && company.config.hasApprovalFlows)
  }

  confirmed(company: Company) {
    return this.rows(company).filter(({ status }) => status === Status.confirmed)
  }

  source(document: Stored<T>): Source {
    const { typeCode, title, date = '' } = this.options
    return {
      sourceId: document.id,
      sourceNo: document.number ?? '',
      sourceType: typeCode,
      sourceType$: title,
      orderTime: String((document as Fields)[date] || document.createTime),
    }
  }

  override view(company: Company, document: Stored<T>) {
    return {
      ...super.view(company, document),
      status$: statusNames[Number(document.status)],
      approveStatus$: approvalNames[Number(document.approveStatus)] ?? '',
    }
  }

  /** A save by the client. It is dropped when its `requestId` and its whole body repeat. */
  override save(session: Session, draft: Draft<T>) {
    const { company } = session
    const body = JSON.stringify(draft)
    const repeated = this.rows(company).find((document) => latestSaves.get(document) === body)
    if (draft.requestId && repeated) return repeated

    // Where there is a flow, only its last step confirms a document.
    const confirms = same(draft.status, Status.confirmed) && !this.hasFlow(company)
    const document = this.enter(session, {
      ...draft,
      status: Status[confirms ? 'confirmed' : 'open'],
    })
    latestSaves.set(document, body)
    return document
  }

  /** Stores a document with the status it carries, past any flow: for seeds and conversions. */
  enter(session: Session, draft: Draft<T>) {
    const { company } = session
    const stored = isId(draft.id) ? this.#editable(company, draft.id) : undefined
    const before = stored && { ...stored }
    const own = {
      status: Status.open,
      approveStatus: this.hasFlow(company) ? Approval.toSubmit : Approval.none,
      approveInstanceId: stored?.approveInstanceId,
      number: stored?.number ?? this.#numberFor(company, draft),
    }
    const document = stored
      ? this.update(session, { ...withTypedParty(draft), ...own })
      : this.add(session, { ...draft, ...own })

    const confirms = same(draft.status, Status.confirmed)
    try {
      if (confirms) this.#book(session, document)
    } catch (refusal) {
      const rows = this.rows(company)
      rows.splice(rows.indexOf(document), 1, ...(before ? [before] : []))
      throw refusal
    }
    const actions = [stored ? '修改' : '新增', ...(confirms ? ['确认'] : [])]
    for (const action of actions) {
      const entry = this.log(session, document, action)
      if (!stored) entry.createTime = document.createTime
    }
    if (same(draft.status, Status.void)) this.revoke(session, document.id, Status.void)
    return document
  }

  confirm(session: Session, id: unknown) {
    const document = this.get(session.company, id)
    if (document.status !== Status.open) refuse('只有修改中的单据才能确认')
    this.#book(session, document)
    this.log(session, document, '确认')
    return document
  }

  /** Undoes what the document booked, and opens it for editing again or voids it. */
  revoke(session: Session, id: unknown, status = Status.open) {
    const document = this.get(session.company, id)
    if (document.status === Status.void) refuse('单据已作废')
    this.#unbook(session, document)
    Object.assign(document, { status })
    if (this.hasFlow(session.company)) Object.assign(document, { approveStatus: Approval.toSubmit })
    this.log(session, document, status === Status.void ? '作废' : '撤销')
    return document
  }

  override remove(session: Session, id: unknown) {
    const document = this.get(session.company, id)
    this.options.beforeRemove?.(document, session)
    this.#unbook(session, document)
    const rows = this.rows(session.company)
    rows.splice(rows.indexOf(document), 1)
  }

  /** Adds to the document's change history. */
  log(session: Session, document: Stored<T>, actionName: string, content = '') {
    latestSaves.delete(document)
    return changeLog.add(session, { orderId: document.id, actionName, content })
  }

  /** Changes fields of a document of any status. */
  mark(session: Session, id: unknown, fields: Partial<T>, actionName: string) {
    this.log(session, Object.assign(this.get(session.company, id), fields), actionName)
  }

  /** One row for each line: the line over its document's header, whose id is `orderId`. */
  lines(company: Company, query: object = {}) {
    const rows = this.select(company).flatMap((document) => {
      const { items = [], ...header } = document as Fields & { items?: Fields[] }
      return items.map((line): Fields => ({ ...header, ...line, orderId: header.id }))
    })
    return select(rows, query, this.options as Search<Fields>)
  }

  /** `revoke` takes `status` 3 to void and 0 to delete. */
  override routes(paths: Paths<Operation | DocumentOperation | Report>) {
    const { confirm, revoke, remark, printed, shared, totals, lines, lineTotals, ...plain } = paths
    const count = (field: string) => (body: StatusChange, session: Session) => {
      const document = this.get(session.company, body.id) as Fields
      document[field] = Number(document[field] ?? 0) + 1
    }
    const own = bind(
      { confirm, revoke, remark, printed, shared, totals, lines, lineTotals },
      {
        confirm: ({ id }: StatusChange, session) => {
          if (this.hasFlow(session.company)) refuse('请先提交审批')
          return this.view(session.company, this.confirm(session, id))
        },
        revoke: ({ id, status }: StatusChange, session) => {
          if (same(status, Status.deleted)) return this.remove(session, id)
          const target = same(status, Status.void) ? Status.void : Status.open
          return this.view(session.company, this.revoke(session, id, target))
        },
        remark: (body: StatusChange & { remark: string }, session) => {
          const document = Object.assign(this.get(session.company, body.id), {
            remark: body.remark,
          })
          this.log(session, document, '修改备注', body.remark)
        },
        printed: count('printNum'),
        shared: count('shareNum'),
        totals: (query: ListQuery, { company }) => this.#totals(this.select(company, query), query),
        lines: (query: ListQuery, { company }) => page(this.lines(company, query), query),
        lineTotals: (query: ListQuery, { company }) =>
          this.#totals(this.lines(company, query), query),
      },
    )
    return { ...super.routes(plain), ...own }
  }

  /** Void documents count only when they are what was asked for. */
  #totals(rows: object[], query: ListQuery) {
    const counted = (rows as Record<string, Numeric>[]).filter(
      ({ status }) => status !== Status.void || same(query.status, Status.void),
    )
    const fields: DocumentOptions<T>['totals'] = { ...TOTALS, ...this.options.totals }
    return Object.fromEntries(
      Object.entries(fields).map(([name, field]) => [
        name,
        sum(counted, (row) => (typeof field === 'string' ? row[field] : field(row as Stored<T>))),
      ]),
    )
  }

  #editable(company: Company, id: unknown) {
    const document = this.get(company, id)
    if (document.status !== Status.open)
      refuse(`单据${statusNames[Number(document.status)]}，不能修改`)
    if (document.approveStatus === Approval.running) refuse('单据审批中，不能修改')
    return document
  }

  #numberFor(company: Company, draft: Draft<T>) {
    if (draft.number && Number(company.config.isManualOrderNumber)) return draft.number
    const stem = this.options.prefix + dayjs(draft.createTime || undefined).format('YYYYMMDD')
    return stem + String(company.count(stem)).padStart(3, '0')
  }

  #book(session: Session, document: Stored<T>) {
    const applied: Effect<T>[] = []
    try {
      for (const effect of this.options.effects ?? []) {
        effect.apply(document, session, this.source(document))
        applied.unshift(effect)
      }
    } catch (refusal) {
      for (const effect of applied) effect.undo(document, session)
      throw refusal
    }
    Object.assign(document, { status: Status.confirmed })
    if (this.hasFlow(session.company)) Object.assign(document, { approveStatus: Approval.approved })
  }

  #unbook(session: Session, document: Stored<T>) {
    if (document.status !== Status.confirmed) return
    for (const effect of this.options.effects?.toReversed() ?? []) effect.undo(document, session)
  }
}

/** A party sent by name alone replaces the picked one that the stored document may have. */
function withTypedParty<D extends object>(draft: D): D {
  const typed = ['customer', 'supplier', 'factory'].filter((party) => `${party}Name` in draft)
  return { ...Object.fromEntries(typed.map((party) => [`${party}Id`, undefined])), ...draft }
}
