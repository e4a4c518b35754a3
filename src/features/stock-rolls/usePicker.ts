/*
 * Lets the user choose stock rolls for one line of the opening page and hands the choice back to
 * it. Each load of the list first makes sure the unit conversion is read, then its answer brings
 * the taken rolls up to date. The list, the taken rolls and the offered popup context share one
 * `conversion` object, so it is changed in place and never replaced. Nothing reaches the opener
 * until `verify` runs.
 */
import { shallowReactive } from 'vue'
import { $api } from '@/api'
import { stockRollPicker } from '@/common/contracts/stockRolls'
import { reportError } from '@/common/errors'
import { dataOf } from '@/common/request/answers'
import { session } from '@/common/session'
import { joined } from '@/common/texts'
import { copyOf, sameValue } from '@/common/values'
import { toast } from '@/platform/dialogs'
import { offer, requireOpener, usePage } from '@/platform/navigation'
import { storage } from '@/platform/storage'
import { openPicker } from './contract'
import { readEntry, type Conversion } from './conversion'
import type { ListedRoll } from './listedRolls'
import { useTakenList } from './takenList'
import { useStockList } from './useStockList'

export function usePicker() {
  const page = usePage()
  const opener = requireOpener(stockRollPicker)
  const xkcObj = copyOf(opener.xkcObj())
  const { skuId, oldItem } = xkcObj
  const source = { skuId, fromUnitId: oldItem.unitId, fromUnitName: oldItem.unitName }

  // Read from "cdigit" and written to "digit", which the line editors' popups start from.
  const digit = Number(storage.get('cdigit') ?? 4)
  const conversion = shallowReactive<Conversion>({ switchUnit: false, switchList: [], digit })
  let conversionIsRead = false

  // Runs before each load but asks only until one answer has come. The flag is set last, so a
  // failed request is tried again by the next load, and later loads do not overwrite what
  // `applyConversion` has set.
  async function readConversion() {
    if (conversionIsRead) return
    const entries = (await dataOf($api.unitConvert.get.post(source))) ?? []
    conversion.switchList = entries.map(readEntry)
    conversion.switchUnit = entries.length > 0 && !xkcObj.isNoSwitchUnit
    conversionIsRead = true
  }

  const taken = useTakenList(xkcObj.clothRow, conversion)
  const takenElsewhere = xkcObj.isSignList ?? []

  /** Somebody may have sold them since. They stay on the line, but nothing in the list shows them. */
  let tellsMissing = true
  function tellMissing(rolls: readonly ListedRoll[]) {
    // Compared with the listed rolls only, so this makes sense just for a list without a search
    // text.
    const missing = taken.pitchOnList.value.filter(
      ({ roll }) => !rolls.some(({ stockCountId }) => sameValue(stockCountId, roll.stockCountId)),
    )
    const lengths = missing.map((entry) => joined(entry.outSwitchCount, oldItem.unitName))
    if (missing.length > 0)
      toast(`以下库存中没有已选的${lengths.join('、')}。如已出库，请回到单项中删除`, 5000)
  }

  const list = useStockList(xkcObj, conversion, {
    takenElsewhere,
    before: readConversion,
    // The order matters: rolls of a former warehouse are let go before the check for missing ones,
    // which would otherwise name them.
    onLoaded(rolls) {
      taken.refresh(rolls, oldItem.unitName)
      if (xkcObj.switchWarehouse === false) taken.leaveFormerWarehouse(list.groups.value)
      // A search hides rolls that are in stock.
      if (tellsMissing) tellMissing(rolls)
      tellsMissing = false
    },
  })

  offer(openPicker, {
    xkcObj,
    conversion,
    // True for rolls chosen here and for those the opener names as taken by others.
    isTaken: (roll) =>
      taken.find(roll) !== undefined ||
      takenElsewhere.some(({ stockCountId }) => sameValue(stockCountId, roll.stockCountId)),
    getwarehouse: () => list.load().catch(reportError),
  })

  function applyConversion(changed: Conversion) {
    // Must come first, since the taken rolls are recalculated from the new conversion.
    Object.assign(conversion, changed)
    taken.changeswitchUnit()
  }

  function verify() {
    if (!page.isTop.value) return
    if (conversion.switchUnit) {
      storage.set('digit', String(conversion.digit))
      const body = { companyId: session.companyId, ...source, toUnitList: conversion.switchList }
      // Not awaited: when saving the conversion fails, the error is reported and the rolls still
      // go back.
      $api.unitConvert.add.post(body).catch(reportError)
    }
    opener.saveInventoryConversion(taken.handedBack())
    page.close()
  }

  return { xkcObj, conversion, list, taken, applyConversion, verify }
}
