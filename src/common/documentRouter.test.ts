/*
 * Checks which page opens for a document, by edition and by whether a task or a message asks.
 */
import { expect, test } from 'vitest'
import { routedPage } from './documentRouter'
import { editionOf } from './edition'

// Codes come as numbers or text: '12' becomes 12 and gives bh, while 3 matches no listed code and
// falls to zd.
test.each([
  ['1', '/sub-order/pages/sub/preOrderDetail'],
  [2, '/sub-order/pages/sub/preOrderDetail'],
  [11, '/sub-order/pages/sub/xbPreOrderDetail'],
  ['12', '/sub-order/pages/sub/bhPreOrderDetail'],
  [3, '/sub-order/pages/sub/zdPreOrderDetail'],
  ['', '/sub-order/pages/sub/zdPreOrderDetail'],
])('industry %j opens a pre-order at %s', (industry, page) => {
  expect(routedPage('approval', 'salePreOrder', editionOf(industry))).toBe(page)
})

// 'constructor' is a name every object inherits, so it must find no page; 'inventorySupervisor'
// shows that the bh page is picked.
test.each([
  ['saleComplaintOrder', '/sub-order/pages/sub/saleComplaint', undefined],
  ['TODO_TASK', undefined, '/sub-workbench/pages/sub/todoDetail'],
  ['inventorySupervisor', undefined, '/sub-stockenter/pages/bh/stockTakingDetail'],
  ['removeCustomerStock', undefined, undefined],
  ['constructor', undefined, undefined],
])('%s leads a task to %s and a message to %s', (key, fromTask, fromMessage) => {
  expect(routedPage('approval', key, 'bh')).toBe(fromTask)
  expect(routedPage('message', key, 'bh')).toBe(fromMessage)
})
