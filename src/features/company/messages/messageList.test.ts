/*
 * Mounts the message list with one unread approval notice and presses its first button. The notice
 * leads to no page, so the list stays in view and has to show the new state itself.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { mountPage } from '@/documents/testing'
import MessageList from './MessageList.vue'

test('a notice that leads to no page is marked as read where the user has scrolled to', async () => {
  const notice = { id: 1, msgType: 9, sourceKey: 'saleComplaintOrder', isRead: false }
  let unreadCount = 1
  const requests = fakeServer(({ path }) => {
    // Later count queries answer 0 only once the message has been reported as read.
    if (path.endsWith('/batchRead')) unreadCount = 0
    return ok(path.endsWith('/getList') ? [notice] : { unreadCount })
  })
  const { wrapper } = await mountPage(MessageList)
  const buttons = () => wrapper.findAll('footer button').map((button) => button.text())
  expect(buttons()).toEqual(['前往查看', '设为已读'])
  expect(wrapper.text()).toContain('未读(1)')
  await wrapper.get('footer button').trigger('click')
  await flushPromises()
  expect(buttons()).toEqual(['前往查看'])
  expect(wrapper.text()).not.toContain('未读(1)')
  // One list request in all means the row was updated in place, without loading the list again.
  expect(requests.filter(({ path }) => path.endsWith('/getList'))).toHaveLength(1)
})
