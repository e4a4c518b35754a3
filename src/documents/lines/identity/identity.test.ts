import { expect, it, vi } from 'vitest'
import { inject } from 'vue'
import type { OrderItem } from '@/api/types/document'
import { colorPicker, specPicker } from '@/common/contracts/catalogue'
import { fakeServer, ok } from '@/common/testing'
import { TransportError } from '@/platform/http'
import { pageKey } from '@/platform/navigation/page'
import { inPage } from '../../testing'
import { useRollSheet } from '../rolls/useRollSheet'
import { useStockRolls } from '../rolls/useStockRolls'
import { useLineEditor } from '../useLineEditor'
import { useLineIdentity, type IdentityRules } from './useLineIdentity'

vi.mock('../contract', () => ({ useLineOwner: () => ({}) }))

const stored = {
  productType: 1,
  productId: '7',
  colorId: '8',
  specId: '9',
  unitId: '3',
  skuId: '5',
}

function open(rules: IdentityRules = {}) {
  fakeServer(() => ok({ id: '6' }))
  return inPage(() => {
    const editor = useLineEditor<OrderItem>({
      blank: () => ({ ...stored }),
      finish: (line) => line,
    })
    const sheet = useRollSheet({ batchInput: () => true })
    const { drop } = useStockRolls(editor, sheet)
    sheet.load([{ count: '10' }, { count: 10, stockCountId: 'a' }])
    const identity = useLineIdentity(editor, {
      edition: 'zd',
      onChange: drop,
      ...rules,
    })
    return { editor, line: editor.line, sheet, identity, offers: inject(pageKey)!.offers }
  })
}

it('changes nothing when what is chosen is chosen again', async () => {
  const onUnit = vi.fn()
  const { line, sheet, identity } = await open({ onUnit })
  await identity.selectType({ id: '1', name: '成品' })
  await identity.selectProduct({ id: 7, name: '雪纺' })
  await identity.selectColor({ id: 8 })
  await identity.selectSpec({ id: 9 })
  identity.selectUnit({ id: 3, name: '米' })
  expect(line.value).toEqual(stored)
  expect(sheet.filledRolls()).toHaveLength(2)
  expect(onUnit).not.toHaveBeenCalled()
})

it('reads goods again whose lookup was lost, and keeps what was entered for them', async () => {
  const onChange = vi.fn()
  const { line, identity } = await open({ onChange })
  fakeServer(() => {
    throw new TransportError('request:fail')
  })
  await expect(identity.selectProduct({ id: 70, name: '府绸' })).rejects.toThrow()
  Object.assign(line.value, { colorId: 8, specId: 9, unitPrice: '20' })
  onChange.mockClear()
  fakeServer(() => ok({ id: '6' }))
  await identity.selectProduct({ id: 70, name: '府绸' })
  expect(line.value).toMatchObject({ colorId: 8, specId: 9, unitPrice: '20', skuId: '6' })
  expect(onChange).not.toHaveBeenCalled()
})

it('chooses again where an editor asks for that', async () => {
  const { line, identity } = await open({ choosesAgain: ['color'] })
  await identity.selectColor({ id: 8 })
  expect(line.value.skuId).toBe('6')
})

it('can keep its goods when a picker answers with nothing, yet lose an emptied colour', async () => {
  const { line, identity, offers } = await open({ keepsUnpicked: true })
  for (const picker of [colorPicker, specPicker]) {
    const [answer] = Object.values(offers.get(picker) as Record<string, () => void>)
    answer!()
  }
  expect(line.value).toEqual(stored)
  await identity.typeColor('')
  expect(line.value).toMatchObject({ colorId: '', skuId: '' })
})

it.each([
  [false, [1, 1]],
  [true, [1, undefined]],
])('with pagesAnyType %s, the pages of products name the types %j', async (pagesAnyType, types) => {
  const { identity } = await open({ pagesAnyType })
  const asked = fakeServer(() => ok({ data: [{ id: '1' }], total: 60 }))
  await identity.products.search('')
  await identity.products.loadMore()
  expect(asked.map(({ data }) => data.type)).toEqual(types)
})

it('drops a stock roll that is folded into a typed one when the product changes', async () => {
  const { sheet, identity } = await open()
  await identity.selectProduct({ id: 70, name: '府绸' })
  expect(sheet.filledRolls()).toEqual([{ count: '10' }])
})

it.each([
  [{}, ''],
  [{ skuDetail: { id: 5, picture: 'a.png' } }, ''],
  [{ skuDetail: { id: 5, picture: 'b.png' } }, 'a.png'],
  [{ attachId: '4' }, 'a.png'],
])('on a line with %j, other goods leave the picture %j', async (stands, picture) => {
  const { line, identity } = await open()
  for (const change of [
    () => identity.selectProduct({ id: 70, name: '府绸' }),
    () => identity.typeProduct('手写'),
    () => identity.replaceGoods({ productId: '71', skuId: '6' }),
    () => identity.replaceGoods({ productId: '71', skuId: '7' }),
    () => identity.typeColor('手写'),
  ]) {
    Object.assign(line.value, { picture: 'a.png', skuId: '5', ...stands })
    await change()
    expect(line.value.picture).toBe(picture)
  }
})

it.each([
  ['drops the picture that scanned goods brought', { picture: 'b.png' }, ''],
  ['keeps the picture of the line itself after scanned goods without one', {}, 'own.png'],
])('%s', async (_rule, brought, picture) => {
  const { line, identity } = await open()
  Object.assign(line.value, { picture: 'own.png', skuDetail: { id: 5, picture: 'a.png' } })
  identity.replaceGoods({ productId: '', skuId: '', productName: '水杯', ...brought })
  identity.typeProduct('手写')
  expect(line.value.picture).toBe(picture)
})

it('drops the product and the SKU that arrive for an earlier choice', async () => {
  const [onProduct, onSku] = [vi.fn(), vi.fn()]
  const { line, identity } = await open({ onProduct, onSku })
  const earlier = [
    identity.selectColor({ id: 80 }),
    identity.selectProduct({ id: 70, name: '府绸' }),
  ]
  identity.typeProduct('手写')
  await Promise.all(earlier)
  expect(line.value).toMatchObject({ productName: '手写', skuId: '', unitId: '3' })
  expect([onProduct.mock.calls, onSku.mock.calls]).toEqual([[], []])
})

it('tells whether a cost was typed for the goods', async () => {
  const onSku = vi.fn()
  const { editor, line, identity } = await open({ onSku })
  Object.assign(line.value, { skuId: '', colorId: '', colorName: '', costPrice: '9' })
  await identity.selectColor({ id: 80 })
  await identity.selectColor({ id: 81 })
  const choice = identity.selectColor({ id: 82 })
  line.value.costPrice = '10'
  await choice
  for (const [typed, costPrice] of [
    ['藏青', '11'],
    ['1#', '12'],
  ] as const) {
    identity.typeColor(typed)
    line.value.costPrice = costPrice
    await identity.selectColor({ id: 83, colorName: '藏青', colorNo: '1#' })
  }
  editor.round.value++
  await identity.selectColor({ id: 84 })
  expect(onSku.mock.calls.map(([, isCosted]) => isCosted)).toEqual([
    true,
    false,
    true,
    true,
    true,
    false,
  ])
})

it.each([{}, { keepsTyped: true }])(
  'keeps what is entered for a typed product that the catalogue is found to have (%o)',
  async (rules) => {
    const onChange = ({ typed }: { typed: boolean }) => typed || (line.value.unitPrice = '')
    const { line, identity } = await open({
      unitOf: () => ({ unitName: '米' }),
      ...rules,
      onChange,
    })
    Object.assign(line.value, { productId: '', colorId: '', unitId: '', skuId: '' })
    identity.typeProduct('M1')
    await identity.selectColor({ id: 80, name: '藏青' })
    await identity.selectSpec({ id: 90, name: '宽' })
    identity.typeUnit('码')
    line.value.unitPrice = '20'
    await identity.selectProduct({ id: 70, name: '府绸', number: 'M1' })
    const entered = { colorName: '藏青', specName: '宽', unitName: '码', unitPrice: '20' }
    expect(line.value).toMatchObject({ productId: 70, productName: '府绸', skuId: '6', ...entered })
  },
)

it.each([
  ['5', '20', undefined, ''],
  ['5', '20', '21', '21'],
  ['70', '20', undefined, '20'],
  ['', '20', undefined, '20'],
])(
  'gives up the price of other catalogue goods that a known name was typed over (%s, %s, then %s)',
  async (productId, before, since, unitPrice) => {
    const onChange = ({ typed }: { typed: boolean }) => typed || (line.value.unitPrice = '')
    const { line, identity } = await open({ onChange })
    Object.assign(line.value, { productId, unitPrice: before })
    identity.typeProduct('M1')
    if (since) line.value.unitPrice = since
    await identity.selectProduct({ id: 70, name: '府绸', number: 'M1' })
    expect(line.value).toMatchObject({ productId: 70, unitPrice })
  },
)

it.each([{}, { keepsTyped: true }])(
  'gives up what was entered for a typed name, but not since, when known goods are typed over it (%o)',
  async (rules) => {
    const onChange = ({ typed }: { typed: boolean }) => typed || (line.value.unitPrice = '')
    const { line, identity } = await open({ ...rules, onChange })
    Object.assign(line.value, { productId: '', colorId: '', specId: '', skuId: '' })
    identity.typeProduct('水杯')
    identity.typeColor('藏青')
    identity.typeSpec('大')
    line.value.unitPrice = '20'
    identity.typeProduct('M1')
    identity.typeSpec('宽')
    identity.typeUnit('码')
    await identity.selectProduct({ id: 70, name: '府绸', number: 'M1' })
    const left = { colorName: '', unitPrice: '', specName: '宽', unitName: '码' }
    expect(line.value).toMatchObject({ productId: 70, productName: '府绸', ...left })
  },
)

it('gives up what belonged to catalogue goods that are renamed to others', async () => {
  const onChange = () => void (line.value.unitPrice = '')
  const { line, identity } = await open({ onChange })
  Object.assign(line.value, { productId: 71, unitPrice: '30', colorName: '藏青' })
  identity.replaceGoods({ productId: '', productName: 'M1', productNumber: 'M1', skuId: '' })
  expect(line.value).toMatchObject({ unitPrice: '30', colorName: '藏青' })
  await identity.selectProduct({ id: 70, name: '府绸', number: 'M1' })
  expect(line.value).toMatchObject({ productId: 70, unitPrice: '', colorName: '' })
})

it('keeps a unit that is entered before the product has arrived', async () => {
  const { line, identity } = await open({ unitOf: () => ({ unitId: '1', unitName: '米' }) })
  const choice = identity.selectProduct({ id: 70, name: '府绸' })
  identity.typeUnit('码')
  await choice
  expect(line.value).toMatchObject({ unitId: '', unitName: '码', productObj: { id: '6' } })
})
