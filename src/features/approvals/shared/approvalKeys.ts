import { $api } from '@/api'
import { byCode, choiceMenu, choicesOf, useSource } from '@/lists'

/** The kinds of document flows or, with `isDataApply`, of applications: two dictionaries. */
export function useApprovalKeys(query?: { isDataApply: true }) {
  const keys = useSource(() => $api.approval.keyList.get(query))
  return {
    keys,
    captionOf: (key: string) => keys.value?.find(({ code }) => code === key)?.name ?? '',
    menu: (name: string, field: string) =>
      choiceMenu(name, field, choicesOf(byCode(keys.value), '全部')),
  }
}
