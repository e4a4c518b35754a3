import { expect, it, vi } from 'vitest'
import { stockRollPicker } from '@/common/contracts/stockRolls'
import { fakeServer, ok } from '@/common/testing'
import { inPage, mountPage } from '@/documents/testing'
import { kinds } from '../kinds'
import { useReportLine } from './useReportLine'

vi.mock('@/documents/lines/contract', () => ({ useLineOwner: () => ({}) }))

it.each([
  ['卷', 900],
  ['米', 48],
])('with their colour corrected, goods in %s that cost 900 cost %d', async (unitName, price) => {
  fakeServer(({ path }) => ok(path.endsWith('/getSku') ? { id: '6', cutUnitPrice: 48 } : []))
  const productObj = { stockUnitName: '米', bigUnitId: 2, bigUnitName: '公斤' }
  const line = { productId: '7', productObj, unitName, unitPrice: 900, cloth: [{ count: 3 }] }
  const query = { p: JSON.stringify(line) }
  const { editor, identity } = await inPage(() => useReportLine(kinds.loss), query)
  await identity.selectColor({ id: '8' })
  expect(editor.line.value).toMatchObject({ unitName, unitPrice: price })
})

const fromStock = { count: 60, outCount: 60, unitName: '米', stockCountId: 'a' }
const inYards = { ...fromStock, count: 65.6168, coefficient: 0.9144 }

it.each([
  ['a listed price follows lengths from stock', '米', 48.01, fromStock, [43.9003, 48.01, 43.9003]],
  [
    'so it does once the line was saved in yards',
    '码',
    43.9003,
    inYards,
    [43.9003, 48.01, 43.9003],
  ],
  ['a typed price stays', '米', 50, fromStock, [50, 50, 50]],
  [
    'so does one for typed lengths, whose unit is only put right',
    '米',
    48.01,
    { count: 60 },
    [48.01, 48.01, 48.01],
  ],
])('in yards, metres and yards again %s', async (_rule, unitName, unitPrice, roll, prices) => {
  fakeServer(() => ok([]))
  const goods = { productObj: { stockUnitName: '米' }, sku: { cutUnitPrice: '48.01' } }
  const query = { p: JSON.stringify({ ...goods, unitName, unitPrice, cloth: [roll] }) }
  const { editor, identity, sheet } = await inPage(() => useReportLine(kinds.loss), query)
  const priceIn = (unit: string) => {
    identity.typeUnit('')
    identity.typeUnit(unit)
    return Number(editor.line.value.unitPrice)
  }
  expect(['码', '米', '码'].map(priceIn)).toEqual(prices)
  // Without its rolls the line still has the price of its unit.
  sheet.load()
  expect(priceIn('米')).toBe(prices[1])
})

it('a price listed for a metre is one for a yard once a line in yards takes rolls', async () => {
  fakeServer(() => ok([]))
  const goods = { productObj: { stockUnitName: '米' }, sku: { cutUnitPrice: '48.01' } }
  const query = { p: JSON.stringify({ ...goods, unitName: '码', unitPrice: 48.01 }) }
  let editor!: ReturnType<typeof useReportLine>['editor']
  const setup = () => ({ editor } = useReportLine(kinds.loss)) && (() => null)
  const { page } = await mountPage({ setup }, query)
  const picker = page.offers.get(stockRollPicker) as NonNullable<(typeof stockRollPicker)['offer']>
  picker.saveInventoryConversion([inYards])
  expect(editor.line.value.unitPrice).toBe(43.9003)
})

it.each([
  [103.8933, 43.8912, 48],
  [109.3613, 36.576, 40],
])('%d yards at %d were priced by their metres, and cost %d again', async (count, paid, price) => {
  fakeServer(() => ok([]))
  const bulkPrices = [
    { startNum: 0, unitPrice: 48 },
    { startNum: 100, unitPrice: 40 },
  ]
  const goods = { clothType: 1, stockUnitName: '米', sku: { bulkPrices } }
  const line = { ...goods, unitName: '码', unitPrice: paid, totalCount: count }
  const query = { p: JSON.stringify({ ...line, cloth: [{ ...inYards, count }] }) }
  const { editor, identity } = await inPage(() => useReportLine(kinds.loss), query)
  identity.typeUnit('米')
  expect(editor.line.value.unitPrice).toBe(price)
})
