/** What to-dos and memos share. */
import { shallowRef } from 'vue'
import { $api } from '@/api'
import type { Named } from '@/api/types/common'
import type { Note } from '@/api/types/workbench'
import { reportError } from '@/common/errors'
import { enabledTopLevel } from '@/common/queries'
import { rowsOf } from '@/common/request'
import { session } from '@/common/session'
import { sameValue, type Id } from '@/common/values'
import { sortMenu } from '@/lists'
import { toast } from '@/platform/dialogs'
import { raiseFlags, type FlagName } from '@/store/flags'

/**
 * omitEmpty is set here once, so that the lists of to-dos and memos search alike.
 */
export const noteSearch = { placeholder: '搜索标题/内容  ', omitEmpty: true }

/** Notes have the same style in every edition. */
export const noteFields = () => ({ styleType: 1, orderBy: [] })

export const noteSortMenu = () =>
  sortMenu({ '更新日期 ↑': 'updateTime#1', '更新日期 ↓': 'updateTime#2' })

/**
 * A function and not a constant, so that the session is read at the moment of each call.
 */
export const currentEmployee = () => session.companyObj.employeeId

export const isCreator = (note: Note, employeeId?: Id) => sameValue(note.employeeId, employeeId)

/**
 * useNoteForm lays these three fields over the defaults of a new note, which makes the current
 * user its creator.
 */
export function byCurrentUser() {
  const { companyId, employeeId, employeeName } = session.companyObj
  return { companyId, employeeId, employeeName }
}

/** The employees that a note can name. `asked` settles also when they cannot be read. */
export function useColleagues() {
  // The array is replaced as a whole when the rows arrive. A change inside it would not be noticed
  // by a shallowRef.
  const colleagues = shallowRef<Named[]>([])
  // A failed request goes to reportError and leaves the list empty, so a settled `asked` does not
  // prove that there are names.
  const asked = rowsOf($api.employee.list2.post(enabledTopLevel())).then(
    (rows) => (colleagues.value = rows),
    reportError,
  )
  return { colleagues, asked }
}

export function needToRefresh(message: string, flags: FlagName[]) {
  toast(message)
  raiseFlags(...flags)
}
