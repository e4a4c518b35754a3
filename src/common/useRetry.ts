import { onScopeDispose } from 'vue'
import { wait } from './async'
import { reportError } from './errors'
import { RequestError } from './request/types'

/** Pauses before a request that was lost on its way is sent again. */
const RETRY_AFTER_MS = [3000, 10_000, 30_000]
const isLost = (error: unknown) => error instanceof RequestError && error.kind === 'transport'

/**
 * Gives the function that loads a page's choices. A failure answers nothing; on a bad line it asks again
 * first, or a form without its choices would have to be left and typed anew.
 */
export function useRetry() {
  let isGone = false
  onScopeDispose(() => (isGone = true), true)

  return async function ask<Result>(
    load: () => Promise<Result>,
    [pause, ...later] = RETRY_AFTER_MS,
  ): Promise<Result | undefined> {
    try {
      return await load()
    } catch (error) {
      reportError(error)
      if (pause === undefined || !isLost(error)) return undefined
      await wait(pause)
      return isGone ? undefined : ask(load, later)
    }
  }
}

/** For a list that a form waits for: the wait is over with the first try, while the asking goes on. */
export function useFirstTry() {
  const ask = useRetry()
  return (load: () => Promise<unknown>) =>
    new Promise<void>((over) => void ask(() => load().finally(over)))
}
