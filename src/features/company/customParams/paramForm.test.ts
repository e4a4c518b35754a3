/*
 * Checks drafts against a group that holds only 克重 with the number 1 as its id. The string '1' is
 * the same parameter and no duplicate of itself, while a trailing space makes a different name.
 */
import { expect, it } from 'vitest'
import { draftOf, paramProblem } from './paramForm'

it.each([
  [{ name: ' ' }, '请输入名称'],
  [{ name: '克重' }, '该参数已存在，请勿重复添加'],
  [{ name: '克重', id: '1' }, false],
  [{ name: '克重 ' }, false],
  [{ name: '长'.repeat(50), value: '长'.repeat(50), remark: '长'.repeat(60) }, false],
  [{ name: '长'.repeat(51) }, '输入的名称过长'],
  [{ name: '门幅', value: '长'.repeat(51) }, '输入的默认值过多'],
  [{ name: '门幅', remark: '长'.repeat(61) }, '输入的备注过多'],
])('checks parameter %#', (param, problem) => {
  expect(paramProblem(draftOf(param, 1), [{ id: 1, name: '克重' }])).toBe(problem)
})
