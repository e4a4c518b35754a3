import { customRef } from 'vue'
import { storage } from '@/platform/storage'

const storedCount = (key: string, unset: number) =>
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

/** How many detail rows of general merchandise stand side by side, remembered on the phone. */
export const perLineCount = storedCount('switchCount', 3)

/** The same for the rolls of the textile sales lines, which keep their own. */
export const clothPerLineCount = storedCount('switchClothCount', 6)
