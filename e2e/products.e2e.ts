/*
 * Checks the product pages of several kinds of user, along with colour cards and quotations, by
 * filling in forms and reading the bodies they send. The helpers carry the common path: open a
 * product, pick tags on a separate page, edit one SKU on its own page, then save. SKU edits reach
 * the server only with the save of the whole product, so most tests look for them in that body. A
 * first save adds the record; a later one on the same page must update it.
 */
import type { Route } from '@playwright/test'
import type { ProductBody } from '@/api/types/product'
import { expect, test, type App } from './support'
import { choosePicture, typeScan } from './support/devices'

const PAGES = '/sub-product/pages'

/**
 * Returns the body that was sent, not the answer. Waiting for the toast and for the page to settle
 * lets a second save start from the stored record with its new ids.
 */
async function save(app: App, path: string) {
  const body = await app.sends(path, () => app.tap('保存'))
  await app.expectToast('操作成功')
  await app.settled()
  return body as ProductBody
}

/**
 * count is the number the confirm button shows. It differs from the number of taps when one tag
 * cancels another: 无, 中号, 大号 are three taps but count as 2.
 */
async function pickTags(app: App, row: string, page: string, tags: string[], count = tags.length) {
  await app.field(row).click()
  await app.at(`${PAGES}/${page}`)
  for (const tag of tags) await app.tap(tag)
  await app.tap(`确定（${count}）`)
  await expect(app.top).toHaveAttribute('data-path', /productDetail$/)
}

async function openProduct(app: App, folder: string, caption: string) {
  await app.open(`${PAGES}${folder}/productManage`)
  await app.tap(caption)
  await app.at(`${PAGES}${folder}/productDetail`)
}

/**
 * The edit waits until the SKU page has settled, and its 保存 only leads back to the product;
 * nothing is stored until the product itself is saved.
 */
async function editSku(app: App, text: string | RegExp, edit: () => Promise<unknown>) {
  await app.tap(text)
  await app.expectTitle('商品项')
  await app.settled()
  await edit()
  await app.tap('保存')
  await app.expectTitle('详情')
}

test('a textile product is added with colours and tiers, updated and deleted', async ({ app }) => {
  await app.login()
  await app.open(`${PAGES}/productManage`)
  await app.tap('新增')
  await app.at(`${PAGES}/productDetail`)
  await app.tap('保存')
  await app.expectToast('请输入必填项')

  await app.top.getByPlaceholder('请输入商品编号').fill('T900')
  await app.pick('分类', '棉布', '针织')
  await app.field('多单位').click()
  await app.pick('剪版单位', '码')
  await app.field('剪版折合库存数量').fill('0.9144')
  await app.shot('product-new')
  await pickTags(app, '颜色', 'colorManage', ['藏青', '米白'])
  await editSku(app, '颜色：藏青', async () => {
    await app.field('单价').fill('12')
    await app.field('添加大货价').click()
    await app.field('起售').fill('500')
    await app.field('单价').fill('9.5')
    await app.shot('sku-textile')
  })
  await expect(app.text('9.5~12')).toBeVisible()
  await app.tap('色号：')
  await app.page.getByRole('textbox', { name: '请输入色号' }).fill('8#')
  await app.answer('请输入色号')
  await choosePicture(app, () => app.field('添加色卡图片').click())

  const added = await save(app, '/product/add')
  // Tiers are sent with the larger quantity first, and the plain price of 12 becomes the tier that
  // starts at 0. The typed cut ratio arrives as a number, while the untouched bigRatio is the
  // string 1.
  expect(added).toMatchObject({
    number: 'T900',
    cateFullName: '梭织/天然纤维/棉布，针织',
    cutRatio: 0.9144,
    bigRatio: '1',
    colorCartImages: [expect.any(String)],
    productQuotationInfoList: [{ roleId: '0', productId: '', minPrice: 0, maxPrice: 0 }],
    skus: [
      { bulkPrices: [{ startNum: '500' }, { startNum: '0', unitPrice: '12' }] },
      { colorName: '米白', colorNo: '8#' },
    ],
  })
  // The new id is taken from the request that reads the product back after it was added. The
  // update, print and delete below must all use it.
  const [{ id }] = app.sentTo('/product/detail') as [{ id: string }]
  await app.tap('商品项')
  await app.page.waitForTimeout(process.env.SHOTS ? 600 : 0)
  await app.shot('product-skus')
  const updated = await save(app, '/product/update')
  expect(updated).toMatchObject({ id, cutRatio: 0.9144, skus: [{ id: expect.any(String) }, {}] })

  const printed = await app.sends('/cloudPrint/getTemplateHtml', () => app.tap('打印'))
  expect(printed).toMatchObject({ orderId: id, orderType: 52, styleType: 52 })
  await app.back()
  await app.at(`${PAGES}/productDetail`)

  await app.back()
  await app.tap('T900')
  // Deleting goes through a general operation that takes a list of ids, with status 0 as the mark
  // of removal.
  const removal = await app.confirm('删除', '/product/oper', '是否删除这个商品')
  expect(removal).toEqual({ ids: [id], status: 0 })
  await app.at(`${PAGES}/productManage`)
  await expect(app.text('T900')).toHaveCount(0)
})

test('a salesperson sees no purchase price, and can neither rename nor delete a product', async ({
  app,
}) => {
  await app.login('sales')
  await openProduct(app, '', 'M1001/全棉府绸')
  await expect(app.field('名称')).not.toBeEditable()
  // Waiting for a price that is visible comes first: a count of 0 would also be met by a page that
  // has not loaded yet.
  await expect(app.text('大货价：')).toBeVisible()
  await expect(app.text('采购价：')).toHaveCount(0)
  // The pattern takes in both buttons, so a list with 保存 alone proves that 删除 is absent. The
  // locator is evaluated anew on each use and therefore serves the colour card page too.
  const buttons = app.top.getByRole('button', { name: /^(保存|删除)$/ })
  await expect(buttons).toHaveText(['保存'])

  await app.open(`${PAGES}/colorCardDetail`)
  await expect(app.field('色卡名称')).not.toBeEditable()
  await expect(buttons).toHaveText(['保存'])
})

for (const [user, folder, base, caption] of [
  ['textile', '', '/product', 'M1001/全棉府绸'],
  ['zd', '/zd', '/zdb/product', 'ZD101/尼龙平纹带'],
  ['bh', '/bh', '/grocery/bhProduct', 'B1001/不锈钢保温杯'],
] as const) {
  test(`${user}: no save before the record, and a removed SKU picture is gone`, async ({ app }) => {
    await app.login(user)
    // Has to be set before the product is opened, so that the first read of the record fails and
    // only the retry brings it in.
    await app.control('fail-next', { path: `${base}/detail` })
    await openProduct(app, folder, caption)
    await expect(app.text('保存')).toHaveCount(0)
    await app.tap(/重试|重新加载/)

    const removePicture = () => app.field('删除图片').click()
    await editSku(app, /米白$|黑色$/, removePicture)
    await app.shot(`product-${user}`)
    await editSku(app, /藏青$|墨绿$/, async () => {
      await app.shot(`sku-${user}-stored`)
      await removePicture()
      await app.control('fail-next', { path: '/attach/upload' })
      await choosePicture(app, () => app.field('添加图片').click())
    })
    const { skus = [] } = await save(app, `${base}/update`)
    // Only the SKU whose picture was removed for good may be without one. The other lost its
    // picture too, but a new one was chosen, and despite the failed upload the body must hold a
    // picture for it.
    expect(skus.filter((sku) => !sku.picture)).toMatchObject([
      { colorName: expect.stringMatching(/米白|黑色/), attachId: '' },
    ])
  })
}

test('an xb product has a SKU for each pair, and its second save is an update', async ({ app }) => {
  await app.login('xb')
  await app.open(`${PAGES}/xb/productDetail`)
  await app.top.getByPlaceholder('请输入商品编号').fill('X900')
  await pickTags(app, '颜色', 'colorManage', ['黑色'])
  await pickTags(app, '规格', 'specManage', ['20寸', '24寸'])
  await editSku(app, /^规格：24寸/, async () => {
    await app.field('库存预警下限').fill('5')
    await app.pick('仓库', '门市仓')
    await app.shot('sku-xb')
  })
  await app.shot('product-xb')
  const { skus } = await save(app, '/zdb/product/add')
  // One colour and two specs make 1 × 2 = 2 SKUs, and the values entered for 24寸 must not spill
  // over to 20寸.
  expect(skus).toMatchObject([
    { specName: '20寸' },
    { specName: '24寸', stockLowerWarn: '5', warehouseName: '门市仓' },
  ])

  // Until the saved record is back, nothing can be edited that it would replace.
  const reloading = new Promise<Route>((held) => app.page.route('**/zdb/product/detail?*', held))
  // Sent without the save helper, because the checks below belong between the request and the
  // success toast.
  const again = await app.sends('/zdb/product/update', () => app.tap('保存'))
  expect((again as ProductBody).skus).toMatchObject([
    {},
    { id: expect.any(String), stockLowerWarn: '5' },
  ])
  const reload = await reloading
  // Playwright keeps trying until the field can take a click, so a rejection after one second
  // shows that the form is blocked while the reload is held.
  await expect(app.field('名称').click({ timeout: 1000 })).rejects.toThrow()
  await reload.continue()
  await app.expectToast('操作成功')
})

test('a zd SKU gets its prices, which the product shows and saves', async ({ app }) => {
  await app.login('zd')
  await openProduct(app, '/zd', 'ZD101/尼龙平纹带')
  await editSku(app, /^规格：25mm.*黑色$/, async () => {
    await app.field('采购价').fill('0.75')
    await app.field('零售价').fill('1.6')
    await app.field('批发价').fill('1.2')
  })
  await expect(app.text('1.6')).toBeVisible()
  const { skus } = await save(app, '/zdb/product/update')
  const prices = { enterUnitPrice: '0.75', retailPrice: '1.6', wholesalePrice: '1.2' }
  expect(skus).toContainEqual(
    expect.objectContaining({ specName: '25mm', colorName: '黑色', ...prices }),
  )
})

test('a bh product gets a price in a group that is added from its SKU', async ({ app }) => {
  await app.login('bh')
  await app.open(`${PAGES}/bh/productDetail`)
  await app.field('编号').fill('B900')
  await app.tap('多规格')
  await pickTags(app, '规格', 'specManage', ['无', '中号', '大号'], 2)
  // Adds a row for another unit and leaves it empty, which must stop the save until 箱 is picked.
  await app.field('添加其他单位').click()
  await app.tap('保存')
  await app.expectToast('其他单位不能为空！请删除空的其他单位')
  await app.pick('其他单位', '箱')
  await app.shot('product-bh-new')

  await editSku(app, '大号', async () => {
    await app.field('单位转换值（箱）').fill('12')
    await app.field('扫码（箱）').click()
    await typeScan(app, '6900000000017')
    await app.field('一级代理（个）').fill('8')
    // Leaves the SKU page half filled. The conversion value, bar code and price entered so far
    // must still be there after the new group has been added.
    await app.tap('价格类型设置')
    await app.at(`${PAGES}/bh/groupManage`)
    await app.tap('新增')
    await app.field('名称').fill('团购')
    await app.sends('/customGroup/add', () => app.tap(/^确[定认]$/))
    await app.back()
    await app.field('团购（箱）').fill('88')
    await app.shot('sku-bh-prices')
  })

  const { skus = [] } = await save(app, '/grocery/bhProduct/add')
  // Gives one string for each unit of each SKU, with the prices in the order of the groups. For
  // 大号, 个 reads 8,0,0 and 箱 reads 0,0,88, the last place being the new 团购 group.
  const prices = skus.map(({ barCodes = [] }) =>
    barCodes.map((row) => row.otherPriceList?.map(({ unitPrice }) => unitPrice).join()),
  )
  expect(prices).toEqual([
    ['0,0,0', '0,0,0'],
    ['8,0,0', '0,0,88'],
  ])
  expect(skus[1]?.barCodes?.[1]).toMatchObject({ conversionValue: '12', barCode: '6900000000017' })
  const updated = await save(app, '/grocery/bhProduct/update')
  expect(updated.skus?.[1]?.barCodes?.[1]?.otherPriceList?.[2]?.unitPrice).toBe('88')

  await app.tap('多规格')
  await app.answer(/价格和条码将被清空/, '取消')
  await expect(app.text('大号').first()).toBeVisible()
})

test('a scanned article fills a new bh product; units and parameters are added', async ({
  app,
}) => {
  await app.login('bh')
  await app.open(`${PAGES}/bh/productDetail`)
  await app.tap('扫码录入')
  await typeScan(app, '6901234000001')
  await app.expectToast('该条码已与商品绑定，无效')
  await app.tap('扫码录入')
  await typeScan(app, '6909876000011')
  await expect(app.field('单位')).toHaveValue('袋')

  await app.field('单位').click()
  await app.tap('新增单位')
  await app.field('单位名称').fill('提')
  await app.shot('product-bh-unit')
  await app.answer('单位名称')
  await expect(app.top.getByText('0提', { exact: true }).first()).toBeVisible()

  for (const name of ['产地', '保质期']) {
    await app.field('添加自定义参数').click()
    await app.field('参数名称').fill(name)
    await app.answer('参数名称')
    await app.field(name).fill(`${name}值`)
  }

  const body = await save(app, '/grocery/bhProduct/add')
  // The id of the added unit is not known beforehand, so the bar code row is compared with the
  // stockUnitId of the same body.
  expect(body).toMatchObject({
    number: 'B5001',
    useSpec: 1,
    customVars: expect.arrayContaining([expect.objectContaining({ value: '产地值' })]),
    skus: [
      {
        specName: '10片装',
        colorName: '无',
        barCodes: [{ barCode: '6909876000011', unitId: body.stockUnitId }],
      },
    ],
  })
})

test('a colour card is linked, disabled and found by its status', async ({ app }) => {
  await app.login()
  await app.open(`${PAGES}/colorCardManage`)
  await app.shot('color-cards')
  await app.tap('新增')
  await app.at(`${PAGES}/colorCardDetail`)
  await app.field('色卡编号').fill('SK9')
  await app.suggest('关联商品', '亚麻', 'Y4001/水洗亚麻')
  await app.pick('分类', '麻布')
  await app.pick('类型', '成品')
  await app.pick('状态', '停用')
  await app.shot('color-card')
  // Colour cards are saved through the product endpoint as type 6, even though 成品 was picked
  // above. The name was never typed: it comes from the linked product.
  expect(await save(app, '/product/add')).toMatchObject({
    name: '水洗亚麻',
    number: 'SK9',
    type: 6,
    status: 2,
    relProductNumber: 'Y4001',
  })
  await expect(app.field('类型')).toHaveValue('色卡')

  // A number alone is no choice, and the save takes the text that is still being typed.
  await app.field('关联商品').fill('M1001')
  const updated = await save(app, '/product/update')
  // Without a choice from the suggestions the link falls back to id 0 and keeps only the text.
  expect(updated).toMatchObject({ relProductId: '0', relProductName: 'M1001' })

  await app.back()
  await app.tap('状态')
  expect(await app.sends('/product/list', () => app.tap('停用'))).toMatchObject({
    type: 6,
    status: 2,
    pageSize: 15,
  })
  await expect(app.top.getByRole('heading', { level: 3 })).toHaveText(['SK9/水洗亚麻'])
  await app.tap('SK9/水洗亚麻')
  await expect(app.field('色卡编号')).toHaveValue('SK9')
})

test('quotations are sorted, narrowed, and follow an edit of the product', async ({ app }) => {
  const path = '/product-quotation-info/product-group-page'
  await app.login()
  await app.open(`${PAGES}/quotationList`)
  await app.tap('默认排序')
  // dispatchEvent fires the click directly, without waiting for the entry to be visible or steady.
  await app.text('最大值倒序').dispatchEvent('click')
  expect(await app.sends(path, () => app.tap('确定'))).toMatchObject({
    pageSize: 30,
    sortingFields: [{ field: 'max_price', order: 'desc' }],
  })
  await expect(app.top.locator('.quotation').first()).toContainText('精梳汗布/Z3001')
  await app.shot('quotations')

  await app.suggest('商品', '府绸')
  expect(app.sentTo(path).at(-1)).not.toHaveProperty('name')
  await app.tap('全棉府绸/M1001')
  await app.field('最高价').fill('30')
  await app.shot('product-bottom')
  await save(app, '/product/update')
  await app.back()
  // The list must show the new maximum of 30 after going back, still narrowed to the one chosen
  // product.
  await expect(app.top.locator('.quotation')).toHaveText([/30~18$/])
})
