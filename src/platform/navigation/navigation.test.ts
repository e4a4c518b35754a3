/*
 * Exercises the page stack together with address parsing, back handling and delayed closing. The
 * stack lives in module state that all tests share, so each one starts from a fresh relaunch to
 * the home tab. Most tests then compare the paths on the stack, bottom first, after a series of
 * moves.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { createApp, nextTick, ref } from 'vue'
import { stayUntilAnswered } from '../backKey'
import { formatAddress, parseAddress } from './address'
import { closeOnBack, pageKey } from './page'
import {
  closePage,
  handleBack,
  handleBackKey,
  navigateTo,
  reLaunch,
  setRoutes,
  stack,
  switchTab,
  topPage,
} from './stack'

const component = async () => ({ default: {} })
const paths = () => stack.value.map(({ path }) => path)

beforeEach(async () => {
  const tab = { component, tab: true }
  setRoutes(
    { '/home': tab, '/me': tab, '/a/b/list': { component }, '/a/edit': { component } },
    () => '/home',
  )
  // Replaces the whole stack and drops the resting tabs, so nothing opened by the previous test
  // remains.
  await reLaunch('/home')
})

it('encodes a query once and decodes it once', () => {
  // Holds the characters that would split or corrupt a query if left bare: &, =, %, #, ? and +.
  const name = 'A&B=%25#?"<img>+'
  const { query } = parseAddress(formatAddress(parseAddress('a?type=4', { name, line: { name } })))
  expect(query).toEqual({ type: '4', name, line: JSON.stringify({ name }) })
  // A lone "%" makes `decodeURIComponent` throw, and the text is then kept as it stands.
  expect(parseAddress('/a?rate=5%').query.rate).toBe('5%')
})

it('opens slash-less and relative routes, a double tap once, and the same page twice', async () => {
  // Both calls come before the first has loaded, so they share one move and the list is pushed
  // once.
  await Promise.all([navigateTo('a/b/list'), navigateTo('a/b/list')])
  // Resolved against the top page: from /a/b/list, "../edit" gives /a/edit, and from there
  // "./edit" gives /a/edit again. The first move is over by then, so the second counts as a new
  // one.
  await navigateTo('../edit')
  await navigateTo('./edit')
  expect(paths()).toEqual(['/home', '/a/b/list', '/a/edit', '/a/edit'])
})

it('refuses unknown routes and pages of the wrong kind', async () => {
  const results = [
    await navigateTo('/nowhere'),
    await navigateTo('/me'),
    await switchTab('/a/edit'),
  ]
  expect(results).toEqual([false, false, false])
  expect(paths()).toEqual(['/home'])
})

it('keeps a tab alive until a relaunch', async () => {
  const home = topPage.value
  await switchTab('/me')
  await switchTab('/home')
  // Compares the entry itself, not its path: a tab brought back is the same object, a relaunched
  // one is new.
  expect(topPage.value).toBe(home)
  await reLaunch('/home')
  expect(topPage.value).not.toBe(home)
})

it('keeps a page until the server has answered what it sent', async () => {
  await navigateTo('/a/edit')
  let refuse = () => {}
  const write = stayUntilAnswered(new Promise((_, reject) => (refuse = reject)))
  handleBack()
  expect(paths()).toEqual(['/home', '/a/edit'])
  refuse()
  // `refuse` was called without a reason, so the rejection carries undefined.
  await expect(write).rejects.toBeUndefined()
  handleBack()
  expect(paths()).toEqual(['/home'])
})

it('takes a "back" for what is going away by itself just then', async () => {
  // Only the clock that `noteClosing` and `handleBackKey` read is faked; promises and `nextTick`
  // run as usual.
  vi.useFakeTimers({ toFake: ['performance'] })
  await navigateTo('/a/b/list')
  const isOpen = ref(true)
  const popup = createApp({ render: () => null, setup: () => closeOnBack(isOpen) })
  // The popup gets the page by injection, as a component inside it would, so its back handler
  // lands on that page.
  popup.provide(pageKey, topPage.value!).mount(document.createElement('div'))

  isOpen.value = false
  // The watcher that notes the closing runs only with the next flush.
  await nextTick()
  handleBackKey()
  expect(paths()).toEqual(['/home', '/a/b/list'])

  // At exactly 300 ms the grace period is over, so the next ignored "back" is due to `closePage`
  // alone.
  vi.advanceTimersByTime(300)
  await navigateTo('/a/edit')
  closePage(topPage.value!)
  handleBackKey()
  expect(paths()).toEqual(['/home', '/a/b/list'])

  // What a "back" has closed holds off no second one.
  vi.advanceTimersByTime(300)
  isOpen.value = true
  await nextTick()
  handleBackKey()
  // Lets the watcher see that "back" closed the popup; it then notes no closing, and the next
  // "back" leaves the page at once.
  await nextTick()
  expect([isOpen.value, ...paths()]).toEqual([false, '/home', '/a/b/list'])
  handleBackKey()
  expect(paths()).toEqual(['/home'])
  vi.useRealTimers()
})

it('lets a late close hit its own page or nothing', async () => {
  await navigateTo('/a/edit')
  const editor = topPage.value!
  expect(handleBack()).toBe(true)
  await navigateTo('/a/b/list')
  // The editor's entry is already gone, so filtering it out leaves the list page on top untouched.
  closePage(editor)
  expect(paths()).toEqual(['/home', '/a/b/list'])
})
