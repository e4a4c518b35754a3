/** What the lists of picking notes and of their lines have in common. */
import { $api } from '@/api'
import type { PickingLine, PickingNote } from '@/api/saleDistribution'
import { useCompanyConfig } from '@/common/companyConfig'
import type { ListQuery } from '@/common/request'
import type { Tone } from '@/components/tone'
import {
  dateMenu,
  numberSorts,
  piecesFact,
  sortMenu,
  useSalesmanMenu,
  useWarehouseMenu,
  type FactLine,
  type FilterMenu,
} from '@/lists'
import { isOpenLine } from '../pickingNote'

export const NOTE_SEARCH = { placeholder: '搜索单号/客户', omitEmpty: true }

/**
 * The overlay flag goes straight to the request, so the calling list decides whether loading
 * covers the page.
 */
export const loadNotes = (query: ListQuery, overlay: boolean) =>
  $api.saleDistribution.remote('list', query, overlay)

/**
 * It asks for nothing but the name, so a record other than a note will do. Without a name the
 * label stands alone.
 */
export const customerTitle = ({ customerName }: Pick<PickingNote, 'customerName'>) =>
  `客户：${customerName ?? ''}`

/**
 * The inner array groups the count and the pieces as one entry. A missing count reads 0, while the
 * goods are passed on as they are.
 */
export const goodsFacts = (note: PickingNote, countLabel = '数量：'): FactLine[] => [
  { label: '商品：', value: note.productNames },
  [{ label: countLabel, value: note.totalCount ?? 0 }, piecesFact(note.totalPieces)],
]

/**
 * Keyed by the note's state, not by a line's distributionState. A state that is not listed here
 * gets a badge without a tone.
 */
const NOTE_TONES: Partial<Record<string, Tone>> = {
  0: 'warning',
  4: 'warning',
  2: 'primary',
  3: 'success',
}

/**
 * Without a state text there is no badge at all. With one, state 2 gives 'primary', whether it
 * arrives as a number or as text, because the key is made a string.
 */
export const stateBadge = ({ state, state$ }: PickingNote) =>
  state$ && { text: state$, tone: NOTE_TONES[String(state)] }

/**
 * Lines in state 1 or 2 are still open and warn; a picked line, state 3, shows success.
 */
export const lineBadge = (line: PickingLine) =>
  ({ text: line.distributionState$ ?? '', tone: isOpenLine(line) ? 'warning' : 'success' }) as const

/** The filter bar of the line list and the shipping list, which name the person differently. */
export function useWorkMenus(person: { name: string; field: string }, stateMenu: FilterMenu) {
  // Both menus are set up once here, and the returned function asks them again on each call.
  const warehouseMenu = useWarehouseMenu()
  const salesmanMenu = useSalesmanMenu(useCompanyConfig(1).configObj)
  return () => {
    // This may be empty. The entry is then left empty too, rather than becoming a menu with just a
    // name and a field. The person is spread last, so its name and field win.
    const people = salesmanMenu()
    return [
      dateMenu(),
      warehouseMenu(),
      people && { ...people, ...person },
      stateMenu,
      sortMenu({ '配货日期 ↑': 'orderTime#1', '配货日期 ↓': 'orderTime#2', ...numberSorts }),
    ]
  }
}
