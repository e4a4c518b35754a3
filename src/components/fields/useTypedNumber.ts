import { computed, ref } from 'vue'
import { toNumber } from '@/common/decimal'
import type { Numeric } from '@/common/values'
import { useNumberInput } from './useNumberInput'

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

  return {
    take,
    noteInput,
    refused,
    /** What the input shows. */
    text,
    /** Notes what the input reads, and gives its owner's text. */
    write(input: string) {
      typed.value = refused.value ? '' : input
      return written(typed.value)
    },
    leave() {
      typed.value = undefined
      leave()
    },
  }
}
