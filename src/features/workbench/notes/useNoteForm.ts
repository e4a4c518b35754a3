import { computed } from 'vue'
import type { Note } from '@/api/types/workbench'
import { succeeded, type ApiResponse } from '@/common/request'
import { useStoredRecord } from '@/common/useStoredRecord'
import { isBlank, type Id } from '@/common/values'
import { showModal } from '@/platform/dialogs'
import { usePage } from '@/platform/navigation'
import type { FlagName } from '@/store/flags'
import { byCurrentUser, needToRefresh } from './notes'

type Answer = Promise<ApiResponse | undefined>

interface NoteOptions<Item> {
  name: string
  id?: Id
  /** The lists that show this kind of note. */
  flags: FlagName[]
  /** What the form holds beneath a stored record, and without its creator for a new one. */
  defaults(): Item
  load(id: Id): Promise<Item>
  /** Makes a record of the server's fit for the form. */
  read(record: Item): Item
  problem(note: Item): string | undefined
  /** Gets the form itself. `add` answers the stored record. */
  send(key: 'add' | 'edit', note: Item): Answer
  remove(id: Id): Answer
}

/** The form of a to-do or a memo. It stays open after a save, and goes on as the stored record. */
export function useNoteForm<Item extends Note>(options: NoteOptions<Item>) {
  const page = usePage()

  const { record: note, form } = useStoredRecord<Item>({
    id: options.id,
    blank: () => ({ ...options.defaults(), ...byCurrentUser() }),
    load: (id) =>
      options
        .load(id)
        .then((stored) => stored && options.read({ ...options.defaults(), ...stored })),
    problem: options.problem,
    add: (): Answer => options.send('add', note.value),
    update: (): Answer => options.send('edit', note.value),
    onSaved({ added, answer }): void {
      const stored = added && typeof answer.data === 'object' ? answer.data : {}
      if (added) note.value = options.read({ ...note.value, ...stored })
      needToRefresh('操作成功', options.flags)
    },
  })

  const isStored = computed(() => !isBlank(note.value.id))

  const title = computed(() => {
    if (form.status !== 'ready') return options.name
    return `${options.name}-${isStored.value ? '编辑' : '新增'}`
  })

  const delData = form.guard(async () => {
    const { id } = note.value
    if (isBlank(id) || !(await showModal({ title: '是否确定删除？删除后不可恢复' }))) return
    if (!succeeded(await options.remove(id))) return
    needToRefresh('删除成功', options.flags)
    page.close()
  })

  return { note, form, isStored, title, delData }
}
