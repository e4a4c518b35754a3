import type { Role } from '@/api/types/company'
import { sameValue } from '@/common/values'

export type Position = Partial<Role>

/** Not the role types of a login, where 车间 is 9 and 其他 is 99. */
export const positionTypes = [
  { id: 1, name: '业务' },
  { id: 2, name: '跟单' },
  { id: 3, name: '财务' },
  { id: 4, name: '车间' },
  { id: 5, name: '其他' },
]

export const positionTemplate: Position = { roleType: 1, roleTypeName: '业务' }

export function readPosition(role: Role): Position {
  const type = positionTypes.find(({ id }) => sameValue(id, role.roleType))
  // Left blank, the dialog's template would caption an unknown type 业务.
  return { ...role, roleTypeName: type?.name ?? role.roleTypeName ?? '' }
}

export const positionProblem = ({ name }: Position) => !name?.trim() && '请填写名称'
