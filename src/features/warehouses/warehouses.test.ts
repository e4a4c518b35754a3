/*
 * Pins the texts, numbers and targets that the warehouse features compute: tree paths, overview
 * totals, stock broken down by unit, ledger columns, and where a movement leads. The functions
 * under test are called directly on plain objects, without mounting a component. Many expectations
 * also fix the type of a result, since a total or a column may be a number in one case and a text
 * in another.
 */
import { describe, expect, it } from 'vitest'
import { pathOf } from '@/components/fields/options'
import { ledgerColumns } from './movements/ledger'
import { detailsTarget, ledgerTarget } from './movements/movementRouter'
import {
  categoryName,
  pairQuantity,
  totalQuantity,
  withColours,
  withColoursAndSpecs,
} from './overview/overview'
import { bhQuantities, retailText, rollText, unitBreakdown } from './stock/stockTexts'
import { parentPath } from './tree/warehouses'

describe('the tree', () => {
  const tree = [
    {
      id: '1',
      name: '总仓',
      subList: [{ id: '2', name: 'A区', subList: [{ id: '3', name: '1排' }] }],
    },
  ]

  // '1,9' stops at 总仓 because the tree has no 9, and '9,2' finds nothing although 2 exists deeper
  // down. Of '1,2,3' parentPath keeps only '1', so the names end there too.
  it.each([
    ['', []],
    ['1', ['总仓']],
    ['1,2', ['总仓', 'A区']],
    ['1,9', ['总仓']],
    ['1,2,3', ['总仓']],
    ['9,2', []],
  ])('names the parent of pids %j', (pids, names) => {
    expect(pathOf(tree, parentPath(pids)).map(({ name }) => name)).toEqual(names)
  })
})

describe('the overview', () => {
  // toBe tells a text from a number: 1.5 + 2 stays the number 3.5, while 1.23456 comes back as the
  // text '1.2346'. An undefined quantity adds nothing.
  it.each([
    [[0.1, 0.2], '0.3000'],
    [[1.5, '2', undefined], 3.5],
    [[1.23456], '1.2346'],
  ])('adds %j up to %j', (sums, total) => {
    expect(totalQuantity(sums.map((numSum) => ({ numSum })))).toBe(total)
  })

  it('counts a shared colour once, and borrows a picture only in the zd edition', () => {
    const row = {
      productId: 1,
      skuList: [{ colorName: '红' }, { colorName: '蓝', picture: 'b.png' }, { colorName: '红' }],
    }
    // colorArr drops the second 红, but colorArrText still has one name for each SKU. The
    // comparison also fails if a picture is added to the row.
    expect(withColours(row)).toEqual({ ...row, colorArr: ['红', '蓝'], colorArrText: '红、蓝、红' })
    expect(withColoursAndSpecs(row)).toMatchObject({ picture: 'b.png', specArr: [] })
  })

  it('captions a row with the chosen category, else with its own top-level one', () => {
    const top = [{ id: 1, name: '梭织' }]
    // The chosen '1' wins over the row's own 5. Without a choice, 5 is not in the top list and
    // gives an empty caption, while the text '1' matches the numeric id 1.
    expect([
      categoryName(top, '1', 5),
      categoryName(top, '', 5),
      categoryName(top, '', '1'),
    ]).toEqual(['梭织', '', '梭织'])
  })

  it('adds the second unit only when it has a name', () => {
    const text = (otherUnitName: string) =>
      pairQuantity({
        skuId: 1,
        infoList: [{ num: 9, unitName: '米', otherUnitNum: 2, otherUnitName }],
      })
    expect([text(''), text('箱')]).toEqual(['9米', '9米/2箱'])
  })
})

describe('stock texts', () => {
  const box = { unitName: '箱', conversionValue: 12 }
  const piece = { unitName: '个', conversionValue: 1 }

  // 25 is 2 × 12 + 1, and the largest unit is written first although the list starts with the
  // smallest. With no unit of 1, 30 leaves 30 - 24 = 6.00 in the base unit. The 0.3 case guards
  // against floating point, where 0.3 / 0.1 is just under 3 and would round down to 2. A
  // conversion value of 0 is passed over, not divided by.
  it.each([
    [25, [piece, box], '2箱1个(25个)'],
    [-25, [piece, box], '-2箱1个(-25个)'],
    [0, [piece, box], '(0个)'],
    [30, [box], '2箱6.00个(30个)'],
    [0.5, [piece, box], '0.50个(0.5个)'],
    [0.3, [{ unitName: '包', conversionValue: 0.1 }], '3包(0.3个)'],
    [3, [{ unitName: '坏', conversionValue: 0 }, piece], '3个(3个)'],
    [7, [], '7个'],
  ])('writes %j out over its units', (num, infoList, text) => {
    expect(unitBreakdown({ skuId: 1, num, unitName: '个', infoList })).toBe(text)
  })

  it('groups equal rolls', () => {
    const clothDatas = [
      { num: 30 },
      { num: 30, remark: '破' },
      { num: 12.5 },
      { num: 30, remark: '' },
    ]
    // An empty remark counts as none, so the first and last rolls join as 30 × 2 although they are
    // not neighbours. The remark 破 keeps its roll apart, and the groups stand in order of first
    // appearance.
    expect(rollText({ clothDatas })).toBe('30 × 2 + 30(破) + 12.5')
  })

  it('shows a retail price by the unit, and none of 0', () => {
    expect(
      [12.5, 0].map((retailPrice) => retailText({ skuId: 1, retailPrice, unitName: '个' })),
    ).toEqual(['12.5/个', ''])
  })

  it('repeats a movement in the stock unit when it was booked in another', () => {
    const row = { enterCount: 2, outflowCount: 0, stockUnitEnterCount: 24, stockUnitName: '个' }
    // toMatchObject also compares the length of an array, so there are exactly two entries, the
    // incoming one first. The outflow of 0 gives false in place of an entry.
    expect(bhQuantities({ ...row, unitName: '箱' })).toMatchObject([{ value: '2箱(24个)' }, false])
    expect(bhQuantities({ ...row, unitName: '个' })).toMatchObject([{ value: '2个' }, false])
  })
})

describe('movements', () => {
  it('puts a movement on its side and prices the balance', () => {
    const overflow = {
      orderType: 50,
      stockUnitOverflowCount: 3,
      stockUnitName: '米',
      overflowPrice: 6,
      outflowPrice: 9,
    }
    // The overflow lands under income with its own amount 6, and outflowPrice 9 appears nowhere.
    // The balance's middle value is the unit price, 20 / 3 = 6.6667.
    expect(
      ledgerColumns({ ...overflow, amountClosingBalanceCount: 3, amountClosingBalancePrice: 20 }),
    ).toEqual({
      income: ['3米', 0, 6],
      expense: [0, 0, 0],
      balance: [3, 6.6667, 20],
    })
    // Without a closing quantity there is nothing to divide by, and the amount 8 itself stands as
    // the price.
    expect(ledgerColumns({ amountClosingBalancePrice: 8 }).balance).toEqual([0, 8, 8])
  })

  const message = { message: '单据类型：某单,单号：A1' }
  const page = (path: string) => ({ path })

  // The last two columns are the targets from the ledger and from the details, which can differ
  // for one row: '16' leads nowhere from the ledger but to a page from the details. The style
  // matters as well, since type 24 opens a page from the ledger with style 4 and gives nothing
  // with style 3.
  it.each([
    [1, 4, page('/pages/tabbar/saleOrder/bhindex'), page('/pages/tabbar/saleOrder/index')],
    ['16', 2, undefined, page('/sub-purchaseReturn/pages/index')],
    [7, 4, page('/sub-stockenter/pages/bh/stockTakingDetail'), message],
    [11, 1, page('/sub-factory/process/outProcess2'), message],
    [11, 4, undefined, message],
    [24, 4, page('/sub-stockenter/pages/transferOrderDetail'), message],
    [24, 3, undefined, message],
    [34, 2, message, message],
    [-1, 1, message, undefined],
    [undefined, 1, message, undefined],
  ])('routes source type %j of style %j', (sourceType, styleType, fromLedger, fromDetails) => {
    const row = { sourceType, styleType, sourceType$: '某单', sourceNo: 'A1' }
    expect(ledgerTarget(row)).toEqual(fromLedger)
    expect(detailsTarget(row, 'default')).toEqual(fromDetails)
  })
})
