/*
 * Checks what the device remembers of the optional fields and of the ticked parameters. Both live
 * in local storage, which is emptied before each test, so every test starts with no choice made.
 */
import { beforeEach, expect, it } from 'vitest'
import type { CustomValue } from '@/api/types/common'
import { protectedStorage } from '@/platform/storage'
import { rememberTicked, withValues } from './customParams'
import { useSwitches } from './useSwitches'

beforeEach(() => localStorage.clear())

it('lets a stored off beat the default, on every page with that key', () => {
  const page = useSwitches(['cgd_zdorderItems_gg', { localKey: 'own', name: '自定' }])
  expect(page.on).toEqual({ cgd_zdorderItems_gg: true, own: false })
  // Set through a second call, as another page would; the first page must notice although storage
  // itself is not reactive.
  useSwitches(['cgd_zdorderItems_gg']).set('cgd_zdorderItems_gg', false)
  expect(page.on.cgd_zdorderItems_gg).toBe(false)
})

it('ticks every parameter until a choice among them is remembered', () => {
  const params = [{ id: 1, value: '默认' }, { id: 2, value: '默认' }, { id: 3 }]
  // The text id "1" matches the number 1. A record's entry without a value shows as empty and does
  // not fall back to "默认".
  expect(withValues('3', params, [{ id: '1', value: '宽' }, { id: 2 }])).toEqual([
    { id: 1, value: '宽', checked: true },
    { id: 2, value: '', checked: true },
    { id: 3, value: '', checked: true },
  ])
})

it("keeps companies' choices apart, and a stored value ticked", () => {
  const ticks = (ids: number[], values: CustomValue[] = []) =>
    withValues(
      '3',
      ids.map((id) => ({ id })),
      values,
    ).map(({ checked }) => checked)
  rememberTicked('3', [
    { id: 1, checked: true },
    { id: 2, checked: false },
  ])
  // Only id 1 is stored, which is neither 8 nor 9, so this company counts as not having chosen.
  expect(ticks([8, 9])).toEqual([true, true])
  rememberTicked('3', [
    { id: 8, checked: false },
    { id: 9, checked: true },
  ])
  expect(ticks([1, 2])).toEqual([true, false])
  // Id 2 is ticked for its value alone, and 5, which is not among the parameters, is added at the
  // end as the third.
  expect(
    ticks(
      [1, 2],
      [
        { id: 2, value: '宽' },
        { id: 5, value: '旧' },
      ],
    ),
  ).toEqual([true, true, true])
  expect(ticks([1, 2], [{ id: 2, value: '宽', checked: false }])).toEqual([true, false])
})

it('leaves all parameters unticked once the user has cleared them', () => {
  const ticks = () => withValues('3', [{ id: 1 }], []).map(({ checked }) => checked)
  protectedStorage.set('companyObj', { companyId: 'own' })
  rememberTicked('3', [{ id: 8, checked: true }])
  expect(ticks()).toEqual([true])
  rememberTicked('3', [{ id: 1, checked: false }])
  // With nothing ticked the company's own id is stored, which tells "all cleared" from "never
  // chosen". For another company that id means nothing, so all are ticked again.
  expect(ticks()).toEqual([false])
  protectedStorage.set('companyObj', { companyId: 'other' })
  expect(ticks()).toEqual([true])
  protectedStorage.set('companyObj', undefined)
})
