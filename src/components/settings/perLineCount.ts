import { customRef } from 'vue'
import { storage } from '@/platform/storage'

const DEFAULT_COUNT = 6

/** How many roll quantities one row of a line editor shows, remembered on the phone. */
export const perLineCount = customRef<number>((track, trigger) => ({
  get() {
    track()
    return Number(storage.get('switchCount')) || DEFAULT_COUNT
  },
  set(count) {
    storage.set('switchCount', count)
    trigger()
  },
}))
