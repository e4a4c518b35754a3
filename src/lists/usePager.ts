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

export interface Turn {
  isFirstPage: boolean
  /** How many rows at the start of the page are on screen already. */
  known: number
  /** The user did not ask for this load, or already sees a spinner. */
  quiet: boolean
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
    /** Whether the load under way, or else the last one, starts the list anew. */
    isFirstPage: true,
    /** Rises each time page 1 replaces the rows. */
    generation: 0,
    total: 0,
    data: undefined as Data | undefined,
    query: undefined as ListQuery | undefined,
    /** What the rows on screen answer: an earlier query until the last one's rows have come. */
    shownQuery: undefined as ListQuery | undefined,
  })
  const rows = computed(() => state.pages.flat())
  let received = 0
  /** The last page on screen, and how many rows the server gave for it: some choose that themselves. */
  let lastPage = 0
  let pageLength = 0
  /** The rows on screen that have left the server's list. Those after them moved up as many places. */
  let gone = 0

  async function remoteData(query: ListQuery, turn: Turn) {
    const answer = await options.load(query, turn)
    if (!turn.isLatest()) return
    if (!isOk(answer)) {
      if (typeof answer?.data === 'string') toast(answer.data)
      state.status = 'failed'
      return
    }

    const data: ListData<Row> = answer.data ?? []
    const page = Array.isArray(data) ? data : (data.data ?? [])
    const arrived = page.slice(turn.known)
    const shown = reactive((await options.prepare?.(arrived, answer.data)) ?? arrived) as Row[]
    if (!turn.isLatest()) return

    // An empty later page ends the list, whatever it calls itself.
    const mayReplace = options.pageFromAnswer && turn.known === 0
    const tellsPage = mayReplace && !Array.isArray(data) && page.length > 0
    const answered = tellsPage ? data.pageNo : undefined
    const replaces = isBlank(answered) ? turn.isFirstPage : Number(answered) === 1
    received = (replaces ? 0 : received) + arrived.length
    state.pages = replaces ? [shown] : [...state.pages, shown]
    if (replaces) state.generation += 1
    state.data = answer.data
    state.shownQuery = query
    state.total = Array.isArray(data) ? received : Number(data.total ?? received)
    state.status = isLastPage(data, query, page.length, received) ? 'finished' : 'idle'
    lastPage = Number(query.pageNo)
    pageLength = page.length
    gone = 0
    options.onPage?.(query, turn)
  }

  async function loadPage(query: ListQuery, how: Omit<Turn, 'isLatest'>) {
    const isLatest = turns.take()
    Object.assign(state, { isFirstPage: how.isFirstPage, query, status: 'loading' })
    try {
      await remoteData(query, { ...how, isLatest })
    } catch (error) {
      if (isLatest()) state.status = 'failed'
      reportError(error)
    }
  }

  const reload = ({ quiet = false } = {}) =>
    loadPage(options.query(), { isFirstPage: true, known: 0, quiet })

  /** Loads the page that now has the first row which is not on screen yet. */
  function loadNext() {
    const held = lastPage * pageLength - gone
    const how = { isFirstPage: false, known: held % pageLength, quiet: true }
    return loadPage({ ...state.query, pageNo: Math.floor(held / pageLength) + 1 }, how)
  }

  const again = (how?: { quiet: boolean }) => (state.isFirstPage ? reload(how) : loadNext())

  /**
   * A row on screen has left the server's list, or with -1 has come back to it. Without this the next
   * page would leave a row out.
   */
  function shorten(rows = 1) {
    gone += rows
    received -= rows
    // What is on its way may have been read before.
    if (state.status === 'loading') void again({ quiet: true })
  }

  return {
    state,
    rows,
    reload,

    async loadMore() {
      if (state.status === 'idle') await loadNext()
    },

    /** Asks again for the page that failed. */
    retry: () => again(),
    shorten,

    /** Takes a row that has been deleted off the screen. */
    remove(row: Row) {
      const page = state.pages.find((candidate) => candidate.includes(row))
      page?.splice(page.indexOf(row), 1)
      if (page) shorten()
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
