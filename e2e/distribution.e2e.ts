/*
 * Takes picking notes through their life in a browser: made, confirmed, turned into sales orders,
 * picked by scanner or by hand, shipped with a photo, and priced. The tests act through the app
 * fixture, whose top is the page in front. A step that talks to the server is wrapped in sends or
 * confirm, which give back the body that was sent, so a test checks both the screen and the
 * request. Steps within a test build on each other, since what was done to a note decides which
 * buttons it shows next.
 */
import { addLine, chooseParty } from './forms/documentSteps'
import { expect, test, type App } from './support'
import { choosePicture } from './support/devices'
import { hold } from './support/hold'
import { look } from './support/inspect'
import {
  chooseGoods,
  flipSwitches,
  lineTotals,
  rollInputs,
  rollValues,
  typeRolls,
} from './support/lines'
import { applyFilterPopup, filterBy, menuTitles, rows } from './support/lists'

const PAGES = '/sub-stockenter/pages'
const NOTE = `${PAGES}/sub/saleDistributionDetail`
const EDITOR = `${PAGES}/sub/sd_index`
const PICKER = '/pages/tabbar/saleOrder/sub/bufferstock'
const SAVE = '/saleDistribution/insertOrUpdate'
const PICK = '/saleDistributionItem/distribution'

interface Note {
  id: string
  number: string
  status: number
  items: { id: string; skuId: string; warehouseId: string }[]
}

/** As a hand scanner does: into whatever has the focus, without a pause. */
const scan = (app: App, ...labels: string[]) =>
  app.page.keyboard.type(labels.map((label) => `${label}\n`).join(''))

/**
 * Reads the path of the editor before the picker covers it, then waits to be back there, so it
 * works from the note's line editor as well as from the page for picking by hand.
 */
async function takeFromStock(app: App) {
  const editor = (await app.top.getAttribute('data-path')) ?? ''
  await app.top.getByRole('button', { name: '调库存' }).click()
  await app.at(PICKER)
  // The name must begin with a length, as "12.5米" does. Several rolls can match, and a click
  // accepts just one element, hence first().
  await app.top
    .getByRole('checkbox', { name: /^[\d.]+米/ })
    .first()
    .click()
  await app.tap('确定')
  await app.at(editor)
}

test.use({ viewport: { width: 360, height: 780 } })
// Runs before every test here, so none of them logs in by itself.
test.beforeEach(({ app }) => app.login())

test('a note is made, confirmed and turned into a sales order', async ({ app }) => {
  await app.open(`${PAGES}/saleDistributionList`)
  await look(app, 'picking-list')
  await app.tap('新增')
  await app.at(NOTE)
  await app.tap('确认配货')
  await app.expectToast('请填写单项数据！')
  await chooseParty(app, '客户')
  await app.pick('发货方式', '物流')
  await addLine(app, '添加单项', async () => {
    // A line without goods is refused and its editor stays open, so the steps below go on in the
    // same line.
    await app.tap('确定')
    await app.expectToast('请输入/选择商品')
    await flipSwitches(app, '缸号分组')
    await chooseGoods(app, '全棉府绸', '藏青')
    await app.field('缸号：').fill('K1')
    // Two rolls of 50 and 30 make the totalCount of 80 and the totalPieces of 2 in the body
    // checked below, and the 80米 on the sales order.
    await typeRolls(app, 50, 30)
    await look(app, 'picking-line')
  })
  // The rolls keep their dye lot where it is not shown.
  await addLine(app, /全棉府绸/, () => flipSwitches(app, '缸号分组', '批量'))
  await app.field('通知再发货').click()
  await look(app, 'picking-note')
  const sent = await app.confirm('确认配货', SAVE)
  // The counts of the rolls go out as text, as they were typed, but the totals as numbers. The
  // note's own warehouseId is '0'; the line must name a real one, and the pattern asks for two
  // digits in a row, which a lone '0' would not satisfy.
  expect(sent).toMatchObject({
    status: 1,
    sourceType: 1,
    saleOrderId: '0',
    warehouseId: '0',
    noticeSend: true,
    totalCount: 80,
    totalPieces: 2,
    items: [
      {
        clothType: 1,
        warehouseId: expect.stringMatching(/\d\d/),
        cloth: [
          { count: '50', vat: 'K1' },
          { count: '30', vat: 'K1' },
        ],
      },
    ],
  })
  // toMatchObject passes over fields it was not told of, so that this one is absent needs a check
  // of its own.
  expect(sent).not.toHaveProperty('requestId')
  await app.expectTitle('配货单-已保存')

  await app.confirm('转销售单', '/saleDistribution/detail', '是否立即转销售单？')
  await app.tap('查看销售单')
  await app.at('/pages/tabbar/saleOrder/index')
  await expect(app.top).toContainText('80米')
  await app.back()
  await app.at(NOTE)
  await app.tap('打印/分享')
  await app.at('/pages/tabbar/saleOrder/sub/print')
  await app.back()

  await app.at(NOTE)
  await app.tap('查看销售单')
  await app.at('/pages/tabbar/saleOrder/index')
  await app.tap('更多')
  // Searches the whole page instead of app.top and takes the last visible match. With exact, a
  // longer text that merely contains 删除 does not count.
  await app.page.getByText('删除', { exact: true }).filter({ visible: true }).last().click()
  // Deleting the sales order has to make the note load again; that brings back 转销售单 in place of
  // the link to the order.
  await app.sends('/saleDistribution/detail', () => app.answer(/删除/))
  await app.at(NOTE)
  await expect(app.text('转销售单')).toBeVisible()
})

test('a stock roll is taken once, and goes with its colour', async ({ app }) => {
  await app.open(NOTE)
  await addLine(app, '添加单项', async () => {
    await flipSwitches(app, '批量', '调库存', '包装规格')
    await chooseGoods(app, '全棉府绸', '藏青')
    await takeFromStock(app)
    // Two pieces, but one roll from stock: the second piece must not carry the stockCountId of the
    // first.
    await app.field('匹数').fill('2')
    await look(app, 'picking-line-batch')
  })
  await app.tap('暂存')
  const { items } = await app.sends(SAVE, () => app.answer('您确定确认保存吗？'))
  // The empty object accepts any second roll, though the array must still hold exactly two. The
  // count of stockCountId values that begin with a digit then shows that just one roll has one.
  expect(items).toMatchObject([
    {
      cloth: [{ stockCountId: expect.stringMatching(/\d/), vat: expect.stringMatching(/\w/) }, {}],
    },
  ])
  expect(JSON.stringify(items).match(/"stockCountId":"\d/g)).toHaveLength(1)
  await app.expectTitle('配货单-修改中')

  await app.tap(/^数量：.*米\/2匹/)
  await app.at(EDITOR)
  await app.field('颜色').fill('新调的蓝')
  // Dispatching the event skips Playwright's wait for a button that is enabled and uncovered, and
  // leaves the focus in the colour field, where a real click would move it.
  await app.top.getByRole('button', { name: '调库存' }).dispatchEvent('click')
  await app.expectToast('无库存')
  // The new colour has dropped the stock roll, which leaves one of the two pieces.
  await expect(lineTotals(app)).toContainText('匹数：1匹')
  // The wheel opens on the line's warehouse, also on one that has others below it.
  await app.pick('仓库')
  await expect(app.field('仓库')).toHaveValue('总仓')
  // The order matters: the check at the start of the second round proves that 取消 kept the piece,
  // and 清空并继续 may clear it only after that.
  for (const answer of ['取消', '清空并继续']) {
    await expect(lineTotals(app)).toContainText('匹数：1匹')
    await app.pick('仓库', '门市仓')
    await app.answer('已填的布匹明细将被清空', answer)
  }
  await expect(app.field('仓库')).toHaveValue('门市仓')
  await expect(lineTotals(app)).toContainText('匹数：0匹')
  await app.back()

  await app.at(NOTE)
  await app.confirm('删除', '/saleDistribution/del', '是否确定删除？')
  await app.at('/pages/tabbar/home/index')
})

test('the note list filters, releases a held note and converts one', async ({ app }) => {
  await app.open(`${PAGES}/saleDistributionList`)
  const released = await app.confirm(
    '允许发货',
    '/saleDeclaration/updateNoticeSend',
    '是否允许发货？',
  )
  expect(released.noticeSend).toBe(false)
  await expect(app.text('允许发货')).toBeHidden()
  // These counts rest on the demo data: four rows can be converted here, and converting one leaves
  // three.
  await expect(rows(app, '转销售')).toHaveCount(4)
  await app.tap('转销售')
  await app.answer('是否立即转销售单？')
  await expect(rows(app, '转销售')).toHaveCount(3)

  await app.tap('筛选')
  await app.pick('状态', '待配货')
  await app.pick('排序', '单号 ↓')
  // toEqual refuses extra fields, so the filter may send nothing but these. 待配货 becomes state '0',
  // and the falling sort becomes rule '2'.
  expect(await app.sends('/saleDistribution/list', () => applyFilterPopup(app))).toEqual({
    companyId: expect.anything(),
    pageNo: 1,
    pageSize: 20,
    state: '0',
    orderBy: [{ field: 'number', rule: '2' }],
  })
  await expect(rows(app)).toHaveCount(1)

  // As a declaration opens it.
  await app.open(`${PAGES}/saleDistributionList`, { sourceNo: 'BD1' })
  expect(app.sentTo('/saleDistribution/list').at(-1)).toMatchObject({ sourceNo: 'BD1' })

  await app.withhold('turn')
  await app.page.reload()
  await app.at(`${PAGES}/saleDistributionList`)
  await app.open(`${PAGES}/saleDistributionList`)
  // Waits until saved notes are listed; on a list still empty, the next check for no 转销售 would
  // pass without proving anything.
  await expect(rows(app, '已保存')).not.toHaveCount(0)
  await expect(app.text('转销售')).toHaveCount(0)
})

test('a note is found and its line picked by a hand scanner', async ({ app }) => {
  const note = (await app.records<Note>('pickingNotes')).find(({ status }) => status === 2)!
  const { id, skuId, warehouseId } = note.items[0]!
  const lots = await app.records<{ id: string; skuId: string; warehouseId: string; num: number }>(
    'stockLots',
  )
  // The demo data must hold at least three stocked rolls of the line's goods in its warehouse,
  // because the cast below does not check for them.
  const stocked = lots.filter((lot) => lot.num > 0 && lot.warehouseId === warehouseId)
  const [a, b, c] = stocked.filter((lot) => lot.skuId === skuId).map((lot) => `T|${lot.id}`) as [
    string,
    string,
    string,
  ]
  const foreign = stocked.find((lot) => lot.skuId !== skuId)
  const taken = app.top.getByLabel('配货数量')

  await app.open(`${PAGES}/saleDistributionList2`)
  // Matching an array also compares its length, so the list must have been asked for once, without
  // a keyword.
  expect(app.sentTo('/saleDistribution/list')).toMatchObject([{ keyword: '' }])
  await app.shot('scan-list')
  // Types two labels back to back, each ended by Enter, for which "\n" stands. The first names no
  // note and must not spoil the second, whose number is wrapped in base64: for a note numbered 7,
  // "DH|7" is typed as "x$REh8Nw==". The number itself must end up in the search box.
  await scan(app, 'T|1', `x$${btoa(`DH|${note.number}`)}`)
  await expect(rows(app)).toHaveCount(1)
  await expect(app.top.getByRole('searchbox')).toHaveValue(note.number)
  await app.sends('/saleDistribution/detail', () => app.field('单项').click())
  await look(app, 'scan-list-unfolded')
  // Holding back the line's detail keeps the loading overlay up long enough to scan into it.
  const release = await hold(app, '/saleDistributionItem/getDetail')
  await app.top
    .getByRole('button', { name: /下单数量/ })
    .first()
    .click()
  await expect(app.top).toHaveAttribute('data-path', `${PAGES}/saleDistribution2`)
  await expect(app.page.locator('.loading-overlay')).toBeVisible()

  // Scanned before the line has loaded: the roll must be kept and show up once the detail is
  // released.
  await scan(app, a)
  release()
  await expect(taken).toHaveCount(1)
  // Scanning the first roll again adds nothing, so three scans in all make two rows.
  await scan(app, a, b)
  await expect(taken).toHaveCount(2)
  await scan(app, `T|${foreign?.id}`)
  await app.expectToast('扫码布匹与所选产品不同')
  await app.field('选择第1匹').click()
  await app.tap('合并')
  await app.expectToast('最少两匹细码才可以合并')
  await app.field('选择第2匹').click()
  // Merging asks the server through a scan request and turns the two ticked rolls into one row.
  await app.sends('/stock/scan', () => app.tap('合并'))
  await expect(taken).toHaveCount(1)
  // The scan field must have the focus back, since a scanner types into whatever holds it.
  await expect(app.field('扫码')).toBeFocused()

  await taken.fill('20.5')
  // fill leaves the focus in the quantity, so this label arrives there. It must still add a roll
  // and leave the 20.5 as it was.
  await scan(app, c)
  await expect(taken).toHaveCount(2)
  await expect(taken.first()).toHaveValue('20.5')
  await look(app, 'scan-rolls')
  // The merged roll went out at a typed 20.5 and so counts as split; the last one scanned was left
  // whole.
  expect(await app.sends(PICK, () => app.tap('确认配货'))).toMatchObject({
    id,
    pressType: 1,
    distributionDone: true,
    totalPieces: 2,
    cloth: [{ count: 20.5, outCount: 20.5, isSplit: true }, { isSplit: false }],
  })
  await expect(app.text('确认配货')).toBeHidden()
  await expect(app.field('扫码')).toBeHidden()
  await look(app, 'scan-rolls-picked')
  await app.back()
  await app.at(`${PAGES}/saleDistributionList2`)
  await expect(app.field('单项')).toHaveAttribute('aria-expanded', 'false')
  await expect(app.field('扫码')).toBeFocused()

  // Clears the note number left by the scan, so that other notes are listed again.
  await app.top.getByRole('searchbox').fill('')
  await rows(app, '已配货').first().getByRole('button', { name: '转销售单' }).click()
  await app.tap('查看销售单')
  await app.at('/pages/tabbar/saleOrder/index')
  await app.more('删除')
  await app.sends('/saleDistribution/list', () => app.answer(/删除/))
  await app.at(`${PAGES}/saleDistributionList2`)
  await expect(app.text('查看销售单')).toBeHidden()
  await app.tap('撤销')
  await app.expectToast('撤销成功')
})

test('a line is picked from stock and by hand', async ({ app }) => {
  await app.open(`${PAGES}/distributionItemList`)
  await expect(menuTitles(app)).toHaveText(['日期', '仓库', '跟单员', '状态', '排序'])
  await look(app, 'picking-lines')
  // The filter stays on after coming back, which is why picking one of the two lines leaves one at
  // the end.
  await filterBy(app, '状态', '待配货')
  await expect(rows(app)).toHaveCount(2)
  await rows(app, '0 / 0匹').click()
  await app.at(`${PAGES}/distributionItemDetail`)
  await app.tap('确定')
  await app.expectToast('请输入明细')
  await flipSwitches(app, '调库存', '统+/-', '单位转换', '缸号')
  await typeRolls(app, 500)
  await takeFromStock(app)
  expect(await rollValues(app)).toHaveLength(2)
  await look(app, 'picking-by-hand')
  const sent = await app.sends(PICK, () => app.tap('确定'))
  expect(sent).toMatchObject({ totalPieces: 2, cloth: [{ count: '500' }, { isSplit: false }] })
  // Unlike the scanner's page, which sends distributionDone as true, this one must leave the field
  // out.
  expect(sent).not.toHaveProperty('distributionDone')
  await app.expectToast('操作成功')
  await expect(rollInputs(app).first()).toBeDisabled()
  await app.back()
  await expect(rows(app)).toHaveCount(1)
})

test('a note is shipped with its photo, never with one that failed', async ({ app, page }) => {
  const SHIP = '/saleDistribution/state4Sent'
  await app.open(`${PAGES}/shipmentsList`)
  expect(app.sentTo('/saleDistribution/list')).toMatchObject([{ status: 1, orderBy: [] }])
  await look(app, 'shipping-list')
  await app.tap('发货完成')

  /** Taps "确定" while the photo is on its way. */
  async function confirmDuringUpload(
    choose: () => Promise<unknown>,
    outcome: 'abort' | 'continue',
  ) {
    // The promise runs its callback at once, so release is set before it is needed. The upload
    // hangs until 确定 has been tapped, and times: 1 leaves the retry to a route of its own.
    let release!: () => void
    const tapped = new Promise<void>((resolve) => (release = resolve))
    await page.route('**/attach/upload', (route) => tapped.then(() => route[outcome]()), {
      times: 1,
    })
    await choose()
    await expect(app.text('上传中')).toBeVisible()
    await app.tap('确定')
    release()
  }

  // With waits on, this would wait for an upload that cannot end before 确定 is tapped.
  const choosePhoto = () =>
    choosePicture(app, () => app.field('添加送货图片').click(), 1, { waits: false })
  await confirmDuringUpload(choosePhoto, 'abort')
  await app.expectToast('图片上传失败，请重试')
  await look(app, 'shipping-dialog')
  expect(app.sentTo(SHIP)).toEqual([])

  // Wraps the whole retry, because the tap made during the upload must send the shipment by itself
  // once the photo has arrived.
  const sent = await app.sends(SHIP, () =>
    confirmDuringUpload(() => app.tap('上传失败'), 'continue'),
  )
  expect(sent).toMatchObject({
    attachId: expect.stringMatching(/\d/),
    picture: expect.stringContaining('/files/'),
  })
  await expect(rows(app, '已发货')).toHaveCount(2)
})

test('a new line is priced by its quantity, below every tier as its customer last paid', async ({
  app,
  page,
}) => {
  // Passes the real answer on with its tiers replaced: from 10 the price is 500 / 10 = 50, from 50
  // it is 500 / 50 = 10.
  await page.route('**/product/getSku?*', async (route) => {
    const json = await (await route.fetch()).json()
    json.data.bulkPrices = [10, 50].map((startNum) => ({ startNum, unitPrice: 500 / startNum }))
    await route.fulfill({ json })
  })
  await page.route('**/saleOrder/skuHistoryPrice', (route) =>
    route.fulfill({ json: { code: 0, data: { data: [{ unitPrice: 7 }] } } }),
  )
  const addRolls = (enter = () => typeRolls(app, 40, 20)) =>
    addLine(app, '添加单项', async () => {
      await chooseGoods(app, '全棉府绸', '藏青')
      await enter()
    })
  await app.open(NOTE)
  // Two lines are added before the customer is known and two after. 40 + 20 = 60 reaches the tier
  // from 50 and costs 10, as does the roll from stock; 5 lies below both tiers and takes the 7
  // last paid.
  await addRolls()
  await addRolls(async () => {
    await flipSwitches(app, '调库存')
    await takeFromStock(app)
  })
  await chooseParty(app, '客户')
  await addRolls()
  await addRolls(() => typeRolls(app, 5))
  const { items } = await app.confirm('暂存', SAVE)
  expect(items).toMatchObject([10, 10, 10, 7].map((unitPrice) => ({ unitPrice })))
})
