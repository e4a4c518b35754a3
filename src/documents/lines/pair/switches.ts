import type { OrderItem } from '@/api/types/document'
import { toNumber } from '@/common/decimal'
import { jargon } from '@/common/jargon'
import { mayClear } from '@/platform/dialogs'
import { NO_PROCESSING, offersProcessing } from './amounts'

/** The switches of the spec and the colour field. Processing companies start without either. */
export function axisSwitches<Spec extends string, Color extends string>(spec: Spec, color: Color) {
  const vmodel = !offersProcessing()
  return [
    { localKey: spec, name: '规格', vmodel },
    { localKey: color, name: jargon('colorName'), vmodel },
  ] as const
}

/** After the processing switch was turned. Typed figures go only with the user's consent. */
export async function followProcessing(line: OrderItem<unknown>, on: boolean, turnOn: () => void) {
  const isTyped = toNumber(line.unitWeight) > 0 || toNumber(line.processUnitPrice) > 0
  if (!isTyped || (!on && (await mayClear('单重和加工单价')))) Object.assign(line, NO_PROCESSING)
  else turnOn()
}
