/*
 * Confirms a unit conversion while the request for the units is still open, once answered with a
 * unit and once with something unreadable.
 */
import { DOMWrapper, flushPromises, mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import UnitConversion from './UnitConversion.vue'

async function open() {
  let answer!: (answer: unknown) => void
  fakeServer(() => new Promise((resolve) => (answer = resolve)))
  const popup = mount(UnitConversion, { props: { show: true, oldUnitName: '米' } })
  await flushPromises()

  const body = new DOMWrapper(document.body)
  async function tap(text: string) {
    await body
      .findAll('button')
      .find((button) => button.text() === text)!
      .trigger('click')
    await flushPromises()
  }
  // `answer` is copied here, so the request must have gone out during opening for the tests to be
  // able to end it.
  return { popup, body, tap, answer }
}

it('waits for the unit of a shortcut', async () => {
  const { popup, tap, answer } = await open()
  await tap('米转码1.0936')
  await tap('确定')
  // The coefficient is known by now, but the unit's id is not, so the confirmation is held back
  // until the answer.
  expect(popup.emitted('confirm')).toBeUndefined()
  answer(ok({ data: [{ id: 3, name: '码' }] }))
  await flushPromises()
  const converted = { coefficient: 1.0936, unitId: 3, unitName: '码' }
  expect(popup.emitted('confirm')).toMatchObject([[converted]])
  // Otherwise the next test would find this popup's buttons first in the document.
  popup.unmount()
})

it('takes a typed ratio when the units of a shortcut cannot be read', async () => {
  const { popup, body, tap, answer } = await open()
  await tap('米转码1.0936')
  answer('<h1>502</h1>')
  await flushPromises()
  await body.findAll('.ratio input')[1]!.setValue('2')
  await tap('确定')
  expect(popup.emitted('confirm')).toMatchObject([[{ coefficient: 2, unitId: '' }]])
})
