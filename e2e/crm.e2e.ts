/*
 * Follows customers through their pages: list, details, editor and pool, and the contacts,
 * addresses, pick-up persons, care entries, follow-ups, ratings and settings around them. The
 * tests move as a user does, and compare both the request bodies and the page reached afterwards.
 * Many of them also watch the stack of open pages, because an editor that closes wrongly would
 * leave old pages behind the back button. Several start on one page, change data on another and
 * come back, to see that the first page has caught up. The helpers below open a page, check its
 * layout and pick a customer for whichever page asked.
 */
import type { Route } from '@playwright/test'
import { HOSTILE, recordsOf } from './forms/form'
import { expect, test, type App } from './support'
import { choosePicture } from './support/devices'
import { depthOf, inspect } from './support/inspect'
import {
  applyFilterPopup,
  filterBy,
  filterPopup,
  menuTitles,
  press,
  rows,
  search,
  swipe,
} from './support/lists'
import { menu } from './support/menu'

const CRM = '/sub-crm/pages'
const LIST = `${CRM}/customerList`
const DETAIL = `${CRM}/customerDetail`
const EDITOR = `${CRM}/editCustomer`
const FIRST = '杭州雅致服饰'

// A narrow phone screen for all tests here, so the layout checks and pictures are of the tight
// case.
test.use({ viewport: { width: 360, height: 740 } })

/**
 * Taps the page's save button and gives back the body sent to the path, which later steps often
 * need for an id.
 */
const save = (app: App, path: string) => app.sends(path, () => app.tap('保存'))
const block = (app: App, name: string) => app.top.getByRole('region', { name })
const tab = (app: App, name: string) => app.top.getByRole('tab', { name, exact: true })

/** Waits for the page, checks it and takes its picture. */
async function see(app: App, page: string, name = page) {
  await app.at(`${CRM}/${page}`)
  await inspect(app, name)
  await app.shot(`crm-${name}`)
}

async function fromMenu(app: App, entry: string, page: string) {
  await menu(app, entry)
  await see(app, page)
}

/**
 * The heading is clicked because the row also carries buttons that lead elsewhere, such as 收款 and
 * 开单.
 */
async function openCustomer(app: App, name = FIRST) {
  await app.open(LIST)
  await rows(app, name).getByRole('heading').click()
  await app.at(DETAIL)
}

/**
 * Works when a page has already opened the customer picker. It does not check where the choice
 * leads, so callers check the page they expect to return to.
 */
async function pickCustomer(app: App, name = FIRST) {
  await app.at('/sub-customer/selCustomerList')
  await rows(app, name).click()
}

test('a customer is added with a contact and an address, changed twice and deleted', async ({
  app,
}) => {
  await app.login()
  await fromMenu(app, '我的客户', 'customerList')
  await app.expectTitle('客户(8)')
  // The number of open pages at the list is the measure for both checks below: one more on the
  // details, the same again after deletion.
  const depth = await depthOf(app)

  await app.tap('新增客户')
  await app.at(EDITOR)
  await app.tap('保存')
  await app.expectToast('请填写客户姓名')
  await app.field('客户名称').fill('远洋服饰')
  await app.pick('生日', '1965年')
  // The dollar brings its rate of 7.1. Going back to 人民币 must reset it, for the saved exchangeRate
  // is expected to be 1.
  await app.pick('币种', '美元')
  await expect(app.field('汇率')).toHaveValue('7.1')
  await app.pick('币种', '人民币')
  await choosePicture(app, () => app.field('添加营业执照').click())
  await expect(tab(app, '其他')).toHaveAttribute('aria-selected', 'true')

  await app.tap('添加联系人')
  await see(app, 'setCustomerContact')
  expect(app.page.url()).toContain('index=-1')
  await app.field('姓名').fill('林海')
  // The save is tapped while the picture is still on its way.
  const uploads: Route[] = []
  // The first upload is kept unanswered until it is continued by hand; later ones pass.
  await app.page.route('**/attach/upload*', (route) => void uploads.push(route), { times: 1 })
  // Choosing must not wait for the upload here, since it is being held.
  await choosePicture(app, () => app.field('添加客户头像').click(), 1, { waits: false })
  // Makes sure that the upload is really under way before the save is tapped.
  await expect.poll(() => uploads.length).toBe(1)
  await app.tap('保存')
  await uploads[0]?.continue()
  // The contact page may close only after the upload has been let through; the picture's address
  // is checked when the customer is saved.
  await app.at(EDITOR)

  await app.tap('添加地址')
  await app.at(`${CRM}/setCustomerLocation`)
  await app.field('地址类型').click()
  await app.tap('新增类型')
  await app.field('名称').fill('仓库')
  // The new address type is stored at once, apart from the customer, and is then chosen like any
  // other.
  expect(await app.sends('/customGroup/add', () => app.tap('确定'))).toMatchObject({ type: 15 })
  await expect(app.text('仓库')).toBeVisible()
  await app.shot('crm-address-types')
  await app.tap('仓库')
  await app.field('详细地址').fill('滨海大道 9 号')
  await app.tap('保存')
  await app.at(EDITOR)
  await tab(app, '客户地址').click()
  await see(app, 'editCustomer')
  await expect(tab(app, '客户地址')).toHaveAttribute('aria-selected', 'true')

  // The contact and the address were held by the editor and go out with the customer, still
  // without ids. The contact's picture must be neither empty nor the browser's temporary blob
  // address, which would mean nothing on another device.
  const added = await save(app, '/customer/add')
  expect(added).toMatchObject({
    id: '',
    birthday: expect.stringMatching(/^1965-/),
    paymentTerm: 5,
    level: 20,
    status: 1,
    businessId: added.salesman,
    exchangeRate: 1,
    contacts: [
      { id: '', contactName: '林海', isMain: 0, headUrl: expect.not.stringMatching(/^(blob:|$)/) },
    ],
    locations: [{ locationType: '仓库', location: '滨海大道 9 号' }],
  })
  expect(added.businessLicensePicture).toBeTruthy()
  await app.expectToast('保存成功')
  await app.at(DETAIL)
  // The details take the editor's place, so one back leads to the list.
  expect(await depthOf(app)).toBe(depth + 1)
  await app.back()
  await app.expectTitle('客户(9)')

  await rows(app, '远洋服饰').getByRole('heading').click()
  // Two rounds, because the second starts from a page that has already been refreshed by a save.
  // In each, the licence picture that was not touched has to be sent again, and the contact now
  // has its numeric id.
  for (const alias of ['远洋', '大洋']) {
    await app.at(DETAIL)
    await app.tap('编辑')
    await app.at(EDITOR)
    await app.field('别名').fill(alias)
    // The choice 公共 means no salesman of one's own and is sent as '0', the value the pool asks
    // for.
    await app.pick('业务员', '公共')
    expect(await save(app, '/customer/update')).toMatchObject({
      businessId: '0',
      salesman: '0',
      businessLicensePicture: added.businessLicensePicture,
      contacts: [{ id: expect.stringMatching(/^\d+$/) }],
    })
  }
  await app.at(DETAIL)
  await app.tap('编辑')
  await app.at(EDITOR)
  await app.tap('删除')
  await app.answer('您确认要删除这个客户？')
  await app.at(LIST)
  await app.expectTitle('客户(8)')
  // Deleting has to close the editor and the details of the customer that is gone.
  expect(await depthOf(app)).toBe(depth)
})

test('a customer shows after one round trip, is released and is claimed again', async ({ app }) => {
  await app.login()
  await app.open(LIST)
  const held: Route[] = []
  // Nothing is answered from here on, so a request that waited for another's answer would never
  // show up in the list below. All seven must therefore start together.
  await app.page.route('**/api/**', (route) => void held.push(route))
  await rows(app, FIRST).getByRole('heading').click()
  // Cuts the leading /api from the path: /api/customer/get becomes /customer/get.
  const asked = () => held.map((route) => new URL(route.request().url()).pathname.slice(4))
  await expect
    .poll(asked)
    .toEqual(
      expect.arrayContaining([
        '/customer/get',
        '/customer/partDetail',
        '/customerTag/list',
        '/customerContact/list',
        '/authMerchant/list',
        '/customerCare/list',
        '/customerFollow/list',
      ]),
    )
  // The page can fill once the requests are no longer held.
  await app.page.unrouteAll()
  await see(app, 'customerDetail')
  // The three tabs share one address, so their pictures are told apart by index.
  for (const [index, name] of ['联系人/授权', '销售情况', '跟进记录'].entries()) {
    await tab(app, name).click()
    await see(app, 'customerDetail', `customerDetail-${index}`)
  }

  await app.tap('添加标签')
  // An empty tag is refused and the dialog stays open for the next step.
  await app.tap('确定')
  await app.expectToast('请先填写标签内容')
  await app.field('标签内容').fill('外贸')
  await app.tap('确定')
  await app.field('删除标签回款及时').click()
  await app.answer('是否删除这个客户标签')
  await expect(app.text('回款及时')).toBeHidden()

  await app.tap('丢入公海')
  // Compared as a whole: the transfer carries the ids and the new owner '0', nothing more.
  expect(
    await app.sends('/customer/transferCustomer', () => app.answer('确认把这个客户丢入公海？')),
  ).toEqual({
    ids: [expect.any(String)],
    businessId: '0',
  })
  // The open page has to follow the transfer and now offers to claim the customer.
  await expect(app.text('领取')).toBeVisible()

  await app.open(`${CRM}/customerHighSea`)
  await see(app, 'customerHighSea')
  expect(app.sentTo('/customer/list').at(-1)).toMatchObject({
    businessId: '0',
    type: 1,
    orderBy: [],
  })
  // Choices in the popup are collected and sent together when it is applied.
  await app.tap('筛选')
  await filterPopup(app).getByRole('group', { name: '联系信息' }).getByText('有').click()
  await app.pick('排序', '客户 ↓')
  // The pool sorts by the field customerName, whereas the customer list uses name for the same
  // caption.
  expect(await app.sends('/customer/list', () => applyFilterPopup(app))).toEqual({
    companyId: expect.any(String),
    pageNo: 1,
    pageSize: 15,
    businessId: '0',
    type: 1,
    hasContactInfo: '1',
    orderBy: [{ field: 'customerName', rule: '2' }],
  })
  // The word is the tag added above and no part of the customer's name.
  await search(app, '外贸')
  await app.expectTitle('公海(1)')
  await rows(app, FIRST).getByRole('button', { name: '领取' }).click()
  await app.answer('确认领取这个客户？')
  await app.expectToast('领取成功')
  // Once claimed, the customer leaves the pool without the list being opened again.
  await expect(rows(app)).toHaveCount(0)
})

test('the pool deletes a customer; a refusal leaves the question open', async ({ app }) => {
  const question = '您确定要删除该客户？'
  await app.login()
  await app.open(`${CRM}/customerHighSea`)
  // No row is named, so this relies on the pool holding a single customer.
  await rows(app).getByRole('button', { name: '删除' }).click()
  await app.answer(question, '确认')
  await app.expectToast('已有业务往来')
  // The refusal must leave the question on the screen; it is closed here so that the page can be
  // used again.
  await app.answer(question, '取消')

  await app.tap('新增客户')
  await app.at(EDITOR)
  await app.field('客户名称').fill('远洋服饰')
  // Owned by 公共, the new customer belongs to the pool, which then counts two.
  await app.pick('业务员', '公共')
  await app.tap('保存')
  await app.at(DETAIL)
  await app.back()
  await app.expectTitle('公海(2)')
  await rows(app, '远洋服饰').getByRole('button', { name: '删除' }).click()
  // With no business booked for this customer, the same question now leads to deletion.
  await app.answer(question, '确认')
  await app.expectToast('删除成功')
  await app.expectTitle('公海(1)')
})

test('a salesman starts on his own customers, and the filters are sent as the server wants them', async ({
  app,
}) => {
  await app.login('sales')
  await app.open(LIST)
  const last = () => app.sentTo('/customer/list').at(-1)
  const own = (await recordsOf(app, 'sales', 'employees')).find((one) => one.username === 'sales')
  // The salesman's own id is in the first query without his choosing it. Polled, as the query may
  // go out a little after the page has opened.
  await expect.poll(() => last()?.businessId).toBe(own?.id)

  // The menu is found by his own name, because the preset choice replaces its caption.
  await filterBy(app, String(own?.name), '公海')
  await filterBy(app, '排序', '客户名称↓')
  await app.settled()
  // This page sends the pool as the number 0, while the pool's own page sends the text '0'. The
  // whole query is compared, so a stray field would fail.
  expect(last()).toEqual({
    companyId: expect.any(String),
    del: false,
    type: 1,
    pageNo: 1,
    pageSize: 15,
    businessId: 0,
    orderBy: [{ field: 'name', rule: '2' }],
  })
  await filterBy(app, '公海', '不限')
  await app.expectTitle('客户(8)')
  // Without a restriction the field is left out, not sent empty.
  expect(last()).not.toHaveProperty('businessId')

  await app.back()
  // The setting is changed while the list is closed, so that opening it reads the new value. The
  // salesman menu then disappears.
  await app.control('configure', { username: 'sales', config: { useSalesman: 0 } })
  await app.open(LIST)
  await expect(menuTitles(app)).toHaveText(['日期', '分组', '评级', '排序'])
})

test('the list starts a receipt and an order for its customer, and leads to the groups', async ({
  app,
}) => {
  await app.login()
  await app.open(LIST)
  await press(app, FIRST, '收款')
  await app.at('/sub-finance/financedetail')
  // The form opened from a row must already hold that row's customer.
  await expect(app.field('客户')).toHaveValue(FIRST)
  await app.back()
  await press(app, FIRST, '开单')
  await app.at('/pages/tabbar/saleOrder/index')
  await expect(app.field('客户')).toHaveValue(FIRST)
  await app.back()
  await app.top.getByRole('button', { name: '分组', exact: true }).first().click()
  await app.at('/sub-customer/groupManage')
  await expect(rows(app).first()).toBeVisible()
})

test('a customer’s debt follows a receipt, on its page and in the list', async ({ app }) => {
  // Finds the figure behind the label on either page and drops the separator: ￥1,250.00 becomes
  // 1250. Text without the label gives NaN, so the label is waited for before the first reading.
  const debtIn = (text: string) =>
    Number(text.match(/累计欠款[：\s]*￥([\d,.]+)/)?.[1]?.replace(',', ''))
  const debt = async () => debtIn(await app.top.innerText())
  await app.login()
  await openCustomer(app)
  await tab(app, '销售情况').click()
  await expect(app.text('累计欠款')).toBeVisible()
  const before = await debt()
  await app.tap('收款')
  await app.at('/sub-finance/financedetail')
  await app.field('收款金额').fill('100')
  await app.sends('/finance/receive', () => app.tap('保存'))
  await app.back()
  await app.at(DETAIL)
  // Polled, since the page asks for the figure again after the return.
  await expect.poll(debt).toBe(before - 100)

  await app.back()
  await app.at(LIST)
  // The list was loaded before the receipt and has to show the same reduced debt.
  await expect.poll(async () => debtIn(await rows(app, FIRST).innerText())).toBe(before - 100)
  await press(app, FIRST, '收款')
  await app.at('/sub-finance/financedetail')
  await app.field('收款金额').fill('50')
  await app.sends('/finance/receive', () => app.tap('保存'))
  await app.back()
  await app.at(LIST)
  // The second receipt adds to the first: 100 + 50 = 150 below the starting figure.
  await expect.poll(async () => debtIn(await rows(app, FIRST).innerText())).toBe(before - 150)
})

test('a festival is cared for, under names that would break an address', async ({ app }) => {
  await app.login()
  await openCustomer(app)
  await app.tap('编辑')
  await app.at(EDITOR)
  await app.field('客户名称').fill(HOSTILE)
  await app.pick('币种', '美元')
  // The id is kept to check later requests, as the name itself is the difficult part of this test.
  const { id: customerId } = await save(app, '/customer/update')
  await app.at(DETAIL)
  await tab(app, '销售情况').click()
  // The sales figures follow the currency that was just changed.
  await expect(app.top.getByRole('main')).toContainText(/累计欠款\s*\$/)
  await app.tap('开单')
  await app.at('/pages/tabbar/saleOrder/index')
  // The name travels from page to page and must arrive unchanged.
  await expect(app.field('客户')).toHaveValue(HOSTILE)
  await app.back()
  await app.at(DETAIL)

  await tab(app, '跟进记录').click()
  await block(app, '客情维护').getByText('新增').click()
  await app.at(`${CRM}/editCustomerCare`)
  await expect(app.field('客户')).toHaveValue(HOSTILE)
  // The characters &, # and % each have a meaning in an address, so a summary passed on without
  // encoding would arrive cut or altered.
  const summary = '月饼 A&B #1 100%'
  await app.field('概要').fill(summary)
  await app.tap('中秋节')
  await expect(app.field('计划时间')).toHaveValue('08-15')
  // Opening the picker without asking for another date must leave the festival's date as it is.
  await app.pick('计划时间')
  await expect(app.field('计划时间')).toHaveValue('08-15')
  await app.field('提醒时间').fill('7')
  await see(app, 'editCustomerCare')
  // The fifteenth of the eighth lunar month falls in September or October, so just the month of
  // planTime is checked. The date as entered stays in serviceTime.
  expect(await save(app, '/customerCare/insertOrUpdate')).toMatchObject({
    customerId,
    calendarType: 2,
    calendarType$: '公历',
    serviceTime: expect.stringMatching(/^\d{4}-08-15$/),
    planTime: expect.stringMatching(/^\d{4}-(09|10)-/),
    isSend: 0,
  })
  // Deleting is offered now that the entry exists.
  await expect(app.text('删除')).toBeVisible()
  await app.tap('公历')
  expect(await save(app, '/customerCare/insertOrUpdate')).toMatchObject({
    calendarType: 1,
    planTime: expect.stringMatching(/^\d{4}-(09|10)-/),
  })
  // The entry is left on the lunar calendar, which the customer's page shows at the end of this
  // test.
  await app.tap('农历')
  await save(app, '/customerCare/insertOrUpdate')
  await app.back()

  await block(app, '客情维护').getByText('全部').click()
  await see(app, 'customerCareList')
  await rows(app, summary).getByRole('heading').click()
  await app.at(`${CRM}/editCustomerCare`)
  // The entry's contacts and addresses must be asked for by the customer's id, which no odd name
  // can disturb.
  expect(app.sentTo('/customerContact/list').at(-1)).toMatchObject({ customerId, pid: '0' })
  expect(app.sentTo('/customerLocation/list').at(-1)).toMatchObject({ customerId, pid: '0' })
  await app.back()

  await rows(app, summary).getByRole('button', { name: '维护记录' }).click()
  await app.expectTitle('维护记录')
  await app.tap('新增')
  await app.at(`${CRM}/editCustomerFollow`)
  // Started from the care entry's own records, the follow-up is tied to that entry from the
  // beginning.
  await expect(app.field('客情维护')).toHaveValue(summary)
  await app.field('跟进方式').click()
  await app.choose('电话')
  // Another customer's follow-up would not be one of this care entry.
  for (const [name, isCared] of [
    ['宁波海曙制衣厂', false],
    [HOSTILE, true],
  ] as const) {
    await app.field('客户').click()
    await pickCustomer(app, name)
    await app.at(`${CRM}/editCustomerFollow`)
    await expect(app.field('客情维护')).toBeVisible({ visible: isCared })
  }
  await app.field('跟进内容').fill('  已寄出两盒  ')
  // Blanks around the text are cut, and the tie to the care entry has survived the change of
  // customer.
  expect(await save(app, '/customerFollow/insertOrUpdate')).toMatchObject({
    careId: expect.stringMatching(/^\d+$/),
    customerName: HOSTILE,
    followType: '1',
    content: '已寄出两盒',
  })
  await see(app, 'customerFollowList', 'careFollowUps')
  await expect(rows(app)).toHaveCount(1)
  await app.back()
  await app.at(`${CRM}/customerCareList`)
  await app.back()
  // The customer's page lies below two others and has to show the new follow-up on return.
  await expect(block(app, '跟进记录')).toContainText('已寄出两盒')
  await expect(block(app, '客情维护')).toContainText('每年农历08-15')
})

test('a visit is saved with its place and a picture', async ({ app, context }) => {
  await app.login()
  await fromMenu(app, '跟进记录', 'customerFollowList')
  // The whole array is compared, so opening the page may ask for the list just once.
  expect(app.sentTo('/customerFollow/list')).toEqual([
    { companyId: expect.any(String), pageNo: 1, pageSize: 20, orderBy: [] },
  ])
  await filterBy(app, '跟进方式', '上门拜访')
  await expect(rows(app)).toHaveCount(1)
  await rows(app).getByRole('heading').click()
  await see(app, 'editCustomerFollow')

  // A browser that has no position has the place typed; giving up keeps the stored one.
  await context.grantPermissions([])
  const place = await app.field('定位').inputValue()
  await app.field('定位').click()
  await app.answer('输入位置', '取消')
  await expect(app.field('定位')).toHaveValue(place)
  await app.field('定位').click()
  await app.page.getByRole('textbox', { name: '输入位置' }).fill(' 群贤路8号 ')
  await app.answer('输入位置')
  // The blanks around the typed place are cut.
  await expect(app.field('定位')).toHaveValue('群贤路8号')
  // Left without saving, so the stored visit keeps its old place.
  await app.back()

  await context.grantPermissions(['geolocation'])
  // Permission and position must both be set before the field is clicked.
  await context.setGeolocation({ longitude: 120.5, latitude: 30.1 })
  await app.tap('新增')
  await app.at(`${CRM}/editCustomerFollow`)
  await app.field('跟进方式').click()
  await app.choose('上门拜访')
  await app.field('跟进内容').fill('看样')
  await app.tap('保存')
  // A visit in person needs a place; the text alone is not enough.
  await app.expectToast('请获取当前定位')
  await app.field('定位').click()
  await choosePicture(app, () => app.field('添加跟进图片').click())
  await see(app, 'editCustomerFollow', 'newVisit')
  // The position set was 120.5 and 30.1, but the address reads 120.504 and 30.097: it is converted
  // before it is stored. The last two digits are left open.
  expect(await save(app, '/customerFollow/insertOrUpdate')).toMatchObject({
    followType: '3',
    address: expect.stringMatching(/^东经120\.504\d\d°，北纬30\.097\d\d°$/),
    addressImg: expect.stringMatching(/./),
  })
  await app.at(`${CRM}/customerFollowList`)
  await expect(rows(app, '看样')).toContainText('定位：东经')
})

test('a pick-up person is given two products', async ({ app }) => {
  await app.login()
  await fromMenu(app, '授权提货商', 'customerAuthList')
  await app.tap('选择客户')
  await pickCustomer(app)
  await app.at(`${CRM}/customerAuthList`)
  await expect(rows(app)).toHaveCount(1)
  // The one person listed has no certificate, so a message is expected instead of a picture.
  await app.tap('授权凭证')
  await app.expectToast('没有授权凭证')

  await app.tap('新增')
  await app.at(`${CRM}/editCustomerAuthMan`)
  // The customer chosen as the list's filter is carried into the new record.
  await expect(app.field('所属客户')).toHaveValue(FIRST)
  await app.field('提货商名称').fill('顺风货运')
  await app.field('最大下单金额').fill('5万')
  await app.tap('选择商品')
  await app.at(`${CRM}/selProductList`)
  // The third product is tapped twice and so is off again; the first and second remain, which
  // makes the 2 on the button.
  for (const index of [0, 2, 1, 2]) await rows(app).nth(index).click()
  await see(app, 'selProductList')
  await app.tap('确定 (已选商品数 2 )')
  await see(app, 'editCustomerAuthMan')
  await app.tap('选择商品')
  await app.at(`${CRM}/selProductList`)
  await expect(app.top.getByRole('checkbox', { checked: true })).toHaveCount(2)
  // This change is abandoned by going back without 确定, so both products must still be in the save
  // below.
  await rows(app).first().click()
  await app.back()
  await app.at(`${CRM}/editCustomerAuthMan`)

  const sent = await save(app, '/authMerchant/insertOrUpdate')
  const product = { id: expect.any(String), name: expect.any(String) }
  // The amount is free text and goes out as typed, unit included.
  expect(sent).toMatchObject({ maxOrderQuantity: '5万', status: 1, authUrl: '' })
  // Each product is reduced to its id and name, and nothing else from the picker may slip in.
  expect(sent.authProducts).toEqual([product, product])
  await app.back()
  const names = (sent.authProducts as { name: string }[]).map(({ name }) => name)
  await expect(rows(app, '顺风货运')).toContainText(`授权商品：${names.join('、')}`)
  await expect(rows(app, '顺风货运')).toContainText('下单最大金额：5万')
  await app.field('清除客户').click()
  // Without the customer the list shows every person again, the new one included.
  await expect(rows(app)).toHaveCount(3)
})

test('each editor deletes its record and closes', async ({ app }) => {
  await app.login()
  for (const [collection, editor, question, path] of [
    ['customerAddresses', 'editCustomerAddr', '是否确认删除这个地址？', '/customerLocation/del'],
    ['pickupPersons', 'editCustomerAuthMan', '您确认删除该授权提货商？', '/authMerchant/del'],
    ['careEntries', 'editCustomerCare', '是否确认删除这个客情维护？', '/customerCare/del'],
    [
      'ratingCriteria',
      'editLevelCondition',
      '是否确认删除这个评判条件',
      '/customerLevelStandard/del',
    ],
  ] as const) {
    // Takes the first stored record, so each collection must hold at least one.
    const [{ id }] = (await app.records<{ id: string }>(collection)) as [{ id: string }]
    const depth = await depthOf(app)
    await app.open(`${CRM}/${editor}`, { id })
    // The body must be the id alone.
    expect(await app.confirm('删除', path, question)).toEqual({ id })
    // The page closes itself after the answer, so the depth is polled until it is back to what it
    // was.
    await expect.poll(() => depthOf(app)).toBe(depth)
  }
})

test('contacts are searched and deleted; addresses are narrowed by name', async ({ app }) => {
  await app.login()
  await fromMenu(app, '客户联系人', 'customerContactList')
  await search(app, '刘芳')
  await expect(rows(app)).toHaveCount(1)
  // The company's field settings decide what is required; fieldRemark supplies the word in the
  // message 请填写职务. The answer must be in place before the editor opens.
  const needed = { fieldName: 'position', fieldRemark: '职务', needPerfect: true }
  await app.page.route('**/getFieldConfigByEntityName*', (route) =>
    route.fulfill({ json: { code: 0, data: [needed] } }),
  )
  await rows(app).click()
  await see(app, 'editCustomerContact')
  await app.field('职务').fill('')
  await app.tap('保存')
  await app.expectToast('请填写职务')
  // Deleting must work although the form could not be saved as it stands.
  await app.tap('删除')
  await app.answer('是否确认删除这个联系人？')
  await app.at(`${CRM}/customerContactList`)
  await expect(rows(app)).toHaveCount(0)

  await app.open(`${CRM}/customerAddressList`)
  await app.tap('选择客户')
  await pickCustomer(app)
  await see(app, 'customerAddressList')
  const query = app.sentTo('/customerLocation/list').at(-1)
  // Addresses are narrowed by the customer's name, not by an id, and no other condition is sent.
  expect(query).toEqual({
    companyId: expect.any(String),
    pageNo: 1,
    pageSize: 15,
    customerName: FIRST,
  })
  await app.tap('新增')
  await see(app, 'editCustomerAddr')
  await expect(app.field('所属客户')).toHaveValue(FIRST)
})

test('without the right to add, the customer’s page starts no contact and no pick-up person', async ({
  app,
}) => {
  // The right is withheld before the login, so the session begins without it.
  await app.withhold('add')
  await app.login()
  await openCustomer(app)
  await tab(app, '联系人/授权').click()
  for (const name of ['联系人', '授权提货商']) {
    await block(app, name).getByText('新增').click()
    await app.expectToast('暂无权限')
    // The refusal must leave the user on the details instead of opening an editor.
    await app.at(DETAIL)
  }
})

test('levels, criteria, rating history and the settings', async ({ app }) => {
  // This account is used for the whole test; the links at the end lead to pages of its own
  // edition, such as bhOrderList.
  await app.login('bh')
  await fromMenu(app, '评级管理', 'levelList')
  await expect(rows(app, '重点客户')).toContainText('70 ≤ 分数 ≤ 89')
  await swipe(app, '普通客户', '删除')
  await app.answer('您确定删除普通客户吗？', '确认')
  await expect(rows(app)).toHaveCount(2)

  await app.open(`${CRM}/levelConditionList`)
  await see(app, 'levelConditionList')
  await filterBy(app, '评判标准', '回款信用')
  await expect(rows(app)).toHaveCount(1)
  await rows(app).click()
  await app.at(`${CRM}/editLevelCondition`)
  // Adds a range behind the first, which is why the fields at index 1 are filled next.
  await app.top.getByLabel('添加范围').first().click()
  await app.top.getByLabel('范围值').nth(1).fill('60')
  // The range value alone was refused; with its score the row is complete.
  await app.tap('保存')
  await app.expectToast('请输入正确分数')
  await app.top.getByLabel('分数值').nth(1).fill('70')
  await see(app, 'editLevelCondition')
  await save(app, '/customerLevelStandard/insertOrUpdate')
  await app.back()
  // The new range of 60 with 70 points stands between the ones for 50 and 80.
  await expect(rows(app)).toContainText('≥50: 60、≥60: 70、≥80: 80')

  // The page is opened on one type of group. Moving to 地址类型 must change the type sent when adding
  // to 15, the same as from the customer's address form.
  await app.open(`${CRM}/customerSetting`, { type: 13 })
  await see(app, 'customerSetting')
  await expect(rows(app, '展会')).toBeVisible()
  await tab(app, '地址类型').click()
  await app.tap('新增')
  await expect(app.text('新增地址类型')).toBeVisible()
  await app.field('名称').fill('门店')
  expect(await app.sends('/customGroup/add', () => app.tap('确定'))).toMatchObject({
    type: 15,
    sort: 100,
  })
  await expect(rows(app, '门店')).toBeVisible()
  await app.open(`${CRM}/assignmentSetting`)
  await see(app, 'assignmentSetting')
  // The number of days goes out as the text that was typed.
  await app.field('不跟进划入公海的天数').fill('30')
  expect(await save(app, '/customerRule/insertOrUpdate')).toMatchObject({
    companyId: expect.stringMatching(/\d/),
    unfollowToTeamDays: '30',
  })

  await openCustomer(app, '好又多超市')
  await app.tap('历史评级')
  await see(app, 'levelHistory')
  await expect(rows(app)).toHaveCount(2)
  await app.back()
  await tab(app, '销售情况').click()
  // Each link must open its page and lead back to the same customer, or the next link would not be
  // found.
  for (const [link, path] of Object.entries({
    销售记录: '/sub-order/pages/bhOrderList',
    退货记录: '/sub-order/pages/bhRefundList',
    退款记录: '/sub-finance/collectionrecord',
    对账单: '/sub-finance/customerAccount',
    收款: '/sub-finance/financedetail',
  })) {
    await app.tap(link)
    await app.at(path)
    await app.back()
    await app.at(DETAIL)
  }
})
