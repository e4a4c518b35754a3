/*
 * Fills a stored or new parameter up to a complete draft and checks it against the other
 * parameters of its group. The first problem found is returned as text, and a draft without one
 * gives false.
 */
import type { CustomParam } from '@/api/customParam'
import type { Code } from '@/api/types/common'
import { sameValue, type Id } from '@/common/values'

interface ParamDraft {
  id?: Id
  name: string
  value: string
  remark: string
  groupType: Code
}

/** Also the body of the save, in which a new parameter has no `id`. */
export const draftOf = (param: Partial<CustomParam>, groupType: Code): ParamDraft => ({
  id: param.id || undefined,
  name: param.name ?? '',
  value: param.value ?? '',
  remark: param.remark ?? '',
  groupType: param.groupType ?? groupType,
})

export function paramProblem({ id, name, value, remark }: ParamDraft, group: CustomParam[]) {
  if (!name.trim()) return '请输入名称'
  // Leaves out the parameter being edited; a new draft has no id, so it is compared with the whole
  // group.
  if (group.some((other) => other.name === name && !sameValue(other.id, id)))
    return '该参数已存在，请勿重复添加'
  if (name.length > 50) return '输入的名称过长'
  if (value.length > 50) return '输入的默认值过多'
  return remark.length > 60 && '输入的备注过多'
}
