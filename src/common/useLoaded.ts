import { shallowReactive } from 'vue'
import { createTurns } from './async'
import { reportError } from './errors'

export type LoadStatus = 'loading' | 'failed' | 'ready'

export interface Loaded<Data> {
  /** The last answer; a failed reload leaves it. */
  data: Data | undefined
  status: LoadStatus
  /** Never rejects. */
  reload(): Promise<void>
}

/** Something that a page loads when it opens, with what it takes to show a failure and retry. */
export function useLoaded<Data>(load: () => Promise<Data>) {
  const turns = createTurns()
  const loaded: Loaded<Data> = shallowReactive({ data: undefined, status: 'loading', reload })

  async function reload() {
    const isLatest = turns.take()
    loaded.status = 'loading'
    try {
      const data = await load()
      if (isLatest()) Object.assign(loaded, { data, status: 'ready' })
    } catch (error) {
      if (isLatest()) loaded.status = 'failed'
      reportError(error)
    }
  }

  void reload()
  return loaded
}
