import type { SaleOrderItem } from '@/api/types/sales'
import { isOn } from '@/common/values'
import type { Switches } from '@/components/settings'
import { watchEdits } from '@/documents'
import { pricingNotice, storedMetreYard } from '@/documents/lines/metreYard'
import { isMetreOrYard } from '@/documents/lines/rolls/totals'
import { toast } from '@/platform/dialogs'
import { storage } from '@/platform/storage'
import type { SalesOrder } from '../useSalesOrder'
import { figuresOf } from './lines'

const ROW = 'switchTransformSwitch'

/** The order's metre/yard conversion, and its pricing by the converted unit. */
export function useMetreYard(
  { doc, lines }: Pick<SalesOrder<SaleOrderItem>, 'doc' | 'lines'>,
  switches: Pick<Switches<typeof ROW>, 'on' | 'set'>,
) {
  const showRow = () => switches.set(ROW, true)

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
    if ((isOn(doc.form.useMiaConver) && switches.on[ROW]) || !hasMetresOrYards()) return
    showRow()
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
    if (isOn(doc.form.useMiaConver) || isOn(doc.form.priceForAfterConver)) showRow()
  })

  return {
    changetransformSwitch,
    changepriceForAfterConver,
    /** For lines from elsewhere, which come without metres and yards. */
    convertLines: () => isOn(doc.form.useMiaConver) && recompute(),
  }
}
