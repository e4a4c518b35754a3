/*
 * Keeps the rolls picked for a merge in one map, from which the list and the total are computed.
 * Single taps and batch choices both change that map, and neither adds a locked or taken roll.
 */
import { computed, shallowReactive } from 'vue'
import { round, sumBy } from '@/common/decimal'
import { isOn } from '@/common/values'
import type { BatchChoice, ListedRoll } from './listedRolls'

/** The rolls to be merged, in the order chosen. */
export function useMergeSelection(isTaken: (roll: ListedRoll) => boolean) {
  // Keyed by the id as a string, so a roll listed again as a new object is still found. A map also
  // keeps the order of choosing.
  const chosen = shallowReactive(new Map<string, ListedRoll>())
  const rolls = computed(() => [...chosen.values()])

  const isLocked = (roll: ListedRoll) => isOn(roll.lockType) || isTaken(roll)
  const has = (roll: ListedRoll) => chosen.has(String(roll.stockCountId))
  const add = (roll: ListedRoll) => void chosen.set(String(roll.stockCountId), roll)
  const remove = (roll: ListedRoll) => void chosen.delete(String(roll.stockCountId))

  function toggle(roll: ListedRoll) {
    if (has(roll)) remove(roll)
    else if (!isLocked(roll)) add(roll)
  }

  function chooseBatch(group: readonly ListedRoll[], choice: BatchChoice) {
    // Rolls already chosen are left out, so a number means that many more.
    const free = group.filter((roll) => !isLocked(roll) && !has(roll))
    if (choice === 'none') group.forEach(remove)
    else if (choice === 'all') free.forEach(add)
    else
      free
        .filter(({ count }) => count > 0)
        .slice(0, choice)
        .forEach(add)
  }

  const total = computed(() =>
    round(
      sumBy(rolls.value, ({ count }) => count),
      2,
    ),
  )
  return { rolls, total, isLocked, has, toggle, chooseBatch, clear: () => chosen.clear() }
}
