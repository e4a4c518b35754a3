/*
 * Loads dictionaries through a fake server that refuses one of them, and checks what reaches
 * `$staticVar`.
 */
import { expect, it } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { $staticVar, pageRemoteData } from './staticVariable'

it('stores the lists that arrive, with short ids as numbers, and passes over the rest', async () => {
  const rows = [{ id: '12' }, { id: '1234567890123456789' }, { code: '5' }]
  const requests = fakeServer(({ path }) =>
    path === '/store/list' ? { code: 1 } : ok({ data: rows }),
  )

  const arrived = await pageRemoteData([
    'storeList',
    '',
    { name: 'warehouseList', part: { status: 3 } },
  ])

  expect(Object.keys(arrived)).toEqual(['warehouseList'])
  // The third row has no id, so its code '5' becomes one.
  expect($staticVar.warehouseList.map(({ id }) => id)).toEqual([12, '1234567890123456789', 5])
  // `part` is spread last, so its status 3 replaces the default 1.
  expect(requests[1]?.data).toMatchObject({ pageSize: 1000, pid: 0, status: 3 })
})
