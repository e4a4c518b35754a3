/*
 * Runs the stock entry and stock out pages of the demo users zd, xb and bh, which have their own
 * page folders and line editors. The requests of zd and xb go to `/zdb`, those of bh to
 * `/grocery`. A test opens a new document, fills lines through `addLine`, saves, and compares the
 * body sent with the stock or the page shown afterwards. Settings and withheld rights are put in
 * place before the login. Documents under an approval flow share one route through submission and
 * approval.
 */
import { addLine } from './forms/documentSteps'
import { expect, test, type App, type DemoUser } from './support'
import { approveFully } from './support/approval'
import { choosePicture } from './support/devices'
import { lookIn } from './support/inspect'
import { chooseGoods, pickAxis, scanGoods } from './support/lines'
import { filterBy, rows } from './support/lists'
import { inStock } from './support/stock'

const PAGES = '/sub-stockenter/pages'
/**
 * Used both as a plain barcode and as the second part of the labels built below.
 */
const CUP = '6901234000001'

const look = lookIn('stock')

/**
 * `user` is the account and also the folder of its pages, so it has to be one that has such a
 * folder. Ends on the new, empty document.
 */
async function newDocument(app: App, user: DemoUser, page: 'stockEnter' | 'stockout') {
  await app.login(user)
  await app.open(`${PAGES}/${user}/${page}List`)
  await look(app, `${user}-${page}-list`)
  await app.tap(page === 'stockEnter' ? '新增入库单' : '新增出库单')
  await app.at(`${PAGES}/${user}/${page}`)
}

/**
 * Expects a filled document that is not saved yet, and ends on the list. `whileInApproval` runs
 * between submission and approval, the one moment when the locked state can be checked.
 */
async function submitAndApprove(app: App, name: string, whileInApproval: () => Promise<unknown>) {
  await app.tap('保存')
  await app.expectTitle(`${name}-待提交`)
  await app.confirm('提交审批', '/approvalFlow/start', '是否要进行提交审批该操作')
  await app.expectToast('提交审批成功！')
  // Here the submission goes without a separate save of the document. All requests so far are
  // searched, so a caller must not have saved an existing document again before.
  expect(app.requests.filter(({ path }) => path.endsWith('/operation'))).toEqual([])
  await whileInApproval()
  await approveFully(app, name)
  // The number is read before going back, because it is needed to find the row in the list.
  const number = await app.field(`${name}号`).inputValue()
  await app.back()
  await expect(rows(app, number)).toContainText('审批通过')
}

test('zd: an entry is booked, revised and booked again with its new quantity', async ({ app }) => {
  await newDocument(app, 'zd', 'stockEnter')
  const before = await inStock(app, 'zd')
  await app.top.getByRole('button', { name: '选择供应商' }).click()
  await app.at('/sub-customer/selSupplierList')
  // The name is taken from the server's records, and the id is kept to check that the revised
  // document still has its supplier.
  const [supplier] = await app.records<{ id: string; name: string }>('suppliers', 'zd')
  await app.tap(supplier!.name)
  await app.at(`${PAGES}/zd/stockEnter`)
  await addLine(app, '添加单项', async () => {
    await app.tap('选择商品')
    await app.at('/sub-product/pages/zd/productManage')
    await app.tap(/尼龙平纹带/)
    await app.at(`${PAGES}/zd/stockEnterOrderItems`)
    await app.field('单价').fill('0.8')
    await app.suggest('规格', '20mm')
    await app.suggest('颜色', '藏青')
    // Typed key by key, so the field also passes through the unfinished "120." and must not lose
    // the decimal point.
    await app.field('主单位：').pressSequentially('120.5')
    await look(app, 'zd-line')
  })
  await expect(app.text(/规格：20mm/)).toBeVisible()
  const added = await app.sends('/zdb/stockEnter/add', () => app.tap('保存'))
  // 120.5 × 0.8 = 96.4.
  expect(added).toMatchObject({ status: 1, customerType: '2', items: [{ totalPrice: 96.4 }] })
  expect(added).not.toHaveProperty('requestId')
  await app.expectTitle('入库单-已入库')
  expect(await inStock(app, 'zd')).toBe(before + 120.5)
  await look(app, 'zd-entry')
  // Without a style, and again after the save.
  const listed = { companyId: expect.anything(), pageNo: 1, pageSize: 20 }
  await expect.poll(() => app.sentTo('/zdb/stockEnter/list')).toEqual([listed, listed])

  await app.confirm('修改', '/zdb/stockEnter/revoke', '是否确定修改？')
  await app.expectTitle('入库单-修改中')
  // With the spec emptied, the SKU that depended on it goes too, while the price stays: 30 × 0.8 =
  // 24. Since the revoke took back the 120.5, the stock ends at 30 above the start and not at
  // 150.5.
  await addLine(app, 'ZD101/尼龙平纹带', async () => {
    await app.field('主单位：').fill('30')
    await app.field('规格').fill('')
  })
  const revised = await app.sends('/zdb/stockEnter/operation', () => app.tap('保存'))
  expect(revised).toMatchObject({
    customerId: supplier!.id,
    items: [{ totalPrice: 24, skuId: '', specId: '', specName: '' }],
  })
  expect(await inStock(app, 'zd')).toBe(before + 30)
})

/**
 * Two specs by two colours at 3 each make 4 cells and 12 pieces. The quantity typed once reaches
 * the cells through the apply button and its question. Confirming before a colour is chosen is
 * refused, which is checked on the way.
 */
async function addGrid(app: App) {
  await addLine(app, '添加单项', async () => {
    await chooseGoods(app, '万向轮拉杆箱')
    await app.tap('确定')
    await app.expectToast('请选择颜色')
    await pickAxis(app, '选择规格', '20寸', '24寸')
    await pickAxis(app, '选择颜色', '雾蓝', '银灰')
    await app.field('统一数量:').fill('3')
    await app.tap('应用到所有规格中')
    await app.answer('是否确定应用到所有规格中？')
    // The question has to be gone before the page is looked at, or it would cover the grid.
    await expect(app.page.getByRole('dialog')).toHaveCount(0)
    await look(app, 'xb-line')
  })
}

test('xb: a grid gives two lines and four rows; a zeroed line is refused', async ({ app }) => {
  await newDocument(app, 'xb', 'stockout')
  const before = await inStock(app, 'xb')
  await addGrid(app)
  await expect(app.text('总数量：12')).toBeVisible()
  const added = await app.sends('/zdb/stockOutflow/add', () => app.tap('保存'))
  expect(added).toMatchObject({ styleType: 3, specColorModel: 0 })
  // The page groups the cells by spec into 2 lines, but the request carries one item for each
  // cell, so 4.
  expect(added.items).toHaveLength(4)
  await app.expectTitle('出库单-已出库')
  await expect(rows(app)).toHaveCount(2)
  expect(await inStock(app, 'xb')).toBe(before - 12)
  await look(app, 'xb-out')

  await app.tap('修改')
  await app.answer('是否确定修改？')
  await app.tap('规格：20寸')
  await app.at(`${PAGES}/xb/stockoutOrderItems`)
  // A line set to 0 cannot be confirmed; it has to be deleted. That removes the two cells of 20寸
  // and leaves 2 × 3 = 6.
  await app.field('统一数量:').fill('0')
  await app.tap('确定')
  await app.expectToast('请输入数量')
  await app.tap('删除')
  await app.answer('是否确定删除单项？')
  await app.at(`${PAGES}/xb/stockout`)
  await expect(app.text('总数量：6')).toBeVisible()

  await app.back()
  await app.at(`${PAGES}/xb/stockoutList`)
  const query = await app.sends('/zdb/stockOutflow/list', () => filterBy(app, '来源', '手动单'))
  // The lists of this user carry `styleType` 3 in their query, unlike the zd list above.
  expect(query).toEqual({
    styleType: 3,
    companyId: expect.anything(),
    pageNo: 1,
    pageSize: 20,
    orderType: '-1',
  })
})

test('xb: in approval a stock out is locked, and its list follows the decision', async ({
  app,
}) => {
  await app.control('configure', { username: 'xb', config: { hasApprovalFlows: true } })
  await newDocument(app, 'xb', 'stockout')
  await addGrid(app)
  // The stock out hides its button for adding lines during approval, whereas the bh entry further
  // down still shows it.
  await submitAndApprove(app, '出库单', () => expect(app.text('添加单项')).toBeHidden())
})

test('bh: an entry starts from a barcode, and reads no labels', async ({ app }) => {
  await app.control('configure', { username: 'bh', config: { showListTotal: 1 } })
  await newDocument(app, 'bh', 'stockEnter')
  const before = await inStock(app, 'bh')
  // Scanning on the document itself opens the line editor with the product already filled in.
  await scanGoods(app, CUP)
  await app.at(`${PAGES}/bh/stockEnterOrderItems`)
  await expect(app.field('商品')).toHaveValue('B1001')
  const label = `B|${CUP}|12|P01`
  // On an entry the whole label is looked up as if it were a barcode. Its 12 is not taken over, so
  // the quantity is typed by hand below.
  expect(await scanGoods(app, label)).toMatchObject({ barCode: label })
  await app.field('数量').fill('12')
  await app.field('单价').fill('18.5')
  await look(app, 'bh-line')
  await app.tap('确定')
  await app.at(`${PAGES}/bh/stockEnter`)
  const added = await app.sends('/grocery/stockEnter/add', () => app.tap('保存'))
  // 12 × 18.5 = 222. Nothing was read from labels, so `cloth` is empty and `isBatchInput` is '0'.
  expect(added).toMatchObject({
    isBatchInput: '0',
    items: [{ count: 12, totalPrice: 222, cloth: [] }],
  })
  await app.expectTitle('入库单-已入库')
  expect(await inStock(app, 'bh')).toBe(before + 12)
  await look(app, 'bh-entry')
})

test('bh: labels add up on a stock out, batch by batch', async ({ app }) => {
  await app.control('configure', { username: 'bh', config: { stockNegative: 1 } })
  await newDocument(app, 'bh', 'stockout')
  // Reading labels into quantities needs the batch input switch, which belongs to the document and
  // so is set before the line is opened. It is saved as `isBatchInput` '1'.
  await app.tap('更多设置')
  await app.top.getByRole('switch', { name: '批量输入', exact: true }).click()
  await app.answer('更多功能')
  await addLine(app, '添加单项', async () => {
    // The third part of a label is the quantity and the fourth the batch. Three scans of 5 for P01
    // add up to 15 with three `cloth` entries, and the 8 for P02 starts a line of its own. Each
    // scan is awaited, so they do not overlap.
    for (let time = 0; time < 3; time++) await scanGoods(app, `B|${CUP}|5|P01`)
    await look(app, 'bh-labels')
    await scanGoods(app, `B|${CUP}|8|P02`)
    await app.expectToast('添加成功！')
  })
  const added = await app.sends('/grocery/stockOutflow/add', () => app.tap('保存'))
  expect(added).toMatchObject({
    isBatchInput: '1',
    items: [
      { batch: 'P01', count: 15, cloth: [{}, {}, {}] },
      { batch: 'P02', count: 8, cloth: [{}] },
    ],
  })
  await app.expectTitle('出库单-已出库')
})

test('bh: the next line of a stock out has the only spec of its product again', async ({ app }) => {
  await newDocument(app, 'bh', 'stockout')
  await addLine(app, '添加单项', async () => {
    await chooseGoods(app, '纯棉毛巾', '浅粉')
    await app.field('数量').fill('5')
    await app.tap('继续添加')
    // The next line starts with the spec filled in again because the product has just one, but the
    // colour has to be chosen anew.
    await expect(app.field('规格')).toHaveValue('中号')
    await app.suggest('颜色', '雾蓝')
    await app.field('数量').fill('3')
    // One more that is left as it came is not added.
    await app.tap('继续添加')
    await expect(app.field('数量')).toHaveValue('')
  })
  const added = await app.sends('/grocery/stockOutflow/add', () => app.tap('保存'))
  // Matches any string with at least one character, so both lines must have found a SKU. The array
  // match below also fixes the number of lines at two, which rules out the untouched third.
  const skuId = expect.stringMatching(/./)
  expect(added.items).toMatchObject([
    { colorName: '浅粉', skuId },
    { colorName: '雾蓝', skuId },
  ])
})

test('bh: a photographed list fills an empty entry, which goes through its flow', async ({
  app,
}) => {
  await app.control('configure', { username: 'bh', config: { hasApprovalFlows: true } })
  await newDocument(app, 'bh', 'stockEnter')
  // The first recognition is made to fail. The waiting message must still disappear, and the
  // second picture has to work without reopening the page.
  await app.control('fail-next', { path: '/ai/analyzeImg' })
  await choosePicture(app, () => app.tap('拍照识别'))
  await expect(app.page.getByText('识别中，请稍等')).toBeHidden()
  await choosePicture(app, () => app.tap('拍照识别'))
  await expect(rows(app)).toHaveCount(3)
  // Recognition is offered for an empty entry and goes away once there are lines.
  await expect(app.text('拍照识别')).toBeHidden()
  await look(app, 'bh-photo')
  await submitAndApprove(app, '入库单', () => expect(app.text('添加单项')).toBeVisible())
})

test('bh: the lists filter and total, and offer a new document only with the right', async ({
  app,
}) => {
  await app.control('configure', {
    username: 'bh',
    config: { showListTotal: 1, isBhTotalPieces: 1 },
  })
  await app.withhold('add')
  await app.login('bh')
  // `as const` keeps the entries as tuples of literal strings, so the four names get their own
  // types. The right to add is withheld before the login, and therefore neither list shows a
  // button for a new document.
  for (const [page, path, source, orderType] of [
    ['stockEnterList', '/grocery/stockEnter', '采购单', '13'],
    ['stockoutList', '/grocery/stockOutflow', '销售单', '1'],
  ] as const) {
    await app.open(`${PAGES}/bh/${page}`)
    await expect(rows(app).first()).toContainText('总数量：')
    const totals = await app.sends(`${path}/TotalCount`, () => filterBy(app, '来源', source))
    expect(totals).toEqual({ companyId: expect.anything(), pageNo: 1, pageSize: 20, orderType })
    // The total and the rows must come from the same filter, so the last list request is compared
    // with the whole body of the total request.
    expect(app.sentTo(`${path}/list`).at(-1)).toEqual(totals)
    await expect(app.text(/^总数量：[\d.]+\/\d+匹$/)).toBeVisible()
    await expect(app.text(/^新增/)).toBeHidden()
    await app.shot(`stock-bh-${page}-totals`)
  }
})

test('xb: a typed product is handed back in the unit that was chosen last', async ({ app }) => {
  await newDocument(app, 'xb', 'stockEnter')
  await addLine(app, '添加单项', async () => {
    await app.field('商品').fill('样品包')
    await app.field('商品').blur()
    await app.pick('单位', '个')
    await pickAxis(app, '选择规格', '20寸')
    await pickAxis(app, '选择颜色', '雾蓝')
    await app.field('雾蓝').fill('2')
    // The unit is changed after the 2 was typed. The amount is not converted, and the line comes
    // back as 2 of the new unit.
    await app.pick('单位', '箱')
  })
  await expect(app.text('数量：2箱')).toBeVisible()
})

test('xb: the colours leave with the last spec', async ({ app }) => {
  await newDocument(app, 'xb', 'stockEnter')
  await app.tap('添加单项')
  await app.field('商品').fill('样品包')
  await app.field('商品').blur()
  await pickAxis(app, '选择规格', '20寸')
  await pickAxis(app, '选择颜色', '雾蓝')
  await app.field('雾蓝').fill('2')
  // Picking the same spec again takes it off. With no spec left the grid has no cell for the
  // colour, so its quantity field goes, although the button for choosing colours remains.
  await pickAxis(app, '选择规格', '20寸')
  await expect(app.text('选择颜色')).toBeVisible()
  await expect(app.field('雾蓝')).toBeHidden()
})

test('bh: a barcode that is only visited leaves the goods chosen after it', async ({ app }) => {
  await newDocument(app, 'bh', 'stockEnter')
  await app.tap('添加单项')
  const barCode = app.field('条码')
  await barCode.fill(CUP)
  // Enter looks up the barcode once; that is the single request counted at the end.
  await app.sends('/grocery/productSku/detail', () => barCode.press('Enter'))
  await expect(app.field('商品')).toHaveValue('B1001')
  await app.suggest('商品', '纯棉毛巾')
  // Entering and leaving the field without a change must not look the old barcode up again, as
  // that would replace the towel by the cup. Settling first gives such a request time to show
  // before it is counted.
  await barCode.focus()
  await barCode.blur()
  await app.settled()
  await expect(app.field('商品')).toHaveValue('B2001')
  expect(app.sentTo('/grocery/productSku/detail')).toHaveLength(1)
})

test('bh: an entry loses the pieces of its former detail rows with their quantity', async ({
  app,
}) => {
  await newDocument(app, 'bh', 'stockEnter')
  // Flips the detail switch, so the first call turns it on for typing and the second turns it off
  // again before the save.
  const setDetail = async () => {
    await app.tap('更多设置')
    await app.top.getByRole('switch', { name: '数量明细', exact: true }).click()
    await app.answer('更多功能')
  }
  await setDetail()
  await addLine(app, '添加单项', async () => {
    await chooseGoods(app, '不锈钢保温杯', '墨绿', '500ml')
    await app.field('数量').fill('5')
    // Enter moves on to a second detail row, where the keyboard types 7. That gives 5 + 7 = 12 on
    // 2 pieces.
    await app.field('数量').press('Enter')
    await app.page.keyboard.type('7')
  })
  await setDetail()
  const saved = await app.sends('/grocery/stockEnter/add', () => app.tap('保存'))
  // With the switch off the rows themselves are not sent, but the 2 pieces counted from them still
  // are. They describe the 12, so once the quantity is retyped as 20 the pieces are emptied.
  expect(saved.items).toMatchObject([{ count: 12, pieces: 2, cloth: [] }])
  await app.tap('修改')
  await app.answer('是否确定修改？')
  await addLine(app, /不锈钢保温杯/, () => app.field('数量').fill('20'))
  const corrected = await app.sends('/grocery/stockEnter/operation', () => app.tap('保存'))
  expect(corrected.items).toMatchObject([{ count: 20, pieces: '' }])
})

test('bh: another spec takes the place of the SKU', async ({ app }) => {
  await newDocument(app, 'bh', 'stockEnter')
  await addLine(app, '添加单项', async () => {
    await chooseGoods(app, '不锈钢保温杯', '墨绿', '500ml')
    await app.field('单价').fill('18.5')
    await app.suggest('规格', '2kg')
    await app.field('数量').fill('2')
  })
  const added = await app.sends('/grocery/stockEnter/add', () => app.tap('保存'))
  // The SKU belonged to the 500ml spec and is cleared when 2kg is chosen, while the price typed
  // before the change is kept.
  expect(added.items).toMatchObject([{ specName: '2kg', skuId: '', unitPrice: '18.5' }])
})

test("bh: a purchase order's entry has fixed goods, whose editor can still scan", async ({
  app,
}) => {
  await app.login('bh')
  const orders = await app.records<{ id: string; hasInStock: number }>('purchaseOrders', 'bh')
  // An order without an entry is needed, since the test makes the entry itself by converting the
  // order.
  const order = orders.find(({ hasInStock }) => !hasInStock)
  await app.open('/sub-purchase/pages/bhindex', { id: order!.id })
  await app.more('转入库')
  await app.answer('您是否要转入库？')
  await app.answer('是否前往查看入库单？')
  await app.at(`${PAGES}/bh/stockEnter`)
  await expect(app.field('采购单')).toHaveValue(/^CG/)
  await app.tap('修改')
  await app.answer('是否确定修改？')
  await app.expectTitle('入库单-修改中')
  await expect(app.text('添加单项')).toBeHidden()
  // The line can be opened even though no lines can be added. Inside, the button for choosing
  // goods is gone but scanning is still offered.
  await rows(app).getByRole('heading').first().click()
  await app.at(`${PAGES}/bh/stockEnterOrderItems`)
  await expect(app.text('选择商品')).toBeHidden()
  await expect(app.text('扫码')).toBeVisible()
  await look(app, 'bh-fixed-line')
})
