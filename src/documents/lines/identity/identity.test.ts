/*
 * Runs a line's identity block on an editor and a roll sheet inside a page, with a fake server
 * behind them. The tests choose or type goods, then compare the line, the rolls, the hooks called
 * or the rows offered. Several leave a choice unawaited and act again before its answer arrives,
 * to fix that the later entry wins.
 */
import { expect, it, vi } from 'vitest'
import type { OrderItem } from '@/api/types/document'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '../../testing'
import { useRollSheet } from '../rolls/useRollSheet'
import { useStockRolls } from '../rolls/useStockRolls'
import { useLineEditor } from '../useLineEditor'
import { useLineIdentity, type IdentityRules, type LineIdentityBlock } from './useLineIdentity'

// Vitest hoists this call above the imports, so the replaced `useLineOwner` is in place before the
// composables load.
vi.mock('../contract', () => ({ useLineOwner: () => ({}) }))

const stored = {
  productType: 1,
  productId: '7',
  colorId: '8',
  specId: '9',
  unitId: '3',
  skuId: '5',
}

/**
 * The one answer serves as product and SKU alike, hence the id 6 in later expectations. Edition
 * `zd` has specs, so without `skuOnOneAxis` a SKU is looked up only with both a colour and a spec.
 */
function open(rules: IdentityRules = {}) {
  fakeServer(() => ok({ id: '6', stockUnitName: '米' }))
  return inPage(() => {
    // `blank` copies `stored`, because choices are written into the line with Object.assign and
    // would otherwise change the constant for later tests.
    const editor = useLineEditor<OrderItem>({
      blank: () => ({ ...stored }),
      finish: (line) => line,
    })
    const sheet = useRollSheet({ batchInput: () => true })
    const { drop } = useStockRolls(editor, sheet)
    sheet.load([{ count: '10' }, { count: 10, stockCountId: 'a' }])
    const identity = useLineIdentity(editor, {
      edition: 'zd',
      onGoods: drop,
      ...rules,
    })
    return { line: editor.line, sheet, identity }
  })
}

// Ids match across types, 7 with '7', and the held SKU 5 keeps `lookUpSku` from asking again.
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

it('drops a stock roll that is folded into a typed one when the product changes', async () => {
  const { sheet, identity } = await open()
  await identity.selectProduct({ id: 70, name: '府绸' })
  expect(sheet.filledRolls()).toEqual([{ count: '10' }])
})

it('drops the product and the SKU that arrive for an earlier choice', async () => {
  const [onProduct, onSku] = [vi.fn(), vi.fn()]
  const { line, identity } = await open({ onProduct, onSku })
  // The colour asks for a SKU of product 7 and spec 9; choosing product 70 then cancels that turn,
  // and typing cancels the turn of product 70 before its unit is written.
  const earlier = [
    identity.selectColor({ id: 80 }),
    identity.selectProduct({ id: 70, name: '府绸' }),
  ]
  identity.typeProduct('手写')
  await Promise.all(earlier)
  expect(line.value).toMatchObject({ productName: '手写', skuId: '', unitId: '3' })
  expect([onProduct.mock.calls, onSku.mock.calls]).toEqual([[], []])
})

// The last column is what the line holds afterwards: the price of 20 outlives a typed product but
// not a chosen or emptied one, and a typed colour leaves product and spec alone.
it.each<[string, (identity: LineIdentityBlock) => unknown, OrderItem]>([
  [
    'another product',
    (identity) => identity.selectProduct({ id: 70, name: '府绸', number: 'M1' }),
    { productId: 70, productName: '府绸', productNumber: 'M1', colorName: '', unitPrice: '' },
  ],
  [
    'a typed product',
    (identity) => identity.typeProduct('手写'),
    { productId: '', productName: '手写', productNumber: '手写', colorName: '', unitPrice: '20' },
  ],
  [
    'no product',
    (identity) => identity.typeProduct(''),
    { productId: '', productName: '', productNumber: '', colorName: '', unitPrice: '' },
  ],
  [
    'a typed colour',
    (identity) => identity.typeColor('手写'),
    { productId: '7', colorId: '', colorName: '手写', specId: '9', unitPrice: '20' },
  ],
])('%s takes the SKU and its picture from the line', async (_, change, left) => {
  const { line, identity } = await open()
  Object.assign(line.value, { colorName: '藏青', unitPrice: '20', picture: 'a.png' })
  await change(identity)
  expect(line.value).toMatchObject({ ...left, skuId: '', picture: '' })
})

it('keeps what is entered for a typed product that is renamed, or found in the catalogue late', async () => {
  const { line, identity } = await open()
  identity.typeProduct('M')
  await identity.selectColor({ id: 80, name: '藏青' })
  await identity.selectSpec({ id: 90, name: '宽' })
  identity.typeUnit('码')
  line.value.unitPrice = '20'
  const entered = { colorName: '藏青', specName: '宽', unitName: '码', unitPrice: '20' }
  identity.typeProduct('M1')
  expect(line.value).toMatchObject({ productId: '', productNumber: 'M1', skuId: '', ...entered })
  // M1 equals the typed number while the line holds no product id, so only the product fields are
  // written. With colour 80 and spec 90 kept, the SKU can now be looked up.
  await identity.selectProduct({ id: 70, name: '府绸', number: 'M1' })
  expect(line.value).toMatchObject({ productId: 70, productName: '府绸', skuId: '6', ...entered })
})

it('offers the colours of the company for a product typed on a new line', async () => {
  const { line, identity } = await open({ names: 'name' })
  const red = { id: 1, name: '红' }
  fakeServer(() => ok({ data: [red], total: 1 }))
  line.value = { productType: 1 }
  identity.typeProduct('手写')
  await identity.colors.search('')
  expect(identity.colors.rows).toEqual([red])
})

it('offers a booking the colours of its product as soon as that has arrived', async () => {
  const { identity } = await open({ isBooking: true })
  const skus = (colorId: string) => [{ colorId, colorName: `颜色${colorId}` }]
  // The SKU's colour takes the id of the requested product, so the offered ids tell which product
  // they came from.
  fakeServer(({ path, data }) => ok(path.endsWith('/detail') ? { skus: skus(`${data.id}`) } : {}))
  const offered = () => identity.colors.own.map(({ id }) => id)
  await identity.selectProduct({ id: 70, name: '府绸' })
  await identity.colors.search('')
  expect(offered()).toEqual(['70'])
  // The old `productObj` is emptied at once, and the search waits for product 71 before it lists
  // that product's colours.
  void identity.selectProduct({ id: 71, name: '亚麻' })
  const search = identity.colors.search('')
  expect(offered()).toEqual([])
  await search
  expect(offered()).toEqual(['71'])
})

it('keeps a unit that is entered before the product has arrived', async () => {
  const { line, identity } = await open()
  const choice = identity.selectProduct({ id: 70, name: '府绸' })
  // The unit was noted as '3/' at the choice and is '/码' now, so `isNewer` holds back the
  // product's own unit.
  identity.typeUnit('码')
  await choice
  expect(line.value).toMatchObject({ unitId: '', unitName: '码', productObj: { id: '6' } })
})
