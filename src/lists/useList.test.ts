/*
 * Drives `useList` with requests that the tests settle by hand, then checks the rows, the paging
 * status and the queries sent. `show` mounts a small app, because the first load hangs on a mount
 * hook, and hands back the list beside its recorded requests. `answer` settles one request and
 * lets the pager finish before the next assertion. Answering out of order is how the tests reach
 * superseded loads. The test of scrolling on after a row has left calls `usePager` directly
 * instead.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { createApp, h, ref, type Component } from 'vue'
import { wait } from '@/common/async'
import { RequestError, type ApiResponse, type ListQuery, type PageResult } from '@/common/request'
import { ok } from '@/common/testing'
import { raiseFlags } from '@/store/flags'
import { choiceMenu, dateMenu } from './filter/menus'
import ListRows from './ListRows.vue'
import { customerField } from './screen/fields'
import { useList, type List, type ListOptions } from './useList'
import { usePager } from './usePager'

type Row = { id: number; number?: string; status?: number }
type Data = PageResult<Row> | Row[]

const ids = (from: number, count: number) =>
  Array.from({ length: count }, (_, at) => ({ id: from + at }))

function deferred<T>() {
  let settle!: { resolve(value: T): void; reject(error: Error): void }
  // A promise runs its executor at once, so `settle` is already set when it is spread into the
  // result.
  const promise = new Promise<T>((resolve, reject) => (settle = { resolve, reject }))
  return { promise, ...settle }
}

/** A shown list whose requests are answered by hand, in any order. */
function show(options: Partial<ListOptions<Row, Data, { sum: number }>> = {}) {
  const requests: ({ query: ListQuery } & ReturnType<typeof deferred<ApiResponse<Data>>>)[] = []
  const renderRow = vi.fn(({ row }: { row: Row }) => h('p', row.id))
  let list!: List<Row, Data, { sum: number }>

  function load(query: ListQuery) {
    const pending = deferred<ApiResponse<Data>>()
    requests.push({ query, ...pending })
    return pending.promise
  }
  const app = createApp({
    setup() {
      // `load` comes last so that a test's options cannot replace the recording one, while
      // `pageSize` 2 is a default that they can override.
      list = useList({ pageSize: 2, ...options, load })
      return () => h(ListRows as unknown as Component, { list }, { default: renderRow })
    },
  })
  app.mount(document.createElement('div'))
  onTestFinished(() => app.unmount())

  // `at` counts requests from 0 in the order they were sent, and -1 is the latest. An `Error`
  // rejects the request instead of answering it.
  async function answer(at: number, data: Data | Error) {
    if (data instanceof Error) requests.at(at)?.reject(data)
    else requests.at(at)?.resolve({ code: 0, data })
    // The pager goes on in promise callbacks after the answer, so assertions have to wait for
    // them.
    await wait(0)
  }
  return { list, requests, answer, renderRow }
}

test('a superseded answer is dropped and no page is skipped', async () => {
  const { list, requests, answer } = show({ search: { placeholder: '' } })
  list.keyword.value = '新 '
  void list.reload()
  // Request 0 was sent by the mount and request 1 by the reload. With 2 of 3 rows in, the list
  // stays idle and can load more; the total may come as text.
  await answer(1, { data: ids(1, 2), total: '3' })
  await answer(0, { data: ids(90, 2), total: 50 })
  list.keyword.value = 'typed, not yet searched'
  void list.loadMore()
  // The call before has set the status to loading, so this one sends nothing. A second request for
  // page 2 would make the slice below too long.
  void list.loadMore()
  await answer(-1, { data: ids(3, 1), total: 3 })
  expect(requests.slice(2).map(({ query }) => query)).toMatchObject([{ pageNo: 2, keyword: '新' }])
  expect(list.rows).toEqual(ids(1, 3))
  expect(list.paging.status).toBe('finished')
})

test.each([
  [true, ids(3, 2)],
  [false, ids(1, 4)],
])(
  'a later answer that calls itself page 1, with pageFromAnswer %s',
  async (pageFromAnswer, rows) => {
    const { list, answer } = show({ pageFromAnswer })
    await answer(0, { data: ids(1, 2), total: 9, pageNo: 1 })
    void list.loadMore()
    // Page 2 was asked for. If the answer's own number counts, rows 3 and 4 replace the list;
    // otherwise they follow 1 and 2.
    await answer(1, { data: ids(3, 2), total: 9, pageNo: 1 })
    expect(list.rows).toEqual(rows)
  },
)

test.each<[string, Data, boolean]>([
  ['a full page of more', { data: ids(1, 2), total: 5 }, false],
  ['rows equal to the total', { data: ids(1, 2), total: 2 }, true],
  ['no rows', { data: [], total: 5 }, true],
  ['a plain list', ids(1, 2), true],
])('whether the list ends after %s', async (_, data, ends) => {
  const { list, answer } = show()
  await answer(0, data)
  expect(list.paging.status === 'finished').toBe(ends)
})

test('a deleted row does not come back with a reload from before its deletion', async () => {
  const { list, answer } = show()
  await answer(0, ids(1, 2))
  void list.reload({ quiet: true })
  // The quiet reload is still on its way, so the removal starts request 2, which supersedes
  // request 1.
  list.remove(list.rows[0]!)
  await answer(1, ids(1, 2))
  expect(list.rows).toEqual(ids(2, 1))
  await answer(2, ids(2, 1))
  expect(list.rows).toEqual(ids(2, 1))
})

test('after a row has left, scrolling on starts the list anew', async () => {
  const load = vi.fn(async (query: ListQuery) => {
    // Page 1 holds ids 2 and 3, page 2 holds 4 and 5, so the rows show which page was loaded last.
    const page: PageResult<Row> = { data: ids(Number(query.pageNo) * 2, 2), total: 9 }
    return { code: 0, data: page }
  })
  const pager = usePager({ query: () => ({ pageNo: 1 }), load })
  await pager.reload()
  await pager.loadMore()
  pager.remove(pager.rows.value[0]!)
  // The removal has set the next page back to 1, so this replaces the rows instead of appending
  // page 3.
  await pager.loadMore()
  expect(pager.rows.value).toEqual(ids(2, 2))

  // What is on its way may have been read before.
  void pager.loadMore()
  pager.rowLeft()
  await wait(0)
  expect(load.mock.calls.map(([{ pageNo }]) => pageNo)).toEqual([1, 2, 1, 2, 1])
  expect(pager.rows.value).toEqual(ids(2, 2))
})

test('a failure keeps the rows, and never appends a new filter’s page to the old one’s', async () => {
  const { list, requests, answer } = show()
  await answer(0, { data: ids(1, 2), total: 9 })
  void list.loadMore()
  await answer(-1, new RequestError('refused'))
  void list.retry()
  void list.reload()
  await answer(-1, new RequestError('refused'))
  // Does nothing, since `loadMore` acts only on an idle list and the reload has just failed. The
  // retry after it asks for page 1, not for page 2 of the old query.
  void list.loadMore()
  void list.retry()
  expect(list.rows).toEqual(ids(1, 2))
  expect(requests.map(({ query }) => query.pageNo)).toEqual([1, 2, 2, 1, 1])
})

test('totals catch up with a late configuration, and old ones never replace new ones', async () => {
  const wanted = ref(false)
  const slow = deferred<unknown>()
  const load = vi
    .fn()
    .mockReturnValueOnce(slow.promise)
    .mockResolvedValue(ok({ sum: 2 }))
  const { list, requests } = show({ totals: { load, when: () => wanted.value } })
  expect(load).not.toHaveBeenCalled()
  wanted.value = true
  // No wait is needed here, because the watcher on `when` runs synchronously. It uses the query of
  // the page already asked for.
  expect(load).toHaveBeenCalledExactlyOnceWith(requests[0]?.query)
  void list.reload()
  await wait(0)
  // The reload has taken a newer turn for the totals, so this late sum of 1 is dropped.
  slow.resolve(ok({ sum: 1 }))
  await wait(0)
  expect(list.totals).toEqual({ sum: 2 })
})

test.each([
  [undefined, { customerId: '' }],
  ['omit', {}],
  ['send', { customerId: '', type: '', startTime: '', endTime: '' }],
] as const)('the layers of a query with emptyFilters %s', (emptyFilters, blanks) => {
  const { requests } = show({
    emptyFilters,
    pageSize: false,
    screen: [customerField({ value: '5', value2: '甲' })],
    fields: { companyId: undefined, customerId: '' },
    menus: [dateMenu(), choiceMenu('类型', 'type', {})],
  })
  // The page's blank `customerId` overrides the popup's, and its undefined `companyId` keeps the
  // session's out. Strict equality also fails on a key that is present but undefined.
  expect(requests[0]?.query).toStrictEqual({ customerName: '甲', ...blanks })
})

test('a further page is drawn a few rows to a frame, and renders no row before it', async () => {
  const { list, answer, renderRow } = show({ pageSize: 20 })
  const drawnUpTo = (count: number) =>
    vi.waitFor(() => expect(renderRow).toHaveBeenCalledTimes(count), 10_000)
  await answer(-1, { data: ids(0, 20), total: 1000 })
  await drawnUpTo(20)
  for (const count of [40, 60]) {
    void list.loadMore()
    await answer(-1, { data: ids(count - 20, 20), total: 1000 })
    // Had the whole page been drawn in one go, the count would already be reached here.
    expect(renderRow.mock.calls.length).toBeLessThan(count)
    await drawnUpTo(count)
  }
  // Exactly 60 calls in row order mean that drawing a later page rendered no earlier row again.
  expect(renderRow.mock.calls.map(([{ row }]) => row)).toEqual(ids(0, 60))
})

test('the first load can be held back; a raised flag reloads', async () => {
  const ready = deferred<void>()
  const lists = [show({ flag: 'orderList', start: ready.promise }), show({ flag: 'orderList' })]
  const counts = () => wait(0).then(() => lists.map(({ requests }) => requests.length))
  // The second list has no `start`, so it loads on mount while the first still waits for `ready`.
  expect(await counts()).toEqual([0, 1])
  ready.resolve()
  expect(await counts()).toEqual([1, 1])
  raiseFlags('orderList')
  expect(await counts()).toEqual([2, 2])
})
