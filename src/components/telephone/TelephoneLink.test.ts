/*
 * Taps a link mounted inside a clickable row, and reads from the mocked dialling and toast what
 * came of each phone value.
 */
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { askToDial } from '@/common/permissions'
import { toast } from '@/platform/dialogs'
import TelephoneLink from './TelephoneLink.vue'

vi.mock('@/common/permissions')
vi.mock('@/platform/dialogs')

it.each([
  ['008613800138000', [['13800138000']], []],
  ['无', [], [['号码格式不正确']]],
  [null, [], []],
])('a tap on %j dials %j, says %j, and does not reach the row', async (phone, dialled, said) => {
  // The cases share the module mocks, so the calls of an earlier one would be counted here too.
  vi.clearAllMocks()
  const row = document.createElement('div')
  const openRow = vi.fn()
  row.addEventListener('click', openRow)

  await mount(TelephoneLink, { props: { phone }, attachTo: row }).trigger('click')
  expect(vi.mocked(askToDial).mock.calls).toEqual(dialled)
  expect(vi.mocked(toast).mock.calls).toEqual(said)
  expect(openRow).not.toHaveBeenCalled()
})
