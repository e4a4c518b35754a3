/*
 * Tests which procedure line and employee share a picking is booked on, and how returned and
 * approved quantities are filled in. One order serves the first two tables; its lines cover a
 * repeated code, an empty employee list, a missing list and a missing code.
 */
import { expect, test } from 'vitest'
import { approvalEntries, pickingLinks, shareOf, withReturn } from './rules'

const worker = (id: number, employeeId: number) => ({ id, employeeId, employeeName: '冯德胜' })
const order = {
  procedureItems: [
    { id: 1, procedureCode: 'A', employees: [worker(11, 7)] },
    { id: 2, procedureCode: 'A', employees: [worker(12, 8), worker(13, 7)] },
    { id: 3, procedureCode: 'B', employees: [] },
    { id: 4, procedureCode: 'C' },
    { id: 5, employees: [] },
  ],
}

test.each([
  ['A', { orderProcedureId: 2, procedureEmployeeId: 12, employeeId: 8, employeeName: '冯德胜' }],
  ['B', { orderProcedureId: 3 }],
  ['C', { orderProcedureId: 4, procedureEmployeeId: 0, employeeId: '', employeeName: '' }],
  ['D', {}],
  ['', { orderProcedureId: 5 }],
])('a picking at procedure %s is booked on %j', (code, links) => {
  expect(pickingLinks(order, code)).toEqual(links)
})

test.each([
  ['their share in the procedure that is picked for', '2', '7', 13],
  ['their first in another procedure of the order', 3, 7, 11],
  ['none when they have no share in the order', 2, 9, 0],
])('a chosen employee takes %s', (_, orderProcedureId, employeeId, share) => {
  expect(shareOf(order, orderProcedureId, employeeId)).toBe(share)
})

test.each([
  [0.1, '0.2', 0.3],
  [2, '', 2],
  [undefined, '4', 4],
  [5, '-2', 3],
])('%s returned and %j more is sent as %d', (returnCount, thisReturnCount, total) => {
  expect(withReturn({ returnCount, thisReturnCount }).returnCount).toBe(total)
})

// '0.00' counts as zero, so the submitted 10 is taken. The rework of 33 is not subtracted from the
// start.
test.each([
  [{ finishCount: 10, approveCount: '0.00' }, 10],
  [{ finishCount: 10, approveCount: 6 }, 6],
  [{ finishCount: 0 }, ''],
  [{ finishCount: 33, approveCount: 0, reworkCount: 33 }, 33],
])('the approver of %j starts from %j', (record, approveCount) => {
  expect(approvalEntries({ ...record, lossCount: 0 })).toMatchObject({
    approveCount,
    lossCount: '',
  })
})
