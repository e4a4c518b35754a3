import { onBeforeMount, ref, toValue, type MaybeRefOrGetter } from 'vue'
import { reportError } from '@/common/errors'
import { type ApiResponse, type ListQuery } from '@/common/request'
import { session } from '@/common/session'
import { watchFlag, type FlagName } from '@/store/flags'
import type { FilterMenu } from './filter/types'
import { useFilters } from './filter/useFilters'
import { present, type Optional } from './present'
import { buildQuery, type QueryRules } from './query'
import type { ScreenField } from './screen/fields'
import { useScreen } from './screen/useScreen'
import { usePager, type ListData, type ReloadOptions, type Turn } from './usePager'
import { useTotals, type TotalsOptions } from './useTotals'

interface SearchOptions {
  placeholder: string
  /** The query field of the text; "keyword" unless said otherwise. */
  field?: string
  /** The text at first. */
  text?: string
  /** Every keystroke reloads, not only the search key. */
  live?: boolean
  reloadOnClear?: boolean
  omitEmpty?: boolean
}

export interface ListOptions<Row, Data, Totals> extends QueryRules {
  load: (
    query: ListQuery,
    overlay: boolean,
  ) => Promise<ApiResponse<Data & ListData<Row>> | undefined>
  /** 20 unless said otherwise. With false, neither `pageNo` nor `pageSize` is sent. */
  pageSize?: number | false
  /** Page 1 shows the loading overlay, unless it is reloaded quietly. */
  overlay?: boolean
  /** The answer's own `pageNo` says whether its rows replace the list or extend it. */
  pageFromAnswer?: boolean
  search?: SearchOptions
  menus?: MaybeRefOrGetter<readonly Optional<FilterMenu>[]>
  /** The rows of the filter popup. */
  screen?: MaybeRefOrGetter<readonly Optional<ScreenField>[]>
  /** The page's own fields. They override the popup's; an undefined one is not sent. */
  fields?: MaybeRefOrGetter<ListQuery>
  /** Works on a page's rows before they are shown. */
  prepare?: (rows: NoInfer<Row>[], data: NoInfer<Data>) => NoInfer<Row>[] | Promise<NoInfer<Row>[]>
  totals?: TotalsOptions<Totals>
  flag?: FlagName | readonly FlagName[]
  /** Holds the first load back until a promise settles or, with "manual", until `reload()`. */
  start?: Promise<unknown> | 'manual'
}

/** The part of a declaration that narrows the list, for editions that differ in it. */
export type ListFilters = Pick<
  ListOptions<object, unknown, unknown>,
  'search' | 'menus' | 'screen' | 'finish'
>

export type List<Row extends object = object, Data = unknown, Totals = unknown> = ReturnType<
  typeof useList<Row, Data, Totals>
>

/** What a row's action needs of its list. */
export interface Reloadable {
  reload(how?: ReloadOptions): Promise<void>
}

/** A list page's behaviour, from its declaration. `ListPage` shows it. See docs/lists.md. */
export function useList<Row extends object, Data = unknown, Totals = unknown>(
  options: ListOptions<Row, Data, Totals>,
) {
  const { search, pageSize = 20, start } = options
  const keyword = ref(search?.text ?? '')
  const filters = useFilters(() => present(toValue(options.menus)), reload)
  const screen = useScreen(() => present(toValue(options.screen)), reload)
  const totals = useTotals(options.totals, (): ListQuery | undefined => pager.state.query)
  const totalsOrder = options.totals?.order

  function query() {
    // Keyboards put a blank after a word that they complete, and a pasted number often brings one.
    const text = keyword.value.trim()
    const sendsText = search && (text || !search.omitEmpty)
    const beneath = {
      companyId: session.companyId,
      ...screen.values,
      ...(pageSize && { pageNo: 1, pageSize }),
      ...(sendsText && { [search.field ?? 'keyword']: text }),
      ...toValue(options.fields),
    }
    return buildQuery(beneath, filters.menus, filters.inForce(), options)
  }

  async function load(body: ListQuery, { isFirstPage, quiet, keepsTotals, isLatest }: Turn) {
    const totalsFailed = totalsOrder === 'before' && !(await totals.fetch(body, isFirstPage))
    if (!isLatest() || (totalsFailed && options.totals?.required)) return undefined
    const request = options.load(body, !!options.overlay && !quiet)
    if (!totalsOrder && !keepsTotals) void totals.fetch(body, isFirstPage)
    return request
  }

  const pager = usePager<Row, Data & ListData<Row>>({
    query,
    load,
    prepare: options.prepare,
    pageFromAnswer: options.pageFromAnswer,
    onPage: (body, turn) => totalsOrder === 'after' && totals.fetch(body, turn.isFirstPage),
  })

  /** Starts again from page 1 with the filters in force. Never rejects. */
  function reload(how?: ReloadOptions): Promise<void> {
    return pager.reload(how)
  }

  for (const flag of [options.flag ?? []].flat()) watchFlag(flag, () => reload({ quiet: true }))

  // The page's own setup is through, and the request is on its way while the page is drawn.
  onBeforeMount(async () => {
    if (start === 'manual') return
    if (start) await start.catch(reportError)
    if (pager.state.status === 'waiting') await reload()
  })

  return {
    search,
    keyword,
    filters,
    screen,
    paging: pager.state,
    reload,
    /** The query that a reload would send now, for exports. */
    currentQuery: query,
    loadMore: pager.loadMore,
    retry: pager.retry,
    remove: pager.remove,
    rowLeft: pager.rowLeft,
    clear: pager.clear,

    /** Every row loaded. Rows are reactive: to change one in place, assign to it. */
    get rows(): Row[] {
      return pager.rows.value
    },
    /** The last answer's `data`, for totals that come beside the rows. */
    get data(): Data | undefined {
      return pager.state.data
    },
    get totals(): Totals | undefined {
      return totals.sums.value
    },
    /** The query that was sent last. */
    get query(): ListQuery | undefined {
      return pager.state.query
    },
  }
}
