/*
 * Builds the debt list of one side, receivables or payables, with its filters and the sign of its
 * totals. The groups, salesmen and currency wait until the finance period has settled, and the
 * list does not start by itself. A query takes its values from the menus and the keyword, passes
 * `finish`, and reaches the side's entry through `load`, which first checks the right. A party
 * chosen on a picker page comes in through `select`, which sets the keyword and reloads.
 */
import { computed, shallowRef, watch } from 'vue'
import { $api } from '@/api'
import type { Named } from '@/api/types/common'
import type { ShowStatus } from '@/api/types/companyConfig'
import { loadShowForm } from '@/common/companyConfig'
import { customerPicker, supplierPicker } from '@/common/contracts/partners'
import { endOfDay, startOfDay } from '@/common/dates'
import type { ListQuery } from '@/common/request'
import { session } from '@/common/session'
import {
  choiceMenu,
  choicesOf,
  dateMenu,
  sortMenu,
  useEmployeeChoices,
  useList,
  useSource,
} from '@/lists'
import { toast } from '@/platform/dialogs'
import { offer } from '@/platform/navigation'
import { storage } from '@/platform/storage'
import { useFinancePeriod } from '../useFinancePeriod'
import type { DebtSide } from './sides'

/**
 * Each caption yields two choices: 初始欠款 with `preUnpaid` gives "初始欠款↑" as "preUnpaid#1" and
 * "初始欠款↓" as "preUnpaid#2".
 */
const sortChoices = ({ sortKeys }: DebtSide) =>
  Object.entries(sortKeys).flatMap(([caption, field]) => [
    { name: `${caption}↑`, value: `${field}#1` },
    { name: `${caption}↓`, value: `${field}#2` },
  ])

const typeChoices = ({ turnoverFilter }: DebtSide) => ({
  累计欠款不为0: '1',
  本期欠款不为0: '2',
  [turnoverFilter]: '3',
  上期欠款不为0: '4',
  都为0不显示: '5',
})

/** The sign of the totals: the default currency's, where the company has several. */
function useDefaultSign(settled: () => boolean) {
  const { companyId } = session
  const showForm = shallowRef<ShowStatus>()
  // First step of a chain: `settled` changes, the form record loads, and only if it has
  // `moreCurrency` is the default currency requested.
  watch(settled, async () => {
    showForm.value = await loadShowForm()
  })
  const currencies = useSource(
    () => $api.currency.list.post({ companyId, pageSize: 1000, isDefault: 1, status: 1 }),
    () => showForm.value?.moreCurrency,
  )
  // Until a currency arrives, or if it has no sign, the totals use ￥.
  return computed(() => currencies.value?.[0]?.sign || '￥')
}

export function useDebtList(side: DebtSide) {
  const { companyId } = session
  // `list` is declared further down, so it is passed as a function; reading it before `useList`
  // has returned would throw.
  const { days, settled } = useFinancePeriod(() => list)
  const groups = useSource(
    () => $api.customGroup.list.post({ companyId, type: side.groupType, pageSize: 100 }),
    () => settled.value,
  )
  const employees = useEmployeeChoices(undefined, () => side.hasSalesmen && settled.value)
  const sign = useDefaultSign(() => settled.value)
  const filterType = storage.get<string>(side.storageKeys.filterType) || '5'
  let picked: Named | undefined

  async function load(query: ListQuery) {
    // Without a company nothing is requested and the load yields undefined.
    if (side.mayView()) return companyId ? side.entry.post(query) : undefined
    toast('暂无权限查看')
    clear()
    return undefined
  }

  const list = useList({
    load,
    start: 'manual',
    search: { placeholder: side.placeholder, field: 'customerName' },
    fields: side.fields,
    menus: () => [
      dateMenu({ preset: [startOfDay(days.value[0]), endOfDay(days.value[1])] }),
      choiceMenu('分组', 'groupId', choicesOf(groups.value)),
      side.hasSalesmen && choiceMenu('业务员', 'businessId', choicesOf(employees.value)),
      sortMenu([], { submenu: sortChoices(side) }),
      choiceMenu('类型', 'filterType', typeChoices(side), { preset: [filterType] }),
    ],
    emptyFilters: 'omit',
    // The picked party counts only while the keyword still equals its name. After picking id 7,
    // "A", the query has `customerId` 7 and no name; once the user types "AB", it searches by the
    // name "AB" again.
    finish: (query) =>
      picked && picked.name === query.customerName
        ? { ...query, customerId: picked.id, customerName: undefined }
        : query,
  })

  function clear(): void {
    list.clear()
  }

  // Stores the type at each applied change of the filters, so the next opening presets it.
  watch(
    () => list.filters.state.applied,
    () => storage.set(side.storageKeys.filterType, list.filters.valueOf('filterType')),
  )

  // `picked` and the keyword must both be set before the reload, since `finish` compares them.
  function select(party: Named) {
    picked = party
    list.keyword.value = party.name
    return list.reload()
  }
  offer(customerPicker, { selectCustomer: select })
  offer(supplierPicker, { selectSupplier: select })

  return { list, sign }
}
