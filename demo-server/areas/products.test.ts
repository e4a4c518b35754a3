// @vitest-environment node
import { expect, test } from 'vitest'
import type { Product } from '@/api/types/product'
import type { ProcedureItem, ProductionOrder } from '@/api/types/production-order'
import type { SaleOrder } from '@/api/types/sales'
import { logIn } from '../core/testClient.ts'
import { COLOR_CARD } from './products.ts'

// Runs the demo server's areas through a logged-in test client, with edition-specific sessions for
// textile, zd and xb. Its tests follow a record through several routes, feeding ids and whole
// answers from one call into the next. Stock and open orders are measured as differences from a
// first reading, because the seeds have already booked amounts. The order of the calls inside a
// test therefore matters: a later expectation builds on what earlier calls booked.
test('a product is saved with lists and read back with JSON texts, and its number is unique', async () => {
  const { get, post } = await logIn('textile')
  const colorId = await post<string>('/productColor/add', { name: '杏色' })
  const body = { number: 'N1', colors: [{ colorId }], skus: [{ colorId }], searchImages: ['7'] }
  const id = await post<string>('/product/add', body)
  const product = await get<Product>('/product/detail', { id })
  // The colour is sent both in colors and on the SKU, yet appears once. The picture, sent as the
  // bare id '7', comes back with its address.
  expect(product).toMatchObject({
    colors: JSON.stringify([{ id: colorId, name: '杏色' }]),
    searchImages: [{ id: '7', url: '/api/files/7' }],
  })

  // The whole answer goes back, so colors now arrives as JSON text and searchImages as objects;
  // saving has to accept these forms as well as the lists of the first call.
  await post('/product/update', { ...product, name: '新布' })
  // The SKU was saved without a spec, and '0' asks for exactly that.
  const sku = await get('/product/getSku', { productId: id, colorId, specId: '0' })
  expect(sku).toMatchObject({ id: product.skus?.[0]?.id, colorName: '杏色' })
  // The body has no type and gets the default 1, so number and type together repeat the first
  // product. The next call reuses N1 with another type and passes.
  await expect(post('/product/add', body)).rejects.toThrow('已存在')
  await post('/product/add', { number: 'N1', type: COLOR_CARD })
})

test('zd goods are sold at the retail price that was last entered for them', async () => {
  const { get, post } = await logIn('zd')
  const id = await post<string>('/zdb/product/add', {
    number: 'Z1',
    skus: [{ retailPrice: '1.8' }],
  })
  // A function, so that the price is read anew after the update.
  const priceNow = () => get('/zdb/product/getSku', { productId: id })
  expect(await priceNow()).toMatchObject({ bulkPrices: [{ startNum: 0, unitPrice: '1.8' }] })

  const { skus } = await get<Product>('/zdb/product/detail', { id })
  // The SKU goes back with its old tier of 1.8 still in bulkPrices. The new retail price must
  // replace the tier starting at 0, not stand beside it.
  await post('/zdb/product/update', { id, skus: [{ ...skus![0], retailPrice: '1.45' }] })
  expect(await priceNow()).toMatchObject({ bulkPrices: [{ startNum: 0, unitPrice: '1.45' }] })
})

test('a product and a colour that were only typed on a line join the catalogue', async () => {
  const { post } = await logIn('textile')
  const items = [{ productName: '灯芯绒', colorName: '焦糖', unitName: '米', totalCount: 3 }]
  const order = await post<SaleOrder>('/saleOrder/insertOrUpdate', { customerName: '散客', items })
  // The order's answer must already carry the id of the product created for its line.
  expect(
    await post('/product/colorList', { productId: order.items?.[0]?.productId }),
  ).toMatchObject({
    data: [{ colorName: '焦糖' }],
  })
})

test('cloth that is kept in metres leaves and enters stock in metres, also in yards', async () => {
  const { post } = await logIn('textile')
  const [warehouse] = await post<{ id: string }[]>('/warehouse/dropdownList')
  const [product] = (await post<{ data: Product[] }>('/product/list', { number: 'M1001' })).data
  const skuId = product?.skus?.[0]?.id
  // Reads the stock afresh at each call, so that the steps below can be compared with one starting
  // value.
  const inStock = async () =>
    (await post<{ num: number }[]>('/stock/getStocksBySkuIds', { skuIds: [skuId] }))[0]!.num
  const before = await inStock()
  const rolls = { totalCount: 100, count: 100, cloth: [{ count: 100 }], warehouseId: warehouse?.id }
  const line = { skuId, unitName: '码', ...rolls }
  const order = { status: 1, customerName: '散客', warehouseId: warehouse?.id }

  // 100 yards are 91.44 metres, as a yard is 0.9144 metres.
  await post('/saleOrder/insertOrUpdate', { ...order, items: [line] })
  expect(await inStock()).toBeCloseTo(before - 91.44)
  // The yards bring back the 91.44 sold and the second line adds 100 metres, which leaves 100
  // above the start.
  await post('/stockEnter/add', { ...order, items: [line, { ...line, unitName: '米' }] })
  expect(await inStock()).toBeCloseTo(before + 100)

  const units = (await post<{ data: { id: string; name: string }[] }>('/unit/list')).data
  const bigUnitId = units.find(({ name }) => name === '公斤')?.id
  await post('/product/update', { id: product?.id, bigUnitId, bigRatio: 3.5 })
  // 100 of the bulk unit at 3.5 metres each add 350 to the 100 already gained, hence 450.
  await post('/stockEnter/add', { ...order, items: [{ ...line, unitName: '公斤' }] })
  expect(await inStock(), 'the bulk unit at its ratio').toBeCloseTo(before + 450)
  const source = { skuId, fromUnitName: '公斤' }
  expect(await post('/unitConvert/detail', source)).toMatchObject([{ coefficient: 3.5 }])

  const onOrder = async () => {
    const { data } = await post<{ data: Record<string, number>[] }>('/stock/stockList')
    // The ids are compared as text, since a row may hold its skuId as a number.
    return data.find((row) => `${row.skuId}` === skuId)!.purchaseOrderQuantityCount!
  }
  const ordered = await onOrder()
  const booked = { ...order, supplierName: '南通华棉纺织', items: [line] }
  await post('/purchasePreOrder/insertOrUpdate', booked)
  // The order is again for 100 yards, so the awaited quantity also grows by 91.44 metres.
  expect(await onOrder(), 'what is still to come, too').toBeCloseTo(ordered + 91.44)
})

test('the procedures of a product are made as often as the order that takes them over says', async () => {
  const { post } = await logIn('xb')
  const [order] = (await post<{ data: ProductionOrder[] }>('/xbc/produceOrder/list')).data
  const { productId } = order!
  const procedureItems = [{ procedureName: '开料', cost: 1.2, produceCount: 400 }]
  await post('/xbc/skuProcedure/update', { productId, procedureItems })
  const taken = await post<ProcedureItem[]>('/xbc/skuProcedure/list', { productId })
  // The 400 sent is not kept: a product holds the cost of a procedure, while the count is left
  // blank for an order to fill.
  expect(taken).toMatchObject([{ cost: 1.2, produceCount: '', totalCost: 0 }])

  const draft = { productId, produceTotal: 200, procedureItems: taken, status: 1 }
  const saved = await post<ProductionOrder>('/xbc/produceOrder/insertOrUpdate', draft)
  // The blank count takes the order's total of 200, and 200 times 1.2 is 240.
  expect(saved.procedureItems).toMatchObject([{ produceCount: 200, totalCost: 240 }])
})

test('a material costs the same whether its spec and colour are known by id or by name', async () => {
  const { post } = await logIn('xb')
  const [order] = (await post<{ data: ProductionOrder[] }>('/xbc/produceOrder/list')).data
  // The first material of a seeded order serves as the sample, because it has both the ids and the
  // names.
  const { materialId: productId, colorId, colorName, specId, specName } = order!.bomItems![0]!
  const byId = await post('/xbc/stock/productNum', { productId, colorId, specId })
  expect(byId).toMatchObject({ enterUnitPrice: 18 })
  // Comparing whole answers also catches a difference in fields other than the price.
  expect(await post('/xbc/stock/productNum', { productId, colorName, specName })).toEqual(byId)
})
