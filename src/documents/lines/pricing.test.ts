/*
 * Checks the tier lookup on plain data, then mounts the price field and the bulk or cut field to
 * see what they hand to their parent.
 */
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import type { Numeric } from '@/common/values'
import ClothTypeField from './ClothTypeField.vue'
import { BULK, listedPrice, reachedTier } from './pricing'
import RoundedPriceField from './RoundedPriceField.vue'

test('tiers are sorted, for they are stored by price, and below all of them there is none', () => {
  // As text '100' would sort before '20', so the order must come from the numbers. A count of 19
  // reaches no tier, which `listedPrice` turns into a price of 0.
  const bulkPrices = [
    { startNum: '100', unitPrice: 8 },
    { startNum: '20', unitPrice: 9 },
  ]
  const prices = [19, 20, '100'].map((count) => reachedTier({ bulkPrices }, count)?.unitPrice)
  expect(prices).toEqual([undefined, 9, 8])
  const sold = [19, 20, '100'].map((count) => listedPrice({ bulkPrices }, BULK, count))
  expect(sold).toEqual([0, 9, 8])
})

test('a price that is touched and left stays what it was; a typed one is rounded, an empty one is 0', async () => {
  const onInput = vi.fn()
  const field = mount(RoundedPriceField, {
    props: { label: '单价', places: 1, 'onUpdate:modelValue': onInput },
  })
  const leaveWith = async (held: Numeric, typed?: string) => {
    await field.setProps({ modelValue: held })
    // Feeds each emitted value back as the prop, as `v-model` would, so that the prop read after
    // the blur is what a parent would hold.
    onInput.mockImplementation((modelValue) => field.setProps({ modelValue }))
    const input = field.get('input')
    await input.trigger('focus')
    if (typed !== undefined) await input.setValue(typed)
    await input.trigger('blur')
    return field.props('modelValue')
  }
  expect(await leaveWith('')).toBe(0)
  expect(await leaveWith(0)).toBe(0)
  // It has more decimals than the one place allowed, yet stays, because nothing was typed.
  expect(await leaveWith(1.25)).toBe(1.25)
  expect(await leaveWith(8, '')).toBe(0)
  expect(await leaveWith('', '0')).toBe(0)
  expect(await leaveWith(8, '2.50')).toBe(2.5)
})

test('only a change of bulk or cut goods is told, which brings a unit and a price', async () => {
  // The value is text while the option's id is the number 1; choosing bulk again must still count
  // as no change.
  const field = mount(ClothTypeField, { props: { modelValue: '1' } })
  const [bulk, cut] = field.findAll('[role=radio]')
  await bulk!.trigger('click')
  expect(field.emitted('update:modelValue')).toBeUndefined()
  await cut!.trigger('click')
  expect(field.emitted('update:modelValue')).toEqual([[2]])
})
