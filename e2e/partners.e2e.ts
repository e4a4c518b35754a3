/*
 * Adds, changes, deletes and picks customers and suppliers, and checks what each save sends and
 * what the lists and forms show afterwards. Every test starts logged in and opens the page it
 * needs. The `save` helper returns the body of the request, which the tests compare with what they
 * typed or with an earlier save. Faults are brought about by the server's controls or by holding a
 * request back, so that the order of events is fixed and not left to timing.
 */
import type { Route } from '@playwright/test'
import { expect, test, type App } from './support'
import { choosePicture } from './support/devices'
import { filterBy, rows, search, swipe } from './support/lists'
import { menu } from './support/menu'

const CUSTOMERS = '/sub-customer/customerList'
const SUPPLIERS = '/sub-customer/supplierList'
const CUSTOMER = '/sub-customer/customerDetail'

/**
 * The caller names the path because the same button adds a partner at first and updates it once it
 * is stored.
 */
const save = (app: App, path: string) => app.sends(path, () => app.tap('保存'))

/**
 * Leaves the page of the new customer open, so the caller has to go back by itself.
 */
async function addCustomer(app: App, name: string) {
  await app.tap('新增客户')
  await app.at(CUSTOMER)
  await app.field('客户名').fill(name)
  return save(app, '/customer/add')
}

test.beforeEach(({ app }) => app.login())

test('a customer is added to a new group, changed and deleted', async ({ app }) => {
  await menu(app, '客户管理')
  await app.at(CUSTOMERS)
  // An exact match: a field for a filter that was not chosen would fail it.
  expect(app.sentTo('/customer/list').at(-1)).toEqual({
    companyId: expect.any(String),
    type: '3',
    pageNo: 1,
    pageSize: 15,
    orderBy: [{ field: 'createTime', rule: '2' }],
  })
  // The number of rows is later compared with the total in the title, which holds only while all
  // customers are loaded.
  const count = await rows(app).count()
  await app.shot('partners-1-customers')
  await filterBy(app, '价格分组', '一级代理')
  await expect(rows(app).filter({ hasNotText: '一级代理' })).toHaveCount(0)
  await filterBy(app, '一级代理', '全部分组')
  await expect(rows(app)).toHaveCount(count)

  await app.top.getByRole('button', { name: '分组', exact: true }).first().click()
  await app.at('/sub-customer/groupManage')
  await app.tap('新增')
  await app.field('名称').fill('外贸')
  expect(await app.sends('/customGroup/add', () => app.tap('确定'))).toMatchObject({
    type: '3',
    name: '外贸',
    sort: 100,
  })
  await expect(rows(app, '外贸')).toBeVisible()
  await swipe(app, '电商客户', '编辑')
  await save(app, '/customGroup/update')
  await app.back()
  await app.at(CUSTOMERS)

  await app.tap('新增客户')
  await app.at(CUSTOMER)
  // There is nothing to delete until the first save; after it the button must appear.
  await expect(app.text('删除')).toBeHidden()
  await app.field('客户名').fill('远洋服饰')
  await app.pick('分组', '外贸')
  await app.shot('partners-2-customer')
  await app.field('添加地址').click()
  // Only the first of the two address boxes is filled, yet both are sent, as a JSON string with an
  // empty second entry.
  await app.top.getByPlaceholder('请输入地址').first().fill('柯桥')
  await app.field('设置信用额度').click()
  // The trailing dot is dropped, so 1500 is sent. An opening debt may be negative.
  await app.field('信用额度').fill('1500.')
  await app.field('期初欠款').fill('-20')
  await app.shot('partners-3-customer-foot')
  expect(await save(app, '/customer/add')).toMatchObject({
    groupName: '外贸',
    location: '["柯桥",""]',
    credit: '1500',
    preUnpaid: '-20',
    status: 1,
    type: 1,
    first: false,
    head: '',
    otherPictures: [],
  })
  await app.expectToast('操作成功')
  await expect(app.text('删除')).toBeVisible()
  await app.settled()

  // A limit of 0 stands for no limit: the field shows 不限, but the save must send the number 0 and
  // not that word.
  await app.field('信用额度').fill('0')
  await app.field('信用额度').press('Enter')
  await expect(app.field('信用额度')).toHaveValue('不限')
  expect(await save(app, '/customer/update')).toMatchObject({ credit: 0 })
  await app.back()
  await app.expectTitle(`客户管理(${count + 1})`)
  await expect(rows(app, '远洋服饰')).toContainText('外贸')

  await app.tap('远洋服饰')
  await app.at(CUSTOMER)
  await app.tap('删除')
  await app.answer('是否删除这个客户')
  await app.at(CUSTOMERS)
  await app.expectTitle(`客户管理(${count})`)
})

test('a row starts a sales order under the exact name', async ({ app }) => {
  // Unescaped in a URL, this name would end at the & and bring in an `id` of its own.
  const name = 'A&id=1#100%'
  await app.open(CUSTOMERS)
  const body = await addCustomer(app, name)
  // Without a chosen group no group field is sent, not even an empty one.
  expect(Object.keys(body).filter((field) => /group/i.test(field))).toEqual([])
  await app.back()
  await rows(app, name).getByText('销售开单').click()
  await app.at('/pages/tabbar/saleOrder/index')
  await expect(app.field('客户')).toHaveValue(name)
  // A request here would mean that the "id=1" in the name was taken for an order to load.
  expect(app.sentTo('/saleOrder/detail')).toEqual([])
})

test('stored pictures survive a failed load and a failed upload', async ({ app }) => {
  await app.open(CUSTOMERS)
  await rows(app).first().getByRole('heading').click()
  await app.at(CUSTOMER)
  await choosePicture(app, () => app.field('添加头像').click())
  await expect(app.field('查看头像')).toBeVisible()
  // Both values serve as the yardstick for the save after the failed upload.
  const { head, attachId } = await save(app, '/customer/update')
  expect(head).toBeTruthy()
  await app.back()
  await app.at(CUSTOMERS)

  await app.control('fail-next', { path: '/customer/get' })
  await rows(app).first().getByRole('heading').click()
  await app.at(CUSTOMER)
  // Without a loaded customer there must be nothing to save, or empty fields could overwrite the
  // stored ones.
  await expect(app.text('保存')).toBeHidden()
  await app.tap('重新加载')

  await app.control('fail-next', { path: '/attach/upload' })
  await choosePicture(app, () => app.field('添加头像').click())
  await expect(app.text('上传失败')).toBeVisible()
  // The failed upload must not replace or clear the picture that was stored before.
  expect(await save(app, '/customer/update')).toMatchObject({ head, attachId })

  // Deleting clears both fields; if only one were emptied, the other would still point to the
  // picture.
  await app.top.getByLabel('删除头像').first().click()
  expect(await save(app, '/customer/update')).toMatchObject({ head: '', attachId: '' })
})

test('a supplier needs sound phone numbers', async ({ app }) => {
  await app.open(SUPPLIERS)
  expect(app.sentTo('/supplier/list').at(-1)).not.toHaveProperty('type')
  await app.shot('partners-4-suppliers')
  await app.tap('新增供应商')
  await app.at('/sub-customer/supplierDetail')
  await app.field('供应商').fill('恒力化纤')
  // It has eleven digits, so the length alone is not enough to pass the check.
  await app.field('手机').fill('12000000000')
  await app.shot('partners-5-supplier')
  await app.tap('保存')
  await app.expectToast('请输入正确的手机号！')
  // Spaces are taken out before the number is checked and sent.
  await app.field('手机').fill('139 0000 1111')
  expect(await save(app, '/supplier/add')).toMatchObject({ telephone: '13900001111', credit: 0 })
  await app.settled()
  // A phone number is optional. The list shows -- for an empty one, and the next save must send an
  // empty string, not those dashes.
  await app.field('手机').fill('')
  await save(app, '/supplier/update')
  await app.back()

  await expect(rows(app, '恒力化纤')).toContainText('手机： --')
  await app.tap('恒力化纤')
  await app.at('/sub-customer/supplierDetail')
  expect(await save(app, '/supplier/update')).toMatchObject({ telephone: '' })
  await app.tap('删除')
  await app.answer('是否删除这个供应商')
  await app.at(SUPPLIERS)
  await expect(rows(app, '恒力化纤')).toHaveCount(0)
})

test('the customer picker narrows, adds and hands back', async ({ app }) => {
  await app.open('/pages/tabbar/saleOrder/index')
  // The field holds more than one button; the last one opens the picker.
  await app.top
    .locator('.van-field', { has: app.page.getByLabel('客户', { exact: true }) })
    .getByRole('button')
    .last()
    .click()
  await app.at('/sub-customer/selCustomerList')
  await app.shot('partners-6-picker')
  const sorted = await app.sends('/customer/list', () => filterBy(app, '排序', '客户名称↓'))
  expect(sorted.orderBy).toEqual([{ field: 'name', rule: '2' }])
  // The usual customers are shown only as long as no other order is chosen.
  await expect(app.text('常用客户：')).toBeHidden()

  await addCustomer(app, '远洋服饰')
  await app.back()
  await app.at('/sub-customer/selCustomerList')
  await search(app, '远洋')
  await expect(rows(app)).toHaveCount(1)
  await rows(app).click()
  await app.at('/pages/tabbar/saleOrder/index')
  await expect(app.field('客户')).toHaveValue('远洋服饰')
})

test('the supplier picker fills a product', async ({ app }) => {
  await app.open('/sub-product/pages/productDetail')
  await app.field('供应商').click()
  await app.at('/sub-customer/selSupplierList')
  // Polled, as both requests start with the page and may go out after its path has changed.
  await expect.poll(() => app.sentTo('/customer/usualList')).toEqual([{ type: '2' }])
  await expect.poll(() => app.sentTo('/supplier/list')).toMatchObject([{ type: '3' }])
  await app.shot('partners-7-supplier-picker')
  const usual = app.top.locator('.usual button').first()
  // Read now, since the picker is gone after the tap.
  const name = await usual.locator('span').innerText()
  // The search that starts when the box is left moves nothing from under the finger.
  await app.top.getByRole('searchbox').fill('化纤')
  await usual.tap()
  await app.at('/sub-product/pages/productDetail')
  await expect(app.field('供应商')).toHaveValue(name)
})

// Each row gives a list, a button on its rows, the page that opens and the field that must hold
// the partner's name.
for (const { list, button, page, label } of [
  { list: CUSTOMERS, button: '收款', page: '/sub-finance/financedetail', label: '客户' },
  { list: SUPPLIERS, button: '采购开单', page: '/sub-purchase/pages/index', label: '供应商' },
  { list: SUPPLIERS, button: '付款', page: '/sub-finance/paymentDetail', label: '供应商' },
]) {
  test(`${button} on a row starts the document for that partner`, async ({ app }) => {
    await app.open(list)
    const name = await rows(app).first().getByRole('heading').innerText()
    await rows(app).first().getByText(button).click()
    await app.at(page)
    await expect(app.field(label)).toHaveValue(name)
  })
}

test('a save waits for a picture that is still going up', async ({ app }) => {
  await app.open(CUSTOMER)
  await app.field('客户名').fill('远洋服饰')
  // Set up before the file is chosen, so that the request can't slip by unseen.
  const upload = app.page.waitForRequest('**/attach/upload*')
  const held: Route[] = []
  // The handler only keeps the route, so the upload hangs until it is continued below.
  await app.page.route('**/attach/upload*', (route) => held.push(route))
  const chooser = app.page.waitForEvent('filechooser')
  await app.field('添加头像').click()
  await (await chooser).setFiles('public/static/logo.svg')
  await upload

  await app.tap('保存')
  await expect(app.text('上传中')).toBeVisible()
  await expect(app.top.locator('.bottom-bar .van-button--loading')).toBeVisible()
  expect(app.sentTo('/customer/add')).toEqual([])
  // Letting the upload go is the only action here: the save that was tapped earlier must follow by
  // itself, with the picture in it.
  const added = await app.sends('/customer/add', async () => held[0]?.continue())
  expect(added.head).toBeTruthy()
  await expect(app.field('查看头像')).toBeVisible()
})

test('without the right to edit, even a new customer is read-only', async ({ app }) => {
  await app.withhold('edit')
  // The rights are read at the start, so the page has to load again for the change to count.
  await app.page.reload()
  await app.at('/pages/tabbar/home/index')
  await app.open(CUSTOMERS)
  await app.tap('新增客户')
  await app.at(CUSTOMER)
  await expect(app.field('客户名')).not.toBeEditable()
  await expect(app.top.getByRole('button', { name: /保存|删除|添加|设置/ })).toHaveCount(0)
  await app.shot('partners-8-readonly')
})
