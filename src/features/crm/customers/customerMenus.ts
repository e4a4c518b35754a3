import type { Named } from '@/api/types/common'
import { choiceMenu, dateMenu, ruleOf, sortMenu, toChoices, type Choice } from '@/lists'

const POOL_CHOICE = -1

/** Each end of the period is sent only when it is set. */
export const createdMenu = dateMenu({
  field: ['start_createTime', 'end_createTime'],
  write: (query, [start, end]) =>
    Object.assign(query, {
      start_createTime: start || undefined,
      end_createTime: end || undefined,
    }),
})

/** Here the pool is asked for with the number 0, which as a choice would mean "any". */
export function salesmanMenu(salesmen?: Named[]) {
  const choices: Choice[] = [{ name: '不限', value: 0 }]
  if (salesmen) {
    choices.push(
      { name: '公海', value: POOL_CHOICE },
      ...salesmen.map(({ id, name }) => ({ name, value: id })),
    )
  }
  return choiceMenu('业务员', 'salesman', choices, {
    write(query, [chosen]) {
      if (chosen) query.businessId = chosen === POOL_CHOICE ? 0 : chosen
    },
  })
}

export const customerSortMenu = sortMenu([], {
  submenu: toChoices({
    默认排序: '',
    '客户名称↑': 'name',
    '客户名称↓': 'name_',
    '创建时间↑': 'createTime',
    '创建时间↓': 'createTime_',
  }),
  write(query, [chosen]) {
    if (chosen) query.orderBy = [ruleOf(String(chosen))]
  },
})
