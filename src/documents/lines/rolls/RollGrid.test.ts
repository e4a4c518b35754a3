/*
 * Mounts the roll grid, or a single card, on a real roll sheet and works it through focus, keys
 * and typed text. Expectations look both at the inputs on the page and at the sheet behind them,
 * since a keystroke must reach the sheet's entries and tally, and changes to the sheet must show
 * up as cells.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, it } from 'vitest'
import type { ClothRoll } from '@/api/types/document'
import { countColumn, remarkColumn, vatHead } from './columns'
import RollCard from './RollCard.vue'
import RollGrid from './RollGrid.vue'
import { tallyRolls } from './totals'
import { useRollSheet } from './useRollSheet'

// The grids are attached to the document, so one left mounted would still be there in the next
// test.
enableAutoUnmount(afterEach)

function show(
  rolls: ClothRoll[],
  { mustFromStock = false, ...props } = {} as Record<string, unknown>,
) {
  // `mustFromStock` is taken out of the props because the sheet needs it, not the grid.
  const sheet = useRollSheet({ mustFromStock: () => mustFromStock === true })
  sheet.load(rolls)
  const drawn = { count: 0 }
  // An element has to be in the document to take focus, which `focused` relies on. The mixin
  // counts updates of every component in the tree, so a needless redraw shows.
  const grid = mount(RollGrid, {
    props: { sheet, ...props },
    attachTo: document.body,
    global: { mixins: [{ updated: () => drawn.count++ }] },
  })
  // Looked up at each call, because Enter can add cells.
  const inputs = (name = 'count') => grid.findAll<HTMLInputElement>(`[name="${name}"]`)
  const focused = () => inputs().findIndex(({ element }) => element === document.activeElement)
  async function enter(index: number, name?: string) {
    await inputs(name)[index]!.trigger('keydown.enter')
    await flushPromises()
  }
  return { sheet, grid, drawn, inputs, focused, enter }
}

it('keeps one spare roll in the group being typed, and goes on behind the confirmed roll', async () => {
  const rolls = [
    { vat: 'A', count: 1 },
    { vat: 'B', count: '' },
    { vat: 'A', count: 2 },
  ]
  const { sheet, inputs, focused, enter } = show(rolls, { heads: [vatHead] })
  await inputs()[1]!.trigger('focus')
  await inputs()[0]!.trigger('focus')
  await enter(0)
  expect(focused()).toBe(1)
  // In group A the empty roll after 1 is the one Enter moved on to, and the last is the spare. B
  // gains none, as it is no longer being typed in.
  expect(sheet.vatList().map(({ vat, list }) => [vat, list.map(({ count }) => count)])).toEqual([
    ['A', [1, '', 2, '']],
    ['B', ['']],
  ])
})

it('writes a dye lot into its own group only, also beside another without one', async () => {
  const { sheet, grid } = show([{ count: 1 }, { count: 2 }], { heads: [vatHead] })
  sheet.addGroup()
  await flushPromises()
  // Neither group has a dye lot at this point, so a write that went by the lot's value would also
  // change the first two rolls.
  await grid.findAll('header input')[1]!.setValue('B')
  expect(sheet.entries().map(({ vat }) => vat)).toEqual([undefined, undefined, 'B'])
})

it.each([true, false])(
  'offers the stock unasked, and no photo, where it is the only way: %s',
  (isOnlyWay) => {
    const sheet = useRollSheet({ mustFromStock: () => isOnlyWay })
    // The tools say the opposite of what is expected when stock is the only way: that rule must
    // win over them.
    const card = mount(RollCard, {
      props: { title: '', sheet, tools: { stock: false, photo: true } },
    })
    expect(card.text().includes('调库存')).toBe(isOnlyWay)
    expect(card.text().includes('拍照识别')).toBe(!isOnlyWay)
  },
)

it('adds no roll when rolls must come from stock', async () => {
  expect(show([], { mustFromStock: true }).inputs()).toHaveLength(0)
  const { inputs, focused, enter } = show([{ count: 1 }, { count: 2 }], { mustFromStock: true })
  await enter(0)
  // There is no roll after the last one and none may be added, so focus stays at index 1.
  await enter(1)
  expect([inputs().length, focused()]).toEqual([2, 1])
})

// With the count first, the next count after a remark is the second roll's; with the remark first,
// it is the same roll's own.
it.each([
  [[countColumn, remarkColumn], 1],
  [[remarkColumn, countColumn], 0],
])('goes from a remark to the count that follows it', async (columns, next) => {
  const { focused, enter } = show([{ count: 1 }, { count: '' }], { columns })
  await enter(0, 'initCount')
  expect(focused()).toBe(next)
})

it('selects a 0 that is entered, so that the first digit replaces it', async () => {
  const inputs = show([{ count: 0, stockCountId: '1' }, { count: '0.00' }]).inputs()
  const selections = [
    [0, 1],
    [0, 4],
  ]
  for (const [index, selection] of selections.entries()) {
    const { element } = inputs[index]!
    await inputs[index]!.trigger('focus')
    // Drops the selection that focus may have made, so that the click has to make it again.
    element.setSelectionRange(0, 0)
    await inputs[index]!.trigger('click')
    expect([element.selectionStart, element.selectionEnd]).toEqual(selection)
  }
})

it.each([
  ['14px', {}, '6'],
  ['18.2px', {}, '4'],
  ['28px', { columns: [countColumn, remarkColumn] }, '1'],
])('puts fewer rolls in a row where the system font is large: %s', (fontSize, props, perRow) => {
  document.body.style.fontSize = fontSize
  const cells = show([{ count: 110.5 }], props).grid.get<HTMLElement>('.roll-cells')
  // Set back before the expectation, so that a failing one does not leave the large font to later
  // tests.
  document.body.style.fontSize = ''
  expect(cells.element.style.getPropertyValue('--per-row')).toBe(perRow)
})

it('draws one cell for a key, and keeps the tally exact', async () => {
  const rolls = Array.from({ length: 500 }, () => ({ count: 0.1, coefficient: 3 }))
  const { sheet, drawn, inputs } = show(rolls)
  const input = inputs()[250]!
  // The last text is cleaned to -2.5: the full-width stop becomes a point and the x goes. The
  // other 499 rolls of 0.1 make 49.9, so the sum is 47.4; the coefficient plays no part in it.
  for (const text of ['7', '', '-2。5x']) await input.setValue(text)
  expect(drawn.count).toBe(3)
  // The running tally must equal one counted afresh from all entries.
  expect(sheet.tally.value).toEqual(tallyRolls(sheet.entries()))
  expect([sheet.tally.value.sum.toNumber(), sheet.filledRolls().length]).toEqual([47.4, 499])
})

it('takes a dictated length whose drafts replace each other', () => {
  const { sheet, inputs } = show([{ count: '' }])
  const { element } = inputs()[0]!
  for (const draft of ['102', '102点', '102.5米']) {
    element.value = draft
    // While text is being composed the input must keep each draft as it is, since cleaning '102点'
    // halfway would disturb the dictation. Only the end of composition cleans it to 102.5.
    element.dispatchEvent(new InputEvent('input', { isComposing: true }))
    expect(element.value).toBe(draft)
  }
  element.dispatchEvent(new Event('compositionend'))
  expect([element.value, sheet.tally.value.sum.toString()]).toEqual(['102.5', '102.5'])
})
