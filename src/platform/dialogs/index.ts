import { closeToast, setToastDefaultOptions, showToast } from 'vant'
import 'vant/es/toast/style'
import { shallowReactive } from 'vue'
import { modals, overlays, sheets, type Modal, type ModalOptions } from './state'

export type { ModalOptions }

// In the middle a message would lie over the buttons of a dialog.
setToastDefaultOptions({ position: 'top' })

function remove<T>(list: T[], item: T) {
  if (list.includes(item)) list.splice(list.indexOf(item), 1)
}

/** A short message. Anything but a non-empty text or a number shows nothing. */
export function toast(message: unknown, duration = 1500, { mask = false } = {}) {
  if (typeof message !== 'number' && (typeof message !== 'string' || message === '')) return
  showToast({
    message: String(message),
    duration,
    zIndex: 9000,
    wordBreak: 'break-word',
    forbidClick: mask,
  })
}

/** For a question that the message would lie over. */
export const hideToast = () => closeToast()

/** A short message with a spinner. With `mask` the screen takes no taps while it shows. */
export function toastBusy(message: string, { mask = false } = {}) {
  showToast({ type: 'loading', message, duration: 1500, zIndex: 9000, forbidClick: mask })
}

/** A short message with a tick. */
export function toastSuccess(message: string, duration = 1500) {
  showToast({ type: 'success', message, duration, zIndex: 9000 })
}

function openModal(options: Omit<Modal, 'settle'>) {
  return new Promise<string | undefined>((resolve) => {
    const modal: Modal = {
      ...options,
      settle(text) {
        remove(modals, modal)
        resolve(text)
      },
    }
    modals.push(modal)
  })
}

/** Whether the user is being asked, so that the app waits for nothing else. */
export const isAsking = () => modals.length > 0

/** Asks a question; true when the user confirms. */
export async function showModal(options: ModalOptions) {
  return (await openModal(options)) !== undefined
}

/** Asks before a choice costs the user what was entered: lines, rolls, figures. */
export const mayClear = (what: string) =>
  showModal({ content: `已填的${what}将被清空，是否继续？`, confirmText: '清空并继续' })

/** Asks for a text; nothing when the user cancels. */
export function promptText(options: ModalOptions & { value?: string }) {
  const input = shallowReactive({ value: options.value ?? '' })
  return openModal({ ...options, input })
}

/** Offers the items in a sheet; gives the index chosen, or nothing. */
export function showActionSheet(items: readonly string[], title?: string) {
  return new Promise<number | undefined>((resolve) => {
    const sheet = {
      title,
      items,
      settle(index?: number) {
        remove(sheets, sheet)
        resolve(index)
      },
    }
    sheets.push(sheet)
  })
}

/** Blocks the screen until `hide`. The overlay stays while anyone still holds it. */
export function showLoading(text = '加载中...') {
  const overlay = shallowReactive({ text })
  overlays.push(overlay)
  return {
    hide: () => remove(overlays, overlay),
    setText: (next: string) => void (overlay.text = next),
  }
}

/** Blocks the screen while `work` runs, however it ends. */
export async function withLoading<T>(text: string, work: () => Promise<T>) {
  const overlay = showLoading(text)
  try {
    return await work()
  } finally {
    overlay.hide()
  }
}
