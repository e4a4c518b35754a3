import { computed, ref } from 'vue'
import { isZero } from '@/common/decimal'
import { numberText, startsWithMinus, type NumberRules } from './numberText'

/** What the focused input held before anything was typed. */
let preset = ''

/**
 * For an input's `focus` and `click`: a tap beside a preset 0 puts the caret before it, where a typed 5
 * would make 50. A lone 0 keeps its place before a point; typed behind it, a digit replaces it.
 * A tap into a "0.0" that is being typed leaves it on its way to 0.05.
 */
export function passZero({ type, target }: Event) {
  const input = target as HTMLInputElement
  const { value, readOnly } = input
  if (type !== 'click') preset = value
  if (readOnly || !isZero(value)) return
  if (value === '0') input.setSelectionRange(1, 1)
  else if (value === preset) input.select()
}

/**
 * `numberText` for one input. A minus that it does not take is shown alone and holds off the digits
 * typed after it, so that -3 is never 3. Meanwhile the number is empty.
 */
export function useNumberInput() {
  const refusing = ref(false)
  let wholeText: string | undefined

  /** What is kept of the text before the caret. A key that the number refuses does not move it. */
  function takeStart(start: string, whole: string, rules: NumberRules, before: string) {
    const isRefused = start !== before && numberText(whole, rules, before) === before
    const refusedLength = isRefused ? Math.max(0, whole.length - before.length) : 0
    return numberText(start.slice(0, start.length - refusedLength), rules, before)
  }

  /** The number's text once the input reads `typed`. */
  function take(typed: string, rules: NumberRules, before: string) {
    if (wholeText !== undefined && typed !== wholeText) {
      return takeStart(typed, wholeText, rules, before)
    }
    const takesMinus = rules.signed || (!refusing.value && before.startsWith('-'))
    if (takesMinus || !startsWithMinus(typed)) {
      const text = numberText(typed, rules, refusing.value ? '' : before)
      refusing.value = false
      return text
    }
    const isBeforeDigits = !refusing.value && /[1-9]/.test(before) && typed.endsWith(before)
    if (isBeforeDigits) return before
    refusing.value = true
    return ''
  }

  return {
    take,
    /** For a Vant field's `@input.capture`: it also formats the text before the caret, to place that. */
    noteInput: ({ target }: Event) => void (wholeText = (target as HTMLInputElement).value),
    /** What the input shows in the number's place. */
    refused: computed(() => (refusing.value ? '-' : undefined)),
    leave: () => void (refusing.value = false),
  }
}
