import { computed, reactive, shallowReactive } from 'vue'
import { createTurns } from '@/common/async'
import { reportError } from '@/common/errors'
import { isOk, type ApiResponse, type ListQuery, type PageResult } from '@/common/request'
import { isBlank } from '@/common/values'
import { toast } from '@/platform/dialogs'

/** An answer's `data`: a page of rows, or all of them as a plain list. */
export type ListData<Row> = PageResult<Row> | Row[]

interface PagerOptions<Row, Data> {
  /** Asked once for each start from page 1; later pages repeat it with their own number. */
  query: () => ListQuery
  load: (query: ListQuery, turn: Turn) => Promise<ApiResponse<Data> | undefined>
  /** Works on a page's rows before they are shown. */
  prepare?: (rows: Row[], data: Data) => Row[] | Promise<Row[]>
  /** An answer that calls itself page 1 replaces the rows, whichever page was asked for. */
  pageFromAnswer?: boolean
  /** Runs when a page that is still wanted has been shown. */
  onPage?: (query: ListQuery, turn: Turn) => unknown
}

export interface ReloadOptions {
  /** The user did not ask for this load, or already sees a spinner. */
  quiet?: boolean
  /** Only the order of the rows changes, so that their totals stand. */
  keepsTotals?: boolean
}

export interface Turn extends ReloadOptions {
  isFirstPage: boolean
  isLatest: () => boolean
}

function isLastPage(data: ListData<unknown>, query: ListQuery, count: number, received: number) {
  if (Array.isArray(data) || query.pageNo === undefined || count === 0) return true
  return isBlank(data.total) ? count < (query.pageSize ?? 1) : received >= Number(data.total)
}

/** Loads a list page by page. A load supersedes the one before it; a failed one keeps the rows. */
export function usePager<Row extends object, Data extends ListData<Row>>(
  options: PagerOptions<Row, Data>,
) {
  const turns = createTurns()
  const state = shallowReactive({
    /** Kept apart, so that a new page leaves the rendering of the earlier ones alone. */
    pages: [] as Row[][],
    status: 'waiting' as 'waiting' | 'loading' | 'idle' | 'finished' | 'failed',
    /** The page under way, or else the one to load next. */
    pageNo: 1,
    /** Rises each time page 1 replaces the rows. */
    generation: 0,
    total: 0,
    data: undefined as Data | undefined,
    query: undefined as ListQuery | undefined,
  })
  const rows = computed(() => state.pages.flat())
  let received = 0

  async function remoteData(query: ListQuery, turn: Turn) {
    const answer = await options.load(query, turn)
    if (!turn.isLatest()) return
    if (!isOk(answer)) {
      if (typeof answer?.data === 'string') toast(answer.data)
      state.status = 'failed'
      return
    }

    const data: ListData<Row> = answer.data ?? []
    const arrived = Array.isArray(data) ? data : (data.data ?? [])
    const shown = reactive((await options.prepare?.(arrived, answer.data)) ?? arrived) as Row[]
    if (!turn.isLatest()) return

    // An empty later page ends the list, whatever it calls itself.
    const tellsPage = options.pageFromAnswer && !Array.isArray(data) && arrived.length > 0
    const answered = tellsPage ? data.pageNo : undefined
    const replaces = isBlank(answered) ? turn.isFirstPage : Number(answered) === 1
    received = (replaces ? 0 : received) + arrived.length
    state.pages = replaces ? [shown] : [...state.pages, shown]
    if (replaces) state.generation += 1
    state.data = answer.data
    state.total = Array.isArray(data) ? received : Number(data.total ?? received)
    state.status = isLastPage(data, query, arrived.length, received) ? 'finished' : 'idle'
    state.pageNo += 1
    options.onPage?.(query, turn)
  }

  async function loadPage(pageNo: number, query: ListQuery, how?: ReloadOptions) {
    const isLatest = turns.take()
    Object.assign(state, { pageNo, query, status: 'loading' })
    try {
      await remoteData(query, { ...how, isFirstPage: pageNo === 1, isLatest })
    } catch (error) {
      if (isLatest()) state.status = 'failed'
      reportError(error)
    }
  }

  const reload = (how?: ReloadOptions) => loadPage(1, options.query(), how)

  function loadNext() {
    const { pageNo, query } = state
    const how = { quiet: true }
    return pageNo === 1 ? reload(how) : loadPage(pageNo, { ...query, pageNo }, how)
  }

  /**
   * A row on screen has left the server's list, and those after it have moved up: the next page would
   * leave one out, so scrolling on starts the list anew.
   */
  function rowLeft() {
    // What is on its way may have been read before.
    if (state.status === 'loading') void reload({ quiet: true })
    else state.pageNo = 1
  }

  return {
    state,
    rows,
    reload,

    async loadMore() {
      if (state.status === 'idle') await loadNext()
    },

    /** Asks again for the page that failed. */
    retry: loadNext,
    rowLeft,

    /** Takes a row that has been deleted off the screen. */
    remove(row: Row) {
      const page = state.pages.find((candidate) => candidate.includes(row))
      page?.splice(page.indexOf(row), 1)
      if (page) rowLeft()
      // Rows that were read before the deletion have brought it back.
      else void reload({ quiet: true })
    },

    /** Empties the list and drops whatever is on its way. */
    clear() {
      turns.cancel()
      Object.assign(state, { pages: [], total: 0, data: undefined, status: 'finished' })
    },
  }
}
