import { computed, ref } from 'vue'
import { isZero, toNumber } from '@/common/decimal'
import type { Numeric } from '@/common/values'

/** A point or a minus without digits after it is only shown. */
const written = (input: string) => input.replace(/[-.]+$/, '')

/** For an input's `focus` and `click`: the first digit replaces a 0. */
export function selectZero({ target }: Event) {
  const input = target as HTMLInputElement
  if (!input.readOnly && isZero(input.value)) input.select()
}

/** The text of a number's input, whose owner keeps that text or what it makes of it. */
export function useTypedNumber(value: () => Numeric | undefined) {
  const typed = ref<string>()

  return {
    /** What the input shows. An owner that keeps a number gives back 1 for "1.", whose point must stay. */
    text: computed(() => {
      const held = value()
      const input = typed.value
      const stands =
        input !== undefined && (toNumber(input) === held || written(input) === String(held ?? ''))
      return stands ? input : String(held ?? '')
    }),
    /** Until something was typed: a tap into "0.0" leaves it on its way to 0.05. */
    enter: (event: Event) => typed.value === undefined && selectZero(event),
    /** Notes what the input reads, and gives its owner's text. */
    write(input: string) {
      typed.value = input
      return written(input)
    },
    leave: () => void (typed.value = undefined),
  }
}
