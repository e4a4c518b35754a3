/*
 * Exercises the settings under the account page: configuration, positions, employees, messages,
 * stores, currencies, delivery types, parameters, the company record and the account itself. Each
 * test starts logged in through the shared hook; those that need other rights open the login page
 * and log in over that session. The usual pattern is to fill a form, catch the request its button
 * sends, compare the body, and then look at the list for the result. Some tests make a request
 * fail, wait or return nothing first, to see that the page keeps what it had.
 */
import { expect, test, type App } from './support'
import { choosePicture } from './support/devices'
import { hold } from './support/hold'
import { filterBy, rows, search, swipe } from './support/lists'

const PAGES = '/sub-user/pages'

/**
 * Sheets and pages can hold boxes of the same name that are not on display, so hidden ones are
 * left out. The exact name keeps a longer caption from matching too.
 */
const tick = (app: App, name: string) =>
  app.top.getByRole('checkbox', { name, exact: true }).filter({ visible: true })

/**
 * Goes by way of the 我的 tab, as a user would, so it also checks that the entry is offered and
 * leads to the right page. The account page must be reached before the entry is tapped.
 */
async function openFromAccount(app: App, entry: string, page: string) {
  await app.top.getByRole('tab', { name: '我的' }).click()
  await app.at('/pages/tabbar/user/index')
  await app.tap(entry)
  await app.at(`${PAGES}/${page}`)
}

// Tests that need another account begin by opening the login page, because this login has already
// happened.
test.beforeEach(({ app }) => app.login())

test('the configuration is saved tab by tab', async ({ app }) => {
  await openFromAccount(app, '功能配置', 'companyConfig')
  await app.shot('company-config')
  await app.field('产品快捷添加').click()
  // Switching on quick adding of products has to leave the related switch for specifications and
  // colours on.
  await expect(app.field('产品的规格颜色快捷添加')).toBeChecked()
  await app.tap('收/付款方式列表')
  await tick(app, '月结').click()
  await app.shot('company-config-pay-types')
  await app.tap('确定')

  await app.tap('销售配置')
  // The 9 followed by one step down is saved as 3, not 8, so a typed number is limited before the
  // step is taken.
  await app.field('单价小数位数').fill('9')
  await app.field('减少单价小数位数').click()
  await app.field('销售单价显示类型').click()
  await app.choose('产品单价')
  // Typed key by key, so the field can turn down a single character: 12.55 ends as 12.5. Filling
  // would set the whole text at once.
  await app.field('最大优惠金额').pressSequentially('12.55')
  await app.field('按百分比').click()
  await app.shot('company-config-sales')
  // The body is that of the sales tab, with moduleType 2.
  expect(await app.sends('/companyConfig/insertOrUpdate', () => app.tap('保存'))).toMatchObject({
    moduleType: 2,
    unitPriceAccuracy: 3,
    saleUnitPriceType: 2,
    defaultMaxDiscount: '12.5',
    discountIsRatio: 1,
    quickOrderProduct: 0,
  })
  await app.expectToast('更新成功')

  await app.tap('综合配置')
  // The first tab is looked at again after the other one was saved; its switch has to read as on.
  await expect(app.field('产品快捷添加')).toBeChecked()
})

test('a new sales order prices with the decimals just saved', async ({ app }) => {
  await app.open('/pages/login/index', { source: { showBack: true } })
  await app.login('zd')
  await openFromAccount(app, '功能配置', 'companyConfig')
  await app.tap('销售配置')
  // One step up must reach an order page opened afterwards, whose unit price then keeps three
  // decimals.
  await app.field('增加单价小数位数').click()
  await app.sends('/companyConfig/insertOrUpdate', () => app.tap('保存'))

  await app.open('/pages/tabbar/saleOrder/zdindex')
  await app.field('客户').fill('散客老周')
  // The suggestions for the typed name have to be answered before the field is left, as this
  // customer is not picked from them.
  await app.settled()
  await app.field('客户').blur()
  await app.tap('选择商品')
  await app.at('/pages/tabbar/saleOrder/sub/zdorderItems')
  await app.field('单价').fill('1.2341')
  // The fourth decimal is dropped: 1.2341 becomes 1.234.
  await expect(app.field('单价')).toHaveValue('1.234')
})

test('a new position and its employee, who then logs in with its rights', async ({ app }) => {
  await app.open(`${PAGES}/positionList`)
  await app.shot('company-positions')
  await app.tap('新增')
  await app.field('名称').fill('店长')
  await app.pick('类型', '车间')
  // The type is picked twice so that the later choice has to replace the earlier one, number and
  // name alike.
  await app.pick('类型', '财务')
  // The position is created with its name and type alone; the rights follow in a second request.
  expect(await app.sends('/role/add', () => app.tap('确定'))).toMatchObject({
    name: '店长',
    roleType: 3,
    roleTypeName: '财务',
    roleFunctionList: [],
  })
  await app.tap('员工')
  await tick(app, '全选员工管理').click()
  await app.shot('company-position')
  const position = await app.sends('/role/update', () => app.tap('保存'))
  // The tick for the whole group of employee rights leaves one entry in the list. The count of
  // adds below shows that this save updated the position instead of making a second one.
  expect(position.roleFunctionList).toHaveLength(1)
  expect(app.sentTo('/role/add')).toHaveLength(1)
  await app.back()
  await expect(rows(app, '店长')).toBeVisible()
  await app.back()

  await openFromAccount(app, '员工管理', 'employees')
  await app.tap('新增')
  await app.field('姓名').fill('孙丽')
  await app.field('职位').click()
  await tick(app, '店长').click()
  await app.shot('company-employee-positions')
  await app.tap('确定')
  await app.field('子账号').click()
  await app.tap('保存')
  // Switching on the login without filling it in must stop the save.
  await app.expectToast('请填写子账号信息！')
  // The hyphen and the blank are dropped, so the name is stored as sunli88. That is the one used
  // for the login further down.
  await app.field('账号').fill('sun-li 88')
  await app.field('密码').fill('secret88')
  await app.shot('company-employee')
  const added = await app.sends('/employee/add', () => app.tap('保存'))
  // The position made above is referred to by its id and also carried as readable text.
  expect(added).toMatchObject({
    roleIds: [position.id],
    role$: '店长',
    username: 'sunli88',
    state: 1,
    isWebLoginAuth: 0,
  })
  // A record that is not stored yet sends no id. After this save the same form goes to the update
  // path.
  expect(added).not.toHaveProperty('id')
  await app.expectToast('添加成功')
  // Switched off, it would take the new account away at the next save.
  await app.field('子账号').click()
  await expect(app.field('子账号')).toBeChecked()
  // A picture that was replaced does not come back once the new one is removed.
  const heads: unknown[] = []
  // The first round adds a picture, the second removes it and adds another, the third just
  // removes. The third save still carries the head of the second round, not that of the first.
  for (const isRemoved of [false, false, true]) {
    if (heads.length > 0) await app.field('删除头像').click()
    if (!isRemoved) await choosePicture(app, () => app.field('添加头像').click())
    heads.push((await app.sends('/employee/update', () => app.tap('保存'))).head)
  }
  expect(heads[2]).toBe(heads[1])
  expect(heads[1]).not.toBe(heads[0])
  await app.back()
  await expect(rows(app, '孙丽')).toContainText('职位：店长')
  await app.shot('company-employees')
  await app.back()

  await app.tap('切换账号')
  await app.tap('添加新账号')
  await app.top.getByPlaceholder('请输入电话号码/账号').fill('sunli88')
  // Adding an account does not change to it: the account details read below still belong to
  // textile.
  await app.top.getByPlaceholder('请输入密码').fill('secret88')
  await app.sends('/login', () => app.tap('确认'))
  await app.expectToast('操作成功')
  await app.shot('company-switch')
  await app.open(`${PAGES}/userDetail`)
  await expect(app.field('登录用户名')).toHaveValue('textile')
  await app.back()

  // Tapping the name makes the change. The new position holds the employee rights and nothing
  // else, so 员工管理 is offered and 功能配置 is not.
  await app.tap('孙丽')
  await app.at('/pages/tabbar/user/index')
  await expect(app.text('sunli88')).toBeVisible()
  await expect(app.text('员工管理')).toBeVisible()
  await expect(app.text('功能配置')).toBeHidden()

  await app.tap('切换账号')
  await app.tap('管理')
  // After 管理 a tap on an account clears it instead of changing to it. The account in use is the
  // one that stays in the list.
  await app.tap('账号：textile')
  await app.answer('确定要清除此账号？')
  await expect(app.top.getByText(/^账号：/)).toHaveText(['账号：sunli88'])
})

test('a position waits for the catalogue, is left unmade on cancel, and can be deleted', async ({
  app,
}) => {
  await app.open(`${PAGES}/positionList`)
  await app.tap('新增')
  // Giving up the dialog closes the unmade position's page too and leads back to the list.
  await app.tap('取消')
  await app.at(`${PAGES}/positionList`)

  // Has to be arranged before the position is opened, as it is the next request to this path that
  // fails.
  await app.control('fail-next', { path: '/suit/company/func' })
  await app.tap('业务员')
  await expect(app.text('加载失败')).toBeVisible()
  // While the rights are missing, saving is not offered, so the position cannot be stored without
  // them.
  await expect(app.text('保存')).toBeHidden()
  await app.tap('重新加载')
  await app.tap('编辑')
  await app.tap('删除')
  // A position that is still held by someone is refused by the server and stays open for the
  // change of name below.
  await app.expectToast('该职位下还有员工')
  await app.field('名称').fill('销售代表')
  // The page has a 保存 of its own, so the tap is confined to the dialog.
  const saved = await app.sends('/role/update', () =>
    app.top.getByRole('dialog').getByText('保存').click(),
  )
  // Renaming must send the rights along, or the position would lose them.
  expect(saved.roleFunctionList).not.toEqual([])
  await app.back()

  await app.tap('新增')
  await app.field('名称').fill('临时工')
  await app.sends('/role/add', () => app.tap('确定'))
  await app.tap('编辑')
  // Nobody holds this position, so the same button deletes it and the page closes.
  await app.sends('/role/del', () => app.tap('删除'))
  await app.at(`${PAGES}/positionList`)
  await expect(rows(app, '销售代表')).toBeVisible()
  await expect(rows(app, '临时工')).toHaveCount(0)
})

test('employees are found by position and name, and sorted', async ({ app }) => {
  await app.open(`${PAGES}/employees`)
  // Gives back the list query that the action sets off.
  const asked = (action: () => Promise<unknown>) => app.sends('/employee/list', action)
  expect(await asked(() => filterBy(app, '职位', '业务员'))).toMatchObject({
    roleId: expect.stringMatching(/./),
  })
  // The downward arrow in the caption is sent as rule '2'.
  expect(await asked(() => filterBy(app, '排序', '最后登录时间↓'))).toMatchObject({
    orderBy: [{ field: 'loginTime', rule: '2' }],
  })
  expect(await asked(() => search(app, '王志'))).toMatchObject({ name: '王志' })
  // One pattern in the array means that exactly one row may remain.
  await expect(rows(app)).toHaveText([/王志强.*业务员/])
})

test('a sheet without its list keeps what the employee has', async ({ app }) => {
  await app.open(`${PAGES}/employees`)
  // A code other than 0 is an error in the body of an ordinary answer. The route stays until it is
  // removed, so opening the sheet again before then would fail again.
  await app.page.route('**/role/list', (route) =>
    route.fulfill({ json: { code: 1, message: '出错了' } }),
  )
  await app.tap('王志强')
  await app.tap('编辑')
  await app.field('职位').click()
  await expect(app.text('加载失败')).toBeVisible()
  // Confirming a sheet that never got its list must not be taken as choosing nothing; the position
  // and its single id are expected in the save.
  await app.tap('确定')
  const saved = await app.sends('/employee/update', () => app.tap('保存'))
  expect(saved).toMatchObject({ role$: '业务员', roleIds: [expect.any(String)], subAccount: false })

  // The real list is needed from here on, for the sheet is opened again.
  await app.page.unroute('**/role/list')
  await app.field('职位').click()
  await app.tap('新增职位')
  await app.field('名称').fill('仓管')
  // The sheet underneath has a 确定 as well, so the tap is confined to the dialog on top.
  await app.sends('/role/add', () =>
    app.top.getByRole('dialog', { name: '新增职位' }).getByText('确定').click(),
  )
  // A position made from the sheet joins the list without being chosen, and the tick that was
  // there stays.
  await expect(tick(app, '仓管')).not.toBeChecked()
  await expect(tick(app, '业务员')).toBeChecked()
  await app.tap('确定')

  await app.tap('删除')
  await app.answer('您确定删除王志强吗？')
  await app.at(`${PAGES}/employees`)
  await expect(rows(app, '王志强')).toHaveCount(0)

  // Her login name is shorter than the form allows; it must still work after a save.
  await app.tap('李晓燕')
  await app.tap('编辑')
  // Nothing was changed in the form; the login at the end shows that the account came through the
  // save.
  await app.sends('/employee/update', () => app.tap('保存'))
  await app.expectToast('更新成功')
  await app.open('/pages/login/index', { source: { showBack: true } })
  await app.login('sales')
})

test('messages are filtered, read and followed', async ({ app }) => {
  await app.open(`${PAGES}/userMsgList`)
  await app.shot('company-messages')
  // The full list leaves isRead out altogether, while the unread tab sends it as the text 'false'.
  expect(app.sentTo('/userMsg/getList').at(-1)).not.toHaveProperty('isRead')
  expect(await app.sends('/userMsg/getList', () => app.tap('未读(3)'))).toMatchObject({
    isRead: 'false',
  })
  // The user is back, and the list read again, before the server has noted the message as read.
  const release = await hold(app, '/userMsg/batchRead')
  await app.tap('对账提醒')
  await expect(app.top).toHaveAttribute('data-path', `${PAGES}/userMsgDetail`)
  await app.sends('/userMsg/getList', () => app.back())
  release()

  // The count must fall from 3 to 2 although the list was loaded too early to know of it.
  await app.tap('未读(2)')
  // Following a message marks it as read too, which leaves one.
  await app.sends('/userMsg/batchRead', () => app.tap('前往查看'))
  await app.at('/pages/tabbar/saleOrder/index')
  await app.back()
  await expect(app.text('未读(1)')).toBeVisible()
  await app.sends('/userMsg/allRead', () => app.tap('全部已读'))
  await expect(app.text('未读')).toBeVisible()
})

test('a message shows its formatting, and nothing that runs or loads', async ({ app }) => {
  // Holds one of each kind to be taken out: a script link, a handler, a style that loads a
  // picture, an image and a script element. The text of the link stays, but that of the script
  // goes with its element.
  const msgContent =
    '<b>请审批</b><br><a href="javascript:alert(1)">链接</a><i onclick="alert(1)" style="background: url(/picture)">斜体</i><img src="/picture"><script>alert(1)</script>'
  const item = {
    msgTitle: '审批提醒',
    msgContent,
    msgType: 9,
    sourceKey: 'payOrder',
    sourceNo: 'FK001',
  }
  await app.open(`${PAGES}/userMsgDetail`, { item })
  // The line break, bold and italic tags survive without any attributes; everything else is
  // reduced to its text or dropped.
  expect(await app.top.locator('.safe-html').innerHTML()).toBe('<b>请审批</b><br>链接<i>斜体</i>')
  // The source is shown by a readable name for its key, followed by its number.
  await expect(app.top).toContainText('付款单FK001')
  await app.shot('company-message')
})

test('stores and currencies are added, then updated, and deleted', async ({ app }) => {
  await openFromAccount(app, '门店管理', 'storeList')
  await app.tap('新增')
  await app.field('电话').fill('12800000000')
  await app.tap('保存')
  await app.expectToast('请输入正确的电话号码！')
  // An empty phone number is accepted where a malformed one was refused.
  await app.field('电话').fill('')
  await app.field('门店名称').fill('杭州分店')
  await app.field('排序').fill('')
  // The field is emptied first, then typed into key by key: 十 is turned down and 5 remains.
  await app.field('排序').pressSequentially('十5')
  await app.field('门店仓库').click()
  // Ticked in the opposite order to the one expected in warehouseName, so the order of the taps
  // must not decide how the names are joined.
  await tick(app, '门市仓').click()
  await tick(app, '总仓').click()
  await app.tap('确定')
  const added = await app.sends('/store/add', () => app.tap('保存'))
  expect(added).toMatchObject({ warehouseName: '总仓、门市仓', sort: '5' })
  expect(added).not.toHaveProperty('id')
  await app.tap('编辑')
  await app.field('启用').click()
  await app.shot('company-store')
  // Switching 启用 off is sent as status 3, and the list then calls the store 停用.
  expect(await app.sends('/store/update', () => app.tap('保存'))).toMatchObject({
    status: 3,
    statusOn: false,
  })
  await app.back()
  await expect(rows(app, '杭州分店')).toContainText('停用')
  await app.shot('company-stores')
  await swipe(app, '杭州分店', '删除')
  await app.answer('您确定删除杭州分店吗？')
  await expect(rows(app, '杭州分店')).toHaveCount(0)
  await app.back()

  await app.tap('币种管理')
  await app.tap('新增')
  await app.pick('选择币种', '欧元')
  // A rate of zero counts as missing.
  await app.field('汇率').fill('0')
  await app.tap('保存')
  await app.expectToast('请输入正确的汇率！')
  await app.field('汇率').fill('7.85')
  // The sign and typeId come with the currency that was picked, and sort is 100 without having
  // been entered.
  expect(await app.sends('/productCurrency/add', () => app.tap('保存'))).toMatchObject({
    typeId: 3,
    sign: '€',
    sort: 100,
  })
  // The same form is saved again without being reopened. It must now update, which needs the id
  // from the first answer.
  await app.sends('/productCurrency/update', () => app.tap('保存'))
  await app.shot('company-currency')
  await app.back()
  await expect(rows(app, '欧元')).toContainText('欧元 € (汇率：7.85)')
  await app.shot('company-currencies')
  await swipe(app, '欧元', '删除')
  await app.answer('您确定删除欧元吗？')
  await expect(rows(app, '欧元')).toHaveCount(0)
})

test('delivery types and custom parameters are edited in a dialog', async ({ app }) => {
  await app.open(`${PAGES}/deliveryList`)
  await app.tap('新增')
  await app.field('名称').fill('顺丰到付')
  await app.pick('类型', '物流')
  await app.field('启用').click()
  await app.shot('company-delivery-dialog')
  expect(await app.sends('/deliveryType/insertOrUpdate', () => app.tap('确定'))).toMatchObject({
    defaultDeliveryType: 2,
    defaultDeliveryType$: '物流',
    status: 3,
  })
  // The number before the name is the row's place in the list. After another row is deleted the
  // same entry is expected as 5.
  await expect(rows(app, '6, 顺丰到付')).toContainText('停用')
  await app.shot('company-delivery')
  await swipe(app, '同城快送', '删除')
  await app.answer('是否删除：同城快送')
  await expect(rows(app, '5, 顺丰到付')).toBeVisible()

  await app.open(`${PAGES}/customParams`)
  await app.tap('销售参数')
  await app.tap('新增')
  await app.field('名称').fill('唛头')
  await app.field('默认值').fill('无')
  // Compared as a whole, so an id or any further field in a new parameter would fail here. The
  // group chosen above travels as groupType.
  expect(await app.sends('/customParam/insertOrUpdate', () => app.tap('确认'))).toEqual({
    name: '唛头',
    value: '无',
    remark: '',
    groupType: '3',
  })
  await swipe(app, '唛头', '编辑')
  await app.field('备注').fill('印在外箱')
  await app.tap('确认')
  await expect(rows(app, '唛头')).toContainText('备注：印在外箱')
  await app.shot('company-params')

  // A company without groups has its parameters too.
  await app.page.route('**/customParamsType*', (route) =>
    route.fulfill({ json: { code: 0, data: [] } }),
  )
  // The page is opened afresh so that it asks for the groups again and gets the empty answer.
  await app.open(`${PAGES}/customParams`)
  await app.tap('新增')
  await app.field('名称').fill('产地')
  await app.tap('确认')
  await expect(rows(app, '产地')).toBeVisible()
})

test('without the rights, settings are hidden or refused', async ({ app }) => {
  await app.open('/pages/login/index', { source: { showBack: true } })
  await app.login('sales')
  await app.open(`${PAGES}/deliveryList`)
  await expect(app.top.getByText(/新增|左滑|删除/)).toHaveCount(0)
  await app.open(`${PAGES}/currencyList`)
  // Here the swipe button is offered and the page opens, but editing on it is refused; the
  // delivery list hides its actions instead.
  await swipe(app, '美元', '编辑')
  await app.at(`${PAGES}/currencyDetail`)
  await app.tap('编辑')
  await app.expectToast('暂无权限')
  await expect(app.text('保存')).toBeHidden()
})

test('the company record takes a picture and keeps what it does not show', async ({ app }) => {
  await openFromAccount(app, '公司信息', 'companyInfo')
  await app.shot('company-info')
  await app.tap('编辑')
  // The save is tapped while the picture is still on its way.
  await app.page.route('**/attach/upload', (route) => setTimeout(() => route.continue(), 1000))
  await choosePicture(app, () => app.field('添加公司图片').click())
  await expect(app.field('删除公司图片')).toBeVisible()
  const body = await app.sends('/company/update', () => app.tap('保存'))
  // The thumbnail's id is known once the upload has answered, so the save has to wait for it. The
  // printing option is not on this page but must go back as it was.
  expect(body).toMatchObject({ printShowLastDebt: 0, attachIdThumb: expect.stringMatching(/\w/) })
  // This list must stay out of the update.
  expect(body).not.toHaveProperty('brilliantList')
  await app.at('/pages/tabbar/user/index')
})

test('the account page: the computer edition, and cancelling the account', async ({ app }) => {
  await openFromAccount(app, '账号信息', 'userDetail')
  await app.shot('company-account')
  const toggle = app.field('禁用电脑端')
  // The switch has to fall back when the server refuses the change, and the next click must then
  // work normally.
  await app.control('fail-next', { path: '/company/updatePcTurned', message: '出错了' })
  await toggle.click()
  await app.expectToast('出错了')
  await expect(toggle).not.toBeChecked()
  // The value runs against its name: with 禁用电脑端 switched on, 0 is sent.
  expect(await app.sends('/company/updatePcTurned', () => toggle.click())).toMatchObject({
    isPcTurnedOff: 0,
  })
  await expect(toggle).toBeChecked()

  await app.tap('修改密码')
  await app.at('/pages/login/setPassword')
  await app.back()
  await app.tap('注销账号')
  await app.answer('您确认注销吗？')
  await app.at('/pages/login/index')
  // The cancelled account's password must not be left in the login form.
  await expect(app.top.getByPlaceholder('请输入密码')).toHaveValue('')
})

test('quick taps on the about page switch the environment', async ({ app }) => {
  await openFromAccount(app, '关于我们', 'aboutUs')
  await app.shot('company-about')
  await app.text(/Moravel云 V\d/).click({ clickCount: 11 })
  await app.tap('开发服')
  // Waiting starts before the tap; a restart that came quickly would otherwise be missed.
  const restarted = app.page.waitForEvent('load')
  await app.tap('确定')
  await restarted
  // The storage is turned into JSON once more, so a stored text with its own quotes begins with a
  // backslash and a quote. The pattern allows up to two characters for that before dev.
  expect(await app.page.evaluate(() => JSON.stringify(localStorage))).toMatch(
    /customDevType":".{0,2}dev/,
  )
})
