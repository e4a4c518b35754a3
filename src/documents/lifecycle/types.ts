import type { ModuleType } from '@/api/types/companyConfig'
import type { DocumentRecord } from '@/api/types/document'
import type { ApiResponse } from '@/common/request'
import type { Rights } from '@/common/rights'
import type { Id } from '@/common/values'
import type { FlagName } from '@/store/flags'
import type { Captions, DocumentState } from './state'
import type { Action, Question } from './useQuestion'

export type Answer<Data = unknown> = Promise<ApiResponse<Data> | undefined>

export interface DocumentOptions<Form extends DocumentRecord, Stored> {
  /** "销售单": the start of every title. */
  name: string
  /** Takes the place of `name` once a title has something to say under an approval flow. */
  approvalName?: string
  /** The form of a new document. */
  form: Form
  /** Raised after every write. Left out where the list is not told. */
  listFlag?: FlagName
  /** Opening the page leaves a raised list flag up. */
  keepsFlag?: boolean
  rights?: Rights
  /** Which of the company's configurations the page reads; the general one unless given. */
  moduleType?: ModuleType
  /** Reads the stored record. `loading` is false for a reload that the user should not notice. */
  read(id: Id, loading: boolean): Answer<Stored>
  /** The form for a record: the record itself (unless given), a merge, or chosen fields. */
  toForm?(record: Stored, form: Form): Form
  captions?: Captions
  /** Overrules the title's caption. "" is the bare name; nothing leaves the title as it is. */
  caption?(usual: string | undefined, state: DocumentState<Form>): string | undefined
  /** Overrules the usual rule: confirmed, void or in approval. */
  readOnly?(usual: boolean, state: DocumentState<Form>): boolean
}

/** A document page's lifecycle. Its fields are reactive and need no `.value`. */
export interface DocumentPage<
  Form extends DocumentRecord = DocumentRecord,
  Stored = Form,
> extends DocumentState<Form> {
  readonly name: string
  title: string
  /** Nothing is written before "ready", nor once the document is "gone". */
  readonly phase: 'opening' | 'failed' | 'ready' | 'gone'
  /** Opened without `id` and not yet saved. Defaults are for such a document only. */
  readonly isNew: boolean
  /** A write is under way. */
  readonly busy: boolean
  /** The id for a request about the stored document. */
  readonly id: Id
  readonly requestId: string
  readonly question: Question

  /** Runs by itself when the page appears; again for a retry. */
  load(): Promise<void>
  /** Reads the record again. `take` replaces the usual fill. */
  reload(options?: { quiet?: boolean; take?(record: Stored): unknown }): Promise<void>
  fill(record: Stored): void
  /** Sets the title to the name and this caption. Nothing leaves it as it is. */
  setCaption(caption: string | undefined): void
  /** Turns the page into a new document with the same content. */
  setShowNewOrder(): void
  /** After a delete: refuses further writes and closes the page. */
  leave(afterMilliseconds: number): void

  /** Runs an action that writes, unless the page is not ready or another one is under way. */
  perform(action: Action): Promise<unknown>
  /** Performs the action once the user has confirmed it. */
  ask(question: string, action: Action, title?: string): void
  /**
   * Gives the data of a code 0 answer and raises the list flag, or runs `signal` in its place.
   * Rejects on anything else.
   */
  write<Data>(request: Answer<Data>, signal?: () => void): Promise<Data>

  /** A step of the opening, beside the others and the record, which fills the form after them. */
  onOpen(step: () => unknown): void
  /** Gives a new document its defaults, after the opening steps. */
  onNew(listener: () => unknown): void
  /** After each record from the server, when the form is already filled. */
  onFill(listener: (record: Stored) => unknown): void
  /** For a part that holds ids of its own, which a copy must drop. */
  onCopy(listener: () => unknown): void
}

/** A document whose form has at least these fields. */
export type DocumentWith<Fields = unknown> = DocumentPage<DocumentRecord & Fields, unknown>
