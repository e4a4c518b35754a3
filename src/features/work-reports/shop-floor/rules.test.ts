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
  expect(pickingLinks(order, { procedureCode: code })).toEqual(links)
})

test('a procedure that an order has twice is booked on the one that was tapped', () => {
  const links = pickingLinks(order, { id: '1', procedureCode: 'A' })
  expect(links).toMatchObject({ orderProcedureId: 1, procedureEmployeeId: 11 })
})

test('a chosen employee takes their share in the procedure that is picked for', () => {
  expect([shareOf(order, '2', '7'), shareOf(order, 2, 9), shareOf(order, 4, 7)]).toEqual([13, 0, 0])
})

test.each([
  [0.1, '0.2', 0.3],
  [2, '', 2],
  [undefined, '4', 4],
])('%s returned and %j more is sent as %d', (returnCount, thisReturnCount, total) => {
  expect(withReturn({ returnCount, thisReturnCount }).returnCount).toBe(total)
})

test.each([
  [{ finishCount: 10, approveCount: '0.00' }, 10],
  [{ finishCount: 10, approveCount: 6 }, 6],
  [{ finishCount: 0 }, ''],
  [{ finishCount: 33, approveCount: 0, reworkCount: 33 }, ''],
])('the approver of %j starts from %j', (record, approveCount) => {
  expect(approvalEntries({ ...record, lossCount: 0 })).toMatchObject({
    approveCount,
    lossCount: '',
  })
})
