/*
 * Exercises the popup's state with no component or server: values are written to the working copy,
 * confirmed or discarded, then read back as query fields.
 */
import { expect, test } from 'vitest'
import { choiceField, colorField, periodFields, productField, type ScreenField } from './fields'
import { useScreen } from './useScreen'

const screenOf = (fields: ScreenField[]) =>
  useScreen(
    () => fields,
    () => {},
  )

test('only "确定" applies; "重置" restores the page’s values, not blanks', () => {
  const screen = screenOf(periodFields(['2024-03-01', '']))
  screen.open()
  screen.setWorking({ startTime: '', endTime: '2024-03-09' })
  screen.confirm()
  // The confirmed blank still overrides the preset "2024-03-01", and being falsy it is then left
  // out, so no `startTime` appears.
  expect(screen.values).toEqual({ endTime: '2024-03-09' })

  screen.open()
  screen.resetWorking()
  expect(screen.state.working).toEqual({ startTime: '2024-03-01', endTime: '' })
  screen.close()
  screen.open()
  // `resetWorking` changed the working copy alone, so opening again rebuilds it from the applied
  // values, blank start included.
  expect(screen.state.working).toEqual({ startTime: '', endTime: '2024-03-09' })
  screen.reset()
  expect(screen.values).toEqual({ startTime: '2024-03-01' })
})

test('"0" and an empty list are values; the number 0 and rows no longer offered are not', () => {
  const multiple = choiceField('多选', 'ids', {}, { type: 'multiple' })
  const screen = screenOf([choiceField('甲', 'a', {}), choiceField('乙', 'b', {}), multiple])
  screen.open()
  // No value is set for `ids`: its [] comes from `open`, which gives each "multiple" row a list.
  screen.setWorking({ a: '0', b: 0, gone: '1' })
  screen.confirm()
  expect(screen.values).toEqual({ a: '0', ids: [] })
})

test('colours are searched within the chosen product, where there is a product row', () => {
  const screen = screenOf([productField(), colorField()])
  screen.open()
  expect(screen.searchParams(colorField())).toEqual({ productId: '' })
  screen.setWorking({ productId: '9' })
  expect(screen.searchParams(colorField())).toEqual({ productId: '9' })
  expect(screen.searchParams(productField())).toEqual({})
  expect(screenOf([colorField()]).searchParams(colorField())).toEqual({})
})
