import { logError } from '../log'

/** Values that the device refused to keep (full or blocked storage) last until the app ends. */
const unsaved = new Map<string, string>()

/** Device switches and other values that are no secret. Values keep their JSON type. */
export const storage = {
  /** Gives `undefined` only for a key never written or unreadable: `false`, 0 and "" come back. */
  get<T>(key: string): T | undefined {
    try {
      const text = unsaved.get(key) ?? localStorage.getItem(key)
      return text === null ? undefined : (JSON.parse(text) as T)
    } catch (error) {
      logError(`Stored "${key}" is unreadable`, error)
      return undefined
    }
  },

  set(key: string, value: unknown) {
    if (value === undefined) return storage.remove(key)
    const text = JSON.stringify(value)
    try {
      localStorage.setItem(key, text)
      unsaved.delete(key)
    } catch (error) {
      unsaved.set(key, text)
      logError(`Could not store "${key}"`, error)
    }
  },

  remove(key: string) {
    unsaved.delete(key)
    try {
      localStorage.removeItem(key)
    } catch (error) {
      logError(`Could not remove "${key}"`, error)
    }
  },
}
