/*
 * Drives purchase orders through the editor pages of several demo users, from choosing a supplier
 * to saving, approving, voiding or moving goods into stock. The tests add lines through addLine
 * and compare the body sent on saving with figures worked out from what was typed. newOrder leads
 * to an order with a supplier, and save sends it and waits for the new title, so later steps start
 * from a settled page. Steps within a test build on each other, as a copy needs the order saved
 * before it.
 */
import type { PurchaseItem, PurchaseOrder } from '@/api/types/purchase'
import { addLine, chooseParty, fillGoods, fillLine } from './forms/documentSteps'
import { recordsOf } from './forms/form'
import { expect, test, type App, type DemoUser } from './support'
import { approveFully } from './support/approval'
import { choosePicture } from './support/devices'
import { lookIn } from './support/inspect'
import {
  chooseGoods,
  flipSwitches,
  lineCards,
  lineTotals,
  pickAxis,
  rollValues,
  scanGoods,
  typeRolls,
} from './support/lines'
import { rows } from './support/lists'

const PAGES = '/sub-purchase/pages'
const CUP = '6901234000001'
const CUP_BOX = '6901234000002'

test.use({ viewport: { width: 360, height: 780 } })

const look = lookIn('purchase')

/**
 * A setting the page reads on opening has to be made before this call, since login and opening
 * happen in one go. The xb grid test configures between the two and so takes the steps itself.
 */
async function newOrder(app: App, user: DemoUser, page: string) {
  await app.login(user)
  await app.open(`${PAGES}/${page}`)
  await chooseParty(app, '供应商', user)
}

/**
 * The group is the path prefix of the request: empty for textile and approval, '/zdb' for zd and
 * xb, '/grocery' for bh. Where approval comes first, the title must be passed, as the order then
 * ends as 采购单-待提交. The returned body is the one sent, so typed numbers may still be strings in it.
 */
async function save(app: App, group = '', title = '采购单-已保存') {
  const body = await app.confirm('保存', `${group}/purchaseOrder/insertOrUpdate`)
  await app.expectTitle(title)
  await app.settled()
  return body as PurchaseOrder<PurchaseItem>
}

test('an order is saved, booked into stock, repriced, voided and copied', async ({ app }) => {
  await app.login()
  const [supplier] = await recordsOf(app, 'textile', 'suppliers')
  // The name holds spaces and the characters &, # and %, which would cut or garble a query string
  // if they went in unescaped. The id comes from the supplier records, so the saved supplierId can
  // be checked against it.
  await app.open(`${PAGES}/index`, { cid: supplier?.id ?? '', cname: 'A&B #1 100%' })
  await expect(app.field('供应商')).toHaveValue('A&B #1 100%')
  await app.tap('保存')
  await app.expectToast('请填写单项数据！')

  let stock = ''
  await addLine(app, '选择商品', async () => {
    await flipSwitches(app, '入库数量', '缸号', '可用库存', '统+/-')
    await chooseGoods(app, '全棉府绸', '藏青')
    await expect(app.field('单价')).toHaveValue('12.5')
    await expect(app.field('可用库存')).toHaveValue(/米/)
    stock = await app.field('可用库存').inputValue()
    await app.tap('确定')
    await app.expectToast('请输入销售数量')
    await app.field('缸号').fill('G7')
    // The -3 leaves no roll behind: 50 + 48 gives the 98 metres and two pieces checked below. The
    // first roll's stock figure is then set to 49, apart from its count of 50.
    await typeRolls(app, 50, -3, 48)
    await app.top.getByLabel('入库', { exact: true }).first().fill('49')
    await expect(lineTotals(app)).toContainText('数量：98米')
    await look(app, 'textile-line')
  })
  await look(app, 'textile-new')

  const [, warehouse] = await app.records<{ name: string }>('warehouses')
  await app.pick('仓库', warehouse!.name)
  await addLine(app, /全棉府绸/, async () => {
    await expect(app.field('可用库存')).toHaveValue(/米/)
    await expect(app.field('可用库存')).not.toHaveValue(stock)
  })
  const body = await save(app)
  // 98 metres at 12.5 make 1225. The 49 typed for stock changes neither total nor price; it shows
  // up later as 49 + 48 = 97 metres on the stock entry.
  expect(body).toMatchObject({ supplierId: supplier?.id, takeTotal: 98, payablePrice: 1225 })
  expect(body).toMatchObject({ status: 1, isInStock: 0, isEditPriceOnly: '0', takePieces: 2 })
  expect(body.items?.[0]?.cloth).toMatchObject([
    { count: '50', enterCount: '49', vat: 'G7' },
    { count: '48', enterCount: '48', vat: 'G7' },
  ])

  await app.more('转入库')
  await app.sends('/purchaseOrder/inStock', () => app.answer('您是否要转入库？'))
  await app.answer('是否前往查看入库单？')
  await app.at('/sub-stockenter/pages/stockEnter')
  await expect(lineCards(app)).toContainText('97米')
  await app.back()
  await app.at(`${PAGES}/index`)
  await expect(app.top.getByRole('dialog')).toBeHidden()

  await app.more('临时修改')
  await expect(app.text('更多')).toBeHidden()
  await expect(app.top.getByRole('button', { name: '选择供应商' })).toBeVisible()
  await lineCards(app).locator('h3').click()
  await app.at(`${PAGES}/orderItems`)
  // The details are locked during a temporary edit, so the new price meets the same 98 metres: 98
  // × 10 = 980.
  await expect(app.field('明细')).toBeDisabled()
  await app.field('单价').fill('10')
  await app.tap('确定')
  await app.at(`${PAGES}/index`)
  const update = await app.confirm('保存', '/purchaseOrder/update', '您确定确认保存吗')
  expect(update).toMatchObject({ isEditPriceOnly: '1', status: 1, payablePrice: 980 })
  expect(update).not.toHaveProperty('requestId')
  await expect(app.text('修改')).toBeVisible()
  await look(app, 'textile-saved')

  await app.more('作废')
  await app.answer('是否确定作废？作废后不可恢复')
  await app.expectTitle('采购单-已作废')
  await app.more('复制新增')
  const copy = await save(app)
  // The copy must drop the ids of the order and its line, or saving it would point back to the
  // voided order. The price-only mark must also return from '1' to '0'.
  expect([copy.id, copy.items?.[0]?.id, copy.isEditPriceOnly]).toEqual([undefined, undefined, '0'])
})

test('both figures of the rolls are adjusted, converted and joined', async ({ app }) => {
  await newOrder(app, 'textile', 'index')
  await addLine(app, '选择商品', async () => {
    await flipSwitches(app, '入库数量', '统+/-', '单位转换', '下单数量', '下单匹数')
    await flipSwitches(app, '供应商编号', '供应商颜色编号')
    await chooseGoods(app, '全棉府绸', '藏青')
    await app.field('供应商编号').fill('S-1')
    await app.field('供应商颜色编号').fill('C-8')
    // Another colour makes the supplier's colour number stale, so C-8 is cleared once the field is
    // left; fill alone doesn't leave it. The supplier's product number S-1 stays and reaches the
    // saved body.
    await app.field('颜色').fill('新调色')
    await app.field('颜色').blur()
    await expect(app.field('供应商颜色编号')).toHaveValue('')
    await app.field('供应商颜色编号').fill('C-9')
    await app.field('下单数量').fill('150')
    await app.field('下单匹数').fill('3')
    await typeRolls(app, 50, 50, 48)

    await app.tap('统+/-')
    // The adjustment raises the stock figures to 52, 52 and 50 and leaves the rolls' own counts at
    // 50, 50 and 48.
    await app.field('数量：').fill('2')
    await app.answer('统+/-')
    const entered = app.top.getByLabel('入库', { exact: true })
    await expect(entered.first()).toHaveValue('52')
    expect(await rollValues(app)).toEqual(['50', '50', '48'])

    await app.tap('单位转换')
    await app.settled()
    // Both figures are multiplied by 1.0936 and rounded to two places: a count of 50 gives 54.68,
    // 48 gives 52.49, and the entered 52 gives 56.87.
    await app.tap('米转码1.0936')
    await app.answer('单位转换')
    await expect(app.field('单位')).toHaveValue('码')
    await expect(entered.first()).toHaveValue('56.87')

    // Batch input joins equal rolls into one row with a number of pieces, so the two rolls of
    // 54.68 share a row.
    await flipSwitches(app, '批量输入')
    expect(await rollValues(app)).toEqual(['54.68', '52.49'])
    await expect(app.top.getByLabel('条数').first()).toHaveValue('2')
    await look(app, 'textile-tools')
  })
  // Saving splits the joined row into single rolls again. Their sum is 54.68 + 54.68 + 52.49 =
  // 161.85, and the last roll's stock figure is (48 + 2) × 1.0936 = 54.68.
  const { items, isBatchInput } = await save(app)
  expect(isBatchInput).toBe(1)
  expect(items).toMatchObject([
    {
      takeCount: 161.85,
      takePieces: 3,
      placeCount: '150',
      placePieces: '3',
      supplierProductNumber: 'S-1',
      supplierColorNumber: 'C-9',
      cloth: [
        { count: 54.68, enterCount: 56.87 },
        { count: 54.68, enterCount: 56.87 },
        { count: 52.49, enterCount: 54.68 },
      ],
    },
  ])
})

test('the line editor shows whether its order goes into stock at once', async ({ app }) => {
  await newOrder(app, 'textile', 'index')
  await flipSwitches(app, '立即入库')
  await addLine(app, '选择商品', async () => {
    await fillLine(app, 'textile')
    await app.tap('更多功能')
    // The switch was turned on in the order and must arrive that way in the line editor. Turning
    // it off here has to travel back, so the order is saved with isInStock 0.
    await expect(app.top.getByRole('switch', { name: '立即入库' })).toBeChecked()
    await app.top.getByRole('switch', { name: '立即入库' }).click()
    await app.tap('确定')
    await expect(app.top.getByRole('dialog')).toBeHidden()
  })
  expect(await save(app)).toMatchObject({ isInStock: 0 })
  // It is the order's own, not a setting of the phone.
  expect(await app.page.evaluate(() => 'cgd_orderItems_ljrk' in localStorage)).toBe(false)
})

test('without rolls, with freight and a payment; a failed submission is not saved twice', async ({
  app,
}) => {
  await newOrder(app, 'approval', 'index')
  await flipSwitches(app, '运费', '不填细码', '立即入库')
  await addLine(app, '选择商品', async () => {
    await fillGoods(app, 'textile')
    // With 不填细码 on, quantity and pieces are typed directly, and the line is saved with an empty
    // cloth list.
    await app.field('数量').fill('100')
    await app.field('匹数').fill('2')
  })
  await app.tap('更多功能')
  await look(app, 'textile-switches')
  await app.tap('确定')
  await app.field('运费金额').fill('20')
  await app.tap('保存')
  await app.expectToast('请选择物流或清空运费')
  await app.suggest('物流', '顺达物流')
  await app.tap('新增付款')
  await app.field('实付金额').fill('200')
  await app.tap('确定')
  await expect(app.top.getByRole('dialog')).toBeHidden()
  await look(app, 'textile-money')
  expect(await save(app, '', '采购单-待提交')).toMatchObject({
    status: 2,
    isNoCloth: 1,
    isInStock: 1,
    items: [{ takeCount: '100', takePieces: '2', totalPrice: 1235, cloth: [] }],
    payables: [{ payAmount: '200', accountCode: 9003 }],
    supplierOtherOrder: { payablePrice: '20', payPrice: 0 },
  })

  await app.more('作废')
  await app.answer('是否确定作废？作废后不可恢复')
  await app.more('复制新增')
  // The failure hits the start of the approval, when the copy has already been saved. Answering
  // the question again must start the flow without another save. toMatchObject also compares array
  // lengths, so the check below allows exactly two saves: the first order's and the copy's.
  await app.control('fail-next', { path: '/approvalFlow/start' })
  await app.confirm('提交审批', '/approvalFlow/start', '您确定确认提交审批吗？')
  await app.settled()
  await app.answer('您确定确认提交审批吗？')
  await app.expectTitle('采购单-审批中')
  expect(app.sentTo('/purchaseOrder/insertOrUpdate')).toMatchObject([{}, { isStart: true }])

  await app.tap('撤销审批')
  await app.answer('是否要进行撤销审批该操作')
  await app.expectTitle('采购单-待提交')
})

test('a line from a pre-purchase keeps its quantity until its first roll is typed', async ({
  app,
}) => {
  await app.login()
  await app.open(`${PAGES}/index`)
  await app.field('关联订货单').click()
  await app.at('/sub-order/pages-purchase/prePurchaseList')
  await rows(app, '弹力斜纹').first().click()
  await app.at(`${PAGES}/index`)
  await addLine(app, /黑色/, () => app.field('单价').fill('15'))
  // One typed roll is enough to replace this line's quantity with the sum of its rolls, here 50.
  // The line above got a new price and no roll, so it keeps its quantity: 400 × 15 = 6000.
  await addLine(app, /墨绿/, () => typeRolls(app, 50))
  expect((await save(app)).items).toMatchObject([
    { takeCount: 400, totalPrice: 6000, cloth: [] },
    { takeCount: 50, cloth: [{ count: '50' }] },
  ])
})

test('zd: a line books its unit pair, and the order is reopened and deleted', async ({ app }) => {
  await newOrder(app, 'zd', 'zdindex')
  await addLine(app, '选择商品', async () => {
    await flipSwitches(app, '可用库存', '供应商编号')
    await chooseGoods(app, '尼龙平纹带', '藏青', '20mm')
    // Filling the quantity next takes the focus away from the price with nothing typed there,
    // after which the price has to read 0.
    await app.field('单价').focus()
    await app.field('数量').fill('300')
    await expect(app.field('单价')).toHaveValue('0')
    await app.field('单价').fill('0.85')
    await expect(app.field('主单位：')).toHaveValue('300')
    await expect(app.field('可用库存')).toHaveValue(/米/)
    await look(app, 'zd-line')
  })
  expect((await save(app, '/zdb')).items).toMatchObject([
    { takeCount: '300', totalPrice: '255.00', cloth: { num: '300' } },
  ])
  await look(app, 'zd-saved')
  await app.tap('修改')
  await app.answer('是否确定修改？')
  await app.expectTitle('采购单-修改中')
  await app.tap('删除')
  await app.answer('是否确定删除？删除后不可恢复')
  await app.expectToast('删除成功！')
})

test('xb: a grid is saved cell by cell, submitted and approved', async ({ app }) => {
  await app.login('xb')
  await app.control('configure', { username: 'xb', config: { hasApprovalFlows: true } })
  await app.open(`${PAGES}/xbindex`)
  await chooseParty(app, '供应商', 'xb')
  await addLine(app, '选择商品', async () => {
    await chooseGoods(app, '万向轮拉杆箱')
    await app.field('单价').fill('90')
    await pickAxis(app, '选择规格', '20寸')
    await pickAxis(app, '选择颜色', '雾蓝', '银灰')
    await app.field('雾蓝').fill('5')
    await app.field('银灰').fill('7')
    await look(app, 'xb-line')
  })
  const { items } = await save(app, '/zdb', '采购单-待提交')
  // One line becomes an item for each filled cell: 5 × 90 = 450 and 7 × 90 = 630. Sorting keeps
  // the check independent of the order of the cells.
  expect(items?.map(({ totalPrice }) => totalPrice).toSorted()).toEqual([450, 630])
  await expect(lineCards(app)).toContainText(['数量：12个'])
  await look(app, 'xb-saved')

  await app.confirm('提交审批', '/approvalFlow/start', '是否要进行提交审批该操作')
  await approveFully(app, '采购单', '同意采购')
})

test('xb without a grid: the unit of a typed product is picked or typed', async ({ app }) => {
  await app.control('configure', { username: 'xb', config: { specColorModel: -1 } })
  await newOrder(app, 'xb', 'xbindex')
  await addLine(app, '选择商品', async () => {
    await app.field('商品').fill('帆布包 A&B')
    // The keys go in one at a time, so a half-typed '2.' must survive on the way to 2.5; fill
    // would set the value in one step.
    await app.field('数量').pressSequentially('2.5')
    await app.field('单价').fill('1.25')
    await app.pick('选择单位', '个')
    await expect(app.field('单位')).toHaveValue('个')
    await look(app, 'xb-typed')
    // The typed unit replaces the picked 个. The total 2.5 × 1.25 = 3.125 is rounded up to 3.13.
    await app.field('单位').fill('提')
  })
  expect(await save(app, '/zdb')).toMatchObject({
    specColorModel: -1,
    items: [{ productName: '帆布包 A&B', unitName: '提', totalPrice: 3.13, cloth: { num: '2.5' } }],
  })
  await app.tap('打印/分享')
  await expect(app.top.getByRole('img', { name: '票据预览' })).toBeVisible()
  expect(app.sentTo('/template/list')).toMatchObject([{ type: 14 }])
})

test('bh: scanned goods come at their purchase price, and a label brings no count', async ({
  app,
}) => {
  await newOrder(app, 'bh', 'bhindex')
  await scanGoods(app, CUP)
  await expect(app.field('单位')).toHaveValue('个')
  await expect(app.field('单价')).toHaveValue('18')
  await app.field('单价').fill('2.5')
  await app.field('数量').fill('3')
  await look(app, 'bh-line')
  await app.tap('继续添加')

  // The label carries 12 and L01 after the barcode. The code finds the goods and their unit 箱,
  // while batch and quantity must stay blank until someone types them.
  await scanGoods(app, `B|${CUP_BOX}|12|L01`)
  await expect(app.field('单位')).toHaveValue('箱')
  await expect(app.field('批号')).toHaveValue('')
  await expect(app.field('数量')).toHaveValue('')
  await app.field('数量').fill('1')
  await app.tap('确定')
  await app.at(`${PAGES}/bhindex`)
  // Goods without colour or spec have one SKU, which the next line takes over with its price.
  await addLine(app, '选择商品', async () => {
    await chooseGoods(app, '原木抽纸')
    await expect(app.field('单价')).toHaveValue('1.6')
    await app.field('单价').fill('1.5')
    await app.field('数量').fill('2')
    await app.tap('继续添加')
    await expect(app.field('单价')).toHaveValue('1.6')
    await app.field('数量').fill('5')
  })
  const body = await save(app, '/grocery')
  expect(body).toMatchObject({ styleType: 4, isBatchInput: '0' })
  // Items keep the order of entry: the cup at 3 × 2.5 = 7.50, the box, then two lines of 原木抽纸. The
  // empty objects hold the places of unchecked items, since the lengths must match.
  expect(body.items).toMatchObject([
    { barCode: CUP, takeCount: 3, totalPrice: '7.50' },
    {},
    { unitPrice: 1.5 },
    {},
  ])
  expect(body.items?.[3]?.skuId).toBe(body.items?.[2]?.skuId)
  await look(app, 'bh-saved')

  await app.more('转入库')
  await app.answer('您是否要转入库？')
  await app.answer('是否前往查看入库单？')
  await app.at('/sub-stockenter/pages/bh/stockEnter')
  // An array given to toContainText may match a subset of the elements in order, so two texts are
  // enough for the four lines.
  await expect(lineCards(app)).toContainText(['3个', '1箱'])
  await app.back()
  await app.at(`${PAGES}/bhindex`)

  await app.more('作废')
  await app.answer('是否确定作废？作废后不可恢复')
  await app.more('复制新增')
  await expect(app.field('门店')).toHaveValue('')
})

test('bh: a photographed list fills the order, and its lines take more rows', async ({ app }) => {
  await newOrder(app, 'bh', 'bhindex')
  await flipSwitches(app, '数量明细')
  await app.tap('拍照识别')
  await choosePicture(app, () => app.choose('识别整单（替换现有商品）'))
  await expect(lineCards(app)).toHaveCount(3)
  await expect(lineCards(app).locator('.text-danger')).toHaveText(['竹纤维洗碗巾', '袋'])
  await addLine(app, /竹纤维洗碗巾/, async () => {
    const counts = app.top.getByLabel('数量', { exact: true })
    await counts.first().fill('20')
    // Enter must open the next row and move the focus there, because the 5 goes to the keyboard
    // and not to a named field. The rows then add up to 25.
    await counts.first().press('Enter')
    await app.page.keyboard.type('5')
    await expect(lineTotals(app)).toContainText('数量：25袋')
    await look(app, 'bh-rows')
  })
  const typed = (await save(app, '/grocery')).items?.[2]
  expect(typed).toMatchObject({ takeCount: 25, cloth: [{ count: '20' }, { count: '5' }] })
})
