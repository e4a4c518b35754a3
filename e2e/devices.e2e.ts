/** The browser side of the device facilities, on a page of its own (e2e/devices/). */
import { execFileSync } from 'node:child_process'
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { resolve } from 'node:path'
import { prepareZXingModule, writeBarcode } from 'zxing-wasm/writer'
import { expect, test, type App } from './support'
import { choosePicture, fakePrinter, typeScan } from './support/devices'

/**
 * An absolute path, because Vite resolves a relative outDir against its root, here e2e/devices.
 * The build and the route below thus use the same folder.
 */
const BUILT = resolve('.cache/e2e-devices')

// One worker, so that the page is built once.
test.describe.configure({ mode: 'default' })

test.beforeAll(() => {
  // The base matches the path that the route intercepts. As the output lies outside Vite's root,
  // it is emptied only on request.
  const options = ['--mode=demo', '--base=/devices/', `--outDir=${BUILT}`, '--emptyOutDir']
  execFileSync('vite', ['build', 'e2e/devices', '--config=vite.config.ts', ...options])
})

/**
 * Serves the built page from disk, turning /devices/index.html into index.html under the build
 * folder. The route and the printer are in place before the page loads. Returns the printer, so
 * that tests can read what it received.
 */
async function openDevices(app: App) {
  await app.page.route('**/devices/**', (route) => {
    const file = new URL(route.request().url()).pathname.replace('/devices/', '')
    return route.fulfill({ path: resolve(BUILT, file) })
  })
  const printer = await fakePrinter(app)
  await app.page.goto('/devices/index.html')
  await app.at('/devices')
  return printer
}

/**
 * The page shows results as JSON, so a string is expected with its quotes and true differs from
 * "true".
 */
const expectResult = (app: App, value: unknown) =>
  expect(app.field('结果')).toHaveText(JSON.stringify(value))

async function qrCodeOf(text: string) {
  // The wasm is read from the installed package, so the library need not fetch it. Copying into a
  // new Uint8Array gives a buffer that holds exactly the file's bytes.
  const wasm = createRequire(import.meta.url).resolve('zxing-wasm/writer/zxing_writer.wasm')
  prepareZXingModule({ overrides: { wasmBinary: Uint8Array.from(readFileSync(wasm)).buffer } })
  return (await writeBarcode(text, { format: 'QRCode' })).svg
}

test('pictures are uploaded, previewed and removed', async ({ app, page }) => {
  await app.login()
  await openDevices(app)
  await choosePicture(app, () => app.field('添加图片').click(), 2)
  await expect(app.top.getByLabel('查看图片')).toHaveCount(2)

  // The failure applies to the next upload, so tapping the failed picture afterwards succeeds as a
  // retry. Until then the form holds nothing of it.
  await app.control('fail-next', { path: '/attach/upload' })
  await choosePicture(app, () => app.field('添加凭证').click())
  await expect(app.field('表单')).toHaveText('{}')
  await app.shot('pictures')
  await app.tap('上传失败')
  // The backreference demands that the attachment id equal the number in the picture's address.
  await expect(app.field('表单')).toHaveText(/"picture":"\/api\/files\/(\d+)","attachId":"\1"/)
  await app.field('删除凭证').click()
  // Removal leaves both keys with empty strings, unlike the untouched form, which has no keys.
  await expect(app.field('表单')).toHaveText('{"picture":"","attachId":""}')

  await app.field('查看图片').click()
  await expect(page.locator('.van-image-preview__index')).toHaveText('2 / 2')
})

test('the camera reads a QR code, and without a camera the code is typed', async ({
  app,
  page,
}) => {
  await openDevices(app)
  await app.tap('扫码')
  await typeScan(app, 'B|690123|12|L01')
  await expectResult(app, 'B|690123|12|L01')

  await page.evaluate(
    async (svg) => {
      const code = Object.assign(new Image(), {
        src: `data:image/svg+xml,${encodeURIComponent(svg)}`,
      })
      await code.decode()
      const canvas = Object.assign(document.createElement('canvas'), { width: 480, height: 480 })
      // A captured canvas yields a frame when it is drawn on, so the code is redrawn every 50 ms
      // to keep the video running.
      setInterval(() => canvas.getContext('2d')!.drawImage(code, 0, 0, 480, 480), 50)
      navigator.mediaDevices.getUserMedia = async () => canvas.captureStream()
    },
    await qrCodeOf('T|1893456789012345678|缸号'),
  )
  await app.tap('扫码')
  // Nineteen digits exceed what a JavaScript number holds exactly, so the code must remain text
  // throughout.
  await expectResult(app, 'T|1893456789012345678|缸号')
  // The video element has to be gone once a code is read.
  await expect(page.locator('video')).toHaveCount(0)
})

test('a captured element reaches the printer dot for dot', async ({ app }) => {
  const printer = await openDevices(app)
  await app.tap('打印图片')
  await app.tap(printer.name)
  await app.expectToast('连接成功')
  await app.tap('开始打印')
  await app.expectToast('发送成功，请等待打印完成')
  await expectResult(app, 'printed')
  await app.shot('bluetooth')

  // 1280 × 1200 is captured at 1600 × 1500 and shrunk to the printer's 1448 dots.
  const rows = await printer.picture()
  // 1500 × 1448 / 1600 is 1357.5 rows, and the printer receives 1360, a multiple of eight.
  expect(rows).toHaveLength(1360)
  // The halves meet at dot 724, with one dot of tolerance for scaling. Rows around the middle,
  // near 679, and at the very end are left out because scaling blurs them. Using find makes a
  // failure show the first wrong row.
  expect(rows.slice(0, 675).find((row) => !/^#{723,725}\.+$/.test(row))).toBeUndefined()
  expect(rows.slice(683, 1355).find((row) => !/^\.{723,725}#+$/.test(row))).toBeUndefined()
})

test('a label goes out in GB18030, and a failed send is reported as one', async ({ app }) => {
  const printer = await openDevices(app)
  await app.tap('打印标签')
  await app.tap(printer.name)
  await app.expectToast('连接成功')
  await printer.whileJammed(() => app.tap('开始打印'))
  await app.expectToast('数据发送失败')
  // The connection outlives the failed send, so printing is tried again without choosing the
  // printer anew.
  await app.tap('开始打印')
  await expectResult(app, 'printed')
  // 𠮷 lies outside the Basic Multilingual Plane and takes four bytes in GB18030; GBK has no code
  // for it.
  expect(await printer.text()).toBe('缸号 A12 𠮷')
})

test('the browser’s nearest facilities stand in for the phone’s', async ({
  app,
  page,
  context,
}) => {
  await context.grantPermissions(['geolocation', 'clipboard-read', 'clipboard-write'])
  await context.setGeolocation({ longitude: 116.397128, latitude: 39.916527 })
  await openDevices(app)

  for (const [action, result] of Object.entries({ 保存: true, 分享: 'saved' })) {
    // The wait for the download starts before the tap, or a quick download could be missed.
    const [download] = await Promise.all([page.waitForEvent('download'), app.tap(action)])
    expect(download.suggestedFilename()).toMatch(/^\d{13}\.svg$/)
    await expectResult(app, result)
  }
  await app.tap('复制')
  await expectResult(app, true)
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe('设备号')
  await app.tap('定位')
  // The browser was given 116.397128, 39.916527; the result is shifted by about 0.0062 and 0.0014
  // degrees, as in GCJ-02, the system used by Chinese maps.
  await expect(app.field('结果')).toHaveText(/"longitude":116\.4033\d+,"latitude":39\.9179/)
  await app.tap('打开脚本')
  await expectResult(app, 'refused')
  expect(await app.sends('/speech', () => app.tap('播报'))).toMatchObject({ tex: '重复扫码' })
})

test('a newer version is offered at launch; a browser cannot install it', async ({
  app,
  page,
  baseURL,
}) => {
  // The version is far above the app's own, so it counts as newer. The logo merely serves as a
  // file that can be downloaded.
  const pack = { version: '99.0.0', filename: `${baseURL}/static/logo.svg` }
  // The route must exist before the page is opened, since the version is checked at launch.
  await page.route('**/bsm/installPack/getList', (route) =>
    route.fulfill({ json: { code: 0, data: { data: [pack] } } }),
  )
  await page.goto('/')
  await app.at('/pages/login/index')
  await app.answer('有新版本建议立即更新:99.0.0', '立即更新')
  await app.answer('新版本已经准备好，是否更新应用？')
  await app.answer('安装wgt文件失败[UNAVAILABLE]：浏览器不能安装应用')
  // The stored version is JSON, hence the quotes.
  expect(await page.evaluate(() => localStorage.curversion)).toMatch(/^"\d+\.\d+\.\d+"$/)
})
