/** The quantity of the line being edited: one typed figure (`num`), or detail rows. */
import { computed, type Ref } from 'vue'
import type { MerchandiseItem } from '@/api/types/document'
import { add, dec, round } from '@/common/decimal'
import type { Numeric } from '@/common/values'
import { useRollSheet } from '../rolls/useRollSheet'
import { detailRow, withPiece } from './detailRows'

interface QuantityRules {
  switchCloth: boolean
  switchBhSellBatch: boolean
  /** The quantity was typed, or grew by a scan. */
  onChange?: () => unknown
}

export function useQuantity(line: Ref<MerchandiseItem>, rules: QuantityRules) {
  const { switchCloth, switchBhSellBatch } = rules
  const sheet = useRollSheet({ blank: detailRow, appends: true, onQuantity: changeTotalCount })
  const entered = computed(() => (switchCloth ? sheet.tally.value.sum : dec(line.value.num)))

  /** After typing. Only this counts the pieces anew: a scan leaves them. */
  function changeTotalCount() {
    if (switchCloth) {
      const pieces = sheet.tally.value.counted.toNumber()
      Object.assign(line.value, { totalPieces: pieces, pieceNumber: pieces })
    }
    rules.onChange?.()
  }

  function setCount(count: Numeric) {
    line.value.num = count
    if (switchCloth) sheet.load([detailRow(count)])
  }

  function addCount(count: Numeric) {
    if (switchCloth) return sheet.load(withPiece(sheet.entries(), count, switchBhSellBatch))
    line.value.num = add(line.value.num, count)
    changeTotalCount()
  }

  return {
    line,
    switchCloth,
    switchBhSellBatch,
    /** Detail rows narrow enough for the user to say how many stand side by side. */
    rowsAreNarrow: switchCloth && !switchBhSellBatch,
    sheet,
    /** Exact, in the line's unit. */
    entered,
    changeTotalCount,
    setCount,
    addCount,
    /** For other goods on the line. Detail rows stay, and so do the pieces that they tell. */
    noPieces: () => (switchCloth ? {} : { totalPieces: '' }),
    /** Call it for each line that the editor starts on. */
    load: () => sheet.load(switchCloth ? (line.value.cloth ?? []) : []),
    /** What the line is handed back with. */
    fields: (places: number): Pick<MerchandiseItem, 'num' | 'cloth'> =>
      switchCloth
        ? { num: round(entered.value, places), cloth: sheet.entries() }
        : { num: line.value.num, cloth: [] },
  }
}

export type Quantity = ReturnType<typeof useQuantity>
