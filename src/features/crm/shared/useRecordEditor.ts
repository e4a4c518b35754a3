import type { GetEntry, PostEntry } from '@/api/entry'
import type { ById } from '@/api/types/common'
import { dataOf, succeeded } from '@/common/request'
import { useStoredRecord } from '@/common/useStoredRecord'
import type { Id } from '@/common/values'
import { showModal, toast, toastSuccess } from '@/platform/dialogs'
import { useOpener, usePage } from '@/platform/navigation'
import { raiseFlags, type FlagName } from '@/store/flags'
import { crmRights, type RightsGroup } from './rights'
import { recordList } from './useRecordList'

interface EditorRules<Stored> {
  api: {
    detail: GetEntry<ById, NoInfer<Stored>>
    insertOrUpdate: PostEntry<NoInfer<Stored>, NoInfer<Stored>>
    del: PostEntry<ById, unknown>
  }
  blank: () => Stored
  /** Turns the server's record into the form, and the form into what is sent. */
  read?: (stored: Stored) => Stored
  body?: (record: Stored) => Stored
  problem: (record: Stored) => string | false | undefined
  /** Changing a stored record needs this group's "edit", deleting it "del". */
  rights?: RightsGroup
  editRefusal?: string
  deleteQuestion?: string
  /** Tells the customer's page that its block of these records is stale. */
  flag?: FlagName
  /** Milliseconds from a save to going back. Without it the editor stays open. */
  closeDelay?: number
}

/** The editor of one record, opened on the query's `id`. The answer to a save becomes its form. */
export function useRecordEditor<Stored extends { id?: Id }>(rules: EditorRules<Stored>) {
  const unchanged = (stored: Stored) => stored
  const { api, read = unchanged, body = unchanged, editRefusal = '暂无权限修改' } = rules
  const page = usePage()
  const opener = useOpener(recordList)
  const may = rules.rights ? crmRights(rules.rights) : () => true

  const { record, form } = useStoredRecord<Stored>({
    id: page.query.id,
    blank: rules.blank,
    async load(id) {
      const stored = await dataOf(api.detail.get({ id }))
      return stored && read(stored)
    },
    problem: (sent) => (sent.id && !may('edit') ? editRefusal : rules.problem(sent)),
    update: (sent) => api.insertOrUpdate.post(body(sent)),
    async onSaved({ answer }) {
      const saved = answer.data as Stored | null
      if (saved?.id) record.value = read(saved)
      tellDone()
      if (rules.closeDelay) await page.closeAfter(rules.closeDelay)
    },
  })

  function tellDone() {
    toastSuccess('操作成功')
    if (rules.flag) raiseFlags(rules.flag)
    opener?.updateList()
  }

  const remove = form.guard(async () => {
    const { id } = record.value
    if (!may('del')) return toast('暂无权限')
    if (!id || !(await showModal({ title: '提示', content: rules.deleteQuestion }))) return
    if (!succeeded(await api.del.post({ id }))) return
    tellDone()
    page.close()
  })

  return { record, form, remove }
}
