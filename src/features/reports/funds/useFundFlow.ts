/*
 * Runs the list of fund movements: it loads accounts and categories, presets four menus from the
 * opener and leaves fetching rows and totals to `useList`. Only an opener that names a category
 * hands `useList` a promise to wait for. The sort direction is held in `ascending`, which the
 * request's fields read.
 */
import { ref, shallowRef } from 'vue'
import { $api } from '@/api'
import type { AccountItem } from '@/api/types/finance'
import type { Flow } from '@/api/types/report'
import { reportError } from '@/common/errors'
import { rowsOf } from '@/common/request'
import { session } from '@/common/session'
import { sameValue } from '@/common/values'
import { choiceMenu, choicesOf, dateMenu, useList, useSource } from '@/lists'
import { FLOW_TYPES, loadStatistics } from './flows'

export type FlowOpener = Flow & { startTime?: string; endTime?: string }

/** The movements and their totals, starting from the filters that the opener passed. */
export function useFundFlow(opener: FlowOpener = {}) {
  const { companyId } = session
  const ascending = ref(false)
  const accounts = useSource(() => $api.settleAccount.list.post({ companyId, pageSize: 1000 }))

  // The opener's category counts only if it is among these, so the first load waits for them.
  const accountItems = shallowRef<AccountItem[]>([])
  // A failed request goes to `reportError`, and the promise settles once that returns. The
  // categories then stay empty and the preset becomes `''`.
  const itemsSettled = rowsOf(
    $api.collection.getaccountItem.post({ companyId, pageSize: -1 }),
  ).then((rows) => (accountItems.value = rows), reportError)
  const passedItem = () => accountItems.value.find(({ id }) => sameValue(id, opener.accountId))

  const list = useList({
    load: $api.statement.list.post,
    pageSize: 10,
    // A function, so the accounts and categories are read when the menus are built and not at
    // setup, before they have loaded.
    menus: () => [
      dateMenu({ preset: [opener.startTime ?? '', opener.endTime ?? ''] }),
      choiceMenu('结算账户', 'settleId', choicesOf(accounts.value)),
      choiceMenu('账目类型', 'accountId', choicesOf(accountItems.value), {
        preset: [passedItem()?.id ?? ''],
      }),
      choiceMenu('筛选', 'flowType', FLOW_TYPES, { preset: [opener.flowType ?? ''] }),
    ],
    // Rule 1 is ascending and 2 descending, so the list begins with the newest movement.
    fields: () => ({ orderBy: [{ field: 'flowTime', rule: ascending.value ? '1' : '2' }] }),
    emptyFilters: 'send',
    totals: { load: loadStatistics, firstPageOnly: true },
    start: opener.accountId ? itemsSettled : undefined,
  })

  function flipOrder() {
    // Flipped before the reload, which takes its order from it. Order does not alter a sum, so the
    // totals can stay.
    ascending.value = !ascending.value
    return list.reload({ keepsTotals: true })
  }

  return { list, ascending, flipOrder }
}
