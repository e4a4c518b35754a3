/*
 * Checks the ticks of a position against a small catalogue, and the timed drawing of its groups.
 * Function ids spell module, group and index, so a10 is the first function in the second group of
 * module a.
 */
import { expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { createGrants, functionsOf } from './grants'
import { useStagedGroups } from './useStagedGroups'

function moduleOf(code: string, ...sizes: number[]) {
  const groups = sizes.map((size, group) => ({
    groupId: group,
    name: '',
    funcs: Array.from({ length: size }, (_, index) => ({
      functionId: `${code}${group}${index}`,
      name: '',
    })),
  }))
  return { typeId: code, code, name: '', groups }
}

it('saves the ticks of all modules, last group first, without grants outside the catalogue', () => {
  const [sales, stock] = [moduleOf('a', 2, 1), moduleOf('b', 2)]
  // The id 'gone' is in neither module, so it is not counted among the three and never reaches the
  // saved list.
  const grants = createGrants(['a01', 'gone', 'a10', 'a00'].map((functionId) => ({ functionId })))
  expect([grants.countIn(sales), grants.hasAll(functionsOf(sales))]).toEqual([3, true])

  grants.toggle([{ functionId: 'b01' }])
  // b00 is still unticked, so this ticks both functions instead of removing b01.
  grants.toggle(functionsOf(stock))
  const saved = () => grants.roleFunctionList([sales, stock]).map(({ functionId }) => functionId)
  // Only the groups are reversed; within a group the functions keep their order, so a00 comes
  // before a01.
  expect(saved()).toEqual(['b00', 'b01', 'a10', 'a00', 'a01'])
  grants.toggle(functionsOf(sales))
  expect(saved()).toEqual(['b00', 'b01'])
})

it('draws whole groups in order, 25 functions every half second', () => {
  vi.useFakeTimers()
  const module = moduleOf('a', 10, 30, 20)
  const drawn = effectScope().run(() => useStagedGroups(() => module))!
  // The groups need 10, 40 and 60 functions in all, and 25, 50 and 75 staged ones complete one,
  // two and three of them. At 75 the timer stops itself.
  for (const groups of [1, 2, 3]) {
    expect(drawn.value).toBe(groups)
    vi.advanceTimersByTime(500)
  }
  expect(vi.getTimerCount()).toBe(0)
  vi.useRealTimers()
})
