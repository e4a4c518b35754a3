/*
 * These browser tests drive the warehouse and stock pages as a user would, and check both what the
 * pages show and the request bodies they send. A test logs in, reaches its page through the menu
 * or by address, and compares the bodies from `app.sentTo` or `app.sends` with the filters chosen
 * on screen. `openFromMenu` and `openFirstRow` tie a tap to the page it must lead to, so a wrong
 * route fails at that step. Steps within a test build on one another: the shelf added first is the
 * one edited later.
 */
import { expect, test, type App } from './support'
import { applyFilterPopup, filterBy, rows, swipe } from './support/lists'
import { menu } from './support/menu'

const PAGES = '/sub-warehouse/pages'
/**
 * A matcher, not a value: it demands that the company is sent as a string without pinning which
 * one.
 */
const companyId = expect.any(String)

async function openFromMenu(app: App, entry: string, page: string) {
  await menu(app, entry)
  await app.at(`${PAGES}/${page}`)
}

async function openFirstRow(app: App, page: string) {
  await rows(app).first().getByRole('heading').click()
  await app.at(`${PAGES}/${page}`)
}

test('a warehouse is added under a parent, moved up and deleted', async ({ app }) => {
  await app.login()
  await openFromMenu(app, '仓库管理', 'warehouse')
  await app.tap('新增')
  await app.at(`${PAGES}/addwarehouse`)
  await app.field('仓库名称').fill('1号货架')
  await app.field('上级仓库').click()
  await app.tap('总仓')
  await app.tap('A区')
  await app.shot('stock-01-parent')
  await app.tap('确定')
  // A second choice is made and dropped, to show that 取消 leaves the field at 总仓/A区 instead of
  // taking 门市仓.
  await app.field('上级仓库').click()
  await app.tap('门市仓')
  await app.tap('取消')
  await expect(app.field('上级仓库')).toHaveValue('总仓/A区')
  await expect(app.text('取消')).toBeHidden()
  await app.shot('stock-02-warehouse')
  await app.field('排 序').fill('')
  // Typed key by key, so the field handles the characters as they come: 十 is refused, 5 stays, and
  // the body carries sort '5'.
  await app.field('排 序').pressSequentially('十5')
  const body = await app.sends('/warehouse/add', () => app.tap('保存'))
  expect(body).toEqual({
    name: '1号货架',
    address: '',
    pid: expect.any(String),
    sort: '5',
    status: '1',
    companyId,
    storeIds: [],
    storeName: '',
  })
  await app.expectToast('添加成功')
  await app.at(`${PAGES}/warehouse`)
  // The tree starts folded, so 总仓 must be opened before the button of A区 can be reached.
  await app.field('总仓的下级').click()
  await app.field('A区的下级').click()
  await expect(app.text('┕ 1号货架')).toBeVisible()
  await app.shot('stock-03-tree')

  // Counted before the deletion. The same count afterwards shows that the row was taken out
  // without loading the list again, and 1号货架 still showing means that the open branches stayed
  // open.
  const loads = app.sentTo('/warehouse/fullList').length
  await swipe(app, 'B区', '删除')
  await app.answer('此操作将永久删除该数据, 是否继续?')
  await expect(app.text('┕ B区')).toBeHidden()
  await expect(app.text('┕ 1号货架')).toBeVisible()
  expect(app.sentTo('/warehouse/fullList')).toHaveLength(loads)

  // Must be set before the swipe that sets off the request. While the warehouse has not loaded,
  // the form offers no 保存, so empty fields cannot overwrite the stored ones.
  await app.control('fail-next', { path: '/warehouse/get' })
  await swipe(app, '1号货架', '编辑')
  await app.at(`${PAGES}/addwarehouse`)
  await expect(app.text('保存')).toBeHidden()
  await app.tap('重新加载')
  await expect(app.field('上级仓库')).toHaveValue('总仓/A区')
  await app.field('清除上级仓库').click()
  expect(await app.sends('/warehouse/update', () => app.tap('保存'))).toMatchObject({
    pid: '',
    status: '1',
  })
  await app.at(`${PAGES}/warehouse`)
  await expect(app.text('1号货架')).toBeVisible()
  // A区 being hidden proves that the tree is folded again, so 1号货架 can only be visible because it
  // now stands at the top level.
  await expect(app.text('┕ A区')).toBeHidden()
})

test('the overview leads to a colour and its rolls', async ({ app }) => {
  await app.login()
  await openFromMenu(app, '库存总览', 'commoditystocks')
  const filters = { companyId, type: '', status: '1', cateId: '', warehouseId: '', keyword: '' }
  // Comparing the whole array also pins the number of requests: opening the page loads the list
  // once. The totals below take the filters without the paging.
  expect(app.sentTo('/app/stock/products')).toEqual([{ ...filters, selectType: 1, pageNo: 1 }])
  expect(app.sentTo('/stock/TotalCount')).toEqual([filters])
  await app.shot('stock-04-overview')

  // Gives the list request that a choice sets off. The menu then bears the name of the choice,
  // which is why the second call opens it as 库存量↓ and not as 排序.
  const sort = (title: string, choice: string) =>
    app.sends('/app/stock/products', () => filterBy(app, title, choice))
  expect((await sort('排序', '库存量↓')).orderBy).toEqual([{ field: 'stockNum', rule: 2 }])
  expect(await sort('库存量↓', '不限')).not.toHaveProperty('orderBy')

  await openFirstRow(app, 'commodityItem')
  const colour = rows(app).locator('button[aria-expanded]').first()
  await colour.click()
  await expect(rows(app, '缸号：G01')).toContainText(/\d+(米|码|公斤|kg)/i)
  const roll = await rows(app)
    .getByText(/^[\d.]+米$/)
    .first()
    .boundingBox()
  // A squeezed column would break the figure. `boundingBox` gives null for an invisible element,
  // and the undefined width then fails here too.
  expect(roll?.width).toBeGreaterThan(30)
  await app.shot('stock-05-product')
  // Folded and opened once more: the rolls return although `skuDiff` was asked only once, so the
  // second opening shows what the first one loaded.
  await colour.click()
  await colour.click()
  await expect(rows(app, '缸号：G01')).toBeVisible()
  expect(app.sentTo('/stock/skuDiff')).toEqual([
    { companyId, pageSize: 1000, skuId: expect.any(String), warehouseId: '' },
  ])
})

test('the zd overview always sends a sort', async ({ app }) => {
  await app.login('zd')
  await openFromMenu(app, '库存总览', 'zdcommoditystocks')
  // Without a sort these pages send an entry with empty strings, whereas the overview in the test
  // above leaves `orderBy` out. The rule is a string here and a number there.
  const unsorted = { orderBy: [{ field: '', rule: '' }], keyword: '', warehouseId: '' }
  expect(app.sentTo('/zdb/app/stock/products')).toMatchObject([unsorted])
  expect(app.sentTo('/zdb/product/stockAggr')).toEqual([
    { ...unsorted, companyId, status: '1', cateId: '' },
  ])
  await app.shot('stock-06-zd-overview')
  await openFirstRow(app, 'zdcommodityItem')
  expect(app.sentTo('/zdb/stock/sku')).toMatchObject([unsorted])
  const sorted = await app.sends('/zdb/stock/sku', () => filterBy(app, '排序', '库存数↑'))
  expect(sorted.orderBy).toEqual([{ field: 'num', rule: '1' }])
  await app.shot('stock-07-zd-product')
})

test('a stock line leads to its movements and their sales order', async ({ app, page }) => {
  // Changes one figure in the server's real answer, so that the first row surely has a negative
  // quantity for the details page to show. The route has to stand before the list is opened.
  await page.route('**/stock/stockList', async (route) => {
    const json = await (await route.fetch()).json()
    json.data.data[0].noOutflowNum = -12.5
    await route.fulfill({ json })
  })
  await app.login()
  await openFromMenu(app, '库存列表', 'commodityStockList')
  expect(app.sentTo('/stock/stockList')).toEqual([{ companyId, pageNo: 1, pageSize: 20 }])
  await app.shot('stock-08-list')
  await app.tap('筛选')
  await app.pick('仓库', '总仓')
  await app.pick('排序', '库存数量正序')
  await applyFilterPopup(app)
  // Without this wait, `at(-1)` could still read the request from the opening of the page.
  await app.settled()
  const body = app.sentTo('/stock/stockList').at(-1)
  expect(body).toEqual({
    companyId,
    pageNo: 1,
    pageSize: 20,
    warehouseId: expect.any(String),
    orderBy: [{ field: 'num', rule: '1' }],
  })
  expect(app.sentTo('/stock/stockListTotal').at(-1)).toEqual(body)

  // The warehouse picked on the list has to travel along: `skuDiff2` must carry the same id.
  await openFirstRow(app, 'stockDetails')
  expect(app.sentTo('/stock/skuDiff2')).toEqual([
    {
      companyId,
      pageNo: 1,
      pageSize: 20,
      warehouseId: body?.warehouseId,
      skuId: expect.any(String),
    },
  ])
  await expect(app.top).toContainText(/先销未扣总数量：\s*-12.5米/)
  await app.shot('stock-09-details')
  await app.sends('/stock/outAndInList', () => app.tap('出入库明细'))
  await app.shot('stock-10-movements')
  await rows(app, '销售单').first().getByRole('button').click()
  await app.at('/pages/tabbar/saleOrder/index')
  expect(app.page.url()).toMatch(/\?id=\d+$/)
})

test('a bh stock line shows its batches', async ({ app }) => {
  await app.login('bh')
  await openFromMenu(app, '库存列表', 'bhcommodityStockList')
  expect(app.sentTo('/grocery/stock/totalCount')).toEqual([
    { companyId, pageNo: 1, pageSize: 20, selectType: 1 },
  ])
  await app.shot('stock-11-bh-list')
  await app.tap('筛选')
  await app.pick('显示类型', '全部显示')
  // No value is named, so the picker's own proposal is taken, and the pattern below can pin only
  // the time of day.
  await app.pick('入库结束时间')
  await applyFilterPopup(app)
  await openFirstRow(app, 'bhstockDetails')
  await expect(rows(app, '入库数量').first()).toBeVisible()
  const filters = { selectType: 2, endTime: expect.stringMatching(/^[\d-]{10} 23:59:59$/) }
  for (const entry of ['stockList', 'batchList', 'outAndInList']) {
    expect(app.sentTo(`/grocery/stock/${entry}`).at(-1)).toMatchObject(filters)
  }
  await app.shot('stock-12-bh-details')

  // The details page does not survive a reload: the user lands on the home page.
  await app.page.reload()
  await app.at('/pages/tabbar/home/index')
})

test('the movement list takes its filters from the opener until the popup replaces them', async ({
  app,
}) => {
  await app.login()
  // Left unencoded in an address, the name would end at 棉 and `type` would become a parameter of
  // its own.
  const productName = '棉&type=1#麻'
  await app.open(`${PAGES}/stockList`, { productName, startTime: '2020-01-01', extra: '1' })
  const period = {
    companyId,
    pageNo: 1,
    pageSize: 20,
    startTime: '2020-01-01 00:00:00',
    endTime: expect.stringMatching(/^[\d-]{10} 23:59:59$/),
  }
  expect(app.sentTo('/stockSummaryStat/item/list')).toEqual([
    { ...period, productName, extra: '1' },
  ])
  await expect(app.text(`商品：${productName}`)).toBeVisible()

  await app.tap('筛选')
  await app.field('品名编号').fill('')
  await app.field('品名编号').blur()
  await applyFilterPopup(app)
  await app.settled()
  // The popup's filters replace those of the opener: `productName` and `extra` are gone, and only
  // the period remains.
  expect(app.sentTo('/stockSummaryStat/item/total').at(-1)).toEqual(period)
  await app.shot('stock-13-ledger')
  await rows(app, '手动单').first().getByRole('button').click()
  await app.expectToast('单据类型：手动单,单号：期初库存')
})

test('the bh list shows pieces by the configuration and money by the right', async ({ app }) => {
  await app.withhold('price')
  await app.login('bh')
  await app.control('configure', { username: 'bh', config: { isBhTotalPieces: 1 } })
  await app.open(`${PAGES}/bhcommodityStockList`)
  await expect(app.text('总匹数')).toBeVisible()
  // Waits for a row, because the check for no money texts would also pass on a list that is still
  // empty.
  await expect(rows(app).first()).toBeVisible()
  await app.tap('总数量')
  await expect(app.text('合计明细')).toBeVisible()
  await expect(app.top.getByText(/金额|成本单价|库存价值/)).toHaveCount(0)
  await app.shot('stock-14-bh-units')
})

test('a warehouse serves the stores that are ticked', async ({ app }) => {
  await app.login()
  await app.open(`${PAGES}/warehouse`)
  await swipe(app, '门市仓', '编辑')
  await app.at(`${PAGES}/addwarehouse`)
  const stores = app.top.getByLabel(/门\s+店/).last()
  // The first checkbox is taken to belong to the first name and to be ticked, so the click removes
  // it. From 甲、乙 the request would keep 乙 and one id.
  const [, ...kept] = (await stores.inputValue()).split('、')
  await stores.click()
  await app.top.getByRole('checkbox').first().click()
  await app.shot('stock-15-stores')
  await app.tap('确定')
  const body = await app.sends('/warehouse/update', () => app.tap('保存'))
  expect(body.storeName).toBe(kept.join('、'))
  expect(body.storeIds).toHaveLength(kept.length)
})
