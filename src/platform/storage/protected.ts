import { shallowRef } from 'vue'
import { logError } from '../log'
import { isPhone } from '../runtime'
import { browserVault } from './browserVault'
import type { Vault } from './vault'

const values = shallowRef<Record<string, unknown>>({})
let vault: Vault | undefined
let writing = Promise.resolve()

/** Passwords and tokens. Loaded once before the first page, then read synchronously (and reactively). */
export const protectedStorage = {
  async load() {
    try {
      const found = isPhone ? (await import('./phoneVault')).phoneVault : browserVault
      values.value = JSON.parse((await found.read()) ?? '{}')
      // Until it has been read, a write would replace all that it holds.
      vault = found
    } catch (error) {
      logError('Protected storage is unreadable', error instanceof Error ? error.name : '')
    }
  },

  get: <T>(key: string) => values.value[key] as T | undefined,

  set(key: string, value: unknown) {
    const text = JSON.stringify({ ...values.value, [key]: value })
    values.value = JSON.parse(text)
    writing = writing
      .then(() => vault?.write(text))
      .catch((error) => logError('Could not write protected storage', error))
  },

  /** Settles when everything set so far is on the device. Wait for it before a restart. */
  saved: () => writing,
}
