import { KeychainAccess, SecureStorage } from '@aparajita/capacitor-secure-storage'
import type { Vault } from './vault'

const KEY = 'vault'

/** The Keychain on iOS; on Android, a text encrypted with a key in the Keystore. */
export const phoneVault: Vault = {
  read: async () => (await SecureStorage.getItem(KEY)) ?? undefined,

  async write(text) {
    await SecureStorage.setDefaultKeychainAccess(KeychainAccess.afterFirstUnlockThisDeviceOnly)
    await SecureStorage.setItem(KEY, text)
  },
}
