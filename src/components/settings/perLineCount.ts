import { customRef } from 'vue'
import { storage } from '@/platform/storage'

const DEFAULT_COUNT = 6

const storedCount = (key: string) =>
  customRef<number>((track, trigger) => ({
    get() {
      track()
      return Number(storage.get(key)) || DEFAULT_COUNT
    },
    set(count) {
      storage.set(key, count)
      trigger()
    },
  }))

/** How many roll quantities one row of a line editor shows, remembered on the phone. */
export const perLineCount = storedCount('switchCount')

/** The same for the textile sales lines, which keep their own. */
export const clothPerLineCount = storedCount('switchClothCount')
