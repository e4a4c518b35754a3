import { shallowReactive } from 'vue'
import type { CountGroup, CountItem } from '@/api/stockTaking'
import { countColumn, piecesColumn, type RollColumn } from '@/documents/lines/rolls/columns'
import { useRollSheet } from '@/documents/lines/rolls/useRollSheet'
import { emptyGroup, foldCounts, type CountedEntry } from '../../model/entries'

export const groupColumns = [countColumn, piecesColumn] as RollColumn<CountGroup>[]

let lastKey = 0

/** A dye-vat entry while it is counted. Each has a sheet of its own, so a key touches no other. */
export function vatEntry(item: CountItem, groups = foldCounts(item.realClothObj)) {
  const entry = shallowReactive({ ...item })
  let isCounted = groups.length > 0
  const sheet = useRollSheet<CountGroup>({
    groupBy: [],
    blank: () => emptyGroup(''),
    spare: () => emptyGroup(1),
    onQuantity: () => (isCounted = true),
  })
  sheet.load(isCounted ? groups : [emptyGroup(1)])

  return {
    key: ++lastKey,
    entry,
    sheet,
    /** The empty field of an entry that nobody has counted is not a count of 0. */
    counted: (): CountedEntry => ({ entry, groups: isCounted ? sheet.entries() : [] }),
  }
}

export const addedEntry = () => vatEntry({ batch: '', vat: '', colorScale: '' }, [emptyGroup(1)])

export type VatEntry = ReturnType<typeof vatEntry>
