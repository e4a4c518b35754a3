/*
 * Runs the editor page of one customer or supplier: it loads the record, saves or deletes it, and
 * tells the list underneath to refresh. The side picks the endpoints, rights and groups, while the
 * caller's rules supply the validation, the sending and the delete question. The row that the
 * opener passed fills in what the loaded detail lacks. A save and a delete both end in `announce`,
 * and a delete then closes the page.
 */
import { computed } from 'vue'
import { $api } from '@/api'
import { useCompanyConfig } from '@/common/companyConfig'
import { dataOf, succeeded, type ApiResponse } from '@/common/request'
import { rightsOf } from '@/common/rights'
import { session } from '@/common/session'
import type { Picture } from '@/common/upload'
import { useStoredRecord } from '@/common/useStoredRecord'
import { useSource } from '@/lists'
import { showModal, toast } from '@/platform/dialogs'
import { useOpener, usePage } from '@/platform/navigation'
import { partnerList, partnerRights, usePartnerGroups, type Side } from '../partners'
import {
  newPartner,
  picturesOf,
  readPartner,
  type PartnerForm,
  type StoredPartner,
} from './partnerForm'

interface EditorRules {
  problem?: (partner: PartnerForm) => string | false
  send: (operation: 'add' | 'update', partner: PartnerForm) => Promise<ApiResponse>
  deleteQuestion: string
  /** Milliseconds between a delete and going back. */
  closeDelay: number
}

export type PartnerEditor = ReturnType<typeof usePartnerEditor>

export function usePartnerEditor(side: Side, rules: EditorRules) {
  const page = usePage()
  const opener = useOpener(partnerList)
  const row = page.json<StoredPartner>('item')
  const may = rightsOf(partnerRights[side])
  const { companyId } = session

  const { record: partner, form } = useStoredRecord<PartnerForm>({
    id: row?.id,
    blank: newPartner,
    // Without a detail the result stays falsy; the row alone is not turned into a form.
    async load(id) {
      const detail = await dataOf($api[side].detail.get({ id }, true))
      return detail && readPartner(detail, row)
    },
    problem: rules.problem,
    // The company is written after the spread, so the session's value replaces one held by the
    // record.
    add: (record) => rules.send('add', { ...record, companyId }),
    update: (record) => rules.send('update', { ...record, companyId }),
    async onSaved({ added }) {
      // The form stays on screen, or a picture that is still going up would be dropped with it.
      const reloaded = added && form.reload({ quiet: true })
      // The reload has been started but is not awaited yet, so the toast and the list refresh do
      // not wait for it. After an update there is no reload and the await below passes at once.
      announce()
      await reloaded
    },
  })

  function announce() {
    toast('操作成功')
    opener?.updateList()
  }

  const remove = form.guard(async () => {
    const { id } = partner.value
    // A partner without an id was never stored, so there is nothing to ask or delete.
    if (!id || !(await showModal({ title: rules.deleteQuestion }))) return
    // After a failed delete nothing is announced and the page stays open.
    if (!succeeded(await $api[side].del.post({ id }, true))) return
    announce()
    await page.closeAfter(rules.closeDelay)
  })

  // Shows the record's single picture as the list that uploads work with. Setting an empty list
  // clears both the url and the attachment id.
  const avatar = computed<Picture[] | undefined>({
    get: () => picturesOf(partner.value.head),
    set: ([picture] = []) =>
      Object.assign(partner.value, { head: picture?.url, attachId: picture?.attachId }),
  })

  return {
    partner,
    form,
    avatar,
    remove,
    // A new partner needs "edit" too.
    readonly: computed(() => !may('edit')),
    mayRemove: computed(() => !!partner.value.id && may('del')),
    ...useCompanyConfig(1),
    groups: usePartnerGroups(side, 100),
    employees: useSource(() => $api.employee.list2.post({ companyId, pageSize: 100 })),
  }
}
