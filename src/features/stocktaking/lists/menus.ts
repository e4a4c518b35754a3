/*
 * Builds the product type menu; the returned function maps the current types, with codes as
 * numbers.
 */
import { choiceMenu, choicesOf, useProductTypeChoices } from '@/lists'

export function useProductTypeMenu() {
  const types = useProductTypeChoices()
  const choices = () =>
    choicesOf(types.value?.map(({ name, code }) => ({ name, id: Number(code) })))
  return () => choiceMenu('类型', 'productType', choices())
}
