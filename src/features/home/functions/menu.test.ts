/*
 * Checks the rules that turn the user's menu tree into home grids, function centre sections and
 * shortcut queries. Menus are built from strings in which one character is one function, so an
 * expected grid can be read as a word. The section marking while scrolling and the refusals to add
 * a function are tested alongside.
 */
import { describe, expect, it } from 'vitest'
import type { MenuModule } from '@/api/func'
import { parseAddress } from '@/platform/navigation/address'
import { extraQueryOf, officeGrid, refusalToAdd, sectionsOf, workshopGrid } from './menu'
import { sectionInView } from './sectionInView'

/**
 * The id doubles as the remark, so captions can show the order of a grid as one string.
 */
const entry = (id: string) => ({ id, code: 'list', remark: id })
const moduleOf = (code: string, ids: string): MenuModule => ({
  code,
  name: code,
  funcs: [...ids].map(entry),
})
const savedOf = (ids: string) => [...ids].map((id) => ({ funcId: id, remark: id }))
const captions = (grid?: { remark: string }[]) => grid?.map(({ remark }) => remark).join('')

describe('home grids', () => {
  const menu = [moduleOf('saleModule', 'abcde'), moduleOf('stockModule', 'fghij')]

  // For "jb" the saved two come first, then the menu fills up to eight while skipping the b
  // already taken. Ten saved functions are cut to nine, the office's own limit.
  it.each([
    ['', 'abcdefgh'],
    ['jb', 'jbacdefg'],
    ['12345678', '12345678'],
    ['1234567890', '123456789'],
  ])('the office shows saved "%s" as "%s"', (saved, shown) => {
    expect(captions(officeGrid(savedOf(saved), menu))).toBe(shown)
  })

  // The workshop stops at eight, even with nine production functions. The production module stands
  // last in this menu, yet its functions lead the grid.
  it.each([
    ['', 'abcdefgh'],
    ['123', '123abcde'],
    ['123456789', '12345678'],
  ])('the workshop shows production "%s" as "%s"', (production, shown) => {
    const whole = [...menu, moduleOf('productionModule', production)]
    // The copy proves that filling the grid leaves the caller's menu unchanged.
    const before = structuredClone(whole)
    expect(captions(workshopGrid(whole))).toBe(shown)
    expect(whole).toEqual(before)
  })

  // Without comparing ids as text, 7 and '7' would differ: the grid would show the function twice
  // and the refusal would let it in again.
  it('knows a saved function whose id comes as a number', () => {
    const saved = [{ funcId: 7, remark: '7' }]
    expect(captions(officeGrid(saved, [moduleOf('saleModule', '789')]))).toBe('789')
    expect(refusalToAdd(saved, entry('7'))).toBe('已设置该功能')
  })

  it('the workshop has no grid without a production module', () => {
    expect(workshopGrid(menu)).toBeUndefined()
  })
})

describe('function centre', () => {
  it('joins the server’s workbench to its own and puts it first', () => {
    const sections = sectionsOf([moduleOf('saleModule', ''), moduleOf('gzt', 'xy')])
    expect(sections.map(({ name, funcs }) => [name, captions(funcs)])).toEqual([
      ['工作台', '备忘录xy'],
      ['saleModule', ''],
    ])
  })

  // The phrase may stand anywhere in the caption, but the shorter 原材料 alone adds nothing. A query
  // already in the address is kept beside the added type.
  it.each([
    ['新原材料管理', '/list', { type: '4' }],
    ['原材料管理', '/list?from=menu', { from: 'menu', type: '4' }],
    ['原材料', '/list', {}],
  ])('opens "%s" at %s with its query', (remark, route, query) => {
    expect(parseAddress(route, extraQueryOf({ remark })).query).toEqual(query)
  })

  // At 70 the near-the-top rule still gives section 0, while at 71 the heading at 200 is the next
  // one. A heading exactly at the scroll position counts as in view, so 200 gives 1 and 201 gives
  // 2.
  it('marks the first heading not yet scrolled past, and the first module near the top', () => {
    const marked = [0, 70, 71, 200, 201, 501].map((top) => sectionInView([0, 200, 500], top))
    expect(marked).toEqual([0, 0, 1, 1, 2, undefined])
  })

  it('tests the limit of common functions before the duplicate', () => {
    // The function is both a duplicate and one too many, so the message shows which test runs
    // first.
    expect(refusalToAdd(savedOf('abcdefgh'), entry('a'))).toBe('最多设置8个功能')
    expect(refusalToAdd(savedOf('abc'), entry('a'))).toBe('已设置该功能')
    expect(refusalToAdd(savedOf('abc'), entry('d'))).toBeUndefined()
  })
})
