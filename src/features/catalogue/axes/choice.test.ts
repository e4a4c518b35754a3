/*
 * These tests pin down two pure rules of the grouped picker: rebuildChoice, which works out the
 * choice after a tap, and sectionsOf, which spreads tags over groups.
 */
import { describe, expect, it } from 'vitest'
import type { Tag } from './axes'
import { rebuildChoice, sectionsOf } from './choice'

const tag = (colorId: string | number, more: Tag = {}): Tag => ({ colorId, ...more })

describe('the choice after a tap', () => {
  // Number 2 and string '2' are one colour listed twice; the first row wins, so the result holds
  // 2.
  const listed = [tag(2, { colorNo: '2#' }), tag('1'), tag('2'), tag('3')]

  it.each([
    ['follows the page and counts a colour listed twice once', [tag(3)], tag('2'), true, [2, '3']],
    ['unticks a colour wherever it stands', [tag('2'), tag(1)], tag(2), false, ['1']],
    ['keeps what is not listed', [tag(9), tag(1)], tag('3'), true, [9, '1', '3']],
    ['drops the blank colour of an empty line', [tag('')], tag('3'), true, ['3']],
  ])('%s', (_, choice, tapped, checked, ids) => {
    const rebuilt = rebuildChoice(choice, listed, { tags: [tapped], checked }, 'colorId')
    expect(rebuilt.map(({ colorId }) => colorId)).toEqual(ids)
  })
})

it('ends with the ungrouped, and hides empty groups only in a search', () => {
  const groups = [
    { id: '7', name: '基础色' },
    { id: '8', name: '流行色' },
  ]
  // Group 99 is unknown, so tag 3 lands in no section, and not in the ungrouped one, which takes
  // id 0.
  const tags = [tag(1, { groupId: 0 }), tag(2, { groupId: 8 }), tag(3, { groupId: 99 })]
  const shape = (isSearch: boolean) =>
    sectionsOf(groups, tags, isSearch).map(
      (section) => `${section.group.id}:${section.tags.length}`,
    )
  expect(shape(false)).toEqual(['7:0', '8:1', '0:1'])
  expect(shape(true)).toEqual(['8:1', '0:1'])
})
