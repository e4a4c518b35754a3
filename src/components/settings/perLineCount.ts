import { customRef } from 'vue'
import { storage } from '@/platform/storage'

const DEFAULT_COUNT = 6

const storedCount = (key: string, unset = DEFAULT_COUNT) =>
  customRef<number>((track, trigger) => ({
    get() {
      track()
      return Number(storage.get(key)) || unset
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

/** `perLineCount` as the wider detail rows of general merchandise read it. */
export const detailPerLineCount = storedCount('switchCount', 3)
