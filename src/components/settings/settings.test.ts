import { beforeEach, expect, it } from 'vitest'
import { rememberTicked, withValues } from './customParams'
import { useSwitches } from './useSwitches'

beforeEach(() => localStorage.clear())

it('lets a stored off beat the default, on every page with that key', () => {
  const page = useSwitches(['cgd_zdorderItems_gg', { localKey: 'own', name: '自定' }])
  expect(page.on).toEqual({ cgd_zdorderItems_gg: true, own: false })
  useSwitches(['cgd_zdorderItems_gg']).set('cgd_zdorderItems_gg', false)
  expect(page.on.cgd_zdorderItems_gg).toBe(false)
})

it('ticks every parameter until a choice is remembered, even an empty one', () => {
  const params = [{ id: 1, value: '默认' }, { id: 2, value: '默认' }, { id: 3 }]
  expect(withValues('3', params, [{ id: '1', value: '宽' }, { id: 2 }])).toEqual([
    { id: 1, value: '宽', checked: true },
    { id: 2, value: '', checked: true },
    { id: 3, value: '', checked: true },
  ])
  rememberTicked('3', [{ id: 1, checked: false }])
  expect(withValues('3', params, []).some(({ checked }) => checked)).toBe(false)
  expect(withValues('1', params, []).every(({ checked }) => checked)).toBe(true)
})
