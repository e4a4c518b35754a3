/*
 * Drives the sales complaint and contract pages the way a user would and compares what the screen
 * shows with the request bodies sent. Each test logs in first, opens a page and works through the
 * shared app helper, so no test relies on a page left open by another. Complaints pass through
 * linking, saving, editing and the approval flow, and contracts through filtering, withdrawal and
 * paging. Where timing matters, a request is held back before the action that triggers it and
 * released once the page has moved on.
 */
import { expect, test, type App } from './support'
import { choosePicture } from './support/devices'
import { hold } from './support/hold'
import { inspect } from './support/inspect'
import { applyFilterPopup, filterBy, rows, scrollToEnd } from './support/lists'

const COMPLAINTS = '/sub-order/pages/saleComplaintList'
const COMPLAINT = '/sub-order/pages/sub/saleComplaint'
const CONTRACTS = '/sub-order/pages/eContractList'
const CONTRACT_PAGE = '/electronicSignature/getElectronicContractPage'

/**
 * Resolves to the body of the insertOrUpdate request, so callers assert on what was sent. The flow
 * test passes another button and question but goes through the same endpoint.
 */
const save = (app: App, button = '保存', question = '您确定确认保存吗？') =>
  app.confirm(button, '/saleComplaint/insertOrUpdate', question)

test('a complaint is linked, saved, reopened and deleted', async ({ app }) => {
  await app.login()
  await app.open(COMPLAINTS)
  await app.shot('complaints')
  await app.tap('新增售后客诉单')
  await app.at(COMPLAINT)
  // The picker offers just orders whose receive status is 2 or 3, and it starts without a keyword
  // or status filter.
  const offered = await app.sends('/saleOrder/list', () => app.tap('选择'))
  expect(offered).toMatchObject({ receiveStatusList: [2, 3], keyword: '', status: '' })
  await app.at('/sub-refundorder/pages/associatedsalesorder')
  await app.shot('order-picker')
  const { id } = await app.sends('/saleOrder/detail', () => rows(app).first().click())
  await app.at(COMPLAINT)

  // The amount is shown with thousands separators, and Number('1,234.50') would be NaN, so the
  // commas go first.
  const owed = Number((await app.field('原单金额').inputValue()).replaceAll(',', ''))
  await app.field('客诉后金额').fill(String(owed))
  await expect(app.field('客诉金额')).toHaveValue('0')
  // A computed 0 is emptied on focus, so the user can type an amount without deleting it first.
  await app.field('客诉金额').focus()
  await expect(app.field('客诉金额')).toHaveValue('')
  // Linking an order a second time has to discard the amount worked out for the earlier choice.
  await app.tap('选择')
  await app.at('/sub-refundorder/pages/associatedsalesorder')
  await rows(app).first().click()
  await app.at(COMPLAINT)
  await expect(app.field('客诉后金额')).toHaveValue('')
  await app.field('客诉金额').fill('30.1')
  // Rounding removes binary noise and Number drops trailing zeros, as the unsaved field does:
  // 1234.5 less 30.1 is expected as '1204.4', not '1204.40'.
  const left = Number((owed - 30.1).toFixed(2))
  await expect(app.field('客诉后金额')).toHaveValue(String(left))
  await app.field('客诉原因').fill('布面有污渍')

  // Armed before the upload starts, so one of the three pictures fails. The other two must stay on
  // screen and be the ones saved.
  await app.control('fail-next', { path: '/attach/upload' })
  await choosePicture(app, () => app.tap('上传图片'), 3)
  await expect(app.top.getByLabel('查看图片')).toHaveCount(2)
  await app.shot('complaint')

  const body = await save(app)
  // totalPrice carries what is left after the complaint, not the complaint amount, and the empty
  // id marks a complaint that is not stored yet.
  expect(body).toMatchObject({ saleOrderId: id, totalPrice: left, status: 1, items: [], id: '' })
  expect(body.pictureList).toHaveLength(2)
  // Without a flow, the body must hold no key that starts with approve or contains isStart.
  expect(Object.keys(body).filter((key) => /^approve|isStart/.test(key))).toEqual([])
  await app.expectTitle('售后客诉单-已保存')
  await expect(app.field('客诉金额')).not.toBeEditable()
  await expect(app.field('客诉金额')).toHaveValue('30.10')

  await app.back()
  await app.at(COMPLAINTS)
  // The locator is evaluated afresh at each use, so it still serves after the pages in between and
  // finally proves the deletion.
  const row = rows(app, '布面有污渍')
  await expect(row).toContainText('30.10')
  await row.getByRole('button', { name: /^XS/ }).click()
  await app.at('/pages/tabbar/saleOrder/index')
  await app.back()
  await app.at(COMPLAINTS)
  await row.getByRole('heading').click()
  await app.at(COMPLAINT)
  await app.shot('complaint-saved')

  await app.tap('修改')
  await app.answer('是否确定修改？')
  await app.expectTitle('售后客诉单 - 修改中')
  await expect(app.field('客诉后金额')).toHaveValue(String(left))
  await app.tap('删除')
  await app.answer('是否确定删除？')
  await app.at(COMPLAINTS)
  await expect(row).toHaveCount(0)
})

test('a save waits for the picture that is on its way', async ({ app }) => {
  await app.login()
  await app.open(COMPLAINT)
  await app.tap('选择')
  await app.at('/sub-refundorder/pages/associatedsalesorder')
  await rows(app).first().click()
  await app.at(COMPLAINT)

  // The hold must be in place before the picture is chosen. With the upload stuck, the helper is
  // told not to wait for it.
  const release = await hold(app, '/attach/upload')
  await choosePicture(app, () => app.tap('上传图片'), 1, { waits: false })
  await expect(app.text('上传中')).toBeVisible()
  // Save is tapped while the upload is still pending. Had it gone ahead at once, pictureList would
  // lack the picture.
  await app.tap('保存')
  release()
  const sent = app.sends('/saleComplaint/insertOrUpdate', () => app.answer('您确定确认保存吗？'))
  expect((await sent).pictureList).toHaveLength(1)
})

// The user name is also the prefix of the edition's pages: 'zd' leads to
// /pages/tabbar/saleOrder/zdindex.
for (const user of ['zd', 'xb', 'bh'] as const) {
  test(`${user}: complaints are filtered, and lead to their order`, async ({ app }) => {
    await app.login(user)
    await app.open(COMPLAINTS)
    // The heading has three characters ahead of the customer's name, which slice(3) cuts off.
    const customerName = (await rows(app).getByRole('heading').first().innerText()).slice(3)
    await app.tap('筛选')
    await app.suggest('客户', customerName)
    const query = await app.sends('/saleComplaint/list', () => applyFilterPopup(app))
    // Picking a suggestion sends the customer's id along with the name, and the unused keyword is
    // left out altogether.
    expect(query).toMatchObject({ customerName, customerId: expect.anything() })
    expect(query).not.toHaveProperty('keyword')

    await rows(app).getByRole('button', { name: /^XS/ }).first().click()
    await app.at(`/pages/tabbar/saleOrder/${user}index`)
    await expect(app.field('客户')).toHaveValue(customerName)
    await inspect(app, 'linked order')
    await app.shot(`linked-order-${user}`)

    await app.open('/sub-order/pages-purchase/purchaseComplaintList')
    await rows(app).getByRole('button', { name: /^CG/ }).first().click()
    await app.at(`/sub-purchase/pages/${user}index`)
  })
}

test('under a flow a complaint is submitted, withdrawn and rejected', async ({ app }) => {
  await app.login('approval')
  await app.open(COMPLAINTS)
  await rows(app, '待提交').getByRole('heading').click()
  await app.at(COMPLAINT)
  const body = await save(app, '提交审批', '您确定确认提交审批吗？')
  // Submitting differs from a plain save by status 2 instead of 1 and by isStart.
  expect(body).toMatchObject({ status: 2, isStart: true })
  await app.expectTitle('售后客诉单-审批中')
  await expect(app.text('撤销审批')).toBeVisible()
  await app.shot('complaint-flow')

  await app.tap('撤销审批')
  await app.answer('是否要进行撤销审批该操作')
  await app.expectTitle('售后客诉单-待提交')
  // Withdrawal puts the complaint back to 待提交, so it has to be submitted again before it can be
  // rejected.
  await save(app, '提交审批', '您确定确认提交审批吗？')
  await app.tap('审批')
  await app.field('审批意见').fill('折让过高')
  await app.answer('审核', '拒绝')
  await app.expectTitle('售后客诉单-审批不通过')
  await app.tap('审核记录')
  await expect(app.text('审批意见：折让过高')).toBeVisible()
  await app.page.goBack()
  await app.back()
  await expect(rows(app, '审批不通过')).toHaveCount(1)
})

test('the late answer to an earlier keystroke is dropped', async ({ app }) => {
  await app.login()
  await app.open(COMPLAINTS)
  // The quotes make the match exact: the body for 'K' contains "K", while the one for 'K没有' does
  // not and passes straight through.
  const release = await hold(app, '/saleComplaint/list', (body) => body.includes('"K"'))
  await app.top.getByRole('searchbox').fill('K')
  await app.top.getByRole('searchbox').fill('K没有')
  await expect(app.text('暂无数据')).toBeVisible()
  release()
  // A count of zero would hold at once, so the released answer must have arrived before the list
  // is checked.
  await app.settled()
  await expect(rows(app)).toHaveCount(0)
})

test('a signature is withdrawn from the order’s contract', async ({ app }) => {
  await app.login()
  await app.open('/sub-order/pages/orderList')
  const order = rows(app, '已签单').first()
  const number = await order.getByText(/^XS/).innerText()
  await order.getByRole('button', { name: '已签单' }).click()
  await app.at(CONTRACTS)
  // Matching against an array of one also proves that the contracts were requested exactly once,
  // already narrowed to this order.
  expect(app.sentTo(CONTRACT_PAGE)).toMatchObject([{ keyword: number }])

  await rows(app, '已签单-待收货').getByRole('heading').click()
  await app.at('/sub-order/pages/eContractDet')
  await app.shot('contract')
  await app.tap('撤销')
  await app.answer('确定要进行撤销签单该操作吗?')
  await app.expectToast('撤销成功！')
  expect(app.requests.filter(({ path }) => path.includes('withdrawal'))).toMatchObject([
    { method: 'GET', path: '/electronicSignature/withdrawalOfSignature' },
  ])
  await expect(app.text('撤销')).toHaveCount(0)
  await app.back()
  await app.at(CONTRACTS)
  await expect(rows(app)).toContainText(['状态：已撤销'])
})

test('contracts are filtered by receipt, and a received one is viewed', async ({ app }) => {
  await app.login()
  await app.open(CONTRACTS)
  await app.shot('contracts')
  // Holding the withdrawal leaves time to open the status menu, so the refresh that follows
  // happens with the menu open.
  const release = await hold(app, '/electronicSignature/withdrawalOfSignature')
  await app.tap('撤销签单')
  await app.answer('确定要进行撤销签单该操作吗?')
  await filterBy(app, '状态')
  release()
  await expect(rows(app, '状态：已撤销')).toHaveCount(2)
  // The menu that was opened meanwhile is still there.
  const received = app.top.locator('.filter-bar__panel').getByText('已签单-已收货')
  const query = await app.sends(CONTRACT_PAGE, () => received.click())
  // One menu entry sets two fields: status for the signature and consignStatus for the receipt.
  expect(query).toMatchObject({ status: 2, consignStatus: 2, startTime: '', keyword: '' })
  await expect(rows(app)).toHaveCount(2)
  await app.tap('查看合同')
  await app.at('/sub-user/pages/webview')
  await expect(app.top.locator('canvas').first()).toBeVisible()
})

test('an empty later page ends the contracts and keeps them', async ({ app, page }) => {
  await app.login()
  // Page 1 brings 20 rows while total claims 21, and later pages are empty. Counting towards the
  // total would never finish, so the empty page itself must end the list.
  await page.route(`**${CONTRACT_PAGE}`, (route) => {
    const { pageNo } = route.request().postDataJSON()
    const data = Array.from({ length: pageNo === 1 ? 20 : 0 }, (_, id) => ({ id, status: 1 }))
    return route.fulfill({ json: { code: 0, data: { data, total: 21, pageNo: 1 } } })
  })
  await app.open(CONTRACTS)
  await scrollToEnd(app)
  await expect(app.text('没有更多了')).toBeAttached()
  await expect(rows(app)).toHaveCount(20)
})
