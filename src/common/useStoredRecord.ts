import { ref, shallowReactive, type Ref } from 'vue'
import { toast } from '@/platform/dialogs'
import { createTurns, useWriteGuard } from './async'
import { reportError } from './errors'
import { RequestError, succeeded, type ApiResponse } from './request'
import type { LoadStatus } from './useLoaded'
import { copyOf, isBlank, type Id } from './values'

type Write<Stored> = (record: Stored) => Promise<ApiResponse | undefined>

export interface StoredRecordOptions<Stored> {
  /** The record that the page was opened on; without it the page makes a new one. */
  id?: Id
  /** A new record, and what the page holds until the stored one has arrived. */
  blank: () => Stored
  /** Rejects when the record cannot be had. Use `dataOf`. */
  load: (id: Id) => Promise<Stored>
  /** Loads what the form cannot be saved without, beside the record and also for a new one. */
  needs?: () => Promise<unknown>
  /** The text of the first check that fails. */
  problem?: (record: Stored) => string | undefined | false
  /** Answers the new id, or a record with it. Left out where `update` does both. */
  add?: Write<Stored>
  update: Write<Stored>
  /** Runs after the server's success only: the toast, the flags, leaving the page. */
  onSaved?: (result: { added: boolean; answer: ApiResponse }) => unknown
}

function idIn(data: unknown) {
  const id = typeof data === 'object' && data !== null && 'id' in data ? data.id : data
  return typeof id === 'string' || typeof id === 'number' ? id : undefined
}

/**
 * The record of a master-data form. Nothing is saved before the stored record has arrived, a double
 * tap sends one write, a failed save leaves the form as typed, and an added record takes its id, so
 * that the next save updates it.
 */
export function useStoredRecord<Stored extends { id?: Id }>(options: StoredRecordOptions<Stored>) {
  const record = ref(options.blank()) as Ref<Stored>
  const { busy, guard } = useWriteGuard()
  const turns = createTurns()

  const form = shallowReactive({
    status: 'ready' as LoadStatus,
    /** For pages with a view mode: a new record starts out editable, a stored one does not. */
    editing: isBlank(options.id),
    get saving() {
      return busy.value
    },
    reload,
    save: guard(save),
    /** For the form's other writes, such as its delete: they exclude the save and one another. */
    guard,
  })

  /** Never rejects. `quiet` leaves the form on screen meanwhile, for the reload after a save. */
  async function reload({ quiet = false } = {}) {
    const id = record.value.id || options.id
    if (isBlank(id) && !options.needs) return
    const isLatest = turns.take()
    if (!quiet) form.status = 'loading'
    try {
      const [stored] = await Promise.all([
        isBlank(id) ? undefined : options.load(id),
        options.needs?.(),
      ])
      if (!isLatest()) return
      if (!stored && !isBlank(id)) throw new RequestError('unanswered')
      // A record without its id would be saved as a second one.
      if (stored) record.value = Object.assign(stored, { id: stored.id ?? id })
      form.status = 'ready'
    } catch (error) {
      if (isLatest()) form.status = 'failed'
      reportError(error)
    }
  }

  /** Resolves to whether it was saved. `changes` go with the save, and into the form on success. */
  async function save(changes?: Partial<Stored>) {
    if (form.status !== 'ready') return false
    const sent = copyOf({ ...record.value, ...changes })
    const problem = options.problem?.(sent)
    if (problem) {
      toast(problem)
      return false
    }

    const added = isBlank(sent.id)
    const answer = await ((added && options.add) || options.update)(sent)
    if (!succeeded(answer)) return false
    Object.assign(record.value, changes, added && { id: idIn(answer.data) })
    await options.onSaved?.({ added, answer })
    return true
  }

  void reload()
  return { record, form }
}

/** What `RecordPage` needs of a form. */
export interface RecordForm {
  status: LoadStatus
  editing: boolean
  readonly saving: boolean
  reload(): unknown
  save(): unknown
}
