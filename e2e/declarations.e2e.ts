/*
 * Drives sales declarations through the app in a browser: entry with a deposit, conversion into
 * picking notes or purchase demands, commission changes, deletion, voiding and submission for
 * approval. Tests under the textile user share a login that fixes how conversion works, and those
 * needing a fresh declaration fill the same form first. Steps that reach the server hand back the
 * request body, so a test checks what was sent as well as what the page then shows. Where a case
 * is hard to set up, the server's answer is altered on its way to the page.
 */
import { addLine } from './forms/documentSteps'
import { recordsOf } from './forms/form'
import { expect, test, type App } from './support'
import { inspect } from './support/inspect'
import { chooseGoods } from './support/lines'
import { filterBy, rows } from './support/lists'

const LIST = '/sub-order/pages/declarationList'
const PAGE = '/sub-order/pages/sub/declarationDetail'
const EDITOR = '/sub-order/pages/sub/dc_index'
const BATCH = '/sub-order/pages/transferOrderItemList'
const SAVE = '/saleDeclaration/insertOrUpdate'
const TO_NOTES = '/saleDeclaration/toSaleDistributionInBatches'

const button = (app: App, name: string) => app.top.getByRole('button', { name, exact: true })

/**
 * Configures the server before login and ends on the declaration list. With inBatches 0 a
 * conversion is confirmed in one dialog; with 1 it leads to the batch page, where lines and
 * quantities are picked.
 */
async function logIn(app: App, inBatches: 0 | 1) {
  await app.page.goto('/')
  const config = { isMultipleDeclarationToDistribute: inBatches, showListTotal: 1 }
  await app.control('configure', { username: 'textile', config })
  await app.login()
  await app.open(LIST)
}

/**
 * Leaves a new declaration open and unsaved, holding one line of 10.3 at 12.5 in 2 pieces. Callers
 * rely on these figures, for instance to find the row by its total of 128.75.
 */
async function fillNew(app: App) {
  await app.tap('新增')
  await app.at(PAGE)
  await app.tap('选择')
  await app.at('/sub-customer/selCustomerList')
  await app.tap('杭州雅致服饰')
  await app.at(PAGE)
  await addLine(app, '添加订单项', async () => {
    await chooseGoods(app, '全棉府绸', '藏青')
    await app.field('数量').fill('10.3')
    await app.field('匹数').fill('2')
    // A quantity can bring a unit price with it, as the tier test further down shows, so the form
    // must come to rest before 12.5 is typed. A late answer could otherwise replace the typed
    // price.
    await app.settled()
    await app.field('单价').fill('12.5')
    await app.shot('declaration-line')
    await inspect(app, 'declaration line')
  })
}

const save = (app: App) => app.confirm('保存', SAVE)

/**
 * Opens a seeded declaration that awaits conversion. It has two lines, which the commission and
 * warehouse tests count on.
 */
async function openConfirmed(app: App) {
  await rows(app, '待转配货').last().getByText('商品：').click()
  await app.at(PAGE)
}

test('a declaration is filed with a deposit and turned into a picking note', async ({ app }) => {
  await logIn(app, 0)
  await app.shot('declaration-list')
  await inspect(app, 'declaration list')
  await fillNew(app)
  // Nobody typed this field: it is filled as a result of choosing the customer, and the wait makes
  // sure that has happened before saving.
  await expect(app.field('授权提货商')).not.toHaveValue('')
  await app.tap('新增订金')
  await app.field('实收金额').fill('50')
  await app.answer('新增订金')
  await app.shot('declaration-new')
  await inspect(app, 'declaration')

  // The account id is read from the server's records, so the receipt in the saved body can be
  // compared without a fixed id.
  const [account] = await recordsOf(app, 'textile', 'settleAccounts')
  const body = await save(app)
  // 10.3 × 12.5 gives the total of 128.75, and the deposit of 50 is sent beside it, not
  // subtracted. The line keeps its quantity as the typed string, while the totals are numbers.
  expect(body).toMatchObject({
    styleType: 1,
    status: 1,
    requestId: expect.any(String),
    authMerchantId: expect.stringMatching(/\d/),
    warehouseId: expect.stringMatching(/\d/),
    totalPrice: 128.75,
    receivePrice: 50,
    receives: [{ accountName: '订金', settleId: account?.id }],
    items: [{ colorName: '藏青', totalCount: '10.3', commissionPrice: 2, minUnitPrice: 0 }],
  })
  // toMatchObject ignores extra keys, so the absence of approveStatus needs a check of its own.
  // Under a flow the same request does carry it.
  expect(body).not.toHaveProperty('approveStatus')
  await app.expectTitle('报单-已保存')
  await expect(button(app, '修改')).toBeVisible()

  const converted = await app.confirm('转配货单', TO_NOTES, '是否立即转配货单？')
  expect(converted.items).toMatchObject([{ count: 10.3, pieces: 2 }])
  // Once a note exists the declaration can no longer be changed. The same button is looked for
  // again after the note is deleted.
  await expect(button(app, '修改')).toBeHidden()
  await app.more('查看配货单')
  await app.at('/sub-stockenter/pages/sub/saleDistributionDetail')
  await expect(rows(app, '全棉府绸')).toBeVisible()

  // Deleting the note frees the declaration that lies below it.
  await app.tap('删除')
  await app.answer(/删除/)
  await app.at(PAGE)
  await expect(button(app, '修改')).toBeVisible()
})

test('a part of a line is picked, and the conversion is completed by hand', async ({ app }) => {
  await logIn(app, 1)
  await fillNew(app)
  await save(app)
  await app.expectTitle('报单-已保存')
  await app.back()
  await app.at(LIST)

  // A locator is resolved anew at each use, so this one still finds the row after its status text
  // changes. It must therefore match on the total, which the conversions leave alone.
  const row = rows(app, '128.75')
  await row.getByRole('button', { name: '转配货', exact: true }).click()
  await app.at(BATCH)
  await app.top.getByRole('checkbox').first().click()
  await app.field('转配货数量').fill('4.1')
  await app.shot('declaration-batch')
  expect(await app.sends(TO_NOTES, () => app.tap('确定'))).toMatchObject({
    items: [{ count: '4.1' }],
  })
  await app.at(LIST)
  await expect(row).toContainText('部分转配货')

  await row.getByText('商品：').click()
  await app.at(PAGE)
  await expect(rows(app, '全棉府绸')).toContainText('已转配货单：4.1')
  await app.shot('declaration-partly')
  await inspect(app, 'partly picked declaration')

  // 4.1 of the 10.3 are picked and 3 more go to purchasing, which leaves 3.2 open. That is why the
  // conversion has to be completed by hand.
  await app.more('转采购需求')
  await app.at(BATCH)
  await app.top.getByRole('checkbox').first().click()
  await app.field('转采购需求数量').fill('3')
  await app.sends('/saleDeclaration/toDemand', () => app.tap('确定'))
  await app.at(PAGE)

  const completed = await app.confirm(
    '完成转配货单',
    '/saleDeclaration/updateBatchStatus',
    '是否确定完成转配货单？',
  )
  expect(completed).toMatchObject({ convertSaleDistributionStatus: 3 })
  await expect(button(app, '转配货单')).toBeHidden()

  await app.more('强制完成')
  await app.answer('是否确定强制完成？')
  await app.expectToast('已强制完成')
  await app.back()
  await expect(row).toContainText('部分转采购需求')
})

test('the list allows shipping and picks in one step; its lines lead to their declaration', async ({
  app,
}) => {
  await logIn(app, 0)
  await app.tap('允许发货')
  await app.answer('是否允许发货？')
  await expect(button(app, '允许发货')).toBeHidden()

  await app.tap('转配货')
  const { items } = await app.sends(TO_NOTES, () => app.answer('是否立即转配货单？'))
  expect(items).toHaveLength(2)
  // Searching the serialised items finds the key at any depth. A conversion from the list sends no
  // pieces, unlike the one from the detail page.
  expect(JSON.stringify(items)).not.toContain('pieces')
  await expect(rows(app, '已转配货')).toHaveCount(1)

  await app.open('/sub-order/pages/declarationItemList')
  await app.expectTitle('报单明细')
  await app.shot('declaration-lines')
  await inspect(app, 'declaration lines')
  await filterBy(app, '状态', '修改中')
  await expect(rows(app)).toHaveCount(2)
  await rows(app).first().click()
  await app.expectTitle('报单-修改中')
})

test('a changed commission counts in the next change, also on a saved declaration', async ({
  app,
}) => {
  await logIn(app, 0)
  await openConfirmed(app)

  // Changes one line's commission in the line editor and returns the total that was sent. It
  // starts and ends on the declaration page, so calls can follow one another.
  async function change(index: number, ratio: string) {
    await rows(app).nth(index).getByText('数量：').click()
    await app.at(EDITOR)
    await app.tap('修改比例')
    await app.field('提成比例').fill(ratio)
    const sent = await app.sends('/saleDeclaration/updateCommission', () =>
      app.answer('修改提成比例'),
    )
    await expect(app.field('预估提成')).toHaveValue(ratio)
    await app.shot('declaration-line-stored')
    await app.back()
    await app.at(PAGE)
    return sent.totalCommissionPrice
  }

  // The lines start at 2 each. The first change sends 3.1 + 2 = 5.1, the second 3.1 + 0.2 = 3.3; a
  // stale first line would give 2.2. Plain floating-point addition yields 3.3000000000000003,
  // which toEqual refuses, so the total has to be rounded. The array awaits its elements in order,
  // so the changes do not overlap.
  expect([await change(0, '3.1'), await change(1, '0.2')]).toEqual([5.1, 3.3])
})

test('what is typed over a choice drops what belonged to it', async ({ app }) => {
  await logIn(app, 0)
  await fillNew(app)
  // Waits until the first customer's merchants have arrived. The abort set up next works once, and
  // must hit the request for the second customer.
  await expect(app.field('授权提货商')).not.toHaveValue('')
  await app.page.route('**/authMerchant/list', (route) => route.abort(), { times: 1 })
  await app.suggest('客户', '宁波海曙制衣厂')
  // Even though the new list failed to load, the previous customer's merchant must not stay
  // behind.
  await expect(app.field('授权提货商')).toBeHidden()
  await app.field('客户').fill('新来的客户')
  await app.field('客户').press('Enter')
  await rows(app, '全棉府绸').getByText('数量：').click()
  await app.at(EDITOR)
  await app.field('颜色').fill('客供色')
  await app.tap('确定')
  await app.at(PAGE)

  // Typed text matches no stored customer or colour, so the names are kept while the ids and the
  // sku that belonged to the earlier choices are emptied.
  expect(await save(app)).toMatchObject({
    customerId: '',
    authMerchantId: '',
    items: [{ colorName: '客供色', colorId: '', skuId: '', sku: {} }],
  })
})

for (const [page, detail, collection] of [
  [PAGE, '/saleDeclaration/detail', 'declarations'],
  ['/sub-order/pages/sub/colorCardReceiveDetail', '/colorCardReceive/detail', 'colorCardRecords'],
] as const) {
  test(`a void record of ${collection} cannot be edited, also under a flow`, async ({ app }) => {
    await app.login('approval')
    // Fetches the real answer and overwrites two fields, so the page sees a void record while the
    // server's data stays unchanged.
    await app.page.route(`**${detail}*`, async (route) => {
      const answer = await (await route.fetch()).json()
      await route.fulfill({
        json: { ...answer, data: { ...answer.data, status: 3, approveStatus: 0 } },
      })
    })
    const [record] = await recordsOf(app, 'approval', collection)
    await app.open(page, { id: record?.id ?? '' })
    await app.expectTitle(/已作废/)
    await expect(app.field('客户')).not.toBeEditable()
    await expect(button(app, '保存')).toBeHidden()
  })
}

test('a deleted declaration leaves the list', async ({ app }) => {
  await app.login()
  const [record] = await recordsOf(app, 'textile', 'declarations')
  const number = String(record?.number)
  await app.open(LIST)
  await rows(app, number).getByText('商品：').click()
  await app.at(PAGE)
  await app.more('删除')
  const sent = await app.sends('/saleDeclaration/del', () =>
    app.answer('是否确定删除？删除后不可恢复'),
  )
  // toEqual allows no other keys: the id is all that is sent.
  expect(sent).toEqual({ id: record?.id })
  await app.at(LIST)
  await expect(rows(app, number)).toHaveCount(0)
})

test('under a flow a declaration is saved again before it is submitted', async ({ app }) => {
  await app.login('approval')
  await app.open(LIST)
  await rows(app, '修改中').getByText('商品：').click()
  await app.expectTitle('客户订单-待提交')
  // Waiting on the save path proves that submitting goes through a full save, here with status 2.
  const body = await app.confirm('提交审批', SAVE, '您确定确认提交审批吗？')
  expect(body).toMatchObject({ status: 2, approveStatus: 0 })
  await app.expectTitle('客户订单-审批中')
  await expect(button(app, '撤销审批')).toBeVisible()
})

test('another product keeps the price until its colour brings one, but not the tiers', async ({
  app,
}) => {
  await logIn(app, 0)
  await app.page.route('**/product/getSku?*', async (route) => {
    const json = await (await route.fetch()).json()
    // Gives tiers of 10 from a quantity of 50 and 50 from a quantity of 10.
    json.data.bulkPrices = [50, 10].map((startNum) => ({ startNum, unitPrice: 500 / startNum }))
    await route.fulfill({ json })
  })
  await app.open(PAGE)
  await addLine(app, '添加订单项', async () => {
    await chooseGoods(app, '全棉府绸', '藏青')
    // Typing key by key passes through 6, which reaches neither tier, before 60 reaches the one
    // priced 10.
    await app.field('数量').pressSequentially('60')
    await expect(app.field('单价')).toHaveValue('10')
    await chooseGoods(app, '水洗亚麻')
    await app.field('数量').fill('20')
    // The price is expected to stay as it was, so the check would pass at once without this wait.
    // Under the old tiers a quantity of 20 would have turned it into 50.
    await app.settled()
    await expect(app.field('单价')).toHaveValue('10')
  })
})

test("a warehouse's name reaches the batch page whatever it is made of", async ({ app }) => {
  // In a URL, an unescaped & would end the parameter and # would start the fragment, while a bare
  // % breaks decoding.
  const warehouseName = '东&西#1仓 100%'
  await logIn(app, 1)
  await app.page.route('**/saleDeclaration/detail*', async (route) => {
    const json = await (await route.fetch()).json()
    await route.fulfill({ json: { ...json, data: { ...json.data, warehouseName } } })
  })
  await openConfirmed(app)
  await app.tap('转配货单')
  await app.at(BATCH)
  await expect(app.field('配货仓库')).toHaveValue(warehouseName)
  await expect(app.top.getByRole('checkbox')).toHaveCount(2)
})
