/*
 * Checks the rules of production orders and purchases on small objects. Most are plain functions
 * that need no page; the stock lookup alone gets a fake server. Numbers and texts are mixed on
 * purpose, since typed fields hold text while computed ones hold numbers.
 */
import { expect, it } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { lookUpFigures } from './lines/figures'
import { actualWage, blankMaterial, materialCost } from './lines/rules'
import { archivedMaterial, archiveKey, importedProcedure, newOrder } from './order/form'
import { orderBody, setProduceTotal, typedMaterials } from './order/form'
import { newPurchase, purchaseBody, shortfallOf, totalOf } from './purchase/rules'

it('a material follows the production quantity until its own is typed', () => {
  const form = newOrder({})
  form.bomItems = [0.1, 0.5].map((materialRate) => archivedMaterial({ materialRate }, ''))
  setProduceTotal(form, '3')
  // Exactly 0.3 is expected; plain floating-point 0.1 * 3 would give 0.30000000000000004 and fail.
  expect(form.bomItems).toMatchObject([{ materialCount: 0.3 }, { materialCount: 1.5 }])
  form.bomItems[1]!.materialCount = '2'
  // Taken once, before the total is retyped. At '4' the other rate gives 0.5 × 4 = 2, just what
  // was typed, so a list made afresh at '40' would let that line follow to 20.
  const typed = typedMaterials(form)
  for (const text of ['', '4', '40']) setProduceTotal(form, text, typed)
  expect(form.bomItems).toMatchObject([{ materialCount: 4 }, { materialCount: '2' }])
})

it('a line from the archive is a new line of the order', () => {
  expect(archivedMaterial({ id: '5', materialRate: 2 }, 3)).not.toHaveProperty('id')
  expect(importedProcedure({ id: '5', procedureId: '1' })).not.toHaveProperty('id')
})

it('what was typed is saved by its name, and archived under the key of its id', () => {
  const form = { ...newOrder({ cid: '7', cname: '华美' }), productName: '新款', colorId: '3' }
  const body = orderBody(form, 2, 'r')
  expect(body).toMatchObject({ customerId: '7', productName: '新款', colorId: '3', status: 2 })
  // The new order has no id, the customer goes by id alone and the product by name alone, so these
  // keys must be missing, not blank.
  for (const field of ['id', 'customerName', 'productId']) expect(body).not.toHaveProperty(field)
  expect(archiveKey(form)).toEqual({ productId: '新款', specId: '', colorId: '3', unitId: '' })
})

it('costs and wages have three decimals', () => {
  expect(materialCost({ materialCount: '2.5', enterUnitPrice: 4 })).toBe('10.000')
  expect(materialCost({ materialCount: '2.5', enterUnitPrice: '' })).toBe('0.000')
  expect(actualWage({ cost: 1.5, finishCount: 10, confirmCost: true })).toBe('15.000')
  expect(actualWage({ cost: 1.5, finishCount: 10, confirmCost: false })).toBe('待定')
})

it('a customer’s material costs nothing, and an answer about another colour is dropped', async () => {
  fakeServer(() => ok({ num: 8, enterUnitPrice: 5, occupyCount: 2 }))
  const line = { ...blankMaterial(), materialId: '1', modeDelivery: '1' }
  // Not awaited yet: the call notes material, colour and warehouse before its first wait, so the
  // colour set next makes its answers outdated.
  const outdated = lookUpFigures(line, () => 'w')
  line.colorId = '9'
  await outdated
  expect(line).toMatchObject({ stockNum: '', occupyCount: '' })
  await lookUpFigures(line, () => 'w')
  // The mode is the text '1' here and still matches the number 1, so the price of 5 from the
  // server gives way to 0.
  expect(line).toMatchObject({ stockNum: 8, occupyCount: 2, enterUnitPrice: 0 })
})

it('a purchase adds up the shortfall, merged demand and the pre-order that it joins', () => {
  const line = { id: 'b', materialId: 'm', colorId: 'c', materialCount: '10.3', stockNum: 4.1 }
  const purchase = {
    ...newPurchase(line),
    merged: [{ bomId: 'o', itemCount: '5' }],
    addedTo: { preorderId: 'p', customerId: 's', totalCount: 20 },
  }
  // Enough stock gives a blank, not 0.
  expect(shortfallOf({ materialCount: 4, stockNum: 4 })).toBe('')
  // The shortfall is 10.3 − 4.1 = 6.2; with 5 merged and 20 already in the pre-order that makes
  // 31.2.
  expect(totalOf(line, purchase)).toBe(31.2)
  expect(purchaseBody(line, purchase)).toMatchObject({
    bomItems: [
      { bomId: 'b', itemCount: 6.2, isSelect: 1 },
      { bomId: 'o', itemCount: '5' },
    ],
    preorderId: 'p',
    creatorId: 's',
    materialId: 'm',
  })
  // A line that has a materialSkuId is sent without its materialId.
  expect(purchaseBody({ ...line, materialSkuId: 'k' }, purchase)).not.toHaveProperty('materialId')
})
