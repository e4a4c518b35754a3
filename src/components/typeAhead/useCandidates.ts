import { shallowReactive } from 'vue'
import { createTurns } from '@/common/async'
import { dataOf } from '@/common/request/answers'
import type { ApiResponse, ListQuery, PageResult } from '@/common/request/types'
import { session } from '@/common/session'

/** What a type-ahead shows, and how it asks for more. */
export interface Candidates<Row> {
  rows: Row[]
  /** Shown before `rows`: the product's own colours or specs. */
  own: Row[]
  status: 'idle' | 'loading' | 'ended' | 'failed'
  search(text: string): Promise<void>
  loadMore(): Promise<void>
}

export interface CandidateOptions<Row> {
  /** The field (or fields) of the query that carries the text. "name" unless given. */
  textField?: string | string[]
  /** 20 unless given. */
  pageSize?: number
  /** More fields of the query, read at each request. */
  query?: (pageNo: number) => ListQuery
  /** What the rows are of, where the query does not tell: those of another are withdrawn at once. */
  of?: () => unknown
  /** Fields of the first page alone, such as `pid: '0'`. It has no `pageNo` unless named here. */
  firstPage?: ListQuery
  /** Loaded together with each first page. */
  own?: (text: string) => Row[] | Promise<Row[]>
  /** While this is false nothing is asked for and nothing offered. */
  when?: () => unknown
}

type CandidateEntry<Row> = (
  query: ListQuery,
) => Promise<ApiResponse<PageResult<Row> | Row[]> | undefined>

/** Candidates that page through a list entry of the server. */
export function useCandidates<Row>(
  entry: CandidateEntry<Row>,
  options: CandidateOptions<Row> = {},
) {
  const { textField = 'name', pageSize = 20 } = options
  const turns = createTurns()
  let searched = ''
  let loadedPages = 0
  let context: string | undefined

  async function fetchPage(pageNo: number) {
    const data = await dataOf(
      entry({
        companyId: session.companyId,
        pageSize,
        ...Object.fromEntries([textField].flat().map((field) => [field, searched])),
        ...(pageNo === 1 ? options.firstPage : { pageNo }),
        ...options.query?.(pageNo),
      }),
    )
    if (Array.isArray(data)) return { rows: data, ended: true }
    const rows = data?.data ?? []
    return { rows, ended: rows.length === 0 || Number(data.total) < pageSize * pageNo }
  }

  async function load(pageNo: number) {
    const isLatest = turns.take()
    const isFirst = pageNo === 1
    candidates.status = 'loading'
    try {
      const [page, own] = await Promise.all([
        fetchPage(pageNo),
        isFirst ? options.own?.(searched) : candidates.own,
      ])
      if (!isLatest()) return
      loadedPages = pageNo
      candidates.own = own ?? []
      candidates.rows = isFirst ? page.rows : [...candidates.rows, ...page.rows]
      candidates.status = page.ended ? 'ended' : 'idle'
    } catch (error) {
      // Rows of an earlier text must not pass for this one's.
      if (isLatest()) {
        if (isFirst) empty()
        candidates.status = 'failed'
      }
      throw error
    }
  }

  function empty() {
    turns.cancel()
    Object.assign(candidates, { rows: [], own: [], status: 'ended' })
  }

  const candidates: Candidates<Row> = shallowReactive({
    rows: [],
    own: [],
    status: 'ended',
    async search(text) {
      searched = text
      if (options.when && !options.when()) return empty()

      // Until the answer comes the old rows stay on offer, but not those of another product.
      const previous = context
      context = JSON.stringify([options.query?.(1), options.of?.()])
      if (context !== previous) empty()
      await load(1)
    },
    async loadMore() {
      if (candidates.status === 'idle') await load(loadedPages + 1)
    },
  })
  return candidates
}

/** Candidates from a list that the page holds, searched by `name`. */
export function useLocalCandidates<Row extends { name?: string }>(
  all: () => readonly Row[] | Promise<readonly Row[]>,
) {
  return useCandidates<Row>(
    async ({ keyword = '' }) => {
      const data = (await all()).filter((row) => (row.name ?? '').includes(keyword))
      return { code: 0, data }
    },
    { textField: 'keyword' },
  )
}
