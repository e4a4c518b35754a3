/*
 * Tests the stock rolls from listing to handing back: conversion between units, what counts as
 * available, the picker's taken list, and the split and merge rules. Most cases build rolls with
 * `roll` and a conversion with `off` or `by`, then compare what `handedBack` returns. The server
 * is faked where a list is loaded.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { describe, expect, it } from 'vitest'
import { reactive } from 'vue'
import type { ClothRoll } from '@/api/types/document'
import type { StockRoll } from '@/api/types/warehouse'
import { fakeServer, ok } from '@/common/testing'
import { readEntry, retypeEntry, type Conversion } from './conversion'
import { listRoll } from './listedRolls'
import { useMergeSelection } from './mergeSelection'
import { splitItems, typeSplit } from './splitRows'
import StockListFrame from './StockListFrame.vue'
import { useTakenList } from './takenList'
import { useStockList } from './useStockList'

/**
 * Without conversion, an amount in the line's unit equals the one in the roll's.
 */
const off: Conversion = { switchUnit: false, switchList: [], digit: 4 }
/**
 * Converts rolls stocked in 米 only. With `isDivision` 0 a roll's amount is divided by the
 * coefficient, with 1 it is multiplied.
 */
const by = (coefficient: number, isDivision = 0): Conversion => ({
  ...off,
  switchUnit: true,
  switchList: [readEntry({ toUnitName: '米', coefficient, isDivision })],
})
/**
 * Goes through `listRoll`, so the tests get rolls with the same computed fields as the pages. By
 * default 100 米 are free in warehouse 1.
 */
const roll = (
  id: string,
  fields: Partial<StockRoll> = {},
  conversion = off,
  elsewhere?: ClothRoll,
) =>
  listRoll(
    { stockCountId: id, count: 100, unitName: '米', warehouseId: 1, ...fields },
    conversion,
    elsewhere,
  )

it('floors what is available, and counts the other lines as reserved', () => {
  // Rounding would give 12.3457, more than there is.
  expect(roll('a', { count: 12.34567 }).count).toBe(12.3456)
  // 100 - 2.5 - 80 leaves 17.5, and 17.5 / 0.9144 is floored to 19.1382. The 0 digits of the
  // conversion are not used once other lines take from the roll. Reserved is 2.5 + 80.
  expect(
    roll('a', { lockCount: 2.5 }, { ...by(0.9144), digit: 0 }, { outCount: 80 }),
  ).toMatchObject({
    count: 17.5,
    switchCount: 19.1382,
    lockCount: 82.5,
  })
})

it('asks again for what was refused, and only for that', async () => {
  let answer: unknown = { code: 1 }
  const requests = fakeServer(() => answer)
  const list = useStockList({ skuId: 1, clothRow: [], oldItem: {} }, off)
  const search = () => list.search('G01')
  const choose = () => list.chooseWarehouse({ id: 2, name: '总仓' })
  for (const ask of [search, search, choose]) await expect(ask()).rejects.toThrow()
  answer = ok({})
  for (const ask of [choose, choose, search]) await ask()
  // Both refused searches and the refused choice went out, and so did the first choice after the
  // server recovered. The repeated choice and the search for the same text add no request.
  expect(requests.map(({ data }) => data.warehouseId)).toEqual([undefined, undefined, 2, 2])
})

describe('the picker', () => {
  it('draws only the tapped roll anew, however many are in stock', async () => {
    const stockCloths = ['a', 'b', 'c'].map((stockCountId) => ({
      stockCountId,
      count: 50,
      warehouseId: 1,
    }))
    fakeServer(() => ok({ productSkus: [{ productSkuDiffs: [{ warehouseId: 1, stockCloths }] }] }))
    const list = useStockList({ skuId: 1, clothRow: [], oldItem: {} }, off)
    // A roll of warehouse 1 is already taken, so the tap does not settle the warehouse and the
    // group stays open before and after.
    const taken = useTakenList([roll('z')], off)
    const drawn: unknown[] = []
    mount(StockListFrame, {
      props: { title: '', list, isClosed: taken.isClosed },
      slots: {
        roll({ roll, group }) {
          drawn.push([roll.stockCountId, taken.isClosed(group), Boolean(taken.find(roll))])
        },
      },
    })
    await flushPromises()
    // Forgets the first drawing. The array is emptied in place because the slot keeps pushing to
    // it.
    drawn.length = 0
    taken.setitem(list.groups.value[0]!.rolls[1]!)
    await flushPromises()
    expect(drawn).toEqual([['b', false, true]])
  })

  // 100 / 0.9144 is 109.3613 and 100 × 1.0936 is 109.36. Both are handed back with 0.9144 roll
  // units per line unit, the second as 1 / 1.0936 rounded to 4 places.
  it.each([
    [by(0.9144), 109.3613],
    [by(1.0936, 1), 109.36],
  ])('hands a whole roll back in both units', (conversion, count) => {
    const taken = useTakenList([], conversion)
    taken.setitem(roll('a', {}, conversion))
    expect(taken.handedBack()).toMatchObject([
      { count, outCount: 100, initCount: 100, coefficient: 0.9144, isSplit: false, vat: '' },
    ])
  })

  it('turns a multiplying entry into a dividing one', () => {
    // 1 / 1.0936 is 0.914411, so dividing by the new coefficient does what multiplying by the old
    // one did.
    expect(retypeEntry(by(1.0936, 1).switchList[0]!)).toMatchObject({
      coefficient: 0.914411,
      isDivision: 0,
    })
  })

  // One factor makes the converted amount larger than 100 and the other smaller. Either way the
  // whole roll must count 100 again, not a part or an excess.
  it.each([0.9144, 1.0936])('keeps a whole roll whole when conversion by %d goes off', (factor) => {
    const conversion = reactive(by(factor))
    const taken = useTakenList([], conversion)
    taken.setitem(roll('a', {}, conversion))
    conversion.switchUnit = false
    taken.changeswitchUnit()
    expect(taken.handedBack()).toMatchObject([{ count: 100, outCount: 100, coefficient: 1 }])
  })

  it('caps a part, lets its two amounts differ, and leaves out an empty one', () => {
    const conversion = by(0.9144)
    const taken = useTakenList([], conversion)
    // The second tap on a roll makes it a part. `b` is tapped twice before `a` is, so it comes
    // first in `splitList`.
    for (const id of ['a', 'b', 'b', 'a']) taken.setitem(roll(id, {}, conversion))
    const [b, a] = taken.splitList.value
    taken.changeSPCount(a!, '500')
    // 500 is cut to the whole roll: 109.3613 in the line's unit, 100 in the roll's.
    expect([a!.outSwitchCount, a!.outCount]).toEqual([109.3613, 100])
    taken.changeSPCount(a!, '10')
    taken.changeSPSwitchCount(a!, '9.5')
    taken.changeSPCount(b!, '')
    // 10 in the line's unit would convert to 9.144, so the 9.5 shows that the second amount was
    // kept as typed. The emptied `b` is left out.
    expect(taken.handedBack()).toMatchObject([
      { stockCountId: 'a', count: 10, outCount: 9.5, isSplit: true },
    ])
  })

  it('keeps to one warehouse and to what is available, and returns carried rolls as they came', () => {
    const carried = {
      id: 9,
      stockCountId: 'a',
      count: 7,
      outCount: 7,
      isSplit: true,
      warehouseId: '1',
    }
    const taken = useTakenList([carried], off)
    taken.refresh([roll('a')])
    taken.setitem(roll('b', { warehouseId: 2 }))
    taken.setitem(roll('c', { count: 0 }))
    // `b` lies in another warehouse and `c` has nothing available, so neither is added. The
    // carried roll keeps its part of 7, although 100 are free.
    expect(taken.handedBack()).toMatchObject([carried])
  })

  // No conversion is on. A line in the roll's own unit needs a coefficient of 1, while a line in
  // another unit keeps the carried one.
  it.each([
    ['米', 1],
    ['码', 0.9144],
  ])('in a line of %s hands a roll that was taken for yards back at %d', (unit, coefficient) => {
    const carried = { stockCountId: 'a', count: 100, outCount: 100, coefficient: 0.9144 }
    const taken = useTakenList([carried], off)
    taken.refresh([roll('a')], unit)
    expect(taken.handedBack()).toMatchObject([{ ...carried, coefficient }])
  })

  it.each(['setitem', 'changeswitchUnit'] as const)(
    'a roll that a line in yards took counts in metres again after %s without conversion',
    (command) => {
      const carried = { stockCountId: 'a', count: 109.3613, outCount: 100, coefficient: 0.9144 }
      const taken = useTakenList([carried], off)
      taken.refresh([roll('a')], '码')
      taken[command](roll('a'))
      // 109.3613 was the length in yards. With conversion off the line takes the roll's own 100,
      // and the coefficient has to follow.
      expect(taken.handedBack()).toMatchObject([{ count: 100, outCount: 100, coefficient: 1 }])
    },
  )

  it('lets go of its rolls only where a fixed warehouse lists others alone', () => {
    const taken = useTakenList([{ stockCountId: 'a', count: 7, warehouseId: 1 }], off)
    const groupIn = (warehouseId: number) => ({ warehouseId, rolls: [roll('b', { warehouseId })] })
    // Neither an empty list nor one that still includes warehouse 1 makes the rolls go; only a
    // list of warehouse 2 alone does.
    for (const groups of [[], [groupIn(2), groupIn(1)]]) taken.leaveFormerWarehouse(groups)
    expect(taken.handedBack()).toHaveLength(1)
    taken.leaveFormerWarehouse([groupIn(2)])
    expect(taken.handedBack()).toEqual([])
  })

  it('chooses in batches', () => {
    const group = [roll('a'), roll('b', { count: 0 }), roll('c'), roll('d')]
    const taken = useTakenList([], off)
    // A slash marks a part, so one string shows both the roll and how it is taken.
    const state = () =>
      taken.handedBack().map((one) => `${one.stockCountId}${one.isSplit ? '/' : ''}`)
    taken.setitem(group[2]!)
    taken.setitem(group[2]!)
    taken.setitems(group, 1)
    // `c` is already chosen and does not use up the 1, so `a` is added.
    expect(state()).toEqual(['c/', 'a'])
    taken.setitems(group, 'all')
    // Choosing all makes the part of `c` whole and adds `d`, but not `b`, which has nothing
    // available.
    expect([state(), taken.splitList.value]).toEqual([['c', 'a', 'd'], []])
    taken.setitems(group, 'none')
    expect(state()).toEqual([])
  })
})

it('splits into the rows that have a length', () => {
  // 100 in the line's unit times 0.9144 is 91.44 in the roll's.
  expect(typeSplit('switchCount', '100', by(0.9144), '米').count).toBe(91.44)
  expect(typeSplit('pieces', '2.6', off).pieces).toBe(3)
  const rows = [
    ['30', 2],
    ['40', ''],
    ['', 5],
  ].map(([count, pieces]) => ({ count, pieces, switchCount: '' }))
  // Empty pieces count as 1, and the row without a length is dropped despite its 5 pieces.
  expect(splitItems(rows)).toEqual([
    { count: 30, pieces: 2 },
    { count: 40, pieces: 1 },
  ])
})

it('merges neither locked rolls nor those that the line takes', () => {
  const group = [roll('a'), roll('b', { lockType: 1 }), roll('c'), roll('d')]
  const selection = useMergeSelection(({ stockCountId }) => stockCountId === 'c')
  // Only `d` gets in: `c` is taken and `b` is locked. The batch then adds `a` behind it, so the
  // result shows the order of choosing rather than that of the group.
  for (const index of [3, 2, 1]) selection.toggle(group[index]!)
  selection.chooseBatch(group, 'all')
  expect(selection.rolls.value.map(({ stockCountId }) => stockCountId)).toEqual(['d', 'a'])
})
