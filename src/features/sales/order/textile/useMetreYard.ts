import type { SaleOrderItem } from '@/api/types/sales'
import { isOn } from '@/common/values'
import { watchEdits } from '@/documents'
import { isMetreOrYard } from '@/documents/lines/rolls/totals'
import { toast } from '@/platform/dialogs'
import { storage } from '@/platform/storage'
import { pricingNotice } from '../metreYard'
import type { SalesOrder } from '../useSalesOrder'
import { figuresOf, storedMetreYard } from './lines'

/** The device switch that shows the conversion's row. */
interface RowSwitch {
  isOn(): boolean
  turnOn(): void
}

/** The order's metre/yard conversion, and its pricing by the converted unit. */
export function useMetreYard(
  { doc, lines }: Pick<SalesOrder<SaleOrderItem>, 'doc' | 'lines'>,
  row: RowSwitch,
) {
  function recompute() {
    for (const line of lines.items) Object.assign(line, figuresOf(line, doc.form, doc.configObj))
  }

  function setPricing(on: boolean) {
    doc.form.priceForAfterConver = on
    storage.set('priceForAfterConver', on)
  }

  function changetransformSwitch(on: boolean) {
    doc.form.useMiaConver = on
    storage.set('transformSwitch', on)
    if (!on) setPricing(false)
    recompute()
  }

  function changepriceForAfterConver(on: boolean) {
    setPricing(on)
    changetransformSwitch(on || isOn(doc.form.useMiaConver))
    toast(pricingNotice(on), 2500)
  }

  const unitNames = () => JSON.stringify(lines.items.map((line) => line.unitName))
  const hasMetresOrYards = () => lines.items.some((line) => isMetreOrYard(line.unitName))

  watchEdits(doc, unitNames, () => {
    if ((isOn(doc.form.useMiaConver) && row.isOn()) || !hasMetresOrYards()) return
    row.turnOn()
    changetransformSwitch(true)
  })

  /** As for a new line, except that a stored line without rolls must not drop to 0 by being opened. */
  function convertStored() {
    doc.form.useMiaConver = true
    storage.set('transformSwitch', true)
    if (isOn(doc.form.priceForAfterConver)) return
    for (const line of lines.items) Object.assign(line, storedMetreYard(line, doc.configObj))
  }

  doc.onFill(() => {
    // The answer to a save brings the same lines, and the user may have turned conversion off.
    if (doc.phase === 'opening' && !isOn(doc.form.useMiaConver) && hasMetresOrYards())
      convertStored()
    if (isOn(doc.form.useMiaConver) || isOn(doc.form.priceForAfterConver)) row.turnOn()
  })

  return { changetransformSwitch, changepriceForAfterConver }
}
