/*
 * Drives the production-order pages in a browser, from the list through an order's tabs to
 * purchasing, stock entry and procedure progress. Each test starts on the list, logged in as xb,
 * and edits lines on item pages whose button leads back to the order. Expectations cover both what
 * fields and rows show and the request bodies that saving or purchasing sends. Some requests are
 * held or made to fail, so that data left over from an earlier choice or read would show up.
 */
import { expect, test, type App } from './support'
import { hold } from './support/hold'
import { lookIn } from './support/inspect'
import { filterBy, press, rows, search } from './support/lists'

const LIST = '/sub-procedure/productionList'
const ORDER = '/sub-procedure/production'
const SAVE = '/xbc/produceOrder/insertOrUpdate'
const PURCHASE = '/xbc/preorderOrder/toPreorder'

const look = lookIn('production')

/**
 * Both 保存 and 确认生产 go to this endpoint; the sent body tells them apart by its status, 2 for the
 * first and 1 for the second.
 */
const save = (app: App, button = '保存') => app.confirm(button, SAVE)

/**
 * Waits for the order page because labels such as 单位 exist on the item page too, and going on
 * early could reach the wrong field.
 */
async function handBack(app: App, button = '添加') {
  await app.tap(button)
  await app.at(ORDER)
}

async function openWaitingOrder(app: App, tab: string) {
  await rows(app, '待排单').click()
  await app.at(ORDER)
  await app.tap(tab)
}

test.beforeEach(async ({ app }) => {
  await app.login('xb')
  await app.open(LIST)
})

test('an order is made, its shortfall purchased, and it goes into production', async ({ app }) => {
  await look(app, 'list')
  await app.tap('新增生产单')
  await app.suggest('成品', '牛皮托特包')
  await app.suggest('规格', '', '中号')
  await app.suggest('颜色', '', '卡其')
  await app.field('生产总数量').fill('200')
  await expect(app.field('单位')).toHaveValue('个')
  await app.field('单位').fill('只')
  await look(app, 'basic')

  await app.tap('物料清单')
  await app.tap('增加原材料')
  await app.tap('添加')
  await app.expectToast('请输入正确商品名称')
  await app.suggest('原材料', '牛津布')
  await app.suggest('规格', '', '中号')
  await app.suggest('颜色', '', '黑色')
  await app.suggest('原材料', '牛津', '牛津布')
  await expect(app.field('可用库存数量')).toHaveValue('260')
  await app.field('所需数量').fill('300.5')
  await look(app, 'material')
  await handBack(app)

  await app.tap('刀模')
  await app.tap('增加刀模')
  await app.suggest('刀模', '前幅刀模')
  await look(app, 'die')
  await app.tap('继续添加')
  // 继续添加 adds the die but stays on the page with an emptied form. The next die is typed rather
  // than chosen, so it is saved with an empty assetId.
  await expect(app.field('刀模')).toHaveValue('')
  await app.field('刀模').fill('提手刀模')
  await app.field('单位').fill('副')
  await handBack(app)
  await press(app, '前幅刀模', '删除')
  await app.answer('是否要删除该单项')
  await expect(rows(app)).toHaveText([/提手刀模/])

  await app.tap('生产工序')
  await app.tap('增加工序')
  await app.suggest('工序', '车缝')
  await app.field('生产数量').pressSequentially('200')
  await expect(app.field('预估工价')).toHaveValue('900.000')
  await look(app, 'procedure')
  await handBack(app)

  expect(await save(app)).toMatchObject({
    status: 2,
    unitName: '只',
    produceTotal: '200',
    bomItems: [
      { materialName: '牛津布', colorName: '黑色', materialCount: '300.5', modeDelivery: 2 },
    ],
    assetItems: [{ assetId: '', assetName: '提手刀模', unitName: '副' }],
    procedureItems: [{ procedureCode: 'GX002', totalCost: '900.000' }],
  })
  await app.expectTitle('生产单-待确认')

  await app.tap('物料清单')
  await press(app, '牛津布', '采购')
  // The shortfall is the need less the stock: 300.5 − 260 = 40.5. Merging the demand of another
  // order adds its 600, giving 640.5, and that merged part is then cut to 100.
  await expect(app.field('采购总数量')).toHaveValue('40.5')
  await app.field('合并其他生产需求').click()
  await app.top.getByRole('checkbox').click()
  await look(app, 'merge')
  await app.answer('合并其他生产需求')
  await expect(app.field('采购总数量')).toHaveValue('640.5')
  await app.field('采购数量').fill('100')
  await app.field('单价').fill('18.1')
  // (40.5 + 100) × 18.1 = 2543.05, so the amount has to follow the reduced quantity and not the
  // 600 offered at first.
  await expect(app.field('金额')).toHaveValue('¥2,543.05')
  await look(app, 'purchase')
  // The handle is taken while the purchase page is open, because a locator would look for the
  // button afresh after the save has led away. dispatchEvent then fires a second click without
  // waiting for the button to be clickable, and that click must not send another purchase.
  const button = await app.top.getByRole('button', { name: '保存' }).elementHandle()
  const purchase = await app.sends(PURCHASE, () => app.tap('保存'))
  await app.settled()
  await button?.dispatchEvent('click')
  expect(purchase.bomItems).toMatchObject([{ itemCount: 40.5, isSelect: 1 }, { itemCount: '100' }])
  await app.at(ORDER)
  expect(app.sentTo(PURCHASE)).toHaveLength(1)

  await press(app, '牛津布', '查看采购')
  await app.expectTitle('查看采购订货单')
  await expect(app.field('采购总数量')).toHaveValue('140.5')
  await app.back()
  await app.at(ORDER)
  await look(app, 'materials')
  await app.tap('采购明细')
  await expect(rows(app)).toHaveText([/原材料：牛津布.*采购数量：140.5/])
  await look(app, 'preorders')

  expect(await save(app, '确认生产')).toMatchObject({ status: 1 })
  await app.expectTitle('生产单-生产中')
  await app.tap('物料清单')
  await expect(app.text('增加原材料')).toHaveCount(0)
  await expect(app.text('成品入库')).toBeVisible()
  await app.back()
  await app.at(LIST)
  await expect(rows(app).first()).toContainText('牛皮托特包')
})

test('a product brings its materials; procedures are imported and written back', async ({
  app,
}) => {
  await app.tap('新增生产单')
  await app.suggest('成品', '万向轮拉杆箱')
  await app.tap('物料清单')
  await app.tap('更新到成品档案中')
  await app.expectToast('请填写生产总数量')
  await app.tap('基本信息')
  await app.field('生产总数量').pressSequentially('30')
  await app.tap('物料清单')
  // Amounts follow the total: 30 pieces at 1.5 need 45 of 牛津布, and at 2 need 60 of 防爆拉链. The cost
  // of 810.000 is 45 × 18.
  await expect(rows(app)).toHaveText([/牛津布.*所需数量：45.*810\.000/, /防爆拉链.*所需数量：60/])
  const archive = await app.sends('/xbc/skuBom/update', () => app.tap('更新到成品档案中'))
  expect(archive).toMatchObject({ placeTotal: '30', specId: '' })
  await app.expectToast('更新成功！')
  await rows(app, '牛津布').getByRole('heading').click()
  await app.pick('提供方式', '客户提供')
  await handBack(app)
  await expect(rows(app, '牛津布')).toContainText(/客户提供.*合计成本：\D*810\.000/)

  await app.tap('生产工序')
  await app.tap('从其他成品导入')
  await app.settled()
  await app.pick('成品', '牛皮托特包')
  await look(app, 'import')
  await app.answer('从其他成品导入')
  // 牛皮托特包 has no procedures to give. Opened again, the dialog has to start from the order's own
  // product, not from the last choice.
  await app.expectToast('暂无数据！')
  await app.tap('从其他成品导入')
  await expect(app.field('成品')).toHaveValue('万向轮拉杆箱')
  await app.answer('从其他成品导入')
  await expect(rows(app)).toHaveCount(4)
  await look(app, 'procedures')
  const { procedureItems } = await app.sends('/xbc/skuProcedure/update', () =>
    app.tap('更新到成品档案中'),
  )
  expect(procedureItems).toContainEqual(
    expect.objectContaining({ outCustomerId: '', employeesName: expect.stringContaining(',') }),
  )
})

test('a line keeps no figures of the material or die that it had before', async ({ app }) => {
  await openWaitingOrder(app, '物料清单')
  await rows(app, '牛津布').getByRole('heading').click()
  await app.suggest('颜色', '', '藏青')
  await app.field('颜色').fill('')
  await app.field('颜色').blur()
  await app.settled()
  await expect(app.field('颜色')).toHaveValue('')
  await expect(app.field('可用库存数量')).not.toHaveValue('')
  // A free name no longer stands for the catalogue material, so the number, stock and price of the
  // old one must be emptied with it.
  await app.field('原材料').fill('外购布')
  await handBack(app, '保存')

  await app.tap('刀模')
  await rows(app, '侧围刀模').getByRole('heading').click()
  await app.field('刀模').fill('自制刀模')
  await handBack(app, '保存')
  await app.tap('增加刀模')
  await app.suggest('刀模', '侧围刀模')
  // With this request failing, no price arrives for the second die. The price of 侧围刀模, chosen just
  // before, must not stay in its place.
  await app.control('fail-next', { path: '/asset/detail' })
  await app.suggest('刀模', '前幅刀模')
  await app.field('单位').fill('副')
  await handBack(app)

  const { bomItems, assetItems } = await save(app)
  expect(bomItems).toContainEqual(
    expect.objectContaining({
      materialName: '外购布',
      materialNumber: '',
      stockNum: '',
      enterUnitPrice: '',
    }),
  )
  expect(assetItems).toMatchObject([
    { assetId: '', assetName: '自制刀模', assetNo: '', unitPrice: '', assetCount: '' },
    { assetId: expect.any(String), assetName: '前幅刀模', unitPrice: '', unitName: '副' },
  ])

  // A procedure brings its own rate.
  await app.tap('生产工序')
  await app.tap('增加工序')
  await app.field('生产数量').fill('100')
  // The typed 1.5 would give 150 for 100 pieces; the expected 450.000 shows that the procedure's
  // 4.5 has replaced it.
  await app.field('工价').fill('1.5')
  await app.suggest('工序', '车缝')
  await expect(app.field('工序代码')).toHaveValue('GX002')
  await expect(app.field('预估工价')).toHaveValue('450.000')
})

test('what is entered for typed goods stays when the catalogue is found to have them', async ({
  app,
}) => {
  async function typeGoods(label: string, name: string, color: string, unit: string) {
    // Holding the suggestions until all the fields are filled means that a match can only be found
    // after the typing. The detail request that follows the release shows that the name was
    // recognised.
    const release = await hold(app, '/product/simpleList')
    const entered = { 规格: '中号', 颜色: color, 单位: unit }
    for (const [field, text] of Object.entries({ [label]: name, ...entered }))
      await app.field(field).fill(text)
    await app.field('单位').blur()
    await app.sends('/zdb/product/detail', async () => release())
    await app.settled()
  }
  await app.tap('新增生产单')
  await typeGoods('成品', '牛皮托特包', '卡其', '打')
  await app.tap('物料清单')
  await app.tap('增加原材料')
  await typeGoods('原材料', '牛津布', '黑色', '码')
  await expect(app.field('原材料代码')).toHaveValue('YL901')
  // Its stock is counted in metres.
  await expect(app.field('单位')).toHaveValue('米')
  await handBack(app)
  const id = expect.stringMatching(/./)
  // The product keeps the typed 打, while the material's 码 has given way to 米. The ids only have to
  // be non-empty, which shows the link to the catalogue.
  expect(await save(app)).toMatchObject({
    productId: id,
    specId: id,
    colorId: id,
    unitName: '打',
    bomItems: [{ materialId: id, specName: '中号', colorName: '黑色', unitName: '米' }],
  })
})

test('a changed material is not bought under its old SKU', async ({ app }) => {
  await openWaitingOrder(app, '物料清单')
  await rows(app, '牛津布').getByRole('heading').click()
  await app.suggest('颜色', '', '藏青')
  await handBack(app, '保存')
  await press(app, '牛津布', '采购')
  await app.settled()
  const purchase = await app.sends(PURCHASE, () => app.tap('保存'))
  // An empty value would fail here too: the SKU id of the former colour has to be left out
  // altogether.
  expect(purchase).not.toHaveProperty('materialSkuId')
  expect(purchase).toHaveProperty('colorId')
})

test('a purchase leaves the unsaved edits of its order alone', async ({ app }) => {
  await openWaitingOrder(app, '基本信息')
  await app.field('合同号').fill('HT-&#%')
  await app.tap('物料清单')
  await press(app, '防爆拉链', '删除')
  await app.answer('是否要删除该单项')
  await rows(app, '牛津布').getByRole('heading').click()
  await app.field('所需数量').fill('700')
  await handBack(app, '保存')
  await press(app, '牛津布', '采购')
  // 700 − 260 in stock = 440, worked out from an edited need that has not been saved yet.
  await expect(app.field('采购总数量')).toHaveValue('440')
  await app.settled()
  // The archive is written while the order is still being read again.
  const release = await hold(app, '/xbc/produceOrder/detail')
  await app.sends(PURCHASE, () => app.tap('保存'))
  await app.sends('/xbc/skuBom/update', () => app.tap('更新到成品档案中'))
  await app.expectToast('更新成功！')
  release()
  // A single row shows that the deleted 防爆拉链 has not come back with the order read again, and 700
  // that the edit was not overwritten. 查看采购 shows that the new purchase was still taken over.
  await expect(rows(app)).toHaveText([/所需数量：700.*查看采购/])
  expect(await save(app)).toMatchObject({
    contractNo: 'HT-&#%',
    bomItems: [{ materialCount: '700', preorderCount: 440 }],
  })
})

test('another product brings its materials, and asks before they replace those worked on', async ({
  app,
}) => {
  async function change(product: string, answer?: string) {
    await app.tap('基本信息')
    await app.suggest('成品', product)
    if (answer) await app.answer('已填的物料清单将被清空', answer)
    await app.tap('物料清单')
  }
  await app.tap('新增生产单')
  await app.field('生产总数量').fill('10')
  await change('万向轮拉杆箱')
  await expect(rows(app)).toHaveCount(2)
  // Materials that nobody has edited go without a question, and 牛皮托特包 brings none of its own.
  await change('牛皮托特包')
  await expect(rows(app)).toHaveCount(0)

  await change('万向轮拉杆箱')
  await rows(app, '牛津布').getByRole('heading').click()
  await app.field('所需数量').fill('7')
  await handBack(app)
  await change('牛皮托特包')
  // After an edit, a product without materials leaves the list alone. Only one that has some to
  // put in their place raises the question, and agreeing turns the 7 into 10 × 1.5 = 15.
  await expect(rows(app, '牛津布')).toContainText('所需数量：7')
  await change('万向轮拉杆箱', '清空并继续')
  await expect(rows(app)).toHaveText([/牛津布.*所需数量：15/, /防爆拉链/])
})

test('materials that came before the warehouse show what it holds of them', async ({ app }) => {
  const STOCK = '/xbc/stock/productNum'
  const releaseWarehouses = await hold(app, '/warehouse/dropdownList')
  await app.tap('新增生产单')
  await app.field('成品').fill('万向轮拉杆箱')
  await app.top.getByRole('option', { name: '万向轮拉杆箱' }).click()
  // Stock is asked for both materials while the warehouse list is held. After the release it must
  // be asked again, now with a warehouse id.
  await expect.poll(() => app.sentTo(STOCK)).toHaveLength(2)
  releaseWarehouses()
  await expect.poll(() => app.sentTo(STOCK).at(-1)?.warehouseId).toMatch(/\d/)
})

test('a purchase joins the pre-order that its material already has', async ({ app }) => {
  await openWaitingOrder(app, '物料清单')
  await press(app, '牛津布', '采购')
  await app.expectTitle('添加采购订货单')
  await app.pick('供应商', '温州金拉五金')
  await app.field('单价').fill('18.1')
  await app.sends(PURCHASE, () => app.tap('保存'))
  await app.at(ORDER)

  await app.open(LIST)
  await app.tap('新增生产单')
  await app.suggest('成品', '万向轮拉杆箱')
  await app.field('生产总数量').fill('200')
  await save(app)
  await app.tap('物料清单')
  await press(app, '牛津布', '采购')
  await app.field('追加到已有订单').click()
  await rows(app, '采购数量：340米').click()
  await look(app, 'append')
  await app.answer('追加到已有采购订货单')
  await expect(app.field('供应商')).toHaveValue('温州金拉五金')
  // The new order needs 200 × 1.5 = 300 and 260 are in stock; the 40 short join the 340 already
  // ordered, making 380.
  await expect(app.field('采购总数量')).toHaveValue('380')
  await expect(app.field('单价')).toHaveValue('18.1')
  await look(app, 'appended')
  const purchase = await app.sends(PURCHASE, () => app.tap('保存'))
  expect(purchase).toMatchObject({ preorderId: expect.any(String), creatorId: purchase.customerId })
  await app.at(ORDER)
  await app.tap('采购明细')
  await expect(rows(app)).toHaveText([/采购数量：380/])
})

test('workers stay chosen across a search', async ({ app }) => {
  const staff = await app.records<{ name: string }>('employees', 'xb')
  const added = staff[1]!.name
  await openWaitingOrder(app, '生产工序')
  await rows(app, '开料').getByRole('heading').click()
  await app.at('/sub-procedure/components/processItem')
  const before = (await app.field('员工').inputValue()).split(',')
  await app.field('员工').click()
  await app.tap(added)
  await look(app, 'workers')
  // The search hides workers ticked before, so the selection must not be rebuilt from the rows on
  // show.
  await search(app, staff[2]!.name)
  await expect(rows(app)).toHaveCount(1)
  await app.tap('保存')
  await app.at('/sub-procedure/components/processItem')
  await expect(app.field('员工')).toHaveValue([...before, added].join(','))

  // One who has left the company is in no list, and could never be unticked.
  const [gone, ...others] = [...before, added]
  // The real answer is fetched and passed on without the first worker, with the total lowered to
  // match. Saving without touching a tick then has to drop that name and keep the others.
  await app.page.route('**/employee/list*', async (route) => {
    const response = await route.fetch()
    const { code, data } = await response.json()
    const rest = data.data.filter(({ name }: { name: string }) => name !== gone)
    await route.fulfill({ response, json: { code, data: { data: rest, total: rest.length } } })
  })
  await app.field('员工').click()
  await expect(rows(app)).toHaveCount(staff.length - 1)
  await app.tap('保存')
  await app.at('/sub-procedure/components/processItem')
  await expect(app.field('员工')).toHaveValue(others.join(','))
})

test('finished goods go into stock, and no order shows the count of another', async ({ app }) => {
  await press(app, '已完成', '成品入库')
  await expect(app.field('已入库数量')).toHaveValue('200')
  await look(app, 'stock-entry')
  await app.answer('成品入库', '取消')

  // The dialog has just shown 200 for another order. When the count of this one cannot be read,
  // the field must be empty and not repeat that 200.
  await app.control('fail-next', { path: '/xbc/produceOrder/enterCount' })
  await press(app, '生产中', '成品入库')
  await app.settled()
  await expect(app.field('已入库数量')).toHaveValue('')
  await app.field('本次入库数量').fill('25')
  const entry = await app.sends('/xbc/produceOrder/stockEnter', () => app.answer('成品入库'))
  expect(entry).toMatchObject({ count: '25', unitPrice: '' })
  await app.expectToast('入库单成功！')
  await expect(app.field('本次入库数量')).toHaveCount(0)
  await press(app, '生产中', '成品入库')
  await expect(app.field('已入库数量')).toHaveValue('25')
})

test('an order in production leads to the progress of its procedures', async ({ app }) => {
  const fixed = { customerId: '', keyword: '', orderBy: [], startTime: '', endTime: '' }
  const query = { companyId: expect.any(String), pageNo: 1, pageSize: 20, ...fixed }
  expect(app.sentTo('/xbc/produceOrder/list')).toEqual([query])
  await filterBy(app, '状态', '生产中')
  await app.settled()
  // The list filter counts states differently from a save: 生产中 is state 2 here, whereas 确认生产 sends
  // status 1.
  expect(app.sentTo('/xbc/produceOrder/list').at(-1)).toEqual({ ...query, state: 2 })
  const number = /SC\d+/.exec(await rows(app, '生产中').first().innerText())?.[0]
  await press(app, '生产中', '工序进度')
  await app.at('/sub-procedure/processProgress')
  await expect(app.page).toHaveURL(new RegExp(`number=${number}$`))
})
