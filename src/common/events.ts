import { onScopeDispose } from 'vue'

/** Events that tell pages which stay open to reload. */
export type AppEvent =
  'homeUpdate' | 'funcUpdate' | 'currencyUpdate' | 'otherIncomeUpdate' | 'otherExpenseUpdate'

const bus = new EventTarget()

export function emitEvent(name: AppEvent, detail?: { msg: string }) {
  bus.dispatchEvent(new CustomEvent(name, { detail }))
}

/** Listens for as long as the calling page lives. */
export function onEvent(name: AppEvent, listener: () => unknown) {
  const hear = () => listener()
  bus.addEventListener(name, hear)
  onScopeDispose(() => bus.removeEventListener(name, hear))
}
