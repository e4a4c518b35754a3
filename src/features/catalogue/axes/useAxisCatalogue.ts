/*
 * Feeds a picker with two independent streams: the product's own tags in `own`, and the
 * catalogue's rows in `list`. Loading page 1 starts the first without waiting for it and refreshes
 * the groups before it asks for rows. Preparing the rows then publishes the groups in `shown`,
 * from which `sections` is computed.
 */
import { computed, shallowRef } from 'vue'
import { $api } from '@/api'
import type { Named } from '@/api/types/common'
import { createTurns } from '@/common/async'
import { reportError } from '@/common/errors'
import { rowsOf, type ListQuery } from '@/common/request'
import { session } from '@/common/session'
import type { Id } from '@/common/values'
import { useList } from '@/lists'
import type { Axis, Tag } from './axes'
import { overChoice, sectionsOf } from './choice'

interface Options {
  /** The product whose own colours or specs come first. */
  productId?: Id
  isZhiDai: boolean
  onlyProList: boolean
  choice: () => Tag[]
}

const wholeList = () => ({ companyId: session.companyId, pageNo: 1, pageSize: 1000 })

/** Loads a product's own colours or specs, the groups, and the catalogue page by page. */
export function useAxisCatalogue(axis: Axis, { productId, choice, ...options }: Options) {
  const own = shallowRef<Tag[]>([])
  const shown = shallowRef<{ groups: Named[]; isSearch: boolean }>()
  const ownTurns = createTurns()

  // Without a product `own` stays empty. With quick searches only the latest answer is stored, so
  // a slow earlier one can't overwrite it.
  async function loadOwn(keyword: unknown) {
    if (!productId) return
    const isLatest = ownTurns.take()
    const entry = `${axis.ownList}.${options.isZhiDai ? 'url_zd' : 'url'}` as const
    const query = { ...wholeList(), productId, ...(!!keyword && { keyword: String(keyword) }) }
    const rows = await rowsOf<Tag>($api.product.remote(entry, query))
    if (isLatest()) own.value = rows.map((row) => overChoice(row, choice(), axis.idKey))
  }

  // Fetched with page 1 and reused for later pages; `sections` sees them only once prepare
  // publishes them.
  let groups: Named[] = []

  async function load(query: ListQuery, overlay: boolean) {
    if (query.pageNo === 1) {
      loadOwn(query.name).catch(reportError)
      // Own tags are already loading here, so an empty page is enough when only those are wanted.
      if (options.onlyProList) return { code: 0, data: { data: [], total: 0 } }
      groups = await rowsOf($api.customGroup.list.post({ ...wholeList(), type: axis.groupType }))
    }
    return axis.api.list.post(query, overlay)
  }

  const list = useList<Tag>({
    load,
    pageSize: 50,
    overlay: true,
    search: { placeholder: `请输入${axis.word()}`, field: 'name', omitEmpty: true },
    fields: { status: 1 },
    // A search by name asks for 1000 rows a page in place of 50.
    finish: (query) => (query.name ? { ...query, name_type: '2', pageSize: 1000 } : query),
    prepare(rows): Tag[] {
      // A new object each time, since a shallowRef reacts to replacement and not to changes
      // inside.
      shown.value = { groups, isSearch: !!list.query?.name }
      return rows.map((row) =>
        overChoice(
          { ...row, [axis.idKey]: row.id, [axis.nameKey]: row.name },
          choice(),
          axis.idKey,
        ),
      )
    },
  })

  const sections = computed(() =>
    shown.value && !options.onlyProList
      ? sectionsOf(shown.value.groups, list.rows, shown.value.isSearch)
      : [],
  )

  return { list, own, sections }
}
