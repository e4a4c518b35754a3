import { computed, ref, watch } from 'vue'
import { toNumber } from '@/common/decimal'
import type { Numeric } from '@/common/values'
import { passZero, useNumberInput } from './useNumberInput'

/** A point or a minus without digits after it is only shown. */
const written = (input: string) => input.replace(/[-.]+$/, '')

/** `useNumberInput` for an owner that keeps the text, or what it makes of it. */
export function useTypedNumber(value: () => Numeric | undefined) {
  const { take, noteInput, refused, leave } = useNumberInput()
  const typed = ref<string>()

  // An owner that keeps a number gives back 1 for "1."; the point must stay while it is being typed.
  const text = computed(() => {
    if (refused.value) return refused.value
    const input = typed.value
    const stands =
      input !== undefined && (toNumber(input) === value() || written(input) === value())
    return stands ? input : String(value() ?? '')
  })

  // A price that is looked up can arrive in the field just entered. The first key replaces it: beside
  // 12.5, a typed 18 would make 1812.5.
  let entered: HTMLInputElement | undefined
  watch(text, () => void (typed.value || entered?.select()), { flush: 'post' })

  return {
    take,
    noteInput,
    refused,
    /** For the input's focus. */
    enter(event: Event) {
      // A row's button can be entered, too.
      entered = event.target instanceof HTMLInputElement ? event.target : undefined
      passZero(event)
    },
    /** What the input shows. */
    text,
    /** Notes what the input reads, and gives its owner's text. */
    write(input: string) {
      typed.value = refused.value ? '' : input
      return written(typed.value)
    },
    leave() {
      typed.value = undefined
      entered = undefined
      leave()
    },
  }
}
