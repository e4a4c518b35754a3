/** What a row of the table of forms says. `nothingLost.e2e.ts` runs every fault against each row. */
import type { App, DemoUser } from '../support'

export type StoredRow = Record<string, unknown> & { id: string }

/** Breaks whatever fails to encode a query or to escape HTML. */
export const HOSTILE = 'A&B=%25#?"<img src=x onerror=alert(1)>'

export interface Form {
  name: string
  /** Default "textile". */
  user?: DemoUser
  /** The page of a new record; with `?id=`, of a stored one. */
  page: string
  /** Fills in the least that can be saved, starting on `page`. */
  fill(app: App): Promise<unknown>
  /** The button that saves. Default "保存". */
  button?: string
  /** The button asks a question first, and its "确定" saves. */
  asks?: boolean
  /** Where a new record is sent. */
  save: string
  /** The demo server's collection that gains a record. Left out where there is only ever one. */
  collection?: string
  /** Left out where a saved record cannot be opened again. */
  stored?: Stored
  /** The server takes it from anyone, so there is no token to expire. */
  withoutToken?: boolean
  /** "Back" need not wait for the answer. */
  takesMinutes?: boolean
  /** A save ends the session. */
  logsOut?: boolean
}

export interface Stored {
  /** Where the record is read. Left out where the form takes it from its list. */
  detail?: string
  /** Default: the form's `save`. */
  save?: string
  /** Default: the form's `button`. */
  button?: string
  /** Default: `page` with the record's id. */
  open?(app: App, record: StoredRow): Promise<unknown>
  /** Makes the opened record editable. */
  unlock?(app: App): Promise<unknown>
  /** Which of the demo company's own records can be changed. Default: any. */
  editable?(record: StoredRow): boolean
  /** What the page can ask for only once it has the record, and so shows a round trip later. */
  readsAfterwards?: string
  /** The fields that even an untouched save changes, each with the reason. */
  changes?: Record<string, string>
  /** The fields that the page works out anew, and so changes in a record that does not add up. */
  recomputes?: Record<string, string>
  /** The message of a check that the record fails when it is awkward. */
  refuses?: string
}

export const recordsOf = (app: App, username: DemoUser, collection: string) =>
  app.records<StoredRow>(collection, username)

export async function firstName(app: App, username: DemoUser, collection: string) {
  const [first] = await recordsOf(app, username, collection)
  return String(first?.name)
}
