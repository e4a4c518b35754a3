/** The rolls that the line takes, in the order taken. */
import { computed, reactive } from 'vue'
import type { ClothRoll } from '@/api/types/document'
import { round, sumBy, toNumber } from '@/common/decimal'
import { isOn, pick, type Numeric } from '@/common/values'
import { coefficientOf, entryFor, toLineUnit, toRollUnit, type Conversion } from './conversion'
import {
  isOtherWarehouse,
  warehouseOf,
  type BatchChoice,
  type ListedGroup,
  type ListedRoll,
} from './listedRolls'

interface TakenRoll {
  /** The fields that go back to the line as they are. */
  roll: ClothRoll
  isSplit: boolean
  /** Made partial on this page, and so listed under "拆分明细"; the value gives the order. */
  partialAt?: number
  /** What is available, in the roll's and in the line's unit. */
  count: number
  switchCount: number
  /** What is taken, in the roll's and in the line's unit. */
  outCount: Numeric
  outSwitchCount: Numeric
  /** The stock's own. That of `roll` can come from the unit which the line had when it took the roll. */
  coefficient?: Numeric
}

const keyOf = (roll: ClothRoll) => String(roll.stockCountId)

/** Until the stock list names the roll, all that is known to be available is what the line has. */
function carryIn(roll: ClothRoll): TakenRoll {
  const outCount = toNumber(roll.outCount) || toNumber(roll.count)
  return {
    roll,
    isSplit: isOn(roll.isSplit),
    count: outCount,
    switchCount: toNumber(roll.count),
    outCount,
    outSwitchCount: roll.count,
  }
}

const wholeOf = ({ count, switchCount, coefficient }: ListedRoll) => ({
  count,
  switchCount,
  coefficient,
  outCount: count,
  outSwitchCount: switchCount,
})

// prettier-ignore
const KEPT_FIELDS = [
  'stockCountId', 'stockId', 'vat', 'batch', 'colorDiff', 'unitPrice', 'unitName',
  'warehouseId', 'warehouseName', 'coefficient', 'remark',
] as const

/** A typed text stays as it is until it passes the limit. */
const capped = (value: Numeric, limit: number) => (toNumber(value) > limit ? limit : value)

export function useTakenList(clothRow: readonly ClothRoll[], conversion: Conversion) {
  const taken = reactive(new Map(clothRow.map((roll) => [keyOf(roll), carryIn(roll)])))
  const pitchOnList = computed(() => [...taken.values()])
  const find = (roll: ListedRoll) => taken.get(keyOf(roll))
  const warehouseId = computed(() => pitchOnList.value[0]?.roll.warehouseId)
  const isClosed = (group: ListedGroup) =>
    isOtherWarehouse({ warehouseId: warehouseId.value }, warehouseOf(group))
  let partials = 0

  function takeWhole(roll: ListedRoll) {
    const { coefficient } = roll
    const fields = { ...(find(roll)?.roll ?? pick(roll, KEPT_FIELDS)), coefficient }
    taken.set(keyOf(roll), { roll: fields, isSplit: false, ...wholeOf(roll) })
  }

  /** Not chosen → whole → in part → not chosen. */
  function setitem(roll: ListedRoll) {
    if (roll.count <= 0 || isOtherWarehouse(pitchOnList.value[0]?.roll, roll.warehouseId)) return
    const entry = find(roll)
    if (!entry) takeWhole(roll)
    else if (entry.isSplit) taken.delete(keyOf(roll))
    else {
      takeWhole(roll)
      Object.assign(find(roll)!, { isSplit: true, partialAt: ++partials })
    }
  }

  function setitems(rolls: readonly ListedRoll[], choice: BatchChoice) {
    const available = rolls.filter(({ count }) => count > 0)
    if (choice === 'none') for (const roll of available) taken.delete(keyOf(roll))
    else if (choice === 'all')
      available.filter((roll) => find(roll)?.isSplit !== false).forEach(takeWhole)
    else
      available
        .filter((roll) => !find(roll))
        .slice(0, choice)
        .forEach(takeWhole)
  }

  /** After each stock answer. What is taken stays as it is. */
  function refresh(rolls: readonly ListedRoll[], lineUnit?: string) {
    for (const roll of rolls) {
      const entry = find(roll)
      if (!entry) continue
      Object.assign(entry, pick(roll, ['count', 'switchCount', 'coefficient']))
      entry.roll.unitName ||= roll.unitName
      // Taken while the line was in yards, a roll of metres would cost a line in metres too little.
      if (lineUnit === roll.unitName) entry.roll.coefficient = roll.coefficient
    }
  }

  /**
   * Where the warehouse is fixed, rolls taken before the document changed it are never listed. They
   * would close every group, with no way to let go of them.
   */
  function leaveFormerWarehouse(groups: readonly ListedGroup[]) {
    const isStray = groups.every((group) => isClosed(group) && !group.rolls.some(find))
    if (groups.length > 0 && isStray) taken.clear()
  }

  function changeSPCount(entry: TakenRoll, typed: Numeric) {
    entry.outSwitchCount = capped(typed, entry.switchCount)
    // Rounding must not take more than the roll holds.
    entry.outCount = capped(
      toRollUnit(conversion, entry.roll.unitName, entry.outSwitchCount),
      entry.count,
    )
  }

  /** With the conversion on the line's amount stays: what is cut off may differ from what is sold. */
  function changeSPSwitchCount(entry: TakenRoll, typed: Numeric) {
    entry.outCount = capped(typed, entry.count)
    if (!conversion.switchUnit) entry.outSwitchCount = entry.outCount
  }

  function changeswitchUnit() {
    for (const entry of taken.values()) {
      const { unitName } = entry.roll
      entry.roll.coefficient = entry.coefficient
      entry.switchCount = toLineUnit(conversion, unitName, entry.count)
      // A whole roll leaves stock whole, whatever it came to in the line's unit before.
      const followsRoll = conversion.switchUnit || !entry.isSplit
      const sold = followsRoll
        ? toLineUnit(conversion, unitName, entry.outCount)
        : entry.outSwitchCount
      if (entry.isSplit || !entryFor(conversion, unitName)) changeSPCount(entry, sold)
      else entry.outSwitchCount = capped(sold, entry.switchCount)
    }
  }

  function returned({ roll, isSplit, outCount, outSwitchCount }: TakenRoll): ClothRoll {
    return {
      ...roll,
      vat: roll.vat ?? '',
      batch: roll.batch ?? '',
      colorDiff: roll.colorDiff ?? '',
      unitPrice: roll.unitPrice ?? '',
      unitName: roll.unitName ?? '',
      count: toNumber(outSwitchCount),
      outCount: toNumber(outCount),
      initCount: toNumber(outCount),
      isSplit,
      coefficient: coefficientOf(conversion, roll),
    }
  }

  return {
    pitchOnList,
    splitList: computed(() =>
      pitchOnList.value
        .filter(({ partialAt }) => partialAt)
        .toSorted((a, b) => a.partialAt! - b.partialAt!),
    ),
    total: computed(() =>
      round(
        sumBy(pitchOnList.value, (entry) => entry.outSwitchCount),
        2,
      ),
    ),
    find,
    isClosed,
    setitem,
    setitems,
    refresh,
    leaveFormerWarehouse,
    changeSPCount,
    changeSPSwitchCount,
    changeswitchUnit,
    handedBack: () => pitchOnList.value.map(returned).filter(({ count }) => toNumber(count) > 0),
  }
}

export type TakenList = ReturnType<typeof useTakenList>
