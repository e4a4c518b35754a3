/*
 * Clicks the first of three delete buttons three times under the guard, with `detail` as the count
 * of taps in a row.
 */
import { afterEach, expect, it } from 'vitest'
import { effectScope } from 'vue'
import { useDoubleTapGuard } from './useDoubleTapGuard'

const scope = effectScope()
afterEach(() => scope.stop())

it('deletes one row with a double tap, and the next with a tap of its own', () => {
  scope.run(useDoubleTapGuard)
  document.body.innerHTML = '<button aria-label="删除地址"></button>'.repeat(3)
  const tapFirst = (detail: number) => {
    const button = document.querySelector('button')!
    button.onclick = () => button.remove()
    button.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true, detail }))
    return document.querySelectorAll('button').length
  }
  // No pointer event came first, so a `detail` of 2 is enough to make the second click stray: two
  // buttons stay.
  expect([tapFirst(1), tapFirst(2), tapFirst(1)]).toEqual([2, 2, 1])
})
