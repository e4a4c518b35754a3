import { shallowRef, watch } from 'vue'
import { createTurns } from '@/common/async'
import { reportError } from '@/common/errors'
import { isOk, type ApiResponse, type ListQuery } from '@/common/request'

export interface TotalsOptions<Totals> {
  load: (query: ListQuery) => Promise<ApiResponse<Totals> | undefined>
  /** When this turns true after a page was asked for, that page's totals are fetched then. */
  when?: () => unknown
  firstPageOnly?: boolean
  /** Beside the page's request unless said otherwise. */
  order?: 'before' | 'after'
  /** With "before": the page is not asked for when its totals fail. */
  required?: boolean
}

/** The sums of a whole query, from an entry of their own. A failure keeps the last ones. */
export function useTotals<Totals>(
  options: TotalsOptions<Totals> | undefined,
  lastQuery: () => ListQuery | undefined,
) {
  const sums = shallowRef<Totals>()
  const turns = createTurns()
  const isWanted = () => !options?.when || !!options.when()

  /** Resolves to false when they were asked for and did not come. */
  async function fetch(query: ListQuery | undefined, isFirstPage = true) {
    if (!options || !query || !isWanted() || (options.firstPageOnly && !isFirstPage)) return true
    const isLatest = turns.take()
    try {
      const answer = await options.load(query)
      if (isLatest() && isOk(answer)) sums.value = answer.data ?? ({} as Totals)
      return isOk(answer)
    } catch (error) {
      reportError(error)
      return false
    }
  }

  watch(isWanted, () => fetch(lastQuery()), { flush: 'sync' })

  return { sums, fetch }
}
