/*
 * Takes processing orders, receiving notes and development orders through their forms and lists:
 * they are typed in, saved, reopened, revoked, deleted, printed and summed up. The helpers open a
 * form from its list, save it and hand back the sent body, which the tests match against expected
 * values. Many steps enter something and then change or re-enter it, to see what the form clears
 * and what it keeps. The last tests hold back server replies, so that typing overtakes them, and
 * then check that a late reply spoils nothing. Forms stay linked to the list they came from, which
 * is why some tests count list requests.
 */
import type { Route } from '@playwright/test'
import { addLine, chooseParty } from './forms/documentSteps'
import { expect, test, type App } from './support'
import { choosePicture, fakePrinter } from './support/devices'
import { hold } from './support/hold'
import { inspect } from './support/inspect'
import { flipSwitches, lineTotals, rollInputs, rollValues, typeRolls } from './support/lines'
import { applyFilterPopup, filterBy, rows } from './support/lists'
import { addLaminationItem, addLayer, PROCESS } from './support/processing'

/**
 * The default target of save. Receiving notes go to the same path with Simp appended, while
 * pattern and development orders pass paths of their own.
 */
const SAVE = '/yhc/productOrder/insertOrUpdate'
const LIST = '/yhc/productOrder/list'

async function look(app: App, name: string) {
  // Waits until no element carries one of Vue's transition classes, so that the page is not
  // inspected and captured halfway through an animation.
  await expect(app.page.locator('[class*="-enter-active"], [class*="-leave-active"]')).toHaveCount(
    0,
  )
  await inspect(app, name)
  await app.shot(`processing-${name}`)
}

async function openNew(app: App, list: string, button: string, page: string) {
  await app.login()
  await app.open(list)
  // Names the picture after the last part of the list's path, for example list-processList-th.
  await look(app, `list-${list.split('/').at(-1)}`)
  await app.tap(button)
  await app.at(page)
}

/**
 * Presses the given button, since finishing the scheduling sends to the same path as a plain save.
 * No dialog may be left before the body is returned, so that the next tap reaches the form.
 */
async function save(app: App, path = SAVE, button = '保存') {
  const body = await app.confirm(button, path)
  await expect(app.top.getByRole('dialog')).toHaveCount(0)
  return body
}

/**
 * Opens the suggestions and leaves the field without choosing. Waiting for the first option makes
 * sure that the list was really there, so the caller can check that a mere visit changes no other
 * field.
 */
async function reenter(app: App, label: string) {
  await app.field(label).click()
  await app.top.getByRole('option').first().waitFor()
  await app.field(label).blur()
  await app.settled()
}

async function takeStockRoll(app: App, length: number) {
  // The editor's path is read before the stock page covers it, because afterwards the top page is
  // another one. It is needed at the end to confirm the return to the same editor.
  const editor = (await app.top.getAttribute('data-path')) ?? ''
  await app.sends('/stock/choose', () => app.tap('调库存'))
  // The pattern ties the length to the start of the text and leaves the rest open, so 95 finds a
  // roll whatever follows the number.
  await app.tap(new RegExp(`^\\s*${length}`))
  await app.tap(/^\s*确定/)
  await app.at(editor)
}

test('a lamination order with a recipe is scheduled and reopened', async ({ app }) => {
  await openNew(app, `${PROCESS}/processList-th`, '新增加工单', `${PROCESS}/process-th`)
  await chooseParty(app, '客户')
  // 0.1 and the 0.2 of the second item add up to 0.30000000000000004 in binary floating point,
  // while the total expected on the page is 0.3.
  await addLaminationItem(app, '仿羊绒', '0.1', async () => {
    await app.suggest('规格/颜色', '米白')
    await reenter(app, '底布名称')
    // Looking at the base cloth's suggestions again must not count as a new choice, which would
    // have emptied the colour.
    await expect(app.field('规格/颜色')).toHaveValue('米白')
    await flipSwitches(app, '配方', '包装要求', '底布来源', '仓库')

    await app.field('配方').click()
    await app.at(`${PROCESS}/sub/recipe`)
    await app.suggest('配料名称', '热熔胶')
    await expect(app.field('损耗率/%')).toHaveValue('3')
    await app.field('单位用量').fill('0.5')
    await reenter(app, '配料名称')
    await app.tap('添加配方')
    await look(app, 'recipe')
    // The added ingredient gets a usage but no name. The saved recipe is expected to hold just the
    // first one, with its 0.5, so the nameless entry is dropped.
    await app.field('单位用量').fill('2')
    await app.tap('确定')
    await app.at(`${PROCESS}/sub/orderItemTh`)

    await app.tap('包装要求')
    await app.field('包装袋').fill('胶袋')
    await app.field('要求').fill('双层')
    await look(app, 'packing')
    await app.tap('确定')
    await expect(app.text('包装袋：胶袋×1')).toBeVisible()
    await look(app, 'item')
  })
  await addLaminationItem(app, '摇粒绒', '0.2')
  await expect(app.text('0.3')).toBeVisible()

  // Leaving the editor without "确定" keeps nothing.
  await app.tap('仿羊绒')
  await app.at(`${PROCESS}/sub/orderItemTh`)
  await app.suggest('底布名称', '涤纶春亚纺')
  await app.back()
  await app.at(`${PROCESS}/process-th`)
  await app.tap('贴合底布')
  await look(app, 'lamination')

  // Matching an array also compares its length, so this single entry proves that the second
  // ingredient was left out.
  const formulas = [
    { productName: '热熔胶', productType: 4, unitName: '公斤', unitUsage: '0.5', stockId: '0' },
  ]
  // The two items share one flat skuItems list of four. The colour and the recipe sit at index 1,
  // with the first item, and index 3 belongs to the second. An empty object accepts whatever is
  // there but still counts as an entry.
  expect(await save(app, SAVE, '完成排单')).toMatchObject({
    status: 1,
    byArtId: 3,
    deliveryType: 2,
    artItems: [
      {
        artwareName: '仿羊绒针织底布',
        packRequiresObj: { packagingBag: [{ productNumber: '胶袋' }] },
      },
      {},
    ],
    skuItems: [{}, { colorName: '米白', formulaList: [{ formulas }] }, {}, { num: 'J4' }],
  })
  await app.expectTitle('加工单-已排单')
  // Changing a scheduled order goes through a revoke, which puts it back among those waiting to be
  // scheduled. The list row has to show that too.
  await app.confirm('修改', '/yhc/productOrder/revoke', '是否确定修改？')
  await app.expectTitle('加工单-待排单')
  await app.back()
  await expect(rows(app, '仿羊绒')).toContainText('待排单')
  // The filter adds the processing state and keeps byArtId at 3, so the list stays with the same
  // kind of order.
  expect(await app.sends(LIST, () => filterBy(app, '加工状态', '加工中'))).toMatchObject({
    processingStatus: '0',
    customerId: '',
    byArtId: 3,
  })
})

test('a lamination order keeps what is typed freely, and is deleted', async ({ app }) => {
  const list = `${PROCESS}/processList-th`
  await openNew(app, list, '新增加工单', `${PROCESS}/process-th`)
  await chooseParty(app, '客户')
  await flipSwitches(app, '优先级', '下单类型')
  await app.pick('优先级', '特急')
  await app.tap('打样')
  await addLaminationItem(app, '灯芯绒', '12', async () => {
    await flipSwitches(app, '工艺', '加工单价', '仓库', '包装要求', '客户要求')
    await app.field('工艺').fill('点胶贴合')
    await app.field('加工单价').fill('1.25')
    await app.field('客户要求').fill('不起泡')
    await app.suggest('规格/颜色', '米白')
    // A known colour is typed over with a free one. The name is then saved with empty colorId and
    // skuId, since the ids belonged to the colour before.
    await app.field('规格/颜色').fill('烟灰')
    await app.field('规格/颜色').press('Enter')

    await app.pick('出库仓库', '门市仓')
    await app.tap('添加底布')
    // The added cloth starts without a name but takes over the chosen warehouse. Removing it
    // brings back the first cloth with its name untouched.
    await expect(app.field('底布名称')).toHaveValue('')
    await expect(app.field('出库仓库')).toHaveValue('门市仓')
    await app.tap('删除底布')
    await expect(app.field('底布名称')).toHaveValue('针织底布')

    await app.tap('包装要求')
    await app.field('包装袋').fill('胶袋')
    // Starting from one bag, two additions and one removal leave two. The last of them is then
    // renamed, which gives one of each kind in the summary.
    for (const name of ['添加包装袋', '添加包装袋', '删除包装袋']) await app.field(name).click()
    await app.field('包装袋').last().fill('编织袋')
    await app.tap('确定')
    await expect(app.text('包装袋：胶袋×1，编织袋×1')).toBeVisible()
  })
  await expect(app.text('加工单价：1.25')).toBeVisible()
  // A plain save leaves the order unscheduled with status 2; the button that completes the
  // scheduling sent 1 in the test before.
  expect(await save(app)).toMatchObject({
    status: 2,
    artItems: [
      {
        priority: 3,
        processType: 1,
        craftName: '点胶贴合',
        craftId: '',
        unitPrice: '1.25',
        customerRequire: '不起泡',
      },
    ],
    skuItems: [{}, { colorName: '烟灰', colorId: '', skuId: '' }],
  })
  await app.expectTitle('加工单-待排单')
  await expect(app.field('优先级')).toHaveValue('特急')
  await look(app, 'lamination-typed')
  await app.confirm('删除', '/yhc/productOrder/del', '是否确定删除？删除后不可恢复')
  await app.at(list)
  await expect(rows(app, '灯芯绒')).toHaveCount(0)
})

// The suffix selects list and form, and the number is the byArtId that the saved note must carry.
for (const [kind, byArtId] of Object.entries({ jdth: 3, jdpg: 2 })) {
  test(`a receiving note (${kind}) needs a remark, and its list follows`, async ({ app }) => {
    await openNew(app, `${PROCESS}/processList-${kind}`, '新增收货单', `${PROCESS}/process-${kind}`)
    // An empty remark stops the save, so the request matched below is the one sent after the
    // remark was filled in.
    await app.tap('保存')
    await app.expectToast('备注不能为空')
    await app.field('备注').fill('到货三匹')
    await app.suggest('送货方式', '专车')
    const body = await save(app, `${SAVE}Simp`)
    expect(body).toMatchObject({ byArtId, id: '', status: 2, deliveryType: 4 })
    expect(body).not.toHaveProperty('requestId')
    await app.expectTitle('收货单-已保存')
    await expect(app.field('备注')).toBeEditable()
    await look(app, 'note')
    const asked = { isFromTablet: 2 }
    // The first request came from opening the list, the second follows the save while the note is
    // still on top. Polling allows for its delay, and the deletion below adds a third.
    await expect.poll(() => app.sentTo(LIST)).toMatchObject([asked, asked])

    await app.tap('删除')
    await app.answer('是否确定删除？删除后不可恢复')
    await app.at(`${PROCESS}/processList-${kind}`)
    await expect.poll(() => app.sentTo(LIST)).toHaveLength(3)
  })
}

test('a receiving note that has been scheduled can only be read', async ({ app }) => {
  await app.login()
  // The real reply is fetched and just two of its fields are changed. The form thus sees a
  // scheduled note, although the stored one stays as it was.
  await app.page.route('**/yhc/productOrder/detail*', async (route) => {
    const json = await (await route.fetch()).json()
    Object.assign(json.data, { status: 1, processingStatus: 1 })
    await route.fulfill({ json })
  })
  await app.open(`${PROCESS}/processList-jdpg`)
  await rows(app).first().getByRole('heading').click()
  await app.at(`${PROCESS}/process-jdpg`)
  await app.expectTitle('收货单-已排单')
  await expect(app.text('加工完成')).toBeVisible()
  await expect(app.field('备注')).not.toBeEditable()
  // The pattern is tied to both ends, so a title or label that merely contains one of the two
  // words is not counted.
  await expect(app.text(/^\s*(删除|保存)\s*$/)).toHaveCount(0)
})

test('a summary leads to the orders of a customer, whatever its name', async ({ app }) => {
  // The name contains &, # and a space, which would cut or alter an address if they were passed on
  // unencoded. Both ways from page to page below depend on it arriving whole.
  const name = 'A&B #1'
  await app.login()
  await app.open(`${PROCESS}/process-th`)
  await app.field('客户').fill(name)
  await addLaminationItem(app, '仿羊绒', '10.5')
  await save(app)
  await app.open(`${PROCESS}/processItemList-th`)
  await look(app, 'items')
  // The array of one pattern also requires a single row for this customer.
  await expect(rows(app, name)).toHaveText([/客户布种：仿羊绒.*针织底布.*加工数量：10.5米/])
  await rows(app, name).getByRole('heading').click()
  await app.at(`${PROCESS}/process-th`)
  await expect(app.field('客户')).toHaveValue(name)
  await app.open(`${PROCESS}/processSummarizing-th`)
  await look(app, 'summary')
  await rows(app, name).click()
  await app.at(`${PROCESS}/processList-th`)
  await expect(app.top.getByRole('searchbox')).toHaveValue(name)
  await expect(rows(app)).toHaveCount(1)
})

test('a pattern order is saved without a failed picture, and shared from its list', async ({
  app,
}) => {
  // The place with id 3 stands first here. The new form is expected to start with it and to save
  // deliveryType 3, so the default follows the order of the reply and not the lowest id.
  const data = [
    { id: 3, name: '指定地点' },
    { id: 1, name: '自提' },
  ]
  await app.page.route('**/dict/deliveryType*', (route) =>
    route.fulfill({ json: { code: 0, data } }),
  )
  await openNew(app, `${PROCESS}/processList`, '新增加工单', `${PROCESS}/process`)
  await expect(app.field('送货方式')).toHaveValue('指定地点')
  await chooseParty(app, '客户')
  await app.field('客户别名').click()
  await app.field('别名').fill('老王')
  expect(await app.sends('/customer/update', () => app.answer('修改客户别名'))).toMatchObject({
    alias: '老王',
    isSimpleUpdate: 1,
  })
  await app.suggest('花型', '水波纹')
  await app.suggest('颜色', '藏青')
  // Another pattern must clear the colour, which belonged to the one before. Choosing that same
  // pattern once more further down must not: the saved order still has the black.
  await app.suggest('花型', '千鸟格')
  await expect(app.field('颜色')).toHaveValue('')
  await app.suggest('颜色', '黑色')
  await app.suggest('花型', '千鸟格')
  await look(app, 'pattern')
  // The upload is made to fail. The order can be saved all the same, and its picture goes out
  // empty instead of pointing to something that was not stored.
  await app.control('fail-next', { path: '/attach/upload' })
  await choosePicture(app, () => app.field('添加图片').click())
  await expect(app.text('上传失败')).toBeVisible()

  expect(await save(app, '/jgc/productOrder/insertOrUpdate')).toMatchObject({
    status: 1,
    alias: '老王',
    deliveryType: 3,
    artItems: [
      {
        artwareColorName: '黑色',
        colorId: expect.stringMatching(/\d/),
        unitName: '无',
        picture: '',
      },
    ],
  })
  await app.back()
  await app.at(`${PROCESS}/processList`)
  await expect(rows(app)).toHaveCount(4)
  await rows(app).first().getByText('分享').click()
  await app.at('/pages/tabbar/saleOrder/sub/print')
  // The parameters travel encoded in the address, so it is decoded before its JSON is matched.
  expect(decodeURIComponent(app.page.url())).toMatch(/"orderType":18.*"moduleType":1018/)
})

test('a pattern order is confirmed in its list, reopened and deleted', async ({ app }) => {
  const order = '/jgc/productOrder'
  await app.login()
  await app.open(`${PROCESS}/processList`)
  // The row is found by its state once and then by its name, because confirming changes the state
  // and the first locator would no longer match.
  const name = await rows(app, '修改中').getByRole('heading').innerText()
  const confirm = rows(app, name).getByRole('button', { name: '保存' })
  const { id } = await app.sends(`${order}/confirm`, () => confirm.click())
  await rows(app, name).filter({ hasText: '已保存' }).getByRole('heading').click()

  await app.expectTitle('加工单-已保存')
  // Revoking and deleting send the id and nothing else, which toEqual enforces.
  expect(await app.confirm('修改', `${order}/revoke`, '是否确定修改？')).toEqual({ id })
  await app.expectTitle('加工单 - 修改中')
  const question = '是否确定删除？删除后不可恢复'
  expect(await app.confirm('删除', `${order}/del`, question)).toEqual({ id })
  await app.at(`${PROCESS}/processList`)
  await expect(rows(app, name)).toHaveCount(0)
})

test('a development order is saved, and its list follows', async ({ app }) => {
  const path = '/jgc/developOrder/insertOrUpdate'
  await openNew(app, '/sub-factory/dev/devList', '新增开发单', '/sub-factory/dev/devDetail')
  // An order without items is refused with a message. Only after an item has been added does the
  // save go through.
  await app.tap('保存')
  await app.expectToast('请填写单项数据！')
  await addLine(app, '添加开发项', async () => {
    await app.tap('选择商品')
    await app.at('/sub-product/pages/productManage')
    await rows(app, '针织底布').click()
    await app.at('/sub-factory/dev/subItems')
    await app.suggest('单位', '米')
    await app.pick('优先级', '加急')
    await choosePicture(app, () => app.field('添加样图').click())
    await app.field('删除样图').waitFor()
    await look(app, 'development-item')
  })
  await look(app, 'development')
  // The item is opened a second time to remove its picture, so the saved body must hold an empty
  // one although an upload had succeeded.
  await addLine(app, '布种: 针织底布', () => app.field('删除样图').click())

  expect(await save(app, path)).toMatchObject({
    isFactoryDev: '0',
    items: [
      {
        devType: '1',
        priority: 2,
        priority$: '加急',
        picture: '',
        productObj: { number: 'P5001' },
      },
    ],
  })
  await app.expectTitle('开发单-已保存')
  await app.back()
  await expect(rows(app, '针织底布')).toHaveCount(1)
  // Confirming from the list uses the same path as saving but sends the id alone, without the rest
  // of the order.
  const confirmed = await app.sends(path, () => rows(app, '修改中').getByRole('button').click())
  expect(Object.keys(confirmed)).toEqual(['id'])
  await expect(rows(app, '修改中')).toHaveCount(0)

  await rows(app, '针织底布').getByRole('heading').click()
  await app.at('/sub-factory/dev/devDetail')
  await app.confirm('修改', '/jgc/developOrder/revoke', '您确定确认修改吗？')
  await app.expectTitle('开发单 - 修改中')
  await app.back()
  await expect(rows(app, '修改中')).toHaveCount(1)
})

test('a face-layer order is saved, labelled, reopened and deleted', async ({ app }) => {
  const printer = await fakePrinter(app)
  await openNew(app, `${PROCESS}/processList-pgc`, '新增加工单', `${PROCESS}/process-pgc`)
  await chooseParty(app, '客户')
  await addLayer(app, '添加面层', '涤纶春亚纺', 100)
  // There can be one face layer: the entry for adding it is gone as soon as one exists. The base
  // layers below have no such limit.
  await expect(app.text('添加面层')).toHaveCount(0)
  await addLine(app, '添加底材', async () => {
    await app.suggest('底材', '针织底布')
    await app.suggest('单位', '码')
    await typeRolls(app, 50, 50, 60)
    await flipSwitches(app, '批量输入')
    // Three rolls were typed, two of them equal. In batch input they show as two values, while the
    // total stays at 50 + 50 + 60 = 160 and the save still lists three rolls.
    expect(await rollValues(app)).toEqual(['50', '60'])
    await expect(lineTotals(app)).toContainText('用料数量：160码')
    await look(app, 'layer')
    await app.tap('继续添加')
    // Continuing opens a blank layer whose total starts at 0. It is left empty, and the saved
    // order has two entries, so it was not taken along.
    await expect(lineTotals(app)).toContainText('用料数量：0码')
  })
  await app.field('客户要求').fill('50%&#')
  await look(app, 'face-layer')
  // The total counts the base layer's 160 alone; the 100 of the face layer, marked by isMain 1, is
  // not added to it.
  expect(await save(app)).toMatchObject({
    byArtId: 2,
    isBatchInput: 1,
    totalCount: 160,
    skuItems: [
      { isMain: 1 },
      { isMain: 0, totalPieces: 3, cloth: [{ count: 50 }, { count: 50 }, { count: 60 }] },
    ],
  })
  await app.expectTitle('加工单-已保存')

  await app.tap('打印/分享')
  await app.tap('布卷标签')
  await app.at(`${PROCESS}/sub/pgcPrint`)
  await app.tap('蓝牙打印')
  // With no label chosen, printing stops at a message before a printer is asked for.
  await app.expectToast('请选择打印项！')
  await app.tap('60码')
  await look(app, 'labels')
  await app.tap('蓝牙打印')
  await app.tap(printer.name)
  await app.expectToast('连接成功')
  await app.tap('开始打印')
  // The text reaches the printer bit by bit after the tap, hence the poll. The customer's wish
  // must come out with its %, & and # intact.
  await expect
    .poll(() => printer.text())
    .toContain('面布：涤纶春亚纺\r\n底材：针织底布\r\n客户要求：50%&#')
  await app.tap('关闭')
  await app.back()
  await app.at(`${PROCESS}/process-pgc`)

  await app.tap('修改')
  await app.answer('是否确定修改？')
  await app.expectTitle('加工单-修改中')
  await app.confirm('删除', '/yhc/productOrder/del', '是否确定删除？')
  await app.at(`${PROCESS}/processList-pgc`)
  // One request more than for a receiving note, which is deleted without having been revoked in
  // between.
  expect(app.sentTo(LIST)).toHaveLength(4)
})

test('a general order takes rolls from stock, and is rolled up once saved', async ({ app }) => {
  await app.login()
  await app.open(`${PROCESS}/processSummarizing`)
  await rows(app).first().click()
  await app.at(`${PROCESS}/processList-pub`)
  await expect(app.top.getByRole('searchbox')).not.toHaveValue('')
  await app.tap('新增加工单')
  await app.at(`${PROCESS}/process-pub`)
  await addLine(app, '添加单项', async () => {
    await flipSwitches(app, '显示颜色')
    await app.suggest('底布/布种', '针织底布')
    await app.field('显示来料明细').click()
    await app.tap('调库存')
    // With the colour shown, stock can be looked up only once a colour is set: the first attempt
    // reports none, the second finds the roll of 95.
    await app.expectToast('无库存')
    await app.suggest('颜色', '米白')
    await takeStockRoll(app, 95)
    await look(app, 'general-line')
  })
  await choosePicture(app, () => app.tap('修改图片'))
  await choosePicture(app, () => app.field('添加产品图片').click(), 5)
  const picture = { picture: expect.stringMatching(/./), attachId: expect.stringMatching(/\d/) }
  // pictureList must have exactly three entries, although choosePicture was given a 5 for it. The
  // total of 95 comes from the roll taken from stock.
  expect(await save(app)).toMatchObject({
    showCloths: 1,
    skuItems: [{ ...picture, totalCount: 95, cloth: [{ vat: 'D01' }] }],
    artItems: [{ pictureList: [picture, picture, picture], otherPictureList: [] }],
  })

  // Confirming with no rolls entered closes the dialog and must send no update.
  await app.tap('打卷：0米/0匹')
  await app.tap('确定')
  await expect(app.top.getByRole('dialog')).toHaveCount(0)
  expect(app.sentTo('/yhc/productOrder/info/update')).toEqual([])
  await app.tap('打卷：0米/0匹')
  await typeRolls(app, 40, 50.5)
  // The order has one roll of 95. The two typed rolls make 90.5, which is 4.5 short in length and
  // one roll over.
  await expect(app.top.getByRole('dialog')).toContainText('少4.5米/多1匹')
  await look(app, 'roll-up')
  // The first update fails, so the page keeps showing zero while the dialog stays open with its
  // rolls. The second confirmation succeeds without their being typed again.
  await app.control('fail-next', { path: '/yhc/productOrder/info/update' })
  await app.sends('/yhc/productOrder/info/update', () => app.tap('确定'))
  await app.settled()
  await expect(app.text('打卷：0米/0匹')).toBeVisible()
  await app.tap('确定')
  await expect(app.text('打卷：90.5米/2匹')).toBeVisible()
  await look(app, 'general')
})

test('orders are filtered by customer, workshop and employee, and so is their summary', async ({
  app,
}) => {
  const anId = expect.stringMatching(/\d/)
  const summary = '/yhc/productOrder/generalView'
  const customerName = '宁波海曙制衣厂'
  const [employee] = await app.records<{ id: string; name: string }>('employees')
  await app.login()
  // The pages differ in more than their path: the same choice of employee is sent as merchandiser
  // by the order lists and as salesman by the summary, which also leaves customerId empty.
  for (const [page, path, employeeField, own] of [
    ['processList-pgc', LIST, 'merchandiser', { byArtId: 2, customerId: anId }],
    ['processList-pub', LIST, 'merchandiser', { customerId: anId }],
    ['processSummarizing', summary, 'salesman', { customerId: '' }],
  ] as const) {
    await app.open(`${PROCESS}/${page}`)
    await app.tap('更多筛选')
    await app.suggest('客户', customerName)
    await app.pick('车间', '一车间')
    // The popup's own request is waited for first. Otherwise it could be taken for the one caused
    // by the employee filter in the next step.
    await app.sends(path, () => applyFilterPopup(app))
    const query = await app.sends(path, () => filterBy(app, '跟单员', employee!.name))
    expect(query).toMatchObject({
      ...own,
      customerName,
      workshopId: anId,
      [employeeField]: employee!.id,
    })
    await expect(rows(app, customerName).first()).toBeVisible()
  }
})

test('choosing again what an order already has changes nothing', async ({ app }) => {
  await app.login()
  await app.open(`${PROCESS}/process-th`)
  await flipSwitches(app, '客户分组')
  await chooseParty(app, '客户')
  await app.pick('客户分组', '电商客户')
  // The same customer is chosen again after the group was changed by hand. The form must not put
  // the customer's own group back.
  await chooseParty(app, '客户')
  await expect(app.field('客户分组')).toHaveValue('电商客户')

  // Rolls from stock leave the line a unit that is known by name alone.
  await app.open(`${PROCESS}/process-pgc`)
  await addLine(app, '添加底材', async () => {
    await flipSwitches(app, '显示颜色', '调库存')
    await app.suggest('底材', '针织底布')
    await app.suggest('颜色', '米白')
    await takeStockRoll(app, 95)
    await app.suggest('单位', '米')
    // The chosen unit has the same name as the one the roll brought along, so the roll stays.
    expect(await rollValues(app)).toEqual(['95'])

    await rollInputs(app).press('Enter')
    // Typed on the keyboard and not into a named field, so the value goes wherever Enter has moved
    // the focus.
    await app.page.keyboard.type('10')
    await app.suggest('单位', '公斤')
    // A different unit would give the lengths another meaning, so the form asks first and then
    // clears the rolls, from stock and typed alike, which takes the total to 0.
    await app.answer('已填的布匹明细将被清空', '清空并继续')
    await expect(app.field('单位')).toHaveValue('公斤')
    expect(await rollValues(app)).toEqual([])
    await expect(lineTotals(app)).toContainText('用料数量：0公斤')
  })
})

test('stored rolls survive an edit on a phone that hides them', async ({ app }) => {
  await app.login()
  await app.open(`${PROCESS}/processList-pub`)
  await look(app, 'list-pub')
  await rows(app, '修改中').getByRole('heading').click()
  await app.at(`${PROCESS}/process-pub`)
  await app.tap('添加单项')
  await app.at(`${PROCESS}/sub/orderItemsPub`)
  await app.field('显示来料明细').click()
  // Declining the question must leave the switch on. The rolls checked at the end would be lost
  // otherwise.
  await app.answer('布匹明细将被清空', '取消')
  await expect(app.field('显示来料明细')).toBeChecked()
  await app.back()
  await app.at(`${PROCESS}/process-pub`)
  await addLine(app, '麂皮绒/藏青', () => app.field('缸号').fill('B7'))
  await app.field('客户').fill('新来的客户')
  // Nothing but the vat was edited on the line, so both rolls must still be there, with 100 + 120
  // = 220. The freely typed customer belongs to no group, hence the empty group name.
  expect(await save(app)).toMatchObject({
    customerGroupName: '',
    skuItems: [{ vat: 'B7', totalCount: 220, cloth: [{ count: 100 }, { count: 120 }] }],
  })
})

test('a quantity without rolls can be corrected on a phone that shows rolls', async ({ app }) => {
  const [line, editor] = ['针织底布', `${PROCESS}/sub/orderItemsPub`]
  await app.login()
  await app.open(`${PROCESS}/process-pub`)
  await addLine(app, '添加单项', async () => {
    await app.suggest('底布/布种', line)
    await app.field('加工单价').fill('2.5')
    await app.field('数量').fill('80')
  })
  await save(app)
  // The order just saved is taken to be the last record. It is read before the other form is
  // opened, to be reopened by its id later.
  const [order] = (await app.records<{ id: string }>('processingOrders')).slice(-1)
  await app.back()

  await app.open(`${PROCESS}/process-pub`)
  await app.tap('添加单项')
  await app.at(editor)
  // The switch is flipped in an order that is left unsaved. It has to act on the stored order all
  // the same, so it belongs to the phone and not to the order.
  await app.field('显示来料明细').click()
  await app.back()
  await app.open(`${PROCESS}/process-pub`, { id: order!.id })
  await rows(app, line).getByRole('heading').click()
  await app.at(editor)
  // The line has a quantity but no rolls to derive it from. The field must still be offered, with
  // its 80, or the number could not be corrected.
  await expect(app.field('数量')).toHaveValue('80')
})

test('what is typed while an ingredient is being looked up stays', async ({ app }) => {
  await app.login()
  await app.open(`${PROCESS}/process-th`)
  await app.tap('选择商品')
  await app.at(`${PROCESS}/sub/orderItemTh`)
  await flipSwitches(app, '配方')
  await app.field('配方').click()
  await app.at(`${PROCESS}/sub/recipe`)
  // Requests for details are collected here and go on only when the test continues them. The usage
  // can thus be typed while the reply is surely pending.
  const held: Route[] = []
  await app.page.route('**/product/detail*', (route) => held.push(route))
  await app.field('配料名称').fill('热熔')
  await app.top.getByRole('option', { name: '热熔胶' }).click()
  await expect.poll(() => held.length).toBe(1)
  await app.field('单位用量').fill('0.5')
  await held[0]?.continue()
  await expect(app.field('损耗率/%')).toHaveValue('3')
  await expect(app.field('单位')).toHaveValue('公斤')
  // The reply fills in the loss rate and the unit, but the usage entered meanwhile stays.
  await expect(app.field('单位用量')).toHaveValue('0.5')

  // Typed in full, it is found only after its figures have been entered.
  await app.tap('添加配方')
  const release = await hold(app, '/product/simpleList')
  await app.field('配料名称').fill('热熔胶')
  await app.field('单位用量').fill('0.7')
  release()
  // The name was typed without choosing an option, so the details are requested only after the
  // product list has been released. The index 1 below is this second request.
  await expect.poll(() => held.length).toBe(2)
  await held[1]?.continue()
  await expect(app.field('损耗率/%')).toHaveValue('3')
  await expect(app.field('单位用量')).toHaveValue('0.7')
})

test('a late product detail does not reach a line that has another product by then', async ({
  app,
}) => {
  await app.login()
  await app.open(`${PROCESS}/process-pgc`)
  const held: Route[] = []
  await app.page.route('**/product/detail*', (route) => held.push(route))
  await app.tap('添加面层')
  await app.at(`${PROCESS}/sub/orderItemsPgc`)
  await app.field('底材').fill('针织')
  await app.top.getByRole('option', { name: '针织底布' }).click()
  await expect.poll(() => held.length).toBe(1)
  // The line gets a free name while the details of the first product are still held back, which
  // makes the reply outdated before it arrives.
  await app.field('底材').fill('客供面料')
  await app.field('底材').blur()
  await expect(app.page.locator('.loading-overlay')).toBeHidden()
  await held[0]?.continue()
  await app.settled()
  await expect(app.field('底材')).toHaveValue('客供面料')
  // The unit shows whether the reply was applied: it would have come from the first product, so it
  // has to stay empty.
  await expect(app.field('单位')).toHaveValue('')
})

test('a late SKU does not reach a line that has another colour by then', async ({ app }) => {
  await app.login()
  await app.open(`${PROCESS}/process-pub`)
  const held: Route[] = []
  await app.page.route('**/product/getSku*', (route) => held.push(route))
  await addLine(app, '添加单项', async () => {
    await flipSwitches(app, '显示颜色')
    await app.suggest('底布/布种', '针织底布')
    await app.field('颜色').fill('米白')
    await app.top.getByRole('option', { name: '米白' }).first().click()
    await expect.poll(() => held.length).toBe(1)
    // The SKU asked for belongs to the first colour. Its reply is let through only after the field
    // has been changed and left.
    await app.field('颜色').fill('客供色')
    await app.field('颜色').blur()
    await held[0]?.continue()
    await app.settled()
  })
  // The save proves it in the data: the typed colour is kept and no SKU of the earlier one is
  // attached.
  expect(await save(app)).toMatchObject({ skuItems: [{ colorName: '客供色', skuId: '' }] })
})
