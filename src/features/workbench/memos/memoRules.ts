import type { Named } from '@/api/types/common'
import type { MemoItem } from '@/api/types/workbench'
import { sameValue } from '@/common/values'

const PRIVATE = 1
const CHOSEN_READERS = 2
const TITLE_LENGTH = 10

export const newMemo = (): MemoItem => ({
  title: '',
  content: '',
  visibility: PRIVATE,
  empIds: [],
  empNames: '',
})

export const hasChosenReaders = (memo: MemoItem) => sameValue(memo.visibility, CHOSEN_READERS)

/** A reader who is no longer among the employees has no name, but stays a reader. */
export function readMemo(memo: MemoItem, employees: readonly Named[]): MemoItem {
  const readers = employees.filter(({ id }) => memo.empIds?.some((chosen) => sameValue(chosen, id)))
  return { ...memo, empNames: readers.map(({ name }) => name).join(',') }
}

export const memoProblem = (memo: MemoItem) => (memo.content?.trim() ? undefined : '请填写内容')

/** Without a title, the start of the text is one. */
export function memoTexts(memo: MemoItem) {
  const content = memo.content.trim()
  return { content, title: memo.title?.trim() || content.slice(0, TITLE_LENGTH) }
}

/** A memo for chosen readers is private while nobody is chosen. */
export function memoBody(memo: MemoItem): MemoItem {
  if (!hasChosenReaders(memo)) return { ...memo, empIds: undefined, empNames: undefined }
  return memo.empIds?.length ? { ...memo } : { ...memo, visibility: PRIVATE }
}
