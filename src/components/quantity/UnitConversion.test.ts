import { DOMWrapper, flushPromises, mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import UnitConversion from './UnitConversion.vue'

it('waits for the unit of a shortcut, and asks again when the units were lost', async () => {
  const answers: ((answer: unknown) => void)[] = []
  fakeServer(() => new Promise((resolve) => answers.push(resolve)))
  const popup = mount(UnitConversion, { props: { show: true, oldUnitName: '米' } })
  await flushPromises()

  const buttons = new DOMWrapper(document.body).findAll('button')
  for (const text of ['米转码1.0936', '确定']) {
    await buttons.find((button) => button.text() === text)!.trigger('click')
    await flushPromises()
  }
  answers[0]!('<h1>502</h1>')
  await flushPromises()
  expect(popup.emitted('confirm')).toBeUndefined()

  answers[1]!(ok({ data: [{ id: 3, name: '码' }] }))
  await flushPromises()
  const converted = { coefficient: 1.0936, unitId: 3, unitName: '码' }
  expect(popup.emitted('confirm')).toMatchObject([[converted]])
})
