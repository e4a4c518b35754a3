/*
 * Opens the follow-up popup on a card, types a text, saves it and looks at the card object again.
 */
import { DOMWrapper } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { h, ref } from 'vue'
import { fakeServer, ok } from '@/common/testing'
import { mountPage } from '@/documents/testing'
import FollowUpPopup from './FollowUpPopup.vue'
import { newTodo } from './todoRules'

it('lets the card know of its new record before the list reloads', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  fakeServer(() => ok([]))
  // The popup is handed this very object, and the last line reads it: the new text has to be
  // written to it, not to a copy.
  const card = { ...newTodo(), id: '5', status: 3, followUpContent: '' }
  const popup = ref<InstanceType<typeof FollowUpPopup>>()
  await mountPage(() => h(FollowUpPopup, { ref: popup }))
  await popup.value?.open(card)
  await vi.advanceTimersByTimeAsync(100)

  // The fields are looked up in the whole body, not inside the mounted wrapper.
  const screen = new DOMWrapper(document.body)
  await screen.get('textarea').setValue('已寄出')
  await screen.get('.van-button--primary').trigger('click')
  await vi.advanceTimersByTimeAsync(1000)
  expect(card.followUpContent).toBe('已寄出')
})
