import { expect, it, vi } from 'vitest'
import { stockRollPicker } from '@/common/contracts/stockRolls'
import { fakeServer, ok } from '@/common/testing'
import { inPage, mountPage } from '@/documents/testing'
import { kinds } from '../kinds'
import { useReportLine } from './useReportLine'

vi.mock('@/documents/lines/contract', () => ({ useLineOwner: () => ({}) }))

it.each([
  ['that was typed', '卷', 900, 900],
  ['of a list', '米', 50, 48],
])(
  'with their colour corrected, the price %s (in %s) of %d is %d',
  async (_whose, unitName, unitPrice, price) => {
    fakeServer(({ path }) => ok(path.endsWith('/getSku') ? { id: '6', cutUnitPrice: 48 } : []))
    const productObj = { stockUnitName: '米', bigUnitId: 2, bigUnitName: '公斤' }
    const goods = { productId: '7', productObj, sku: { cutUnitPrice: 50 } }
    const line = { ...goods, unitName, unitPrice, cloth: [{ count: 3 }] }
    const query = { p: JSON.stringify(line) }
    const { editor, identity } = await inPage(() => useReportLine(kinds.loss), query)
    await identity.selectColor({ id: '8' })
    expect(editor.line.value).toMatchObject({ unitName, unitPrice: price })
  },
)

const fromStock = { count: 60, outCount: 60, unitName: '米', stockCountId: 'a' }
const inYards = { ...fromStock, count: 65.6168, coefficient: 0.9144 }

it.each([
  ['a price follows lengths from stock', '米', 48.01, fromStock, [43.9003, 48.01, 43.9003]],
  ['so it does from a line saved in yards', '码', 43.9003, inYards, [43.9003, 48.01, 43.9003]],
  ['a short price is short again', '码', 6.7026, inYards, [6.7026, 7.33, 6.7026]],
  ['a gift stays one', '米', 0, fromStock, [0, 0, 0]],
  ['choosing yards again changes nothing', '码', 43, { ...inYards, coefficient: 0.91 }, [43]],
  ['so it does beside typed lengths', '米', 48, [fromStock, { count: 60 }], [43.8912, 48]],
  [
    'a price of typed lengths stays: only their unit is put right',
    '米',
    48,
    { count: 60 },
    [48, 48],
  ],
])('in yards, metres and yards again %s', async (_rule, unitName, unitPrice, roll, prices) => {
  fakeServer(() => ok([]))
  const goods = { productObj: { stockUnitName: '米' }, sku: { cutUnitPrice: '48.01' } }
  const query = { p: JSON.stringify({ ...goods, unitName, unitPrice, cloth: [roll].flat() }) }
  const { editor, identity } = await inPage(() => useReportLine(kinds.loss), query)
  const priceIn = (unit: string) => {
    identity.typeUnit('')
    identity.typeUnit(unit)
    return Number(editor.line.value.unitPrice)
  }
  expect(['码', '米', '码'].slice(0, prices.length).map(priceIn)).toEqual(prices)
})

it.each([
  ['a price listed for a metre', '米', {}, 48.01, [43.9003, 48.01]],
  ['a price listed for a yard', '码', {}, 48.01, [48.01, 52.5044]],
  ['a price left beside the yards', '米', { unitName: '米', unitPrice: 31 }, 31, [31, 33.902]],
  ['a stored price', '米', { unitName: '码', unitPrice: 48.01 }, 48.01, [48.01, 52.5044]],
])('%s fits rolls for a line in yards', async (_, stockUnitName, stored, unitPrice, prices) => {
  fakeServer(() => ok([]))
  const goods = { productObj: { stockUnitName }, sku: { cutUnitPrice: '48.01' } }
  let model!: ReturnType<typeof useReportLine>
  const setup = () => (model = useReportLine(kinds.loss)) && (() => null)
  const { page } = await mountPage({ setup }, { p: JSON.stringify({ ...goods, ...stored }) })
  const picker = page.offers.get(stockRollPicker) as NonNullable<(typeof stockRollPicker)['offer']>
  const { editor, identity } = model
  identity.typeUnit('码')
  editor.write({ unitPrice })
  // Emptied and taken anew, they cost the same.
  for (const rolls of [[inYards], [], [inYards]]) picker.saveInventoryConversion(rolls)
  const inYardsFirst = editor.line.value.unitPrice
  identity.typeUnit('米')
  expect([inYardsFirst, editor.line.value.unitPrice]).toEqual(prices)
})
