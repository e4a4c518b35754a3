/*
 * Mounts the currency field on a form held in currency 2 and plays the picker's `select` event by
 * hand. Choosing the same currency must not touch the rate, while another currency brings its own.
 */
import { expect, test } from 'vitest'
import { h, reactive } from 'vue'
import { fakeServer, ok } from '@/common/testing'
import type { DocumentWith } from '../lifecycle/types'
import { mountPage } from '../testing'
import CurrencyField from './CurrencyField.vue'

test('a currency chosen again keeps the rate that the document was made at', async () => {
  fakeServer(() => ok([]))
  const form = { currencyId: 2, exchangeRate: 6.9 }
  const doc = reactive({ form, showForm: { moreCurrency: 1 }, onOpen() {} })
  const setup = () => () => h(CurrencyField, { doc: doc as unknown as DocumentWith })
  const { wrapper } = await mountPage({ setup })
  const field = wrapper.findComponent({ name: 'SelectField' })
  // The form holds currency 2 at 6.9, so 7.1 for the same id is ignored.
  field.vm.$emit('select', { id: 2, exchangeRate: 7.1 })
  expect(doc.form.exchangeRate).toBe(6.9)
  field.vm.$emit('select', { id: 1, exchangeRate: 1 })
  expect(doc.form).toMatchObject({ currencyId: 1, exchangeRate: 1 })
})
