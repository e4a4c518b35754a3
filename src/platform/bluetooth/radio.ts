/*
 * Loads the radio for the platform when it is first needed.
 */
import { isPhone } from '../runtime'
import type { Radio } from './types'

export async function loadRadio(): Promise<Radio> {
  return (await (isPhone ? import('./phone') : import('./browser'))).radio
}
