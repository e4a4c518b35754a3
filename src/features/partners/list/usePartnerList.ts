/*
 * Builds the paged list of customers or suppliers and the group menus that filter it. A caller
 * makes its menus with `useGroupMenu` and hands them to `usePartnerList`, which places them before
 * the sort menu.
 */
import { $api } from '@/api'
import type { Customer } from '@/api/types/partner'
import type { ListQuery } from '@/common/request'
import {
  choiceMenu,
  choicesOf,
  newestFirstMenu,
  useList,
  type FilterMenu,
  type TreeMenu,
} from '@/lists'
import { NO_TELEPHONE, usePartnerGroups, type Side } from '../partners'

const wording = {
  customer: { placeholder: '请输入客户名/电话', up: '客户名称↑', down: '客户名称↓' },
  supplier: { placeholder: '请输入供应商名/电话', up: '供应商名称↑', down: '供应商名称↓' },
}

export function useGroupMenu(
  kind: Side | 'price',
  pageSize: number,
  type: TreeMenu['type'] = 'hierarchy-column',
) {
  // The groups are requested here, but the returned function reads them on each call, so a menu
  // built after the answer has arrived contains them.
  const groups = usePartnerGroups(kind, pageSize)
  const [name, field] = kind === 'price' ? ['价格分组', 'priceGroupId'] : ['分组', 'groupId']
  return () => choiceMenu(name, field, choicesOf(groups.value, '全部分组'), { type })
}

/** The paged partners of one side, searched by name or phone, the newest first unless sorted. */
export function usePartnerList(
  side: Side,
  groupMenus: (() => FilterMenu)[],
  fields: ListQuery,
  sortPreset?: TreeMenu['preset'],
) {
  const { placeholder, up, down } = wording[side]
  return useList<Customer>({
    load: $api[side].list.post,
    pageSize: 15,
    overlay: true,
    search: { placeholder, omitEmpty: true },
    menus: () => [
      ...groupMenus.map((menu) => menu()),
      { ...newestFirstMenu({ [up]: 'name', [down]: 'name_' }), preset: sortPreset },
    ],
    fields,
    // The placeholder replaces an empty phone in the row itself, so `readPartner` has to strip it
    // when an editor opens with that row.
    prepare: (rows) => rows.map((row) => ({ ...row, telephone: row.telephone || NO_TELEPHONE })),
  })
}

/**
 * An order by `createTime` alone does not count as narrowing, whereas one by `name` does. No query
 * at all gives false.
 */
export const isNarrowed = ({ keyword, groupId, orderBy }: ListQuery = {}) =>
  Boolean(keyword || groupId || orderBy?.some(({ field }) => field !== 'createTime'))
