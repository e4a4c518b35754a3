/*
 * Checks the pure memo rules: the texts that are sent, who may read, and how readers get their
 * names.
 */
import { expect, test } from 'vitest'
import { copyOf } from '@/common/values'
import { memoBody, memoTexts, newMemo, readMemo } from './memoRules'

test('a memo without a title takes the first ten characters of its text', () => {
  // The leading space is trimmed before the ten characters are counted, so 甲 is the eleventh and
  // falls away.
  const content = ' 一二三四五六七八九十甲乙丙丁戊 '
  expect(memoTexts({ ...newMemo(), title: ' ', content }).title).toBe('一二三四五六七八九十')
})

test.each([
  [1, ['7'], { visibility: 1 }],
  [3, ['7'], { visibility: 3 }],
  [2, ['7'], { visibility: 2, empIds: ['7'], empNames: '' }],
  [2, [], { visibility: 1, empIds: [], empNames: '' }],
])('visibility %i with the readers %j is sent as %j', (visibility, empIds, sent) => {
  const memo = { ...newMemo(), visibility, empIds }
  expect(copyOf(memoBody(memo))).toEqual({ title: '', content: '', ...sent })
  // In the last row the body says 1 while the memo keeps its own 2, so the form is not changed by
  // sending.
  expect(memo).toMatchObject({ visibility, empIds })
})

test('readers are named in the order of the employees, and an unknown one is kept', () => {
  const employees = [
    { id: 1, name: '甲' },
    { id: 2, name: '乙' },
  ]
  const memo = readMemo({ ...newMemo(), empIds: ['2', '9', '1'] }, employees)
  expect(memo).toMatchObject({ empNames: '甲,乙', empIds: ['2', '9', '1'] })
})
