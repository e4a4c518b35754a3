/*
 * Checks the rules for a record's name and sort, then drives the mounted editor through adding,
 * saving and deleting. `open` gives each test fresh mocked entries and opens the form; `tap`
 * presses a button by its caption. Time moves only when a test advances it.
 */
import { DOMWrapper, enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import NameSortEditor from './NameSortEditor.vue'
import { recordFault, type SortedRecord } from './rules'

// Buttons are looked up in the whole document, so an editor left mounted would offer its own to
// the next test.
enableAutoUnmount(afterEach)
beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] }))
afterEach(() => void vi.useRealTimers())

const body = new DOMWrapper(document.body)

async function tap(text: string) {
  // The whole caption must match, which keeps "确认删除（3）" apart from "确认删除".
  await body
    .findAll('button')
    .find((button) => button.text() === text)!
    .trigger('click')
  await flushPromises()
}

async function open(row?: SortedRecord, props = {}) {
  const post = () => ({ post: vi.fn(async () => ({ code: 0, data: '' })) })
  const api = { add: post(), update: post(), del: post() }
  const editor = mount(NameSortEditor, { props: { api, ...props } })
  await (editor.vm as unknown as { toEdit(row?: SortedRecord): Promise<void> }).toEdit(row)
  await flushPromises()
  return { api, editor }
}

// An empty sort is reported before an empty name. The number 0 is refused as a sort, while the
// text "0" passes, so the third record fails on its blank name.
it.each([
  [{ name: '', sort: '' }, '请输入排序'],
  [{ name: '红', sort: 0 }, '请输入排序'],
  [{ name: ' ', sort: '0' }, '请输入名称'],
])('refuses %o', (record, fault) => {
  expect(recordFault(record, {})).toBe(fault)
})

it('adds over the template, and keeps the form when the server does not take it', async () => {
  const onDone = vi.fn()
  const { api, editor } = await open(undefined, { initObj: { type: 8 }, onDone })
  // Only the first save is turned down; the second falls back to the mock's code 0.
  api.add.post.mockResolvedValueOnce({ code: 1, data: '' })
  await body.get('input').setValue('大包')
  await tap('确定')
  expect(editor.emitted('close')).toBeUndefined()

  await tap('确定')
  // The editor goes before the clock moves on, and `onDone` must still have been called exactly
  // once.
  editor.unmount()
  vi.advanceTimersByTime(500)
  expect(api.add.post).toHaveBeenLastCalledWith(
    { type: 8, companyId: '', sort: 100, name: '大包' },
    true,
  )
  expect(onDone.mock.calls).toEqual([['add']])
})

it('sends nothing when the page stops the save', async () => {
  const { api } = await open({ id: 1, name: '红', sort: 3 }, { beforeSave: () => false })
  await tap('保存')
  expect(api.update.post).not.toHaveBeenCalled()
})

it('deletes only after the countdown', async () => {
  const { api } = await open({ id: 1, name: '红' }, { delayDel: true })
  await tap('删除')
  // This second tap finds the count at 3, not 0, and deletes nothing. Three timeouts of 1000 ms,
  // each set by the one before, bring it to 0.
  await tap('确认删除（3）')
  expect(api.del.post).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(3000)
  await tap('确认删除')
  expect(api.del.post).toHaveBeenCalledExactlyOnceWith({ id: 1 }, true)
})
