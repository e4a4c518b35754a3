/*
 * Mounts the party field on a reactive form that takes back its name and id updates, then drives
 * it through the customer picker's offer and through typing. The replace event is expected just
 * where one party gives way to a different one.
 */
import { expect, test, vi } from 'vitest'
import { defineComponent, h, nextTick, reactive } from 'vue'
import { customerPicker } from '@/common/contracts/partners'
import { fakeServer, ok } from '@/common/testing'
import { mountPage } from '../testing'
import PartyField from './PartyField.vue'

test('only who takes the place of another party replaces one', async () => {
  fakeServer(() => ok([]))
  const form = reactive({ name: '', id: '' })
  const replaced = vi.fn()
  const field = defineComponent(
    () => () =>
      h(PartyField, {
        kind: 'customer',
        modelValue: form.name,
        id: form.id,
        'onUpdate:modelValue': (name) => (form.name = name ?? ''),
        'onUpdate:id': (id) => (form.id = String(id)),
        onReplace: replaced,
      }),
  )
  const { wrapper, page } = await mountPage(field)
  const { selectCustomer } = page.offers.get(customerPicker) as {
    selectCustomer(customer: object): void
  }
  // The form is still empty here, so this choice replaces nobody.
  selectCustomer({ id: '1', name: '云裳' })
  // Lets the form's new values reach the field as props before the same customer is chosen again.
  await nextTick()
  selectCustomer({ id: '1', name: '云裳' })
  expect(replaced).not.toHaveBeenCalled()

  const input = wrapper.find('input')
  await input.setValue('散客')
  await input.trigger('blur')
  expect(form).toEqual({ name: '散客', id: '' })
  expect(replaced).toHaveBeenCalledOnce()
})
