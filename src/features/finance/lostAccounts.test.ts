/*
 * Mounts two money entry components on a fake server whose account lists fail at first, and checks
 * that confirming books nothing until a list can be read. Both ways of booking, the post of a
 * quick receipt and the line handed to the opener, end in the same spy, so one pair of assertions
 * serves both cases.
 */
import { config, flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { h } from 'vue'
import { reportError } from '@/common/errors'
import { fakeServer, ok } from '@/common/testing'
import { mountPage } from '@/documents/testing'
import NoncoreLine from './noncore/LinePage.vue'
import QuickReceipt from './quick/QuickReceipt.vue'

const booked = vi.fn()

vi.mock('@/platform/navigation', async (original) => ({
  ...(await original<object>()),
  requireOpener: () => ({ updateItem: (_: number, line: object) => booked(line) }),
  usePage: () => ({ query: {}, json() {}, isTop: { value: true }, close() {} }),
}))

test.each([
  ['a quick receipt', QuickReceipt, {}, { accountId: 'a' }],
  ['a line of an expense', NoncoreLine, { kind: 'expense' }, { settleAccountId: 'a' }],
])('%s is not booked while its account cannot be had', async (_, component, props, account) => {
  config.global.config.errorHandler = reportError
  booked.mockClear()
  let isLost = true
  fakeServer(({ path, data }) => {
    if (path === '/finance/quickReceive') booked(data)
    // The flag is read at each request, so clearing it lets the same mounted page get its accounts
    // at the second confirm.
    if (path.endsWith('/list') && isLost) return 'Bad gateway'
    return ok([{ id: 'a', code: 9002 }])
  })
  const { wrapper } = await mountPage(() => h(component, props))
  const confirm = async () => {
    await wrapper
      .findAll('button')
      .find((button) => button.text() === '确定')!
      .trigger('click')
    await flushPromises()
  }
  await confirm()
  expect(booked).not.toHaveBeenCalled()
  isLost = false
  await confirm()
  expect(booked).toHaveBeenCalledExactlyOnceWith(expect.objectContaining(account))
})
