/*
 * Runs `select` over three fixed rows and compares the ids it returns, order included.
 */
import { expect, test } from 'vitest'
import { select } from './query.ts'

// prettier-ignore
const rows = [
  { id: 1, name: '府绸', status: 1, price: 9, createTime: '2025-03-01 08:00:00', items: [{ skuId: '71' }] },
  { id: 2, name: '雪纺', status: 2, price: 10, createTime: '2025-03-02 23:30:00', items: [{ skuId: '7' }] },
  { id: 3, name: '弹力府绸', status: 1, price: 2, createTime: '2025-03-03 00:00:00', items: [] },
]

// Blank values, a `skuId` of 0 and fields that no row has filter nothing; `skuIds` of 7 finds '7'
// but not '71'.
test.each([
  [{ keyword: '府绸' }, [1, 3]],
  [{ status: '1', name: '弹' }, [3]],
  [{ status: '', skuId: 0, unknown: 5 }, [1, 2, 3]],
  [{ skuIds: [7] }, [2]],
  [{ startTime: '2025-03-02', endTime: '2025-03-02' }, [2]],
  [{ orderBy: [{ field: 'price', rule: '2' }] }, [2, 1, 3]],
])('%j selects %j', (query, ids) => {
  expect(select(rows, query).map(({ id }) => id)).toEqual(ids)
})
