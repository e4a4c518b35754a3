/*
 * Tests the form fields, partly through their plain functions and partly as mounted components.
 * The picker tests run one small tree of options through marking, searching and confirming. The
 * number tests first check what `numberText` keeps of a text, then how the inputs behave while
 * keys arrive. Where a test depends on the held value, the mounted field gets its own update back
 * as a prop, as a page with `v-model` would do it.
 */
import { flushPromises, mount, type VueWrapper } from '@vue/test-utils'
import { Search } from 'vant'
import { describe, expect, it } from 'vitest'
import { dataOf } from '@/common/request'
import { formatTime } from '@/common/util'
import ConfirmSheet from '../ConfirmSheet.vue'
import BoxedNumber from './BoxedNumber.vue'
import DateField from './DateField.vue'
import { momentOf, partsOf } from './dateWheels'
import NumberField from './NumberField.vue'
import { numberText, type NumberRules } from './numberText'
import { pathOf } from './options'
import ParentField from './ParentField.vue'
import PickerList from './PickerList.vue'
import { createPickerTree } from './pickerTree'
import PickerWheel from './PickerWheel.vue'

interface Option {
  id: number
  name: string
  subList?: Option[]
}

const zips = [
  { id: 5, name: '金属拉链' },
  { id: 6, name: '尼龙拉链' },
]
/**
 * Walked parents first, the ids run 1, 2, 3, 5, 6, 4; `chosen` gives its options in this order,
 * whatever the order of ticking.
 */
const options: Option[] = [
  { id: 1, name: '面料' },
  {
    id: 2,
    name: '辅料',
    subList: [
      { id: 3, name: '拉链', subList: zips },
      { id: 4, name: '纽扣' },
    ],
  },
]
const idsOf = (chosen: Option[]) => chosen.map(({ id }) => id)

describe('the searchable list', () => {
  it('gives a fully chosen parent as its leaves', () => {
    // The text '5' must find the number 5. With 5 and 6 ticked their parent 3 is full, while 2 is
    // only partly chosen because 4 is not ticked.
    const list = createPickerTree(options, ['5', 6], { tree: true, multiple: true })
    expect(list.rows().map(({ mark }) => mark)).toEqual([
      'none',
      'some',
      'all',
      'all',
      'all',
      'none',
    ])
    // Row 1 is the half-chosen 辅料; a tap fills it up, and the result names its leaves, not 2 or 3.
    list.tap(list.rows()[1]!)
    expect(idsOf(list.chosen())).toEqual([5, 6, 4])
  })

  it('shows a match with its ancestors, and keeps the ticks that the search hides', () => {
    const list = createPickerTree(options, [1, 4], { tree: true, multiple: true })
    list.search('尼龙 ')
    // Only 尼龙拉链 is a visible node without visible children, so it alone is ticked; 1 and 4 are out
    // of sight and keep their marks.
    list.toggleAll()
    expect(list.rows().map(({ name }) => name)).toEqual(['辅料', '拉链', '尼龙拉链'])
    expect(idsOf(list.chosen())).toEqual([1, 6, 4])
    list.search('面料')
    // The tap takes the tick off 1, and 6 and 4 survive although this search hides them.
    list.tap(list.rows()[0]!)
    expect(idsOf(list.chosen())).toEqual([6, 4])
  })

  it('keeps one choice, which may be a parent', () => {
    const list = createPickerTree(options, [1, 5], { tree: true })
    // With a single choice each id replaces the one before, so the last of the two remains.
    expect(idsOf(list.chosen())).toEqual([5])
    list.tap(list.rows()[2]!)
    expect(idsOf(list.chosen())).toEqual([3])
  })

  // The last column lists the emitted events: the outer array holds the calls, the next one the
  // arguments, the innermost the chosen options. `undefined` means that no event came, which
  // differs from `[[[]]]`, an event with an empty choice. A single choice that the search hides is
  // not confirmed, while one of several is.
  it.each([
    ['hides the choice', { options }, '辅料', undefined],
    ['hides one of several', { options, multiple: true }, '辅料', [[[options[0]]]]],
    ['finds the choice', { options }, '面', [[[options[0]]]]],
    [
      'finds nothing, and nothing is chosen',
      { options, multiple: true, chosenIds: [] },
      '？',
      [[[]]],
    ],
    ['has no list yet', { options: [], multiple: true }, '', undefined],
  ])(
    'when the search %s, confirms what is chosen or nothing',
    async (_, props, text, confirmed) => {
      const list = mount(PickerList, { props: { show: true, chosenIds: [1], ...props } })
      await flushPromises()
      await list.getComponent(Search).vm.$emit('update:modelValue', text)
      list.getComponent(ConfirmSheet).vm.$emit('confirm')
      expect(list.emitted('confirm')).toEqual(confirmed)
    },
  )

  it('shows what it finds for the letters that an input method has not finished', async () => {
    const list = mount(PickerList, { props: { show: true, chosenIds: [], options: zips } })
    await flushPromises()
    // No compositionend follows, so the list has to react to the input event in the middle of the
    // composition.
    const input = list.getComponent(Search).get('input')
    await input.trigger('compositionstart')
    input.element.value = '尼'
    await input.trigger('input')
    const rows = input.element.closest('.sheet')!.querySelectorAll('li')
    expect([...rows].map((row) => row.textContent)).toEqual(['尼龙拉链'])
  })
})

it('says that a picker has nothing to offer, and where a new company adds it', async () => {
  // Reads the text of the whole body, where the popup is drawn, and unmounts the picker so that
  // its text does not mix with that of the next.
  const shown = async (picker: VueWrapper) => {
    await flushPromises()
    const text = document.body.textContent
    picker.unmount()
    return text
  }
  const props = { options: [], chosenIds: [], show: true }
  const accounts = mount(PickerWheel, { props: { ...props, title: '收款账户' } })
  expect(await shown(accounts)).toMatch(/未找到数据.*“结算账户”/)
  const staff = () => mount(PickerWheel, { props: { ...props, title: '业务员' } })
  expect(await shown(staff())).toMatch(/未找到数据\s*$/)
  // This promise never settles, so loading goes on from here; the check for the plain message has
  // to come before it.
  void dataOf(new Promise<undefined>(() => {}))
  expect(await shown(staff())).toMatch(/加载中\.\.\.\s*$/)

  const parent = mount(ParentField, { props: { label: '', title: '', tree: [], modelValue: [] } })
  await parent.get('input').trigger('click')
  expect(await shown(parent)).toContain('暂无数据')
})

it('follows a cascade past unknown ids and stops at a leaf', () => {
  // 9 is unknown and passed over, '2' matches the number 2, and 4 has no children in which 5 could
  // be found.
  expect(idsOf(pathOf(options, [9, '2', 4, 5]))).toEqual([2, 4])
})

it('reads a date text, and turns a day that the month lacks into its last', () => {
  expect(partsOf('2024-03-05 08:07:59')).toEqual([2024, 3, 5, 8, 7])
  // February 2024 has 29 days, so day 31 becomes 29.
  expect(formatTime(momentOf([2024, 2, 31, 8, 7]), 2)).toBe('2024-02-29 08:07')
})

it('shows a day without the time that its record gives it', () => {
  const props = { label: '生日', modelValue: '1990-05-01 00:00:00', dateOnly: true }
  expect(mount(DateField, { props }).get('input').element.value).toBe('1990-05-01')
})

describe('numbers', () => {
  // Each text is read with nothing typed before it, so a refused one gives the empty text.
  // Decimals are cut, not rounded: 1,234.567 becomes 1234.56. A comma is dropped only in front of
  // exactly three digits, so "12,5" counts as two numbers and is refused.
  it.each([
    ['1,234.567', { decimals: 2 }, '1234.56'],
    ['１２。5', {}, '12.5'],
    ['—3', { signed: true }, '-3'],
    ['￥−1,234', { signed: true }, '-1234'],
    ['余额：-50元', { signed: true }, '-50'],
    ['-3', {}, '3'],
    ['-3.', { signed: true }, '-3.'],
    ['7.9', { decimals: 0 }, '7.'],
    ['12.5千克', {}, '12.5'],
    ['98.5 101', {}, ''],
    ['102，105，101', {}, ''],
    ['2匹100米', {}, ''],
    ['12,5', {}, ''],
    ['12345', { maxlength: 4 }, ''],
  ])('keeps of "%s" under %o: %s', (typed, rules, kept) => {
    expect(numberText(typed, rules)).toBe(kept)
  })

  type Rules = NumberRules & { money?: boolean }

  /** Types key by key at the end of the field; "<" is a backspace. Gives what the page then holds. */
  async function afterKeys(stored: string | number, rules: Rules, keys: string) {
    const field: VueWrapper = mount(NumberField, {
      props: {
        label: '数量',
        modelValue: stored,
        ...rules,
        'onUpdate:modelValue': (modelValue) => field.setProps({ modelValue }),
      },
    })
    const input = field.get('input')
    const { element } = input
    // Brings the field to the state in which a held 0 is selected.
    await input.trigger('focusin')
    for (const key of keys) {
      const { value, selectionStart } = element
      // A key goes in where the selection starts, so it replaces a selected 0: the keys 48 on a
      // held 0 give 48, not 048.
      await input.setValue(key === '<' ? value.slice(0, -1) : value.slice(0, selectionStart!) + key)
    }
    await input.trigger('blur')
    return element.value
  }

  // A stored minus outlives missing `signed`: -5 loses its 5, keeps the "-" and becomes -7. A
  // stored value over `maxlength` may shrink but not grow: 100000 refuses the 1, then the
  // backspace gives 10000.
  it.each([
    ['', { decimals: 0 }, '2.5', '2'],
    ['', { decimals: 0 }, '2.<5', '25'],
    ['', { money: true }, '1000.555', '1000.55'],
    ['', {}, '8.', '8'],
    [0, {}, '48', '48'],
    [0, {}, '.5', '.5'],
    ['', { signed: true }, '-', ''],
    ['', {}, '-3', '3'],
    [0, { signed: true }, '-3', '-3'],
    [-500, {}, '<', '-50'],
    [-5, {}, '<7', '-7'],
    [10000, { maxlength: 4 }, '', '10000'],
    [100000, { maxlength: 4 }, '1<', '10000'],
    ['', { maxlength: 4 }, '12345', '1234'],
  ])('%j under %o becomes by the keys "%s": %s', async (stored, rules, keys, held) => {
    expect(await afterKeys(stored, rules, keys)).toBe(held)
  })

  it.each([
    ['a field', NumberField],
    ['a box', BoxedNumber],
  ])('shows the point behind a number typed in %s, and hands over the number', async (_, input) => {
    const field: VueWrapper = mount(input, {
      props: {
        label: '单价',
        modelValue: '12',
        'onUpdate:modelValue': (modelValue: string) => field.setProps({ modelValue }),
      },
    })
    // The page gets 12 and passes it back as the prop; that must not wipe the point the user has
    // just typed.
    await field.get('input').setValue('12.')
    expect(field.get('input').element.value).toBe('12.')
    expect(field.props()).toMatchObject({ modelValue: '12' })
  })

  it('takes a dictated number in a box, whose drafts replace each other', () => {
    const box = mount(BoxedNumber, { props: { label: '单价' } })
    const { element } = box.get('input')
    element.value = '12点'
    // While composing, the box leaves the draft alone and emits nothing; the single update comes
    // with compositionend.
    element.dispatchEvent(new InputEvent('input', { isComposing: true }))
    expect(element.value).toBe('12点')
    element.value = '12.5'
    element.dispatchEvent(new Event('compositionend'))
    expect(box.emitted('update:modelValue')).toEqual([['12.5']])
  })

  it.each([
    [0, NumberField, [0, 1]],
    [0, BoxedNumber, [0, 1]],
    ['0.00', NumberField, [0, 4]],
    [50, NumberField, [0, 0]],
  ])('a tap into a held %j selects a 0 only', async (held, input, range) => {
    const field = mount(input, { props: { label: '单价', modelValue: held } })
    const box = field.get('input')
    const { element } = box
    for (const event of ['focus', 'focusin']) await box.trigger(event)
    // Clears any selection made on focus, so the range below is the work of the click.
    element.setSelectionRange(0, 0)
    await box.trigger('click')
    expect([element.selectionStart, element.selectionEnd]).toEqual(range)

    // On its way to 0.05.
    await box.setValue('0.0')
    // This 0.0 is zero too, but half typed; selecting it would let the next key overwrite it.
    element.setSelectionRange(3, 3)
    await box.trigger('click')
    expect(element.selectionStart).toBe(3)
  })

  it('never rewrites a stored value that nobody touched', async () => {
    // The value breaks two rules at once, with three decimals instead of two and a minus without
    // `signed`, and still has to survive the blur.
    const field = mount(NumberField, { props: { label: '单价', modelValue: -1.234, decimals: 2 } })
    await field.get('input').trigger('blur')
    expect(field.get('input').element.value).toBe('-1.234')
    expect(field.emitted('update:modelValue')).toBeUndefined()
  })
})
