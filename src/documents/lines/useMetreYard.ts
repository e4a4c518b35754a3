import { isOn } from '@/common/values'
import { toast } from '@/platform/dialogs'
import { storage } from '@/platform/storage'
import type { AnyLine } from '../cards/useLines'
import type { DocumentWith } from '../lifecycle/types'
import { watchEdits } from '../lifecycle/watchEdits'
import { pricingNotice, storedMetreYard, type MetreYardSwitches } from './metreYard'
import { isMetreOrYard } from './rolls/totals'

/** The device switch that shows the conversion's row. */
interface RowSwitch {
  isOn(): boolean
  turnOn(): void
}

interface MetreYardOptions<Line> {
  row: RowSwitch
  /** A line's quantities and amount under the form's switches. */
  figuresOf(line: Line): Partial<Line>
}

/** A document's metre/yard conversion, and its pricing by the converted unit. */
export function useMetreYard<Line extends AnyLine>(
  doc: DocumentWith<MetreYardSwitches>,
  lines: { items: Line[] },
  { row, figuresOf }: MetreYardOptions<Line>,
) {
  function recompute() {
    for (const line of lines.items) Object.assign(line, figuresOf(line))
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

  /** Opening a document adds the metres and yards; its quantities and amounts stay as they were saved. */
  function convertStored() {
    doc.form.useMiaConver = true
    storage.set('transformSwitch', true)
    if (isOn(doc.form.priceForAfterConver)) return
    for (const line of lines.items)
      Object.assign(line, storedMetreYard(line.totalCount, line.unitName, doc.configObj))
  }

  doc.onFill(() => {
    // The answer to a save brings the same lines, and the user may have turned conversion off.
    if (doc.phase === 'opening' && !isOn(doc.form.useMiaConver) && hasMetresOrYards())
      convertStored()
    if (isOn(doc.form.useMiaConver) || isOn(doc.form.priceForAfterConver)) row.turnOn()
  })

  return {
    changetransformSwitch,
    changepriceForAfterConver,
    /** For lines from elsewhere, which come without metres and yards. */
    convertLines: () => isOn(doc.form.useMiaConver) && recompute(),
  }
}
