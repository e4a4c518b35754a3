/*
 * Pins the small calculations behind the report pages: figures, link targets, filters handed on,
 * sort rules and the lookup of a typed product. The functions are called directly, without
 * mounting a page. Page paths are written out in full, so a changed path fails here.
 */
import { describe, expect, it } from 'vitest'
import { round } from '@/common/decimal'
import { productNamed } from '@/components/typeAhead'
import { drillDown, shareOf } from './columns/goods'
import { sourceOf } from './funds/flows'
import { unitPrice } from './products/productSales'
import { documentOf, profitQuery } from './profit/views'
import { soldQuantity } from './shared/figures'
import { wageOf } from './wages/wages'

describe('the figures that the pages work out', () => {
  // 0.3 over 0.1 shows that the division is decimal, and a zero or missing count must give 0 and
  // not fail.
  it.each([
    [100, 8, '12.50'],
    [100, 4, '25'],
    [0.3, 0.1, '3'],
    [100, 0, '0'],
    [100, undefined, '0'],
  ])('the average of %s over %s is %s', (totalPrice, totalCount, shown) => {
    expect(unitPrice({ totalPrice, totalCount })).toBe(shown)
  })

  // Compared after rounding, as `shareOf` itself does not round 33.33…. Division alone would make
  // -5 in -10 a share of 50; the rule that both be above 0 makes it 0.
  it.each([
    [1, 3, 33.33],
    [1, 8, 12.5],
    [-5, 8, 0],
    [5, 0, 0],
    [-5, -10, 0],
  ])('the share of %s in %s is %s', (amount, total, share) => {
    expect(round(shareOf(amount, total), 2)).toBe(share)
  })

  // The separator follows the sign of the pieces, not that of the metres. Null pieces are still
  // written, as 0匹.
  it.each([
    [120, 2, '120米-2匹'],
    [-50, -1, '-50米 -1匹'],
    [50, null, '50米-0匹'],
  ])('%s metres in %s pieces are shown as %s', (totalCount, totalPieces, shown) => {
    const line = { totalCount, unitName: '米', totalPieces }
    expect(soldQuantity(line, true).value).toBe(shown)
  })

  it('leaves a wage undecided until its rate is fixed', () => {
    // The cost is 2 in both lines, so `confirmCost` alone decides between 待定 and the figure.
    expect(wageOf('工价：', { cost: 2, confirmCost: 0 }, 'cost', '¥').value).toBe('¥待定')
    expect(wageOf('工价：', { cost: 2, confirmCost: true }, 'cost', '¥').value).toBe(2)
  })
})

describe('where a row leads', () => {
  // The type chooses between sale and return, the style the edition. A sale without a style leads
  // nowhere.
  it.each([
    [1, 1, '/pages/tabbar/saleOrder/index'],
    [1, 2, '/pages/tabbar/saleOrder/zdindex'],
    [-1, 4, '/sub-refundorder/pages/bhindex'],
    [1, undefined, undefined],
  ])('a profit line of type %s and style %s', (type, styleType, path) => {
    expect(documentOf({ type, styleType })).toBe(path)
  })

  it.each([
    [14, '供应商', '/sub-finance/paymentDetail'],
    [12, '收款方', '/sub-otherOrder/pages/otherExpense'],
    [3, '客户', undefined],
  ])('a movement of type %s', (orderType, party, path) => {
    expect(sourceOf({ id: 1, orderType })).toEqual({ party, path })
  })

  it('hands on the period and a picked colour, and no other filter', () => {
    // The warehouse and the merely typed colour must both be dropped; adding a `colorId` lets the
    // colour's name through as well.
    const filter = { startTime: '2024-02-01', warehouseId: '7', colorName: '红' }
    const passed = { productId: '1', startTime: '2024-02-01' }
    expect(drillDown({ productId: '1' }, filter)).toEqual(passed)
    expect(drillDown({ productId: '1' }, { ...filter, colorId: '2' })).toEqual({
      ...passed,
      colorId: '2',
      colorName: '红',
    })
  })
})

it('sorts profit only once an order is chosen', () => {
  expect(profitQuery({}).orderBy).toBeUndefined()
  // The cast gets the menu's raw text past the type of `orderBy`.
  expect(profitQuery({ orderBy: 'totalPrice#2' as never }).orderBy).toEqual([
    { field: 'totalPrice', rule: '2' },
  ])
})

it("takes a typed product number only when it is also some product's name", () => {
  // `A1` is the number of 府绸 and the name of the second product, and the product with the number
  // wins. `B2` is a number but nobody's name, so it finds nothing.
  const rows = [{ name: '府绸', number: 'A1' }, { name: 'A1' }, { name: '帆布', number: 'B2' }]
  expect(productNamed(rows, 'A1')).toBe(rows[0])
  expect(productNamed(rows, 'B2')).toBeUndefined()
})
