import { DOMWrapper, flushPromises, mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import UnitConversion from './UnitConversion.vue'

it('waits for the unit of a shortcut that is tapped before the units have arrived', async () => {
  let arrive = () => {}
  const units = new Promise((resolve) => {
    arrive = () => resolve(ok({ data: [{ id: 3, name: '码' }] }))
  })
  fakeServer(() => units)
  const popup = mount(UnitConversion, { props: { show: true, oldUnitName: '米' } })
  await flushPromises()

  const buttons = new DOMWrapper(document.body).findAll('button')
  for (const text of ['米转码1.0936', '确定']) {
    await buttons.find((button) => button.text() === text)!.trigger('click')
    await flushPromises()
  }
  expect(popup.emitted('confirm')).toBeUndefined()

  arrive()
  await flushPromises()
  const converted = { coefficient: 1.0936, unitId: 3, unitName: '码' }
  expect(popup.emitted('confirm')).toMatchObject([[converted]])
})
