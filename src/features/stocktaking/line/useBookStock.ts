/** What both line editors share: the line's warehouse, and what the books hold there. */
import { shallowRef } from 'vue'
import { $api } from '@/api'
import type { CountItem, CountLine } from '@/api/stockTaking'
import type { Warehouse } from '@/api/types/warehouse'
import { createTurns } from '@/common/async'
import { reportError } from '@/common/errors'
import { rowsOf } from '@/common/request'
import { hasId, pick, sameValue } from '@/common/values'
import { follow } from '@/components/typeAhead/settle'
import { loadWarehouseTree } from '@/documents'
import type { LineEditor } from '@/documents/lines/useLineEditor'
import { showModal, toast } from '@/platform/dialogs'
import type { CountEdition } from '../editions'

interface BookRules {
  variant: CountEdition['variant']
  /** The fields by which the books are asked. */
  by: ('productId' | 'colorId' | 'specId' | 'warehouseId')[]
  /** The books' rows. They replace what was counted, unless it is to stay. */
  take(rows: CountItem[], keepsCount: boolean): void
  /** What was counted differs from the books, so that it would be lost. */
  isRecounted(): boolean
  /** The line is in the chosen warehouse, whose books are read next. */
  onMoved(): void
  /** Their lookup got lost, so that no books were asked for. */
  lacksSku(): boolean
  /** Tells the user that other lines of the sheet have all the books of this one. */
  repeated: string
  /** What `take` needs besides them. It is asked for at the same time. */
  alongside?(): Promise<unknown>
}

export function useBookStock(
  editor: LineEditor<CountLine>,
  { variant, by, take, isRecounted, onMoved, lacksSku, repeated, alongside }: BookRules,
) {
  const { line } = editor
  const tree = shallowRef<Warehouse[]>([])
  const turns = createTurns()
  /** The goods were chosen before the line had a warehouse. */
  let awaitsWarehouse = false
  let isRepeat = false
  /** The books were asked for, and have not come. */
  let isUnread = false

  /** A new line is in the first warehouse. That is no choice, so it reads no books by itself. */
  async function loadTree() {
    tree.value = await loadWarehouseTree()
    const [first] = tree.value
    if (!first || editor.wasOpened) return
    Object.assign(line.value, { warehouseId: first.id, warehouseName: first.name })
    if (awaitsWarehouse) follow(read({ keepsCount: true }))
  }
  loadTree().catch(reportError)

  /** Goods without colours are known by their SKU alone. */
  const isKnown = ({ productId, colorId, skuId }: CountLine) =>
    hasId(productId) && (hasId(colorId) || hasId(skuId))

  async function read({ keepsCount = false } = {}) {
    const isLatest = turns.take()
    isRepeat = false
    isUnread = false
    awaitsWarehouse = !hasId(line.value.warehouseId)
    if (awaitsWarehouse || !isKnown(line.value)) return
    isUnread = true
    // The answer replaces the count, so the overlay lets nobody type one meanwhile.
    const [rows] = await Promise.all([
      rowsOf($api.stockTaking.remote(`planList.${variant}`, pick(line.value, by), true)),
      alongside?.(),
    ])
    if (!isLatest()) return
    isUnread = false
    const booked = rows.filter(isOfSku)
    const own = booked.filter((row) => !isOnSheet(row))
    isRepeat = booked.length > 0 && own.length === 0
    take(own, keepsCount)
    toast(repeatProblem(), 5000)
  }

  /** Asked without a colour, the server can answer with other SKUs of the product too. */
  const isOfSku = ({ skuId }: CountItem) =>
    hasId(line.value.colorId) || !hasId(skuId) || sameValue(skuId, line.value.skuId)

  /** Two counts would each be held against the whole of the same books. */
  const isOnSheet = ({ stockId }: CountItem) =>
    editor.otherLines().some(({ list, skuId, warehouseId }) => {
      if (list) return list.some((entry) => hasId(stockId) && sameValue(entry.stockId, stockId))
      const { value: own } = line
      return sameValue(skuId, own.skuId) && sameValue(warehouseId, own.warehouseId)
    })

  const repeatProblem = () => (isRepeat ? repeated : undefined)

  /** The line would be counted against no books, or against those of its former warehouse. */
  function unreadProblem() {
    if (lacksSku()) return '商品信息没有读取到，请重新选择商品'
    return isUnread ? '账面数量没有读取到，请重新选择仓库' : undefined
  }

  async function mayReplaceCount() {
    if (!isKnown(line.value) || !isRecounted()) return true
    return showModal({
      content: '已填的实际数量将被账面数量替换，是否继续？',
      confirmText: '替换并继续',
    })
  }

  /** Reads the books, also when the same warehouse is chosen again. */
  async function chooseWarehouse({ id, name }: Warehouse) {
    if (!(await mayReplaceCount())) return
    Object.assign(line.value, { warehouseId: id, warehouseName: name })
    onMoved()
    follow(read())
  }

  /** The goods are other ones: neither the figures nor an answer on its way are theirs. */
  function forget() {
    turns.cancel()
    isRepeat = false
    isUnread = false
    Object.assign(line.value, { totalCount: '', totalPieces: '' })
  }

  return { tree, read, repeatProblem, unreadProblem, forget, mayReplaceCount, chooseWarehouse }
}
