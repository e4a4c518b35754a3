/*
 * Checks how sales orders and picking notes are previewed, printed and shared, for cloud printers
 * and for a simulated Bluetooth one. A test opens a print page with parameters taken from a stored
 * record, waits for the preview picture, and then compares the requests that printing or sharing
 * sends. Several tests replace or delay the server's answers to see which picture is used while a
 * new one is on its way or has failed. The login runs before each test, so the tests start at
 * opening a page.
 */
import { expect, test, type App } from './support'
import { fakePrinter } from './support/devices'
import { hold } from './support/hold'

const PRINT = '/pages/tabbar/saleOrder/sub/print'
const HTML = '/cloudPrint/getTemplateHtml'

/**
 * A function instead of a stored locator, so that it is built from the page on top at the time of
 * the call.
 */
const preview = (app: App) => app.top.getByRole('img', { name: '票据预览' })

/**
 * Builds the parameters a print page is opened with. The records are taken by position, so the
 * tests depend on the order of the seeded data; a missing record would give an undefined id.
 */
async function requestFor(app: App, collection: 'saleOrders' | 'pickingNotes') {
  const rows = await app.records<{ id: string }>(collection)
  return collection === 'saleOrders'
    ? { orderId: rows[3]?.id, orderType: 1, orderType$: '销售单', moduleType: 2 }
    : { orderId: rows[0]?.id, orderType: 38, orderType$: '配货单', styleType: 1, moduleType: 1 }
}

/** The share of the preview's pixels that are dark. */
const inkOf = (app: App) =>
  preview(app).evaluate(async (picture: HTMLImageElement) => {
    // Drawing has to wait for the decoding, or the canvas could stay empty. Stretching to 800 ×
    // 500 does no harm, as just a share is measured.
    await picture.decode()
    const context = new OffscreenCanvas(800, 500).getContext('2d')
    context?.drawImage(picture, 0, 0, 800, 500)
    const pixels = context?.getImageData(0, 0, 800, 500).data ?? []
    // The data holds four values per pixel, 1,600,000 here. An opaque black pixel has three values
    // below 128 and an alpha of 255, so a fully black picture scores 0.75. Without a context the
    // division is 0 / 0, and NaN fails the comparison.
    return pixels.filter((value) => value < 128).length / pixels.length
  })

/**
 * Waits for no request itself. Callers that expect one wrap this in app.sends, and those that
 * expect a refusal look for a toast instead.
 */
async function cloudPrint(app: App, printer: string) {
  await app.tap('云打印')
  await app.choose(printer)
}

test.beforeEach(({ app }) => app.login())

test('a sales order is previewed, printed on both kinds of printer, and shared', async ({
  app,
  page,
}) => {
  await fakePrinter(app)
  const params = await requestFor(app, 'saleOrders')
  await app.open(PRINT, { params })
  await expect(preview(app)).toBeVisible()
  // A blank picture would be visible too; demanding more than one percent of dark values shows
  // that something was drawn.
  expect(await inkOf(app)).toBeGreaterThan(0.01)
  expect(app.sentTo('/template/list')).toMatchObject([{ type: 1, isFindCommon: 1, pageSize: 100 }])
  expect(app.sentTo('/equipment/list')).toMatchObject([{ types: [9, 15] }])
  await app.shot('print')

  // The template id is kept from this request and must turn up again in both print jobs and when
  // the page is reopened.
  const { templateId } = await app.sends(HTML, () => app.tap('明细码单'))
  await app.sends(HTML, () => app.field('显示产品图片').click())
  await app.sends(HTML, () => app.field('显示底色').click())
  expect(await app.sends('/company/update', () => app.field('显示最新欠款').click())).toMatchObject(
    { printShowLastDebt: 1 },
  )
  await app.settled()
  await expect(app.top.getByText('加载中', { exact: true })).toBeHidden()
  await app.shot('print-options')

  // This printer is served by order and template id, sent to /cloudPrint/order together with the
  // display options. The next one gets the finished picture through bridgeDriver.
  expect(await app.sends('/saleOrder/toPrint', () => cloudPrint(app, '前台针式打印机'))).toEqual({
    id: params.orderId,
  })
  expect(app.sentTo('/cloudPrint/order')).toMatchObject([
    { templateId, orderId: params.orderId, styleType: '1', hideMoney: false, setTotalDebt: true },
  ])
  await app.expectToast('已发送到前台针式打印机')

  const job = await app.sends('/cloudPrint/bridgeDriver', () => cloudPrint(app, '仓库热敏打印机'))
  expect(job).toMatchObject({ paperWidth: 133, orientation: 1, copies: 1, templateId })
  expect(job.imageBase64).toMatch(/^data:image\/jpeg;base64,/)

  // On a slow line nobody has to wait until the share is counted.
  const release = await hold(app, '/saleOrder/toShare')
  // The wait for the download begins before the tap, since an event that fires earlier would be
  // missed.
  const download = page.waitForEvent('download')
  await Promise.all([page.waitForRequest('**/saleOrder/toShare'), app.tap('分享')])
  expect((await download).suggestedFilename()).toMatch(/^\d{13}\.png$/)
  await app.back()
  await expect(app.top).not.toHaveAttribute('data-path', PRINT)
  release()
  // The held answer arrives after the page was left. Opening it again must still send the template
  // and the switches chosen before, so they outlast the visit.
  const again = await app.sends(HTML, () => app.open(PRINT, { params }))
  expect(again).toMatchObject({ templateId, isShowOrange: true, setTotalDebt: true })
})

test('an order is typed in and saved while its share is being counted', async ({ app }) => {
  const orders = await app.records<{ id: string; status: number }>('saleOrders')
  await app.open('/pages/tabbar/saleOrder/index', {
    id: orders.find(({ status }) => status === 2)!.id,
  })
  await app.tap('打印/分享')
  await app.at(PRINT)
  await expect(preview(app)).toBeVisible()
  const release = await hold(app, '/saleOrder/toShare')
  await Promise.all([app.page.waitForRequest('**/saleOrder/toShare'), app.tap('分享')])
  await app.back()
  const remark = app.field('备注')
  await remark.fill('加急')
  // Releasing the count makes the order behind reload its details. The release runs inside
  // app.sends so that the reload has surely begun before the remark and its focus are checked.
  await app.sends('/saleOrder/detail', async () => release())
  await expect(remark).toBeFocused()
  await expect(remark).toHaveValue('加急')
  await app.tap('保存')
  await app.answer('您确定确认保存吗？')
  await app.expectToast('保存成功')
})

test('a picture with prices does not go out once they are hidden', async ({ app, page }) => {
  const PRINTED = '/cloudPrint/bridgeDriver'
  await app.open(PRINT, { params: await requestFor(app, 'saleOrders') })
  await expect(preview(app)).toBeVisible()
  const priced = await app.sends(PRINTED, () => cloudPrint(app, '仓库热敏打印机'))

  // A logo that comes late holds up the next picture.
  await page.route(`**${HTML}`, async (route) => {
    const body = await (await route.fetch()).text()
    await route.fulfill({ contentType: 'text/html', body: `${body}<img src="/late.png">` })
  })
  await page.route('**/late.png', (route) => setTimeout(() => route.abort(), 900))
  await app.sends(HTML, () => app.field('显示金额').click())
  // Printing may be refused while the new picture is pending, so the attempt is repeated until a
  // second job has gone out. The first job in the list is the one with prices, hence index 1
  // below.
  await expect(async () => {
    await cloudPrint(app, '仓库热敏打印机')
    expect(app.sentTo(PRINTED).length).toBeGreaterThan(1)
  }).toPass()
  expect(app.sentTo(PRINTED)[1]?.imageBase64).not.toBe(priced.imageBase64)
})

test('an only printer prints at once, and the order list below reloads', async ({ app, page }) => {
  // Narrowing the requested types to 9 leaves a single printer in the reply. The tap below then
  // prints without a choice being made.
  await page.route('**/equipment/list', (route) =>
    route.continue({ postData: { ...route.request().postDataJSON(), types: [9] } }),
  )
  await app.open('/sub-order/pages/orderList')
  await app.top
    .getByRole('article')
    .getByRole('button', { name: '分享', exact: true })
    .first()
    .click()
  await app.at(PRINT)
  await app.sends('/saleOrder/list', () => app.tap('云打印'))
  expect(app.sentTo('/saleOrder/toPrint')).toHaveLength(1)
})

test('an error page is no document: nothing is printed, shared or recorded', async ({
  app,
  page,
}) => {
  // Without a radio, the hint to switch Bluetooth on would replace one of the toasts below.
  await fakePrinter(app)
  // The reply has a readable HTML body but status 502. It must count as a failure and not be drawn
  // as a document.
  await page.route(`**${HTML}`, (route) =>
    route.fulfill({ status: 502, body: '<h1>Bad Gateway</h1>' }),
  )
  await app.open(PRINT, { params: await requestFor(app, 'saleOrders') })
  await expect(app.text('加载失败')).toBeVisible()

  await cloudPrint(app, '仓库热敏打印机')
  await app.expectToast('正在加载单据')
  await app.tap('分享')
  await app.expectToast('正在加载图片')
  await expect(page.getByText('正在生成分享图...')).toBeHidden()
  expect(app.requests.filter(({ path }) => /bridgeDriver|toPrint|toShare/.test(path))).toEqual([])

  await page.unroute(`**${HTML}`)
  await app.tap('重新加载')
  await expect(preview(app)).toBeVisible()

  // The picture before stays in use when the next one fails, but not once prices are hidden.
  await page.route(`**${HTML}`, (route) => route.fulfill({ status: 502, body: '' }))
  await app.sends(HTML, () => app.field('显示底色').click())
  await app.sends('/cloudPrint/bridgeDriver', () => cloudPrint(app, '仓库热敏打印机'))
  await app.field('显示金额').click()
  await expect(app.text('加载失败')).toBeVisible()
  await cloudPrint(app, '仓库热敏打印机')
  await app.expectToast('正在加载单据')
  // One job in total: the print with the earlier picture went out, and the attempt after the
  // prices were hidden did not.
  expect(app.sentTo('/cloudPrint/bridgeDriver')).toHaveLength(1)
})

test("the server's page runs no script and styles nothing of the app", async ({ app, page }) => {
  // The body tries a script element, an error handler and styles for the page and its host. The
  // title and the app's own heading show below that none of them took effect.
  const body = `<style>body, h1 { display: none } :host { position: fixed !important; inset: 0 }</style>
    <script>document.title = 'taken'</script><img src="data:," onerror="document.title = 'taken'">`
  await page.route(`**${HTML}`, (route) => route.fulfill({ contentType: 'text/html', body }))
  await app.open(PRINT, { params: await requestFor(app, 'saleOrders') })
  await expect(preview(app)).toBeVisible()
  await expect(app.text('打印分享')).toBeVisible()
  expect(await page.title()).not.toBe('taken')
  await app.sends(HTML, () => app.tap('明细码单'))
})

test('a picking note counts its Bluetooth print, as a picture or as a label', async ({ app }) => {
  const printer = await fakePrinter(app)
  const params = await requestFor(app, 'pickingNotes')

  async function printByBluetooth(path: string) {
    await app.open(path, { params })
    await expect(preview(app)).toBeVisible()
    await app.tap('蓝牙打印')
    await expect(app.text('蓝牙列表')).toBeVisible()
    await app.tap(printer.name)
    await app.expectToast('连接成功')
    const sent = await app.sends('/saleDistribution/batchUpdatePrintNum', () => app.tap('开始打印'))
    expect(sent).toEqual({ ids: [params.orderId] })
    await app.expectToast('发送成功，请等待打印完成')
    await app.tap('关闭')
    await app.back()
    // Leaving the page must drop the connection. It is polled because that happens some time after
    // the step back, and the second run has to connect afresh.
    await expect.poll(printer.isConnected).toBe(false)
  }

  // The label page sends text, which can be matched by its words, while the plain print page sends
  // a picture, where a single mark is enough.
  await printByBluetooth(`${PRINT}Mark`)
  expect(await printer.text()).toMatch(/备货单-.*客户：杭州雅致服饰.*明细：\d/s)
  await printByBluetooth(PRINT)
  expect((await printer.picture()).join('')).toContain('#')
})

test('the stock-up note goes to an image printer in its own proportions', async ({ app }) => {
  await app.open(`${PRINT}2`, { params: await requestFor(app, 'pickingNotes') })
  await expect(preview(app)).toBeVisible()
  await expect(app.text('蓝牙打印')).toBeHidden()
  await app.shot('print-stock-up')

  const job = await app.sends('/cloudPrint/bridgeDriver', () => app.tap('云打印'))
  const ratio = await preview(app).evaluate(
    (image: HTMLImageElement) => image.naturalHeight / image.naturalWidth,
  )
  expect(job.paperWidth).toBe(102)
  // The height follows the picture: at twice as high as wide it would be 204. A precision of 0
  // accepts a difference below 0.5, which leaves room for rounding.
  expect(job.paperHeight).toBeCloseTo(102 * ratio, 0)
  // An absence can be checked only once everything has settled; before that, an empty list could
  // mean that the request was still to come.
  await app.settled()
  expect(app.sentTo('/saleDistribution/batchUpdatePrintNum')).toEqual([])
})
