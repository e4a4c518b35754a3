/** What both line editors share: the line's warehouse, and what the books hold there. */
import { shallowRef } from 'vue'
import { $api } from '@/api'
import type { CountItem, CountLine } from '@/api/stockTaking'
import type { Warehouse } from '@/api/types/warehouse'
import { createTurns } from '@/common/async'
import { reportError } from '@/common/errors'
import { rowsOf } from '@/common/request'
import { hasId, pick, sameValue } from '@/common/values'
import { holdSave } from '@/components/typeAhead/pendingWork'
import { loadWarehouseTree } from '@/documents'
import type { LineEditor } from '@/documents/lines/useLineEditor'
import { mayClear } from '@/platform/dialogs'
import type { CountEdition } from '../editions'

interface BookRules {
  variant: CountEdition['variant']
  /** The fields by which the books are asked. */
  by: ('productId' | 'colorId' | 'specId' | 'warehouseId')[]
  /** The books' rows. They replace what was counted, unless the user keeps that or newer ones are asked for. */
  take(rows: CountItem[], keepsCount: boolean, isLatest: () => boolean): unknown
  /** What was counted differs from the books, so that it would be lost. */
  isRecounted(): boolean
}

export function useBookStock(
  editor: LineEditor<CountLine>,
  { variant, by, take, isRecounted }: BookRules,
) {
  const { line } = editor
  const tree = shallowRef<Warehouse[]>([])
  const turns = createTurns()

  /** A new line is in the first warehouse. That is no choice, so it reads no books by itself. */
  async function loadTree() {
    tree.value = await loadWarehouseTree()
    const [first] = tree.value
    if (!first || editor.wasOpened) return
    Object.assign(line.value, { warehouseId: first.id, warehouseName: first.name })
  }
  loadTree().catch(reportError)

  /** Goods without colours are known by their SKU alone. */
  const isKnown = ({ productId, colorId, skuId }: CountLine) =>
    hasId(productId) && (hasId(colorId) || hasId(skuId))

  /** Asked without a colour, the server can answer with other SKUs of the product too. */
  const isOfSku = ({ skuId }: CountItem) =>
    hasId(line.value.colorId) || !hasId(skuId) || sameValue(skuId, line.value.skuId)

  async function load(keepsCount = false) {
    const isLatest = turns.take()
    if (!isKnown(line.value) || !hasId(line.value.warehouseId)) return
    // The answer replaces the count, so the overlay lets nobody type one meanwhile.
    const query = pick(line.value, by)
    const rows = await rowsOf($api.stockTaking.remote(`planList.${variant}`, query, true))
    if (isLatest()) await take(rows.filter(isOfSku), keepsCount, isLatest)
  }

  const keepsCount = async () =>
    isKnown(line.value) && isRecounted() && !(await mayClear('实际数量'))

  return {
    tree,
    load,

    readBooks: async () => load(await keepsCount()),

    /** Reads the books, also when the same warehouse is chosen again. */
    async chooseWarehouse({ id, name }: Warehouse) {
      if (await keepsCount()) return
      Object.assign(line.value, { warehouseId: id, warehouseName: name })
      holdSave(load())
    },

    /** The goods are other ones: neither the figures nor an answer on its way are theirs. */
    forget() {
      turns.cancel()
      Object.assign(line.value, { totalCount: '', totalPieces: '' })
    },
  }
}
