/*
 * Joins three state modules into one Pinia store and carries their state across restarts. Stored
 * fields are laid over the fresh defaults first, and from then on each action that completes
 * triggers a write.
 */
import { createPinia, defineStore } from 'pinia'
import { storage } from '@/platform/storage'
import { functionListModule } from './functionList'
import { globalInfoModule } from './globalInfo'
import { updateListModule } from './updateList'

const STORAGE_KEY = 'orvane_app_state'
const MODULES = ['globalInfo', 'functionList', 'updateList'] as const

const useStore = defineStore('app', () => ({
  ...globalInfoModule(),
  ...functionListModule(),
  ...updateListModule(),
}))

/** Starts from the state of the last run, and writes the whole state back after every change. */
export function createStore() {
  const store = useStore(createPinia())
  const stored = storage.get<Partial<typeof store.$state>>(STORAGE_KEY)
  // Copying into the existing object keeps its reactivity and leaves defaults for fields the
  // stored copy lacks; with nothing stored, the assignment does nothing.
  for (const module of MODULES) Object.assign(store[module], stored?.[module])
  store.$onAction(({ after }) => after(() => storage.set(STORAGE_KEY, store.$state)), true)
  return store
}

export const $store = createStore()
