/*
 * Runs the picture grid against an upload that stays open until the test answers it. `gridWith`
 * picks the files and plays the parent that keeps the model, so a test can look at the grid
 * between one upload and the next. The tests cover the order of the queue, a failure, a waiting
 * save, and removal under way.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { askForPhotos } from '@/common/permissions'
import type { Picture } from '@/common/upload'
import { http } from '@/platform/http'
import { settleTypeAheads } from '../typeAhead/pendingWork'
import PictureGrid from './PictureGrid.vue'

vi.mock('@/common/permissions')

/** A grid in which the user has chosen these files; `answer` ends the upload under way. */
async function gridWith(files: string[], max?: number) {
  // Each upload puts its own resolver here, so `answer` ends the latest one started.
  let finish = (_body: object) => {}
  vi.spyOn(http, 'upload').mockImplementation(
    () =>
      new Promise(
        (resolve) => (finish = (body) => resolve({ status: 200, text: JSON.stringify(body) })),
      ),
  )
  vi.mocked(askForPhotos).mockResolvedValue(files)

  const modelValue: Picture[] = []
  const grid = mount(PictureGrid, { props: { max, modelValue } })
  // Set after mounting because the listener needs `grid`; it feeds each new list back as the prop,
  // as a parent's v-model would.
  await grid.setProps({ 'onUpdate:modelValue': (next) => void grid.setProps({ modelValue: next }) })
  await grid.get('[aria-label=添加图片]').trigger('click')
  await flushPromises()

  async function answer(id?: string) {
    finish(id ? { code: 0, data: { id, url: `/files/${id}` } } : { code: 500 })
    await flushPromises()
  }
  return { grid, answer, stored: () => grid.props('modelValue')?.map(({ attachId }) => attachId) }
}

it('holds stored pictures only; a failure stops the rest, and each can be tried again', async () => {
  const { grid, answer, stored } = await gridWith(['a', 'b', 'c'])
  expect(grid.text().match(/上传中/g)).toHaveLength(3)
  await answer('1')
  // Failing "b" also marks "c", which was never sent: hence two failures.
  await answer()
  expect(stored()).toEqual(['1'])
  expect(grid.text().match(/上传失败/g)).toHaveLength(2)

  await grid.get('button.state').trigger('click')
  await answer('2')
  expect(stored()).toEqual(['1', '2'])
})

it('ends a save that waits for a picture which then fails; the next one goes on', async () => {
  const { answer } = await gridWith(['a'])
  // The expectation is attached before the answer, so the rejection already has a handler when it
  // comes.
  const saved = expect(settleTypeAheads()).rejects.toThrow('图片上传失败')
  await answer()
  await saved
  // A failure that was already reported must not reject this second wait.
  await settleTypeAheads()
})

it('keeps to its limit, and forgets a picture removed on its way', async () => {
  const { grid, answer, stored } = await gridWith(['a', 'b', 'c'], 2)
  expect(grid.find('[aria-label=添加图片]').exists()).toBe(false)
  await grid.get('[aria-label=删除图片]').trigger('click')
  // "a" was removed while going up, so its answer stores nothing, but the queue moves on to "b",
  // which gets id 2.
  await answer('1')
  await answer('2')
  expect(stored()).toEqual(['2'])
  expect(grid.text()).toBe('')
})
