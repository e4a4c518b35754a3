import { isPhone } from '../runtime'
import type { PushService } from './types'

export type { PushNotification, PushService } from './types'

/** Nothing in a browser, and in a build that has no push key. */
export async function loadPush(): Promise<PushService | undefined> {
  if (!isPhone || !import.meta.env.MORAVEL_PUSH_APP_KEY) return undefined
  return (await import('./phone')).phonePush
}
