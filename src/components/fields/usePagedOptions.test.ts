/*
 * Mounts a real PickerWheel over 25 rows that come ten to a page, moves its stubbed sheet by hand,
 * and counts the requests after each move.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { h } from 'vue'
import type { ListQuery } from '@/common/request'
import PickerWheel from './PickerWheel.vue'
import { usePagedOptions } from './usePagedOptions'
import WheelSheet from './WheelSheet.vue'

it('loads a further page as the wheel nears its end, and leaves the wheel where it stands', async () => {
  const all = Array.from({ length: 25 }, (_, index) => ({ id: index + 1, name: '账户' }))
  const entry = vi.fn(async ({ pageNo = 1 }: ListQuery) => ({
    code: 0,
    data: { data: all.slice(pageNo * 10 - 10, pageNo * 10), total: 25, pageNo },
  }))
  const options = usePagedOptions(entry)
  const props = { show: true, chosenIds: [], onNearEnd: options.loadMore }
  const wrapper = mount(() => h(PickerWheel, { ...props, options: options.rows }), {
    global: { stubs: { WheelSheet: true } },
  })
  await flushPromises()
  const sheet = wrapper.getComponent(WheelSheet)

  // Row 8 of 10 loads nothing; row 9 brings page 2 and row 19 of 20 page 3. At row 25 the total is
  // reached, so the count stays at 3.
  for (const [row, pages] of [
    [8, 1],
    [9, 2],
    [19, 3],
    [25, 3],
  ] as const) {
    sheet.vm.$emit('update:modelValue', [`${row}:账户`])
    await flushPromises()
    expect(entry).toHaveBeenCalledTimes(pages)
    expect(sheet.props('modelValue')).toEqual([`${row}:账户`])
  }
})
