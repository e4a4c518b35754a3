import { shallowReactive } from 'vue'

export interface ModalOptions {
  title?: string
  content?: string
  confirmText?: string
  cancelText?: string
  /** Default true. */
  showCancel?: boolean
}

export interface Modal extends ModalOptions {
  input?: { value: string }
  /** Gets the typed text ("" without an input) on confirm and nothing on cancel. */
  settle(text?: string): void
}

interface Sheet {
  title?: string
  items: readonly string[]
  settle(index?: number): void
}

/** What DialogHost shows. Dialogs queue up: the first of each list is on screen. */
export const modals = shallowReactive<Modal[]>([])
export const sheets = shallowReactive<Sheet[]>([])
export const overlays = shallowReactive<{ text: string }[]>([])

/** Cancels the dialog or sheet on screen; false when there is none. */
export function dismissDialog() {
  const open = modals[0] ?? sheets[0]
  open?.settle()
  return open !== undefined
}
