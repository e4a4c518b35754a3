/** The four switches of "更多功能". They are fields of the order; the phone remembers them for the next. */
import type { BhSaleOrderItem } from '@/api/types/sales'
import { isOn } from '@/common/values'
import type { Switches } from '@/components/settings'
import {
  useDetailSwitches,
  type DetailSwitch,
} from '@/documents/lines/merchandise/useDetailSwitches'
import { pricingNotice } from '@/documents/lines/metreYard'
import { toast } from '@/platform/dialogs'
import { storage } from '@/platform/storage'
import { showsMetreYard } from '../../line/bh/line'
import type { SalesOrder } from '../useSalesOrder'
import { figuresOf } from './lines'

const CONVERSION = 'switchTransBhformSwitch'
const PRICING = 'priceForAfterConver'

/** The units of a pre-order that turn the conversion on. */
const PRE_ORDER_UNITS = ['米', '码', 'y', 'm']

export function storedConversion() {
  // Pricing implies conversion: with only the pricing key stored as on, both results are true.
  const priceForAfterConver = isOn(storage.get<boolean>(PRICING))
  const useMiaConver = priceForAfterConver || isOn(storage.get<boolean>(CONVERSION))
  return { useMiaConver, priceForAfterConver }
}

/**
 * Conversion and pricing are handled here and other keys go to `detail`. Calling this also
 * registers hooks on lines and pre-orders, which can switch the conversion without a tap.
 */
export function useOrderSwitches({
  doc,
  lines,
  onPreOrder,
}: Pick<SalesOrder<BhSaleOrderItem>, 'doc' | 'lines' | 'onPreOrder'>): Switches<
  DetailSwitch | typeof CONVERSION | typeof PRICING
> {
  const detail = useDetailSwitches(doc, lines)

  function convert(useMiaConver: boolean, priceForAfterConver: boolean) {
    // The form comes first, because `figuresOf` reads both flags from it in the loop below.
    Object.assign(doc.form, { useMiaConver, priceForAfterConver })
    storage.set(CONVERSION, useMiaConver)
    storage.set(PRICING, priceForAfterConver)
    // Assigns into the existing line objects, so a field that `figuresOf` does not return keeps
    // its earlier value.
    for (const line of lines.items) Object.assign(line, figuresOf(line, doc.form, doc.configObj))
  }

  function setswitchBhTransformSwitch(on: boolean) {
    // Turning conversion off takes pricing with it; turning it on keeps the form's present
    // pricing.
    convert(on, on && isOn(doc.form.priceForAfterConver))
  }

  function changepriceForAfterConver(on: boolean) {
    // Pricing on forces conversion on, while pricing off leaves conversion as it was.
    convert(on || isOn(doc.form.useMiaConver), on)
    if (lines.items.length > 0) toast(pricingNotice(on), 2500)
  }

  lines.onLine(() => {
    // Works in one direction: a line can turn conversion on, but none turns it off here. The check
    // also avoids recomputing an order that converts already.
    const turnsOn = !isOn(doc.form.useMiaConver) && lines.items.some(showsMetreYard)
    if (turnsOn) setswitchBhTransformSwitch(true)
  })
  // Sets the switch either way, so a pre-order without any of these units turns conversion off,
  // and pricing too. A missing unit counts as no match.
  onPreOrder(() =>
    setswitchBhTransformSwitch(
      lines.items.some(({ unitName = '' }) => PRE_ORDER_UNITS.includes(unitName)),
    ),
  )

  return {
    list: [
      ...detail.list,
      { localKey: CONVERSION, name: '米码转换' },
      { localKey: PRICING, name: '按转换后单位计价' },
    ],
    // A getter, so the state is read from the form at each access and follows changes made by the
    // hooks.
    get on() {
      const { useMiaConver, priceForAfterConver } = doc.form
      return {
        ...detail.on,
        [CONVERSION]: isOn(useMiaConver),
        [PRICING]: isOn(priceForAfterConver),
      }
    },
    set(key, on) {
      if (key === CONVERSION) setswitchBhTransformSwitch(on)
      else if (key === PRICING) changepriceForAfterConver(on)
      else detail.set(key, on)
    },
  }
}
