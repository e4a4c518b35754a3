import { computed, ref } from 'vue'
import { isAsking } from '@/platform/dialogs'
import { tellSilent } from './request/answers'

/**
 * Guards writes against a double tap: while one guarded action runs, further calls to any action of
 * the same guard are ignored. It is not `busy` while it only asks the user something. No action ends
 * without a word on a dead line, also not one that the server takes as a GET request.
 */
export function useWriteGuard() {
  const running = ref(false)
  const busy = computed(() => running.value && !isAsking())

  function guard<Args extends unknown[], Result>(action: (...args: Args) => Promise<Result>) {
    return async (...args: Args) => {
      if (running.value) return undefined
      running.value = true
      try {
        return await action(...args)
      } catch (error) {
        tellSilent(error)
        throw error
      } finally {
        running.value = false
      }
    }
  }

  return { busy, guard }
}

/**
 * Tells a late answer from the newest one:
 * `const isLatest = turns.take(); const rows = await load(); if (isLatest()) show(rows)`.
 */
export function createTurns() {
  let newest = 0
  return {
    take() {
      const turn = ++newest
      return () => turn === newest
    },
    /** Makes every answer that is still on its way a late one. */
    cancel: () => void ++newest,
  }
}

export const wait = (milliseconds: number) =>
  new Promise<void>((resolve) => setTimeout(resolve, milliseconds))

/** Loads at the first call and gives every later one the same answer. A failure is not kept. */
export function once<Result>(load: () => Promise<Result>) {
  let answer: Promise<Result> | undefined
  return () =>
    (answer ??= load().catch((error) => {
      answer = undefined
      throw error
    }))
}
