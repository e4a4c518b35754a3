/*
 * Drives the page for colour cards and sample boards, and the list that leads to it, and compares
 * the request bodies with what was entered. Most steps run through the same path: start a record
 * with customer and type, add lines in the line dialog, save, then read the body that was sent.
 * Two tests are about what a line or record must forget when a choice is typed over or replaced.
 * The last one works on a stored record under an approval flow and never saves it.
 */
import { addLine } from './forms/documentSteps'
import { expect, test, type App } from './support'
import { decide } from './support/approval'
import { inspect } from './support/inspect'
import { filterBy, menuTitles, rows } from './support/lists'

const LIST = '/sub-order/pages/colorCardReceiveList'
const PAGE = '/sub-order/pages/sub/colorCardReceiveDetail'

/**
 * Leaves an unsaved record open with a customer taken from the suggestions and the type 送板, which
 * is sent as receiveType 2.
 */
async function startBoard(app: App) {
  await app.login()
  await app.open(LIST)
  await app.tap('新增')
  await app.at(PAGE)
  await app.suggest('客户', '杭州雅致服饰')
  await app.pick('类型', '送板')
}

/**
 * Needs the line dialog to be open. The product comes before the colour, because choosing another
 * product empties the colour. Three pieces at 8.5 give the total of 25.5 expected on saving.
 */
async function chooseCloth(app: App) {
  await app.suggest('品名', '全棉府绸')
  await app.suggest('颜色', '藏青')
  await app.field('成本单价').fill('8.5')
  await app.field('数量').fill('3')
}

const save = (app: App) => app.confirm('保存', '/colorCardReceive/insertOrUpdate')

test('a sample board is recorded, reopened and shown in the list', async ({ app }) => {
  await startBoard(app)
  await addLine(app, '添加单项', async () => {
    await chooseCloth(app)
    await app.pick('减库存方式', '自动扣库存')
    await app.shot('color-card-line')
    await inspect(app, 'colour-card line')
  })
  // The stock is that of all the product's colours.
  expect(app.sentTo('/stock/getStocksBySkuIds').at(-1)?.skuIds).not.toHaveLength(1)
  // Picking the type that is already set must neither ask nor drop the line; the save that follows
  // still expects it. A different type does ask, as the end of this test shows.
  await app.pick('类型', '送板')

  const body = await save(app)
  // The count of the line goes out as the text that was typed, while the totals are numbers: 3 ×
  // 8.5 = 25.5.
  expect(body).toMatchObject({
    receiveType: 2,
    totalCount: 3,
    totalPrice: 25.5,
    items: [{ receiveType: 2, subStockType: 2, count: '3', skuId: expect.stringMatching(/\d/) }],
  })
  for (const field of ['requestId', 'ids', 'approveStatus']) expect(body).not.toHaveProperty(field)
  await app.expectTitle('色卡送板单-已保存')
  await app.shot('color-card-saved')
  await inspect(app, 'colour-card record')

  // Reopening sends the stored record with status 2 and its own id repeated in ids.
  const reopened = await app.confirm('修改', '/colorCardReceive/saveToUpdate', '是否确定修改？')
  expect(reopened).toMatchObject({ status: 2, ids: [reopened.id] })
  await app.expectToast('操作成功')
  await app.expectTitle('色卡送板单-修改中')
  await app.pick('类型', '色卡')
  // The lines belong to the type, so changing it clears them once the question is answered.
  await app.answer('已填的单项将被清空', '清空并继续')
  await expect(rows(app)).toHaveCount(0)

  await app.back()
  await app.at(LIST)
  await app.shot('color-card-list')
  await inspect(app, 'colour-card list')
  // The change of type was left unsaved, so the list still shows the stored total of 25.50.
  await rows(app, '25.50').getByRole('button', { name: '分享' }).click()
  await app.at('/pages/tabbar/saleOrder/sub/print')
})

test('the list is narrowed to colour cards, which have no colour, and one is deleted', async ({
  app,
}) => {
  await app.login()
  await app.open(LIST)
  await expect(menuTitles(app)).toHaveText(['日期', '业务员', '状态', '类型', '排序'])
  const query = await app.sends('/colorCardReceive/list', () => filterBy(app, '类型', '色卡'))
  // The filter sends the type as the text '1', whereas a saved record holds the number 1.
  expect(query).toMatchObject({ receiveType: '1', orderBy: [] })
  await app.tap('新增')
  await app.at(PAGE)
  await app.suggest('客户', '杭州雅致服饰')
  await addLine(app, '添加单项', async () => {
    await expect(app.field('颜色')).toBeHidden()
    await app.suggest('品名', '色卡')
    await app.field('数量').fill('2')
  })
  // No way of reducing stock was picked here, and subStockType goes out as 1; the sample board
  // above, with 自动扣库存, sent 2.
  expect(await save(app)).toMatchObject({
    receiveType: 1,
    items: [{ receiveType: 1, productType: 6, count: '2', subStockType: 1 }],
  })
  await app.back()
  // The filter on 色卡 is still set. Matching against an array also checks the number of rows, here
  // one.
  await expect(rows(app)).toHaveText([/类型: 色卡/])
  await rows(app).getByText('商品：').click()
  await app.confirm('删除', '/colorCardReceive/del', '是否确定删除？删除后不可恢复')
  await app.at(LIST)
  await expect(rows(app)).toHaveCount(0)
})

test('what is typed over a choice drops what belonged to it', async ({ app }) => {
  await startBoard(app)
  // A typed name that is not taken from the suggestions leaves the customer without an id.
  await app.field('客户').fill('新来的客户')
  await addLine(app, '添加单项', async () => {
    await chooseCloth(app)
    // Typing over the product takes away its stock figure as well, and the line cannot be
    // confirmed without a product.
    await app.field('品名').fill('没有这个')
    await app.tap('确定')
    await app.expectToast('请输入/选择商品')
    await expect(app.field('可用库存')).toHaveValue('0')

    // The refused line is still open, so the cloth is chosen afresh. A typed colour then keeps its
    // name but loses the SKU.
    await chooseCloth(app)
    await app.field('颜色').fill('客供色')
  })
  expect(await save(app)).toMatchObject({
    customerId: '',
    items: [{ colorName: '客供色', skuId: '' }],
  })
})

test('another product or a colour without a SKU keeps nothing of the old SKU', async ({ app }) => {
  await startBoard(app)
  await addLine(app, '添加单项', async () => {
    await chooseCloth(app)
    // The new product arrives after a colour was chosen; neither that colour nor its SKU may stay.
    await app.suggest('品名', '水洗亚麻')
    await expect(app.field('颜色')).toHaveValue('')
  })
  await addLine(app, '添加单项', async () => {
    await chooseCloth(app)
    // The lookup succeeds but brings no SKU. It has to be replaced before the colour is chosen,
    // since that choice sets it off.
    await app.page.route('**/product/getSku?*', (route) => route.fulfill({ json: { code: 0 } }))
    await app.suggest('颜色', '雾蓝')
  })
  const { items } = await save(app)
  expect(items).toMatchObject([
    { skuId: '', colorId: '' },
    { skuId: '', colorName: '雾蓝' },
  ])
  const [line] = items as { sku: object; skus: object[]; productObj: { skus: object[] } }[]
  // The single SKU is emptied, while the list to choose from is the whole list of the new product.
  expect([line?.sku, line?.skus]).toEqual([{}, line?.productObj.skus])
})

test('under a flow a record is submitted as it is stored, and then approved', async ({ app }) => {
  await app.login('approval')
  await app.open(LIST)
  await rows(app, '待提交').getByText('商品：').click()
  await app.expectTitle('色卡送板单-待提交')
  await app.shot('color-card-to-submit')
  await inspect(app, 'colour-card record to submit')
  await app.tap('提交审批')
  expect(
    await app.sends('/approvalFlow/start', () => app.answer('是否要进行提交审批该操作')),
  ).toMatchObject({ key: 'colorCardRecord' })
  // Submitting starts the flow on the stored record, so no save may go out beside it.
  expect(app.sentTo('/colorCardReceive/insertOrUpdate')).toEqual([])

  // The flow has two steps: after the first consent the record is still 审批中, after the second
  // 审批通过. That is why the opinion is counted twice below.
  for (const caption of ['审批中', '审批通过']) {
    await decide(app, '同意', '可以寄出')
    await app.expectTitle(`色卡送板单-${caption}`)
    await app.shot(`color-card-${caption}`)
  }
  for (const button of ['保存', '修改', '删除']) await expect(app.text(button)).toBeHidden()
  await app.tap('审核记录')
  await expect(app.top.getByText('审批意见：可以寄出')).toHaveCount(2)
})
