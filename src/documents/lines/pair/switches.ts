import { jargon } from '@/common/jargon'
import { offersProcessing } from './amounts'

/** The switches of the spec and the colour field. Processing companies start without either. */
export function axisSwitches<Spec extends string, Color extends string>(spec: Spec, color: Color) {
  const vmodel = !offersProcessing()
  return [
    { localKey: spec, name: '规格', vmodel },
    { localKey: color, name: jargon('colorName'), vmodel },
  ] as const
}
