/*
 * Checks the arithmetic of reporting on a task: what is left, the cap on one entry, and when a
 * task counts as complete or may be finished. Quantities mix texts and numbers on purpose, because
 * a typed '0' and the number 0 give different answers.
 */
import { expect, test } from 'vitest'
import type { Numeric } from '@/common/values'
import { canFinish, completesTask, remainderOf, restFor, roomOf } from './rules'

const entries = (...quantities: Numeric[]) =>
  quantities.map((quantity) => ({ quantity, workHours: '' }))

test('an edited report gives its own quantity back, and an exceeded task has no room', () => {
  const task = { id: 1, taskQuantity: 100, completeQuantity: 80 }
  // 100 - 80 leaves 20, and the edited report's own 30 makes 50.
  expect(roomOf(task, { id: 2, quantity: '30' })).toBe(50)
  expect(roomOf({ ...task, completeQuantity: 130 })).toBe(0)
  expect(remainderOf(0, entries('5'))).toBe(-5)
})

test('the cap leaves a worker exactly what the others have not taken', () => {
  const rows = entries('0.1', '', '7')
  // Plain floating point would give 0.19999999999999998. The 7 is left out because restFor skips
  // its entry by identity, so the same object must be passed.
  expect(restFor(rows[2]!, 0.3, rows)).toBe(0.2)
})

// A single '0' passes as a non-empty text, but two rows need a total above 0.
test.each([
  [10, entries('10'), true],
  [10, entries('9.99'), false],
  [0, entries('0'), true],
  [0, entries(0), false],
  [0, entries('0', ''), false],
  [10, entries('6', 4), true],
])('with room for %d, %j completes the task: %s', (room, rows, completes) => {
  expect(completesTask(room, rows)).toBe(completes)
})

test.each([
  [{ state: 0, reportList: [] }, true],
  [{ state: 1, reportList: [{ id: 2, approvalStatus: 1 }] }, true],
  [{ state: 0, reportList: [{ id: 2, approvalStatus: 0 }] }, false],
  [{ state: 2, reportList: [] }, false],
  [{ state: 0 }, false],
])('a report can finish %j: %s', (task, can) => {
  expect(canFinish({ id: 1, ...task })).toBe(can)
})
