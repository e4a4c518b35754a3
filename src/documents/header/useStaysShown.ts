import { readonly, ref, watch } from 'vue'

/**
 * For a row that is switched off but shows because it holds a value: true from then until the next
 * record, so that the row does not vanish under the finger while its value is being replaced.
 */
export function useStaysShown(doc: { readonly form: object }, holdsValue: () => unknown) {
  const held = ref(false)
  watch(
    [() => doc.form, () => Boolean(holdsValue())],
    ([form, holds], [previous]) => (held.value = holds || (held.value && form === previous)),
    { immediate: true },
  )
  return readonly(held)
}
