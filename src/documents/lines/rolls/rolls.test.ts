/*
 * Checks the roll rules with small literal rolls, mostly by calling the pure functions and
 * comparing whole results. Folding is tested together with unfolding, since what matters is that
 * stock rolls survive the round trip. Only the totals test builds a sheet, to compare its tally
 * with the rolls it hands back. The last tests cover unit conversion, cost and what leaves stock.
 */
import { describe, expect, it } from 'vitest'
import { ref } from 'vue'
import type { ClothRoll } from '@/api/types/document'
import { sumBy, toNumber } from '@/common/decimal'
import { foldByRemark, foldRolls, unfoldRolls } from './grouping'
import { addReadings, adjustRoll, convertEnteredRoll, convertRoll, numbersIn } from './rewrite'
import { takenRolls, useTakenLength } from './takenRolls'
import { averageCost, filledTotals, metreYardTotals } from './totals'
import { useRollSheet } from './useRollSheet'

const stock = (count: number, id: string): ClothRoll => ({ count, stockCountId: id, stockId: 's' })

describe('batch input', () => {
  // Three rolls of 10 fold into one entry, whether the length is a number or text. Unfolding puts
  // the stock rolls first and the typed one after them, without the record `id` or the empty
  // `idList`.
  it('gives each stock roll its id back, and none to the typed one', () => {
    const entries = foldRolls<ClothRoll>([
      { ...stock(10, 'a'), id: 7 },
      { count: '10' },
      { ...stock(10, 'b'), idList: [] },
      { count: 12 },
    ])
    expect(entries.map((entry) => entry.orderPieces)).toEqual([3, 1])
    expect(unfoldRolls(entries)).toEqual([
      stock(10, 'a'),
      stock(10, 'b'),
      { count: 10 },
      { count: 12 },
    ])
  })

  it('gives each stock roll its own fields back, also after the length was edited', () => {
    const part = { ...stock(10, 'a'), batch: 'P1', outCount: 9.14, isSplit: 1, coefficient: 0.9144 }
    const whole = { ...stock(10, 'b'), batch: 'P2', outCount: 10, remark: '破洞' }
    const rolls: ClothRoll[] = [part, whole, { count: 10 }]
    const [entry] = foldRolls(rolls)
    // An edit of the entry must reach all three rolls, while `batch`, `outCount` and the remark
    // stay each roll's own.
    for (const edited of [{ vat: 'A' }, { count: '8' }])
      expect(unfoldRolls([{ ...entry, ...edited }])).toEqual(
        rolls.map((roll) => ({ ...roll, ...edited })),
      )
    // The typed roll comes first here, yet the stock roll must still be the first one handed back.
    expect(unfoldRolls(foldRolls<ClothRoll>([{ count: 10 }, part]))[0]).toEqual(part)
  })

  it('keeps rolls with remarks of their own apart', () => {
    // A stock roll whose `initCount` equals its count has no remark of its own, so it joins the
    // plain rolls and the entry shows none.
    const whole = { ...stock(10, 'a'), initCount: 10, outCount: 10 }
    const rolls = [{ count: 10, initCount: '破洞' }, { count: 10 }, whole, { count: 10 }]
    const entries = foldByRemark<ClothRoll>(rolls)
    expect(entries.map(({ initCount, orderPieces }) => [initCount, orderPieces])).toEqual([
      ['破洞', 1],
      [undefined, 3],
    ])
    // A second one is typed, and the entry stays one when it is folded again.
    expect(foldByRemark(unfoldRolls([{ ...whole, orderPieces: 2 }]))).toHaveLength(1)
  })

  // The stored 3 pieces and one more '10' make 4. '10.0' has the same value but is another text,
  // so it stays apart.
  it('keeps the pieces of a stored roll, and texts apart that were typed differently', () => {
    const entries = foldRolls([{ count: '10', orderPieces: 3 }, { count: '10' }, { count: '10.0' }])
    expect(entries.map((entry) => entry.orderPieces)).toEqual([4, 1])
  })
})

describe('rewriting', () => {
  // 10 becomes 10.5 and then 11. The second pass finds `initCount` already filled and leaves it at
  // 10. An empty roll comes back without an `initCount`.
  it('notes the count before the first adjustment only', () => {
    const add = { type: '1', coefficient: '0.5', digit: 1 } as const
    expect(adjustRoll(adjustRoll({ count: 10 } as ClothRoll, add), add)).toEqual({
      count: 11,
      initCount: 10,
    })
    expect(adjustRoll({ count: '' }, add)).toEqual({ count: '' })
  })

  // 10 × 1.0936 is 10.936, rounded to 10.94. A remark that is not a number passes through
  // unchanged.
  it.each([
    ['10', 10.94],
    ['有瑕疵', '有瑕疵'],
    ['', ''],
  ])('converts the remark %j to %j', (initCount, converted) => {
    expect(convertRoll({ count: 10, initCount }, { coefficient: 1.0936, digit: 2 })).toEqual({
      count: 10.94,
      initCount: converted,
    })
  })

  // -2 × 1.0936 is -2.1872, so -2.19. Only rolls of exactly 0 are skipped.
  it('converts what is taken off as well', () => {
    for (const convert of [convertRoll, convertEnteredRoll])
      expect(convert({ count: '-2' }, { coefficient: 1.0936, digit: 2 }).count).toBe(-2.19)
  })

  it('adds a reading to an equal typed roll of any dye lot, never to one from stock', () => {
    const rolls: ClothRoll[] = [stock(25.5, 'a'), { count: '' }, { count: '30', vat: 'B' }]
    // Leaves 25.5 and 30. The first equals only a stock roll and so gets an entry of its own; the
    // second matches the text '30' by value and raises its missing piece count from 1 to 2.
    const lengths = numbersIn([25.5, '30', 'abc', '', null])
    expect(addReadings(rolls, lengths, { batchInput: true, blank: () => ({ vat: '' }) })).toEqual([
      stock(25.5, 'a'),
      { count: '30', vat: 'B', orderPieces: 2 },
      { count: 25.5, vat: '', orderPieces: 1 },
    ])
  })
})

// The last two figures are for one piece of each roll: first the rolls above 0 alone, then with
// the negative ones taken off. Every roll is loaded with 3 pieces, so 10 and 8 become 30 and 24.
it.each([
  [['10', '-2'], 10, 8],
  [['-2'], 0, -2],
  [['2.5', '', '0', '-0.5'], 2.5, 2],
])('the total of %j is that of the rolls handed back', (counts, filled, counted) => {
  // Adds counts without looking at pieces, so it matches the tally only if each piece is handed
  // back as its own record.
  const sum = (rolls: ClothRoll[]) => sumBy(rolls, ({ count }) => count)
  for (const keepsNegative of [false, true]) {
    const batch = ref(true)
    const sheet = useRollSheet({ batchInput: () => batch.value, keepsNegative })
    sheet.load(counts.map((count) => ({ count, orderPieces: 3 })))
    const tally = sheet.tally.value
    const total = keepsNegative ? toNumber(tally.sum) : filledTotals(tally, 2).totalCount
    expect(total).toBe(3 * (keepsNegative ? counted : filled))
    expect(sum(sheet.filledRolls())).toBe(total)

    // Switching the ref does not touch the rows; `refold` has to split the entries. The total must
    // survive that, also in `vatList`, whose empty rolls add nothing.
    batch.value = false
    sheet.refold(false)
    expect(sum(sheet.filledRolls())).toBe(total)
    expect(sum(sheet.vatList().flatMap(({ list }) => list))).toBe(total)
  }
})

// The figures are metres, yards and the priced total, in the key order of the returned object.
// 'MI' is not among the metre names, so nothing is converted.
it.each([
  ['Mi', true, [100, 109.36, 109.36]],
  ['MI', true, [100, 100, 100]],
  ['yard', true, [91.44, 100, 91.44]],
  ['米', false, [100, 109.36, 100]],
])('100 %s, priced converted: %s', (unitName, priceConverted, figures) => {
  expect(Object.values(metreYardTotals(100, { unitName, priceConverted, places: 2 }))).toEqual(
    figures,
  )
})

// 55 × 10 is 550, and 55 / 1.1 is 50 line units, so 11 each. The roll without a price counts in
// neither sum. At a rate of 8, a cost of 10 becomes 1.25.
it.each([
  [[{ outCount: 55, coefficient: 1.1, unitPrice: 10 }, { outCount: 9 }], '', 11],
  [[{ outCount: 50, unitPrice: 10 }], 8, 1.25],
  [[{ outCount: 0, unitPrice: 10 }], 1, undefined],
  [[{ outCount: 50 }], 1, undefined],
])('the cost of %j at the rate %j is %j', (rolls, rate, cost) => {
  expect(averageCost(rolls, rate)).toBe(cost)
})

it('sums what the other lines take of each stock roll', () => {
  const part = { stockCountId: 'a', count: 1.00006, outCount: 2 }
  const lines = [
    { skuId: 1, cloth: [part, { count: 5 }] },
    { skuId: '1', cloth: [part] },
    { skuId: 2, cloth: [part] },
  ]
  // The SKU matches as number or text, and the roll without a stock id is left out. 1.00006 twice
  // is 2.00012, cut to 2.0001.
  expect(takenRolls(lines, 1)).toMatchObject([{ stockCountId: 'a', count: 2.0001, outCount: 4 }])
  // Summing must work on copies, or the line's own roll would grow to 4.
  expect(part.outCount).toBe(2)
})

// A roll is split when less than its `initCount` leaves stock, or when it was already cut: 45 of
// 40 stays split. Without an `initCount` there is nothing to fall short of.
it.each([
  // 105 yards are 96.012 metres of a roll of 100.
  [{ initCount: 100, count: '105', coefficient: 0.9144 }, 96.012, true],
  [{ initCount: 100, count: '92', coefficient: 1.0936 }, 100.6112, false],
  [{ initCount: 100, count: '100' }, 100, false],
  [{ initCount: 40, count: '45', isSplit: true }, 45, true],
  [{ count: '12' }, 12, false],
])('a typed length of %j is split by what leaves stock', (roll, outCount, isSplit) => {
  // A new memory for each case: these rolls have no `stockCountId`, so those with the same
  // `initCount` would count as one roll.
  const followCount = useTakenLength()
  expect(followCount(roll)).toEqual({ outCount, isSplit })
})

it('makes a whole roll whole again that was typed shorter', () => {
  // Both calls must share this function. It remembers from the first that the roll was not cut; a
  // new one would take the `isSplit` set by typing 6 for an earlier cut and keep 60 split.
  const followCount = useTakenLength()
  const roll = { stockCountId: 'a', initCount: 60, count: '6', isSplit: false }
  const shorter = { ...roll, ...followCount(roll) }
  expect(shorter.isSplit).toBe(true)
  expect(followCount({ ...shorter, count: '60' })).toEqual({ outCount: 60, isSplit: false })
})
