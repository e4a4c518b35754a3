/*
 * Carries a unit from the server's flags to form booleans and back, with a check of the name in
 * between. `unitRole` captions a stored unit for display.
 */
import type { Unit } from '@/api/types/catalogue'
import { isOn, sameValue, type Id } from '@/common/values'

const LONGEST_NAME = 10

/** Only companies of this industry have main and secondary units; all others a default unit. */
export const hasUnitRoles = (industry: unknown) => sameValue(industry, 3)

/**
 * Without a unit the form starts enabled, with sort 100 and no marks.
 */
export function unitForm(unit?: Unit) {
  return {
    id: unit?.id,
    name: unit?.name ?? '',
    sort: unit ? unit.sort : 100,
    statusOn: !unit || sameValue(unit.status, 1),
    firstOn: sameValue(unit?.isFirst, 1),
    secondOn: sameValue(unit?.isSecond, 1),
    isDefault: isOn(unit?.isDefault),
  }
}

type UnitForm = ReturnType<typeof unitForm>

export function unitProblem({ name }: UnitForm) {
  if (!name.trim()) return '请输入名称'
  // `Array.from` counts code points, so a character stored as a surrogate pair counts once. The
  // name is measured untrimmed.
  return Array.from(name).length > LONGEST_NAME ? '名称过长' : undefined
}

/**
 * The role marks and the default mark exclude each other, so the body names just one of the two
 * sets.
 */
export const unitBody = (form: UnitForm, companyId: Id, withRoles: boolean): Partial<Unit> => ({
  id: form.id,
  name: form.name,
  companyId,
  sort: form.sort,
  status: form.statusOn ? 1 : 3,
  ...(withRoles
    ? { isFirst: Number(form.firstOn), isSecond: Number(form.secondOn) }
    : { isDefault: Number(form.isDefault) }),
})

export function unitRole(unit: Unit, withRoles: boolean) {
  if (!withRoles) return isOn(unit.isDefault) ? '默认' : undefined
  if (sameValue(unit.isFirst, 1)) return '主单位'
  return sameValue(unit.isSecond, 1) ? '副单位' : undefined
}
