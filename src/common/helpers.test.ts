import { expect, it } from 'vitest'
import { showModal } from '@/platform/dialogs'
import { modals } from '@/platform/dialogs/state'
import { useWriteGuard, wait } from './async'
import { add, divide, floor, formatMoney, multiply, round, toFixed } from './decimal'
import { base64ToFile, deBase64, emoji, enBase64 } from './getrsa'
import { convenienceBatch, forEachList, groupMerge } from './operationUtils'
import { formatTime, toPlus } from './util'

it('reckons in decimals', () => {
  expect([add(0.1, '0.2', '', null, 'abc'), multiply('1.1', 1.1), divide(1, 0)]).toEqual([
    0.3, 1.21, 0,
  ])
  expect([round(1.005, 2), round(-2.5, 0), round(-0.001, 2)]).toEqual([1.01, -3, 0])
  expect([floor(1.99999, 4), floor(-1.00001, 4)]).toEqual([1.9999, -1.0001])
  expect([toFixed('8.345', 2), toFixed(-0.001, 2), toFixed('5.', 1)]).toEqual([
    '8.35',
    '0.00',
    '5.0',
  ])
  expect([-1234567.5, 12.3456, ''].map((value) => formatMoney(value))).toEqual([
    '-1,234,567.50',
    '12.3456',
    '0.00',
  ])
})

it('writes dates and sizes', () => {
  const moment = '2024-01-05 09:03:07'
  expect([formatTime(moment), formatTime(moment, 2), formatTime('soon')]).toEqual([
    moment,
    '2024-01-05 09:03',
    '',
  ])
  expect([-3.5, '7', '-7', undefined, ''].map(toPlus)).toEqual([3.5, '7', 7, undefined, ''])
})

it('converts Base64 and strips pictographs', () => {
  expect([deBase64(enBase64('DH|配货1')), deBase64('$$')]).toEqual(['DH|配货1', ''])
  expect(base64ToFile('data:image/png;base64,AAEC', 'a')).toMatchObject({ name: 'a.png', size: 3 })
  expect('备注 #1@A\u{1F600}\uFE0F'.replace(emoji(), '')).toBe('备注1A')
})

it('gathers equal rolls and spreads them again', () => {
  const batches = convenienceBatch([{ count: 5 }, { count: 7 }, { count: 5 }, { count: '' }])
  expect(batches.map(({ count, count2 }) => [count, count2])).toEqual([
    [5, 2],
    [7, 1],
    ['', ''],
  ])
  expect(groupMerge(batches, 'list').map(({ count }) => count)).toEqual([5, 5, 7, ''])
})

it.each([
  [undefined, 'abcd'],
  ['break', 'abd'],
  ['return', 'ab'],
] as const)('walks a tree whose visitor says %s at the second entry', (order, visited) => {
  const tree = [{ name: 'a', subList: [{ name: 'b', subList: [{ name: 'c' }] }] }, { name: 'd' }]
  let names = ''
  forEachList(tree, ({ name }) => {
    names += name
    return name === 'b' ? order : undefined
  })
  expect(names).toBe(visited)
})

it('does not call a write busy while it only asks, but lets no other begin', async () => {
  const { busy, guard } = useWriteGuard()
  const remove = guard(async () => (await showModal({})) && wait(0))
  const removing = Promise.all([remove(), remove()])
  expect([busy.value, modals.length]).toEqual([false, 1])
  modals[0]!.settle('')
  expect(busy.value).toBe(true)
  await removing
  expect(busy.value).toBe(false)
})
