/*
 * Puts the textile order page together from the shared sales order, the display switches, the line
 * costs and the metre/yard conversion. The sales order is made first, because the other parts hook
 * into its document and lines. Pre-orders, removed lines and new documents then reach those parts
 * through the callbacks registered here.
 */
import { isOn } from '@/common/values'
import { useSwitches } from '@/components/settings'
import { isCut } from '@/documents/lines/pricing'
import { usePage } from '@/platform/navigation'
import { useSignType } from '../signature'
import { useSalesOrder } from '../useSalesOrder'
import { textileOrder } from './edition'
import { lineOfGiven, type GivenLine } from './lines'
import { useLineCosts } from './useLineCosts'
import { useMetreYard } from './useMetreYard'

/**
 * The literal keys let the type of the switches show that the conversion row exists.
 */
const DISPLAY_SWITCHES = [
  { localKey: 'switchRelationOrder', name: '关联订货单' },
  { localKey: 'switchDeliveryType', name: '送货方式' },
  { localKey: 'switchTransformSwitch', name: '米码转换' },
  { localKey: 'switchPriceForAfterConver', name: '转换后计价' },
  { localKey: 'switchOtherSubject', name: '其他费用名称' },
  { localKey: 'switchOtherCost', name: '其他费用金额' },
  { localKey: 'switchSellFreight', name: '运费' },
] as const

/** The sales order with what only textiles have: rolls, metres and yards, and freight. */
export function useTextileOrder() {
  const page = usePage()
  const switches = useSwitches(DISPLAY_SWITCHES)
  const order = useSalesOrder(textileOrder, {
    setBatchInput,
    setCutIsntPieces,
    // Wrapped in a function because costs is declared further down and cannot be read yet at this
    // point.
    onRemoved: () => costs.dropFreight(),
  })
  const { doc, lines } = order
  const costs = useLineCosts(order)
  const metreYard = useMetreYard(order, switches)
  order.onPreOrder(() => {
    // Conversion can change the amounts, and a spread freight works the profit out from them, so
    // it has to come first.
    metreYard.convertLines()
    costs.dropFreight()
  })

  function setBatchInput(on: boolean): void {
    doc.form.isBatchInput = on
  }

  function setCutIsntPieces(on: boolean): void {
    doc.form.cutIsntPieces = on
    for (const line of lines.items) {
      // A cut line with 3 rolls counts 0 pieces when this is on and 3 when it is off.
      if (isCut(line.clothType)) line.totalPieces = on ? 0 : (line.cloth?.length ?? 0)
    }
  }

  useSignType(doc)
  doc.onNew(() => {
    doc.form.cutIsntPieces = isOn(doc.configObj.cutIsntPieces)
    const given = page.query.cid ? undefined : page.json<GivenLine[]>('tItem')
    if (!Array.isArray(given)) return
    // Given lines go in front in their own order, converted by what the form says at this moment.
    lines.items.unshift(...given.map((entry) => lineOfGiven(entry, doc.form, doc.configObj)))
  })

  return {
    order,
    switches,
    costs,
    metreYard,
  }
}
