/*
 * Mounts the component beside an element whose id it is given and drives its timers by hand. The
 * fake capture answers with the element's text and the scale, so each result shows what was
 * captured and how.
 */
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { h, ref } from 'vue'
import PageCapture from './PageCapture.vue'

vi.mock('@/platform/capture', () => ({
  captureElement: async (element: HTMLElement, scale: number) => `${element.textContent}@${scale}`,
}))

it('captures its own page’s element twice per start, and not after it has gone', async () => {
  vi.useFakeTimers()
  // Has the same id and stands earlier in the document, so a document-wide lookup would yield
  // "covered".
  document.body.innerHTML = '<p id="sheet">covered</p>'
  const domId = ref('')
  const captures: string[] = []
  const render = () =>
    h('div', [
      h('p', { id: 'sheet' }, 'own'),
      h(PageCapture, { domId: domId.value, onRenderFinish: (image) => captures.push(image) }),
    ])
  const page = mount(render, { attachTo: document.body })

  // The empty id in between makes the second 'sheet' a change, and so a new start.
  for (const id of ['sheet', '', 'sheet']) {
    domId.value = id
    await vi.advanceTimersByTimeAsync(200)
  }
  expect(captures).toEqual(['own@2.5', 'own@2.5'])
  // Set after the first captures, so 'own@2' shows that a later one reads the scale afresh.
  page.get('p').element.setAttribute('scale', '2')
  await vi.advanceTimersByTimeAsync(9600)
  page.unmount()
  await vi.runAllTimersAsync()
  expect(captures.slice(2)).toEqual(['own@2'])
})
