/** The rolls of the line being edited: one list, from which the groups and the totals follow. */
import { computed, shallowReactive, shallowRef } from 'vue'
import type { ClothRoll } from '@/api/types/document'
import { foldRolls, groupRolls, unfoldRolls } from './grouping'
import { isEmpty, isFilled } from './roll'
import { combineTallies, tallyOf, tallyRolls } from './totals'

export interface RollRow<Roll = ClothRoll> {
  readonly key: number
  /** Groups keep their members while their dye lot is typed, even when two read the same. */
  readonly group: number
  /** Change it through the sheet's `edit`, which keeps the totals. */
  readonly roll: Readonly<Roll>
}

export interface RollSheetOptions<Roll> {
  /** The fields that the rolls of a group share; the dye lot unless given. */
  groupBy?: readonly (keyof Roll & string)[]
  /** An empty roll. */
  blank?: () => Roll
  /** One entry stands for several rolls of one length. */
  batchInput?: () => boolean
  /** Rolls come only from stock, so no empty roll is ever offered. */
  mustFromStock?: () => boolean
  /** Even then "新增缸号" and entering the last roll add one. */
  alsoByHand?: boolean
  /** An empty roll is added at the end, not behind the one being typed. */
  appends?: boolean
  /** Entering the last empty roll adds this one at the end, while "下一个" still inserts its own. */
  spare?: () => Roll
  /** For documents that fold by rules of their own. */
  fold?: (group: Roll[]) => Roll[]
  /** Fields that follow a typed one: `({ count }) => ({ enterCount: count })`. */
  follow?: (typed: Partial<Roll>, roll: Roll) => Partial<Roll> | undefined
  /** A roll below 0 lowers the line's quantity, and so stays with it as the filled ones do. */
  keepsNegative?: boolean
  /** Runs after a count or a number of pieces was changed. */
  onQuantity?: () => void
  /** Runs after any field of one roll was typed. */
  onTyped?: (typed: Partial<Roll>) => void
}

export function useRollSheet<Roll extends ClothRoll = ClothRoll>(
  options: RollSheetOptions<NoInfer<Roll>> = {},
) {
  const {
    groupBy = ['vat'],
    blank = () => ({ vat: '', count: '', initCount: '', orderPieces: '' }) as Roll,
    batchInput = () => false,
    mustFromStock = () => false,
    fold = foldRolls,
  } = options

  // Shallow on purpose: a keystroke touches one roll and the tally, never the list.
  const rows = shallowRef<RollRow<Roll>[]>([])
  const tally = shallowRef(tallyRolls())
  const groups = computed(() => groupRolls(rows.value, ['group']))
  let lastKey = 0

  const rowOf = (roll: Roll, group: number): RollRow<Roll> => ({
    key: ++lastKey,
    group,
    roll: shallowReactive({ ...roll }) as Roll,
  })
  const rollsOf = (list: readonly RollRow<Roll>[]) => list.map(({ roll }) => ({ ...roll }) as Roll)
  const headOf = ({ roll }: RollRow<Roll>) =>
    Object.fromEntries(groupBy.map((field) => [field, roll[field] ?? ''])) as Partial<Roll>
  const blankBeside = (row: RollRow<Roll>) => rowOf({ ...blank(), ...headOf(row) }, row.group)

  function show(next: RollRow<Roll>[]) {
    rows.value = next
    tally.value = tallyRolls(next.map(({ roll }) => roll))
  }

  /** Replaces the rolls and groups them afresh; with batch input they are folded unless told not to. */
  function load(given: readonly Roll[] = [], folding = batchInput()) {
    const rolls = given.length > 0 || mustFromStock() ? given : [blank()]
    const grouped = groupRolls(rolls, groupBy).map((list) => ({ group: ++lastKey, list }))
    if (folding) {
      return show(
        grouped.flatMap(({ group, list }) => fold(list).map((roll) => rowOf(roll, group))),
      )
    }
    const groupOf = new Map(grouped.flatMap(({ group, list }) => list.map((roll) => [roll, group])))
    show(rolls.map((roll) => rowOf(roll, groupOf.get(roll)!)))
  }

  /** Whether a roll stays with the line. */
  const isKept = (roll: Roll) => (options.keepsNegative ? !isEmpty(roll) : isFilled(roll))

  /** The rolls as they are handed back: the filled ones, one record each. */
  function filledRolls() {
    const filled = rollsOf(rows.value).filter(isKept)
    return batchInput() ? unfoldRolls(filled) : filled
  }

  function edit(row: RollRow<Roll>, typed: Partial<Roll>) {
    const rest = combineTallies(tally.value, 'minus', tallyOf(row.roll))
    Object.assign(row.roll, typed)
    Object.assign(row.roll, options.follow?.(typed, row.roll))
    tally.value = combineTallies(rest, 'plus', tallyOf(row.roll))
    if ('count' in typed || 'orderPieces' in typed) options.onQuantity?.()
    options.onTyped?.(typed)
  }

  /** Writes a dye lot, or another field of the group's head, into all its rolls. */
  function editGroup(group: readonly RollRow<Roll>[], head: Partial<Roll>) {
    for (const { roll } of group) Object.assign(roll, head)
  }

  function rewrite(change: (roll: Roll) => Roll) {
    for (const { roll } of rows.value) Object.assign(roll, change({ ...roll }))
    show(rows.value)
    options.onQuantity?.()
  }

  /** Adds an empty roll of the same group behind the row. At the end, one that waits there will do. */
  function insertAfter(row: RollRow<Roll>) {
    const last = rows.value.at(-1)
    if (options.appends && last && last !== row && isEmpty(last.roll)) return last

    const added = blankBeside(row)
    const position = options.appends ? rows.value.length : rows.value.indexOf(row) + 1
    rows.value = rows.value.toSpliced(position, 0, added)
    return added
  }

  function addSpare(row: RollRow<Roll>) {
    if (!options.spare) return void insertAfter(row)
    rows.value = [...rows.value, rowOf({ ...options.spare(), ...headOf(row) }, row.group)]
  }

  /** Adds rolls at the end of the last group, with its dye lot. Empty rolls stay where they are. */
  function append(rolls: readonly Partial<Roll>[]) {
    const last = groups.value.at(-1)?.[0]
    const group = last?.group ?? ++lastKey
    const head = last && headOf(last)
    show([...rows.value, ...rolls.map((roll) => rowOf({ ...blank(), ...head, ...roll }, group))])
    options.onQuantity?.()
  }

  function addGroup() {
    rows.value = [...rows.value, rowOf(blank(), ++lastKey)]
  }

  /** Folds or unfolds each group as it stands, after batch input was switched. */
  function refold(on: boolean) {
    const refolded = groups.value.flatMap((group) => {
      const first = group[0]!
      const rolls = (on ? fold : unfoldRolls)(rollsOf(group).filter(isKept))
      if (rolls.length === 0 && !mustFromStock()) return [blankBeside(first)]
      return rolls.map((roll) => rowOf(roll, first.group))
    })
    show(refolded)
  }

  return {
    rows,
    groups,
    tally,
    blank,
    batchInput,
    mustFromStock,
    addsByHand: () => options.alsoByHand || !mustFromStock(),
    load,
    /** Copies of all entries as they stand, the empty ones too. */
    entries: () => rollsOf(rows.value),
    isKept,
    filledRolls,
    /** The groups as they are handed back, with their empty rolls. */
    vatList: () =>
      groups.value.map((group) => ({
        ...headOf(group[0]!),
        list: rollsOf(group).filter((roll) => isKept(roll) || isEmpty(roll)),
      })),
    quantityChanged: () => options.onQuantity?.(),
    edit,
    editGroup,
    rewrite,
    insertAfter,
    addSpare,
    append,
    addGroup,
    refold,
  }
}

export type RollSheet<Roll extends ClothRoll = ClothRoll> = ReturnType<typeof useRollSheet<Roll>>
