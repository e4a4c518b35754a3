/*
 * Mounts the approval popup against a fake server and checks that an answer still reaches the
 * listener once the popup is gone.
 */
import { DOMWrapper, flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import SubmitApproval from './SubmitApproval.vue'

it('hands over a decision that is answered after the page has been left', async () => {
  fakeServer(() => ok(2))
  const onApprovalOperation = vi.fn()
  const popup = mount(SubmitApproval, {
    props: { show: true, form: { taskId: 1 }, onApprovalOperation },
  })
  await flushPromises()
  const approve = new DOMWrapper(document.body)
    .findAll('button')
    .find((button) => button.text() === '同意')
  void approve!.trigger('click')
  // Nothing is awaited since the click, so the popup is gone before any promise can settle.
  popup.unmount()
  await flushPromises()
  expect(onApprovalOperation).toHaveBeenCalledExactlyOnceWith(ok(2))
})
