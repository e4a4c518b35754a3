/*
 * Tests the type-ahead in layers: candidates paged from a list, a mounted field that writes to a
 * reactive record, the waits of a save, and the matching of names. `server` holds every request
 * open until the test answers it, which lets a test look at the state before an answer or give
 * answers out of order. `field` puts such a server behind a real input, whose typing pause runs on
 * faked timeouts. The page stack and the overlays are module state shared by the tests, so a test
 * that fills them has to end with them empty.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { h, reactive } from 'vue'
import type { Named } from '@/api/types/common'
import type { ApiResponse, ListQuery, PageResult } from '@/common/request/types'
import type { Id } from '@/common/values'
import { overlays } from '@/platform/dialogs/state'
import { stack, type StackEntry } from '@/platform/navigation/stack'
import { settleNames, settleTypeAheads, TypeAheadField, useCandidates } from '.'
import { captionOf, findNamed, productNamed, textOf } from './itemKey'
import { holdSave } from './pendingWork'

/**
 * The id is made from the name, so `id-ab` in a record proves that the candidate was chosen and
 * not just its text kept.
 */
const named = (...names: string[]) => names.map((name) => ({ id: `id-${name}`, name }))

/** A list entry whose answers the test gives, in any order. */
function server() {
  // Kept in the order of the requests: `answer(1)` may settle the second before the first.
  const waiting: ((answer: ApiResponse<PageResult<Named>>) => void)[] = []
  return {
    entry: vi.fn(
      (_: ListQuery) => new Promise<ApiResponse<PageResult<Named>>>((give) => waiting.push(give)),
    ),
    // A `code` other than 0 makes the answer a failure. `total` counts the rows of all pages, not
    // of this one.
    async answer(request: number, data: Named[], total = data.length, code = 0) {
      waiting[request]!({ code, data: { data, total } })
      await flushPromises()
    },
  }
}

describe('candidates', () => {
  it('pages until the total is below size × page, with the first page’s own fields', async () => {
    const { entry, answer } = server()
    const list = useCandidates(entry, { pageSize: 2, firstPage: { pid: '0' } })
    void list.search('a')
    await answer(0, named('a1', 'a2'), 2)
    // A total of 2 is not below 2 × 1, so the first page leaves the list `idle` and this call asks
    // for page 2. The next call finds it `loading` and asks for nothing.
    void list.loadMore()
    void list.loadMore()
    await answer(1, [], 2)
    // The empty second page has ended the list, so this adds no third request.
    void list.loadMore()

    expect(entry.mock.calls.flat()).toEqual([
      { companyId: '', pageSize: 2, name: 'a', pid: '0' },
      { companyId: '', pageSize: 2, name: 'a', pageNo: 2 },
    ])
    expect(list).toMatchObject({ rows: named('a1', 'a2'), status: 'ended' })
  })

  it('drops a late answer, and offers nothing after a failure', async () => {
    const { entry, answer } = server()
    const list = useCandidates(entry)
    void list.search('a')
    void list.search('ab')
    await answer(1, named('ab'))
    // The second search has taken the turn, so this answer must not replace its rows.
    await answer(0, named('a', 'ab'))
    expect(list.rows).toEqual(named('ab'))

    // A failed search empties the list and still rejects. Uncaught, that rejection would fail the
    // test run.
    list.search('c').catch(() => {})
    await answer(2, [], 0, 1)
    expect(list).toMatchObject({ rows: [], status: 'failed' })
  })

  it.each([
    ['that the query names', 'query'],
    ['that it does not name', 'of'],
  ])('withdraws the rows of another product %s at once', async (_, option) => {
    const { entry, answer } = server()
    let productId = 1
    // `query` and `of` both go into the context that `search` compares with the last one, but only
    // `query` is sent to the server.
    const list = useCandidates(entry, { [option]: () => ({ productId }), own: () => named('红') })
    void list.search('')
    await answer(0, named('蓝'))
    void list.search('')
    expect(list.own).toEqual(named('红'))
    productId = 2
    // Request 1 still has no answer here. The rows are gone because the context changed, whereas
    // the search before it, for the same product, kept them on offer.
    void list.search('')
    expect(list).toMatchObject({ rows: [], own: [] })
  })

  // A second part that is empty or equal to the first is left out of the caption. For
  // `colorNo_name` the number is shown first, yet the colour's name is what gets written.
  it.each([
    ['number_name', { number: 'A1', name: '棉布' }, 'A1/棉布', 'A1'],
    ['number_name', { number: 'A1', name: 'A1' }, 'A1', 'A1'],
    ['name_number', { number: 'A1', name: '棉布' }, '棉布/A1', '棉布'],
    ['colorNo_name', { colorNo: '7', colorName: '红' }, '7/红', '红'],
    ['colorNo_name', { colorName: '红' }, '红', '红'],
  ])('shows and writes by %s', (key, row, caption, text) => {
    expect([captionOf(row, key), textOf(row, key)]).toEqual([caption, text])
  })
})

describe('the field', () => {
  // Only the timeouts are faked, so that a test can step over the 60 ms typing pause.
  beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] }))
  afterEach(() => void vi.useRealTimers())

  // An `itemKey` of `number_name` together with a name in the record makes leaving the field wait
  // for the catalogue before it writes.
  function field({ name = '旧', itemKey = 'name' } = {}) {
    const { entry, answer } = server()
    const candidates = useCandidates(entry)
    const form = reactive({ name, id: 'old' as Id })
    const wrapper = mount(
      () =>
        h(TypeAheadField<Named>, {
          label: '客户',
          candidates,
          itemKey,
          modelValue: form.name,
          'onUpdate:modelValue': (name) => (form.name = name),
          'onUpdate:id': (id) => (form.id = id),
        }),
      { attachTo: document.body },
    )
    const input = wrapper.get('input')
    // The settling functions blur whatever element has the focus, so without this they would not
    // make the field hand over its text.
    input.element.focus()
    return { entry, answer, form, input, wrapper }
  }

  // Blanks at the end are ignored but case is not, so "Ab" stays a new name without an id. Text
  // that equals the old name once trimmed is no change, and the old id survives.
  it.each([
    ['ab', { name: 'ab', id: 'id-ab' }],
    ['ab ', { name: 'ab', id: 'id-ab' }],
    ['Ab', { name: 'Ab', id: '' }],
    ['', { name: '', id: '' }],
    ['旧', { name: '旧', id: 'old' }],
    ['旧 ', { name: '旧', id: 'old' }],
  ])('left with "%s" after one search for a burst of keys', async (text, record) => {
    const { entry, answer, form, input, wrapper } = field()
    await input.setValue('a')
    await input.setValue(text)
    vi.advanceTimersByTime(60)
    await answer(0, named('ab', '旧'))
    await settleTypeAheads()

    expect(entry).toHaveBeenCalledOnce()
    expect(form).toEqual(record)
    // The field hangs in the document, where later tests look for `[role=option]`; one left behind
    // could be found instead of theirs.
    wrapper.unmount()
  })

  it.each([
    ['a save', settleTypeAheads],
    ['a page that is told of it', settleNames],
  ])('makes %s wait for the answer that knows the typed name', async (_, settle) => {
    const { answer, form, input, wrapper } = field()
    await input.setValue('ab')
    // The timer has not fired yet: leaving the field starts the search at once. The copy shows the
    // record as it is at the moment when the wait ends.
    const saved = settle().then(() => ({ ...form }))
    await flushPromises()
    await answer(0, named('ab'))
    expect(await saved).toEqual({ name: 'ab', id: 'id-ab' })
    wrapper.unmount()
  })

  it.each([
    ['found', named('ab'), { name: 'ab', id: 'id-ab' }],
    ['not in the catalogue', [], { name: 'ab', id: '' }],
  ])('an article typed over another one waits for the answer; it is %s', async (_, rows, left) => {
    const { answer, form, input, wrapper } = field({ itemKey: 'number_name' })
    await input.setValue('ab')
    input.element.blur()
    await flushPromises()
    // The record keeps the old article while the input shows the new text, and the one overlay is
    // the loading mask. Writing earlier would leave the line with a new name and the old id.
    expect([form.name, input.element.value, overlays.length]).toEqual(['旧', 'ab', 1])
    await answer(0, rows)
    expect([form, overlays]).toEqual([left, []])
    wrapper.unmount()
  })

  it('the first article on a line waits for nothing', async () => {
    const { answer, form, input, wrapper } = field({ name: '', itemKey: 'number_name' })
    await input.setValue('ab')
    input.element.blur()
    await flushPromises()
    // With no article to replace, the text is written at once without a mask, and the id follows
    // when the answer names it.
    expect([form.name, overlays.length]).toEqual(['ab', 0])
    await answer(0, named('ab'))
    expect(form.id).toBe('id-ab')
    wrapper.unmount()
  })

  it('finds the typed name also when the field is tapped into again before the answer', async () => {
    const { answer, form, input, wrapper } = field()
    await input.setValue('ab')
    input.element.blur()
    input.element.focus()
    vi.advanceTimersByTime(60)
    input.element.blur()
    await answer(0, named('ab'))
    // The second search took the turn of the first, so only this answer fills the rows. The name
    // is still found because `endOfSearch` goes on waiting while any search is under way.
    await answer(1, named('ab'))
    await settleTypeAheads()
    expect(form).toEqual({ name: 'ab', id: 'id-ab' })
    wrapper.unmount()
  })

  it('takes a tapped candidate, not the text that found it', async () => {
    const { answer, form, input, wrapper } = field()
    await input.setValue('a')
    vi.advanceTimersByTime(60)
    await answer(0, named('ab'))
    document.querySelector<HTMLElement>('[role=option]')!.click()
    // This blurs the field too. The choice has dropped the draft, so "a" is not written over "ab".
    await settleTypeAheads()
    expect(form).toEqual({ name: 'ab', id: 'id-ab' })
    expect(document.querySelector('[role=option]')).toBeNull()
    wrapper.unmount()
  })

  it('takes a tapped candidate, not the letters that an input method has not finished', async () => {
    const { answer, form, input, wrapper } = field()
    // The focus alone has set off a search, so there is a candidate to tap before anything is
    // typed.
    vi.advanceTimersByTime(60)
    await answer(0, named('杭州'))
    await input.trigger('compositionstart')
    input.element.value = '旧hang'
    // Browsers end a composition before the field loses its focus.
    const blur = input.element.blur.bind(input.element)
    // No real input method is at work, so `blur` is wrapped to send the end of the composition
    // first, whoever calls it.
    input.element.blur = () => {
      input.element.dispatchEvent(new Event('compositionend'))
      blur()
    }
    document.querySelector<HTMLElement>('[role=option]')!.click()
    await flushPromises()
    expect(form).toEqual({ name: '杭州', id: 'id-杭州' })
    expect(input.element.value).toBe('杭州')
    wrapper.unmount()
  })
})

it('holds back the saves of its own page, not those of the pages above', async () => {
  const [order, editor] = [{ key: 1 }, { key: 2 }] as StackEntry[]
  stack.value = [order!]
  let end = () => {}
  // Work is filed under the key of the page in front, here 1. The promise stays open until `end`
  // is called.
  holdSave(new Promise<void>((resolve) => (end = resolve)))
  stack.value = [order!, editor!]
  // With page 2 in front, work filed under 1 does not count. If it did, this line would never
  // return.
  await settleTypeAheads()

  stack.value = [order!]
  const saved = vi.fn()
  void settleTypeAheads().then(saved)
  await flushPromises()
  expect(saved).not.toHaveBeenCalled()
  end()
  await flushPromises()
  expect(saved).toHaveBeenCalled()
  // Other tests file their work by the same stack.
  stack.value = []
})

it('takes a typed text as one product’s number before taking it as another’s name', () => {
  const products = [
    { number: '101', name: '102' },
    { number: '102', name: '府绸' },
  ]
  // Both products match "102", the first by name and the second by number. `number_name` writes
  // the number, so the second wins although it comes later.
  expect(findNamed(products, 'number_name', '102')).toBe(products[1])
  expect(findNamed(products, 'number_name', '府绸')).toBe(products[1])
})

it('finds a name that was stored with a blank at its end, and nothing for an empty text', () => {
  // The first row has an empty number and no name, so an empty text would find it if empty texts
  // were compared.
  const rows = [{ number: '' }, { number: '103', name: '斜纹 ' }]
  expect(findNamed(rows, 'name', '斜纹')).toBe(rows[1])
  expect(productNamed(rows, '斜纹')).toBe(rows[1])
  expect(productNamed(rows, '')).toBeUndefined()
})
