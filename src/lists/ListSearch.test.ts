/*
 * Mounts the search box on a hand-made list and counts its reloads when the box is left and when
 * Enter is pressed.
 */
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { ref } from 'vue'
import ListSearch from './ListSearch.vue'
import type { List } from './useList'

it('searches when the box is left with a new keyword, but not again after a confirm', async () => {
  const reload = vi.fn()
  const filters = { close: vi.fn() }
  const list = { keyword: ref(''), reload, filters } as unknown as List<object>
  // The input has to be attached to the document, or focus() would have no effect.
  const input = mount(ListSearch, { props: { list }, attachTo: document.body }).get('input')

  await input.setValue('棉')
  await input.trigger('blur')
  // Without a mask, which would swallow the tap that left the box.
  expect(reload.mock.calls).toEqual([[{ quiet: true }]])

  input.element.focus()
  expect(filters.close).toHaveBeenCalled()
  await input.setValue('棉布')
  await input.trigger('keypress', { key: 'Enter', keyCode: 13 })
  await input.trigger('blur')
  // One reload came from the first blur and one from Enter. The last blur finds 棉布 already
  // searched and adds none.
  expect(reload).toHaveBeenCalledTimes(2)
})
