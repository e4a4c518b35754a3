import { expect, test } from 'vitest'
import { ref } from 'vue'
import type { Product } from '@/api/types/product'
import { pairAmounts } from './amounts'
import { blankPair, pairText, type PairLine } from './pair'
import { useUnitPair } from './useUnitPair'

const processed = { unitPrice: 10, unitWeight: 0.7, processUnitPrice: 1.5 }

test.each([
  [{ totalCount: 10, unitPrice: 2, auxiliaryCount: 3 }, { totalPrice: '60.00' }],
  [{ totalCount: 10, unitPrice: 2, auxiliaryCount: 0 }, { totalPrice: '20.00' }],
  [{ totalCount: 1, unitPrice: 1.005, auxiliaryCount: 3 }, { totalPrice: '3.03' }],
  [
    { ...processed, totalCount: 3 },
    { unitWeightCount: 3, processPrice: '4.50', totalPrice: '34.50' },
  ],
  [{ ...processed, totalCount: 100, unitWeight: 0.07 }, { unitWeightCount: 7 }],
  [
    { ...processed, totalCount: 0 },
    { unitWeightCount: '0', processPrice: '0' },
  ],
])('%j comes to %j', (line, amounts) => {
  expect(pairAmounts(line, 2)).toMatchObject(amounts)
})

test('the quantity goes to the side that counts in the unit of the line', () => {
  const line = ref<PairLine>({ cloth: blankPair() })
  const pair = useUnitPair(line)
  pair.changeTotalCount('12')
  line.value.unitName = '米'
  pair.takeProduct({ stockUnitId: 1, stockUnitName: '米', otherUnitName: '卷' } as Product)
  expect(pairText(line.value.cloth)).toBe('主数量：12米')

  pair.saveUnitConversion({ coefficient: 0.9144, digit: 2 })
  line.value.unitName = '卷'
  pair.changeTotalCount(2)
  line.value.unitName = '包'
  pair.followUnit({ typed: true })
  pair.changeTotalCount(9)
  expect(pairText(line.value.cloth)).toBe('主数量：10.97米； 副数量：2卷')

  line.value.unitName = '个'
  pair.takeProduct({ stockUnitId: 2, stockUnitName: '个', otherUnitName: '卷' } as Product)
  expect(pairText(line.value.cloth)).toBe('主数量：9个')
})

test('other goods in the same two units are booked only in the unit that they bring', () => {
  const product = { stockUnitId: 1, stockUnitName: '米', otherUnitName: '卷' } as Product
  const line = ref<PairLine>({ cloth: blankPair() })
  const pair = useUnitPair(line)
  const choose = () => {
    line.value.unitName = '米'
    pair.takeProduct(product)
    return pairText(line.value.cloth)
  }
  choose()
  line.value.unitName = '卷'
  pair.followUnit()
  pair.changeTotalCount(3)
  pair.saveUnitConversion({ coefficient: 100, digit: 2 })
  expect(pairText(line.value.cloth)).toBe('主数量：300米； 副数量：3卷')
  expect(choose()).toBe('主数量：3米')

  // Rolls that were typed beside the metres are still true of as many metres.
  line.value.cloth!.otherUnitNum = 2
  expect(choose()).toBe('主数量：3米； 副数量：2卷')
})

test('a quantity goes with its unit when that is corrected, a typed stock quantity stays', () => {
  const cloth = { ...blankPair(), unitName: '米', num: 5, otherUnitName: '卷' }
  const line = ref<PairLine>({ productId: 7, unitName: '米', totalCount: '5', cloth })
  const pair = useUnitPair(line)
  const booked = (unitName: string, count?: string) => {
    line.value.unitName = unitName
    pair.followUnit({ typed: false })
    if (count) pair.changeTotalCount(count)
    return [line.value.cloth?.num, line.value.cloth?.otherUnitNum]
  }
  expect(booked('卷')).toEqual(['', '5'])
  // Passed through on the way to bundles.
  expect(booked('捆', '50')).toEqual([5, ''])
  expect(booked('卷')).toEqual(['', '50'])
  expect(booked('捆')).toEqual([5, ''])
  expect(booked('卷', '5')).toEqual(['', '5'])
  expect(booked('捆', '50')).toEqual(['', '5'])
  expect(booked('米', '60')).toEqual(['60', ''])
  expect(booked('捆', '50')).toEqual(['60', ''])
  expect(booked('米')).toEqual(['50', ''])
  line.value.cloth!.num = '48'
  expect(booked('卷')).toEqual(['48', '50'])
  // The quantity is corrected first, then its unit.
  expect(booked('米', '300')).toEqual(['300', ''])
  line.value.cloth!.otherUnitNum = 3
  pair.changeTotalCount('5')
  expect(booked('卷')).toEqual(['', '5'])
  // Converted bundles alone say what is booked.
  expect(booked('卷', '6')).toEqual(['', '6'])
  expect(booked('捆', '500')).toEqual(['', '6'])
  pair.saveUnitConversion({ coefficient: 0.9144, digit: 2 })
  expect(booked('捆')).toEqual([457.2, ''])
})

test('a stock quantity that the page does not show never tells of another unit', () => {
  const cloth = { ...blankPair(), unitName: '米', num: 300, otherUnitName: '卷', otherUnitNum: 0 }
  const line = ref<PairLine>({ productId: 7, unitName: '米', totalCount: 300, cloth })
  const pair = useUnitPair(line, { stockless: true })
  line.value.unitName = '捆'
  pair.followUnit()
  pair.changeTotalCount(500)
  expect(pairText(line.value.cloth)).toBe('主数量：0米')
})

test.each([
  ['米', { num: 200, otherUnitNum: 0 }, '卷', ['', 3]],
  ['卷', { num: '0', otherUnitNum: 200 }, '米', [3, '']],
  ['捆', { num: 200, otherUnitNum: 0 }, '卷', ['', 3]],
])(
  'a stored line in %s with %j is booked only in %s after its unit',
  (before, stock, now, booked) => {
    const cloth = { ...blankPair(), unitName: '米', otherUnitName: '卷', ...stock }
    const line = ref<PairLine>({ productId: 7, unitName: before, totalCount: 200, cloth })
    const pair = useUnitPair(line)
    line.value.unitName = now
    pair.followUnit()
    pair.changeTotalCount(3)
    expect([line.value.cloth?.num, line.value.cloth?.otherUnitNum]).toEqual(booked)
  },
)

test('a converted quantity follows the one that it was worked out from', () => {
  const cloth = { ...blankPair(), unitName: '米', otherUnitName: '卷' }
  const line = ref<PairLine>({ productId: 7, unitName: '码', totalCount: '100', cloth })
  const pair = useUnitPair(line)
  const bookedFor = (count: string, unitName = line.value.unitName) => {
    if (unitName !== line.value.unitName) {
      line.value.unitName = unitName
      pair.followUnit()
    }
    pair.changeTotalCount(count)
    return [line.value.cloth?.num, line.value.cloth?.otherUnitNum]
  }
  pair.saveUnitConversion({ coefficient: 0.9144, digit: 2 })
  expect(bookedFor('')).toEqual(['', ''])
  expect(bookedFor('500')).toEqual([457.2, ''])
  expect(bookedFor('500', '米')).toEqual(['500', ''])
  expect(bookedFor('3', '卷')).toEqual(['', '3'])
  pair.saveUnitConversion({ coefficient: 50, digit: 0 })
  expect(bookedFor('4')).toEqual([200, '4'])
  // The line is opened again.
  const reopened = ref<PairLine>({ ...line.value, cloth: { ...line.value.cloth } })
  const stored = useUnitPair(reopened)
  stored.changeTotalCount('6')
  expect(reopened.value.cloth?.num).toBe(300)
  // Sold by the metre instead, as many metres are still as many rolls.
  reopened.value.unitName = '米'
  stored.followUnit()
  const rollsOf = (metres: string) => {
    stored.changeTotalCount(metres)
    return reopened.value.cloth?.otherUnitNum
  }
  expect(['30', '300', '3000', '300'].map(rollsOf)).toEqual(['', '6', '', '6'])
  // Other goods have rolls of their own length, and theirs was typed.
  const others = ref<PairLine>({ ...line.value, productId: 8, cloth: { ...line.value.cloth } })
  useUnitPair(others).changeTotalCount('6')
  expect(others.value.cloth?.num).toBe(200)

  line.value.cloth!.num = '190'
  expect(bookedFor('5')).toEqual(['190', '5'])
  // The next line, or one of other goods, starts without a coefficient.
  line.value = { ...line.value, cloth: { ...cloth, num: '' } }
  expect(bookedFor('6')).toEqual(['', '6'])
})

test('yards leave stock in metres', () => {
  const cloth = { ...blankPair(), unitName: '米', otherUnitName: '卷' }
  const line = ref<PairLine>({ productId: 7, unitName: '米', cloth })
  const pair = useUnitPair(line)
  const booked = (unitName: string, count: string) => {
    line.value.unitName = unitName
    pair.followUnit()
    pair.changeTotalCount(count)
    return line.value.cloth?.num
  }
  expect(booked('码', '500')).toBe(457.2)
  expect(booked('米', '500')).toBe('500')
  expect(booked('码', '400')).toBe(365.76)
  line.value.cloth!.num = '366'
  expect(booked('码', '401')).toBe('366')

  // On a slow line they are entered before the product is known.
  line.value = { productId: 8, cloth: blankPair() }
  booked('码', '500')
  pair.takeProduct({ stockUnitName: '米', otherUnitName: '卷' } as Product)
  expect(line.value.cloth?.num).toBe(457.2)
})

test.each([
  ['码', 240, '米', '219.46', false, 91.44],
  ['码', 240, '米', 219, false, 91],
  ['米', 50, '码', 54.68, false, 109.36],
  ['码', 240, '米', 220, false, 220],
  ['码', 240, '米', 0, false, 91.44],
  ['箱', 3, '个', 36, false, 36],
  ['箱', 3, '个', 36, true, 1200],
])('stored %s (%d) in %s (%s), hidden: %s, come to %d for 100', (...row) => {
  const [unitName, totalCount, stockUnit, num, stockless, booked] = row
  const cloth = { ...blankPair(), unitName: stockUnit, num, otherUnitName: '卷' }
  const line = ref<PairLine>({ productId: 7, unitName, totalCount, cloth })
  const pair = useUnitPair(line, { stockless })
  for (const count of ['', '100']) pair.changeTotalCount(count)
  expect(line.value.cloth).toMatchObject({ num: booked, otherUnitNum: '' })
})

test('part of an order comes back in both its units', () => {
  const cloth = { unitName: '条', num: 2000, otherUnitName: '包', otherUnitNum: 20 }
  const ordered = { productId: 7, unitName: '条', totalCount: 2000, cloth }
  const line = ref<PairLine>({ ...ordered, ordered, cloth: { ...cloth } })
  const pair = useUnitPair(line)
  const booked = (count: string, unitName = line.value.unitName) => {
    if (unitName !== line.value.unitName) {
      line.value.unitName = unitName
      pair.followUnit()
    }
    pair.changeTotalCount(count)
    return [line.value.cloth?.num, line.value.cloth?.otherUnitNum]
  }
  expect(booked('500')).toEqual(['500', 5])
  expect(booked('')).toEqual(['', ''])
  expect(booked('5', '包')).toEqual([500, '5'])
  expect(booked('300', '条')).toEqual(['300', 3])
  // One pack was opened.
  line.value.cloth!.otherUnitNum = '4'
  expect(booked('350')).toEqual(['350', '4'])

  const rolls = { unitName: '米', num: 219.46, otherUnitName: '卷', otherUnitNum: 3 }
  const yards = { productId: 7, unitName: '码', totalCount: 240, cloth: rolls }
  const returned = ref<PairLine>({ ...yards, ordered: yards, cloth: { ...rolls } })
  useUnitPair(returned).changeTotalCount('80')
  expect(returned.value.cloth).toMatchObject({ num: 73.15, otherUnitNum: 1 })

  const metres = { ...yards, unitName: '米', totalCount: 219.46 }
  returned.value = { ...metres, ordered: metres, cloth: { ...rolls } }
  const corrected = useUnitPair(returned)
  returned.value.unitName = '码'
  corrected.followUnit()
  corrected.changeTotalCount('80')
  expect(returned.value.cloth).toMatchObject({ num: 73.15, otherUnitNum: 1 })
})

test('metres on a typed number of rolls stay booked when the line is sold by the roll', () => {
  const cloth = { ...blankPair(), unitName: '米', num: 100, otherUnitName: '卷', otherUnitNum: 2 }
  const line = ref<PairLine>({ unitName: '米', totalCount: 100, cloth })
  const pair = useUnitPair(line)
  line.value.unitName = '卷'
  pair.followUnit({ typed: false })
  pair.changeTotalCount(1)
  expect(pairText(line.value.cloth)).toBe('主数量：0米； 副数量：1卷')
  pair.changeTotalCount(2)
  expect(pairText(line.value.cloth)).toBe('主数量：100米； 副数量：2卷')
})

test('goods that the catalogue lacks are booked in the corrected unit of the line', () => {
  const line = ref<PairLine>({ cloth: blankPair() })
  const pair = useUnitPair(line)
  const bookedIn = (unitName: string, unitId = '') => {
    Object.assign(line.value, { unitName, unitId })
    pair.followUnit({ typed: !unitId })
    pair.changeTotalCount(unitName.length + Number(unitId))
    return [line.value.cloth?.unitId, pairText(line.value.cloth)]
  }
  expect(bookedIn('各')).toEqual(['', '主数量：1各'])
  expect(bookedIn('合')).toEqual(['', '主数量：1合'])
  expect(bookedIn('个', '2')).toEqual(['2', '主数量：3个'])
  // A stock quantity of its own stays.
  line.value.cloth!.num = 60
  expect(bookedIn('箱', '3')).toEqual(['2', '主数量：60个'])
})

test('goods that are typed over leave nothing in their own units', () => {
  const line = ref<PairLine>({ productId: 7, unitId: 1, unitName: '米', cloth: blankPair() })
  const pair = useUnitPair(line)
  pair.takeProduct({ stockUnitId: 1, stockUnitName: '米', otherUnitName: '卷' } as Product)
  pair.changeTotalCount(7)
  line.value.productId = ''
  expect(line.value.cloth).toEqual({ ...blankPair(), unitName: '米', num: 7 })

  Object.assign(line.value, { unitId: '', unitName: '捆' })
  pair.followUnit({ typed: true })
  pair.changeTotalCount(3)
  expect(pairText(line.value.cloth)).toBe('主数量：3捆')
})
