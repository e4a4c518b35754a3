/*
 * Pins down how count items become sheet lines and go back as entries. The sheet tests run
 * gatherLines on items and hand its lines to spreadLines; the entry tests fold rolls into groups,
 * unfold them and let finishLine build a whole line. The last test closes the circle: a finished
 * line, spread and gathered again, must show the same figures.
 */
import { describe, expect, it } from 'vitest'
import type { CountItem } from '@/api/stockTaking'
import { emptyGroup, finishLine, foldCounts, unfoldCounts } from './entries'
import { gatherLines, sheetTotals, spreadLines } from './sheet'

/**
 * Ids follow the position, r0, r1 and so on, so a test can tell which roll was kept.
 */
const rolls = (...counts: (number | string)[]) =>
  counts.map((count, at) => ({ count, stockCountId: `r${at}` }))

const entry = (id: string, fields: CountItem): CountItem => ({
  id,
  skuId: 1,
  warehouseId: 9,
  ...fields,
})

describe('the sheet', () => {
  // a1 and a2 belong together although one skuId is a number and the other text; b has the same
  // SKU in another warehouse. The book of the first line is 20 + 5, its count 12.5 + 7, and its
  // empty roll and its 0 are no pieces.
  const items = [
    entry('a1', {
      clothObj: rolls(20),
      realClothObj: rolls('12.5', 7, ''),
      warehouseName: 'A区',
      warehousePName: '总仓',
    }),
    entry('b', { warehouseId: 8, clothObj: rolls(0.1, 0.2) }),
    entry('a2', { skuId: '1', clothObj: rolls(5), realClothObj: rolls(0) }),
  ]

  it('has a line for each SKU and warehouse, which counts no roll of 0', () => {
    expect(gatherLines(items)).toMatchObject([
      {
        warehouseName: 'A区',
        totalCount: 25,
        totalPieces: 2,
        realCount: 19.5,
        realPieces: 2,
        totalDiffNum: -5.5,
        list: [{ id: 'a1', warehouseName: '总仓' }, { id: 'a2' }],
      },
      { totalCount: 0.3, realCount: 0, realPieces: 0, totalDiffNum: -0.3 },
    ])
  })

  it('keeps different goods without a SKU apart', () => {
    // An empty skuId leaves the names to decide, so the two 米白 share a line and 烟灰 gets its own.
    const typed = ['米白', '烟灰', '米白'].map((colorName) => entry('', { skuId: '', colorName }))
    expect(gatherLines(typed).map(({ list }) => list?.length)).toEqual([2, 1])
  })

  it("sends later lines first, each entry with its line's book figures and its own count", () => {
    const [first, second] = gatherLines(items)
    const whole = { totalCount: 25, totalPieces: 2, totalDiffNum: -5.5, remark: '潮' }
    // The line without entries goes last, whatever its place. For a1 realPieces is 3, as an entry
    // counts its empty roll too, while the line above had 2.
    expect(
      spreadLines([{ id: 'bare', list: [] }, { ...first, remark: '潮' }, second!]),
    ).toMatchObject([
      { id: 'b', realCount: 0, realPieces: 0 },
      { id: 'a1', ...whole, realCount: 19.5, realPieces: 3 },
      { id: 'a2', ...whole, realCount: 0, realPieces: 1 },
      { id: 'bare' },
    ])
  })

  it('rounds its quantities but not its difference', () => {
    // Twice 1.004 is 2.008 and reads 2.01; twice 0.9985 stays 1.997.
    const line = { totalCount: '1.004', realCount: 2.0025, totalDiffNum: 0.9985 }
    expect(sheetTotals([line, line], 2)).toMatchObject({
      totalCount: 2.01,
      realCount: 4.01,
      totalDiffNum: 1.997,
    })
  })
})

describe('an entry', () => {
  // The number 30 and the text '30' fold into one group, which holds r0 and r2.
  const [thirty, other] = foldCounts(rolls(30, 25, '30'))

  it.each([
    [2, ['r0', 'r2']],
    [1, ['r0']],
    ['', ['r0']],
    ['0', ['r0']],
    ['3', ['r0', 'r2', '']],
  ])('keeps its stock rolls as far as %j pieces reach', (orderPieces, ids) => {
    // Empty or 0 pieces still mean one roll, and a third piece gets an empty id. The group without
    // a count adds no roll.
    const groups = [
      { ...thirty!, count: '29', orderPieces },
      { ...other!, count: '' },
    ]
    expect(unfoldCounts(groups)).toMatchObject(ids.map((id) => ({ count: 29, stockCountId: id })))
  })

  it('goes back as its own, with the goods of the line; not counted is not counted 0', () => {
    const line = { id: 'first', stockId: 's1', vat: 'G01', productName: '府绸', warehouseId: 9 }
    const entries = [
      { entry: { id: 'x', stockId: 's2', vat: 'G02', clothObj: rolls(10, 10) }, groups: [] },
      { entry: { clothObj: rolls(5), warehouseId: 8 }, groups: [emptyGroup(1)] },
      { entry: { vat: 'new' }, groups: [{ ...emptyGroup('3'), count: '50' }] },
      { entry: { vat: 'nothing' }, groups: [] },
    ]
    // The entry without an id must not inherit 'first', and the one with neither book nor counted
    // rolls is dropped.
    const finished = finishLine(line, entries)
    expect(finished).toMatchObject({ totalCount: 25, totalPieces: 3 })
    expect(finished.list).toMatchObject([
      {
        id: 'x',
        stockId: 's2',
        vat: 'G02',
        productName: '府绸',
        clothObj: rolls(10, 10),
        realClothObj: [],
      },
      {
        id: '',
        stockId: '',
        vat: undefined,
        warehouseId: 8,
        realClothObj: [{ count: 0 }],
        realPieces: 0,
      },
      { warehouseId: 9, clothObj: [], realCount: 150, realPieces: 3 },
    ])
  })

  it('gives its line the figures that the stored rolls will have', () => {
    const clothObj = rolls(1.003, 1.003)
    const groups = [{ ...emptyGroup(3), count: '1.005' }]
    const figures = { totalCount: 2.006, realCount: 3.015, realPieces: 3, totalDiffNum: 1.009 }
    const line = finishLine({ skuId: 1, warehouseId: 9 }, [{ entry: { clothObj }, groups }])
    expect(line).toMatchObject(figures)
    expect(gatherLines(spreadLines([line]))).toMatchObject([figures])
  })
})
