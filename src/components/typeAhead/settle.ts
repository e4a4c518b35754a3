import { nextTick } from 'vue'

const underWay = new Set<Promise<unknown>>()

/** Notes a choice whose consequences (a lookup, the page's handler) are not over yet. */
export async function track(work: Promise<unknown>) {
  underWay.add(work)
  try {
    await work
  } finally {
    underWay.delete(work)
  }
}

/**
 * Awaited first by a save: the type-ahead being typed in hands over its text, and what that sets
 * off comes to an end. A tap on a button does not take the focus on every phone.
 */
export async function settleTypeAheads() {
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
  while (underWay.size > 0) await Promise.allSettled(underWay)
  await nextTick()
}
