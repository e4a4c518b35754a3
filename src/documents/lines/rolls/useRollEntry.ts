/** The keyboard's way through a roll grid: the spare roll, "下一个", and where the focus goes. */
import { nextTick, type Ref } from 'vue'
import type { ClothRoll } from '@/api/types/document'
import { selectZero } from '@/components/fields'
import { cleanEntry, type RollColumn } from './columns'
import { isEmpty, isFilled } from './roll'
import type { RollRow, RollSheet } from './useRollSheet'

interface Grid<Roll extends ClothRoll> {
  sheet: RollSheet<Roll>
  root: Readonly<Ref<HTMLElement | null>>
  grouped(): boolean
  columns(): RollColumn<Roll>[]
  isEditable(roll: Roll): boolean
}

export function useRollEntry<Roll extends ClothRoll>(grid: Grid<Roll>) {
  const { sheet } = grid

  const neighboursOf = (row: RollRow<Roll>) =>
    grid.grouped() ? sheet.rows.value.filter(({ group }) => group === row.group) : sheet.rows.value

  // Moving the focus straight from one input to the next keeps the keyboard open.
  async function focus(row?: RollRow<Roll>) {
    if (!row) return
    await nextTick()
    const selector = `[data-roll="${row.key}"] [name="count"]`
    grid.root.value?.querySelector<HTMLInputElement>(selector)?.focus()
  }

  function type(row: RollRow<Roll>, column: RollColumn<Roll>, event: Event) {
    const input = event.target as HTMLInputElement
    const text = cleanEntry(input.value, column.keyboard, String(row.roll[column.field] ?? ''))
    if (text !== input.value) {
      // Dictation sends drafts, each in the place of the last. Rewritten, one would stay before the next.
      if ((event as InputEvent).isComposing) return
      input.value = text
    }
    sheet.edit(row, { [column.field]: text } as Partial<Roll>)
  }

  function left(row: RollRow<Roll>, { field, keyboard }: RollColumn<Roll>) {
    const text = String(row.roll[field] ?? '')
    if (keyboard === 'text' || !/[-.]$/.test(text)) return
    sheet.edit(row, { [field]: text.replace(/[-.]+$/, '') } as Partial<Roll>)
  }

  function focused(row: RollRow<Roll>, column: RollColumn<Roll>, event: Event) {
    if (column.keyboard !== 'text') selectZero(event)
    if (column.field !== 'count' || !sheet.addsByHand()) return
    const hasSpare = neighboursOf(row).some((other) => other !== row && !isFilled(other.roll))
    if (!hasSpare) sheet.addSpare(row)
  }

  /** A tapped 1, which is mostly preset, gives way to the number of pieces that is typed. */
  function tapped({ field, keyboard }: RollColumn<Roll>, event: Event) {
    const input = event.target as HTMLInputElement
    if (field === 'orderPieces' && input.value === '1') input.select()
    else if (keyboard !== 'text') selectZero(event)
  }

  function confirm(row: RollRow<Roll>, column: RollColumn<Roll>, key: KeyboardEvent) {
    if (key.isComposing) return
    key.preventDefault()
    if (column.field === 'count' && !sheet.mustFromStock()) return focus(sheet.insertAfter(row))

    const fields = grid.columns().map(({ field }) => field)
    if (fields.indexOf(column.field) < fields.indexOf('count')) return focus(row)
    const neighbours = neighboursOf(row)
    return focus(
      neighbours.slice(neighbours.indexOf(row) + 1).find(({ roll }) => grid.isEditable(roll)),
    )
  }

  const focusSpare = () => focus(sheet.rows.value.find(({ roll }) => isEmpty(roll)))

  return { isEditable: grid.isEditable, focusSpare, type, focused, tapped, left, confirm }
}

export type RollEntry<Roll extends ClothRoll> = ReturnType<typeof useRollEntry<Roll>>
