/*
 * Checks which swipe actions a product type offers, which unit names are refused and what a unit's
 * save carries.
 */
import { expect, it } from 'vitest'
import { getSwipeOptions } from './typeActions'
import { unitBody, unitForm, unitProblem } from './unitForm'

it.each([
  [{ cateId: 1 }, 'edit del', ['设为默认']],
  [{ cateId: '1', isDefault: 1 }, 'edit del', ['无操作']],
  [{ cateId: 6, status: 3 }, 'edit del', ['设为默认', '启用']],
  [{ cateId: 7 }, 'edit del', ['设为默认', '禁用', '编辑', '删除']],
  [{ cateId: 7, isDefault: 1 }, 'edit del', ['编辑']],
  [{ cateId: 7 }, 'del', ['删除']],
  [{ cateId: 2 }, 'del', ['无操作']],
])('the type %o offers a user with "%s" %j', (fields, rights, actions) => {
  const type = { id: 1, name: '成品', status: 1, isDefault: 0, ...fields }
  // The rights are one string, so `includes` looks for the action's name as a substring of it.
  expect(getSwipeOptions(type, (action) => rights.includes(action))).toEqual(actions)
})

// Spaces around the name count towards the limit: ten characters pass, but one leading space makes
// eleven.
it.each([
  ['  ', '请输入名称'],
  ['米'.repeat(10), undefined],
  [` ${'米'.repeat(10)}`, '名称过长'],
])('checks the unit name "%s"', (name, problem) => {
  expect(unitProblem({ ...unitForm(), name })).toBe(problem)
})

it('sends either the roles of a unit or its default mark', () => {
  const form = unitForm({ id: '5', name: ' 条', sort: 9, status: 3, isSecond: '1', isDefault: 1 })
  const common = { id: '5', name: ' 条', companyId: 2, sort: 9, status: 3 }
  // Status 3 and the text '1' pass through the form's booleans and come back as the numbers 3 and
  // 1.
  expect(unitBody(form, 2, true)).toEqual({ ...common, isFirst: 0, isSecond: 1 })
  expect(unitBody(form, 2, false)).toEqual({ ...common, isDefault: 1 })
})
