import type { ProductType } from '@/api/types/catalogue'
import { isOn, sameValue } from '@/common/values'
import { present } from '@/lists'

export type TypeAction = '设为默认' | '禁用' | '启用' | '编辑' | '删除' | '无操作'

/** Types 1 to 6 come with the service: they keep their names and cannot be deleted. */
const isFixed = ({ cateId }: ProductType) => Number(cateId) >= 1 && Number(cateId) <= 6

export function getSwipeOptions(type: ProductType, may: (action: string) => boolean) {
  const isDefault = isOn(type.isDefault)
  const canSwitch = may('edit') && !isDefault
  const actions = present<TypeAction>([
    canSwitch && '设为默认',
    canSwitch && !sameValue(type.cateId, 1) && (sameValue(type.status, 1) ? '禁用' : '启用'),
    may('edit') && !isFixed(type) && '编辑',
    may('del') && !isFixed(type) && !isDefault && '删除',
  ])
  return actions.length > 0 ? actions : (['无操作'] satisfies TypeAction[])
}

/** A status other than enabled (1) and disabled (3) stays as it is. */
export function toggledStatus({ status }: ProductType) {
  if (sameValue(status, 1)) return 3
  return sameValue(status, 3) ? 1 : status
}
