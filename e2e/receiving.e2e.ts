/*
 * Takes received goods from the worklist into stock or through an inspection, and checks what is
 * sent and how the worklist row changes. Rolls come from typing and from a photo, and each keeps a
 * received count beside the figure entered into stock. Uploads and photo reading are delayed on
 * purpose, to show what a tap does while they are still running.
 */
import { expect, test, type App } from './support'
import { choosePicture } from './support/devices'
import { lineTotals, rollValues, typeRolls } from './support/lines'
import { hold } from './support/hold'
import { filterBy, menuTitles, rows } from './support/lists'

const PAGES = '/sub-stockenter/pages'
const WORKLIST = `${PAGES}/receivingRecords`
const ITEMS = '/takeDeliveryItem/getItemList'

/**
 * The exact name matters because 入库 is also the beginning of 入库记录.
 */
const onFirstRow = (app: App, name: string) =>
  rows(app).first().getByRole('button', { name, exact: true }).click()

test('rolls read from a photo are booked in part, and the entry is undone', async ({ app }) => {
  await app.login()
  await app.open(WORKLIST)
  await app.expectTitle('收货入库')
  expect(app.sentTo(ITEMS)).toEqual([
    { companyId: expect.anything(), pageNo: 1, pageSize: 20, orderBy: [] },
  ])
  await expect(rows(app).first()).toContainText(/商品：\s*醋酸缎面 - 墨绿/)
  await app.shot('receiving-list')
  await onFirstRow(app, '入库')
  await app.at(`${PAGES}/receivingEnterDetail`)
  await app.tap('部分入库')
  await app.expectToast('请输入明细')

  await app.field('缸号：').fill('K1')
  await typeRolls(app, 30)
  await app.top.getByLabel('匹数', { exact: true }).first().fill('2')
  await app.sends('/ai/ocr', () => choosePicture(app, () => app.tap('AI识别')))
  // The rolls read from the photo follow the typed one instead of replacing it. The typed 30
  // counts twice, so the total is 2 × 30 + 52.5 + 48 + 50.5 = 211 in 2 + 3 = 5 pieces.
  await expect.poll(() => rollValues(app)).toEqual(['30', '52.5', '48', '50.5'])
  await expect(lineTotals(app)).toContainText(/数量：211.*匹数：5匹/)

  await app.tap('统+/-')
  await app.tap('除')
  // Dividing by zero is refused and the dialog stays open for another try. Subtracting 0.5 then
  // applies to each of the five pieces: 211 - 2.5 = 208.5 goes into stock, while the received
  // total stays 211.
  await app.field('数量：').fill('0')
  await app.tap('确定')
  await app.expectToast('请输入正确的统+/-值')
  await app.tap('减')
  await app.field('数量：').fill('0.5')
  await app.tap('确定')
  await expect(app.top.getByRole('dialog')).toHaveCount(0)
  await app.top.getByRole('switch', { name: '已质检' }).click()
  await app.shot('receiving-stock-in')

  // The double click must book once, which the count of requests confirms below.
  const body = await app.sends('/takeDeliveryItem/stockIn', () => app.text('部分入库').dblclick())
  expect(body).toMatchObject({
    qualityChecked: true,
    receiveStatus: 2,
    sourceType: 32,
    unitRatio: 1,
    totalCount: 211,
    totalPieces: 5,
  })
  // The dye lot typed before the photo also reaches the rolls read from it.
  expect(body.cloth).toContainEqual({ vat: 'K1', batch: '', count: 52.5, enterCount: 52 })
  await app.at(WORKLIST)
  expect(app.sentTo('/takeDeliveryItem/stockIn')).toHaveLength(1)
  await expect(rows(app).first()).toContainText(/部分入库.*已收货：\s*211.*已入库：\s*208.5/)

  await onFirstRow(app, '入库记录')
  await app.at(`${PAGES}/receivingEnterList`)
  await expect(rows(app)).toContainText('已质检')
  await app.shot('receiving-records')
  await app.confirm('撤销', '/stockEnter/del', '请确认是否删除该入库记录？')
  await expect(rows(app)).toHaveCount(0)
  await app.back()
  await app.at(WORKLIST)
  await expect(rows(app).first()).toContainText('待收货')
})

test('typed rolls are booked while a photo is still being read', async ({ app }) => {
  await app.login()
  await app.open(WORKLIST)
  await onFirstRow(app, '入库')
  await app.at(`${PAGES}/receivingEnterDetail`)
  await typeRolls(app, 30)
  const release = await hold(app, '/ai/ocr')
  // The wait is set up before the photo is chosen, or the request could pass unnoticed. The
  // reading is released after the booking was sent, so its rolls can't be in the total of 30.
  const reading = app.page.waitForRequest('**/ai/ocr*')
  await choosePicture(app, () => app.tap('AI识别'), 1, { waits: false })
  await reading
  const body = await app.sends('/takeDeliveryItem/stockIn', () => app.tap('全部入库'))
  release()
  expect(body.totalCount).toBe(30)
  await app.at(WORKLIST)
})

test('an inspection with a picture becomes a complaint', async ({ app }) => {
  await app.control('configure', { username: 'textile', config: { useSalesman: 0 } })
  await app.login()
  await app.open(WORKLIST)
  // With useSalesman at 0 the menu titles are exactly these four.
  await expect(menuTitles(app)).toHaveText(['日期', '仓库', '状态', '排序'])
  const query = await app.sends(ITEMS, () => filterBy(app, '状态', '已入库'))
  expect(query).toMatchObject({ takeState: '3', startTime: '', endTime: '', orderBy: [] })
  await expect(rows(app).getByRole('button')).toHaveText(['入库记录', '质检'])

  await onFirstRow(app, '质检')
  await app.at(`${PAGES}/receivingQC`)
  await app.tap('转客诉')
  await app.expectToast('请输入数量')
  await app.field('数量').fill('12.5')
  await app.top.getByRole('switch', { name: '整批' }).click()
  // The first tap comes while the picture is still on its way.
  await app.page.route('**/attach/upload', (route) => setTimeout(() => route.continue(), 1000))
  await choosePicture(app, () => app.top.getByLabel('添加附图').click())
  await expect(app.top.getByLabel('删除附图')).toBeVisible()

  const path = '/qualityInspection/toComplaint'
  await app.control('fail-next', { path, message: '系统繁忙' })
  // The upload takes a second longer, so the request must wait for it; an empty picture would mean
  // it went out too early. The refused request must also leave the form filled, as the second tap
  // sends the same inspection without retyping.
  expect(await app.sends(path, () => app.tap('转客诉'))).not.toMatchObject({ picture: '' })
  await app.expectToast('系统繁忙')
  await app.shot('receiving-inspection')
  expect(await app.sends(path, () => app.tap('转客诉'))).toEqual({
    attachId: expect.stringMatching(/\d/),
    picture: expect.stringContaining('/files/'),
    batch: '',
    num: '12.5',
    bluk: true,
    sourceItemId: expect.stringMatching(/\d/),
    qualityChecked: false,
    qualityExplain: '',
    unitId: expect.anything(),
  })
  await app.at(WORKLIST)
  const complaints = await app.records('purchaseComplaints')
  expect(complaints.at(-1)).toMatchObject({ preferential: 200, sourceOrderNo: expect.any(String) })

  await onFirstRow(app, '质检')
  await app.at(`${PAGES}/receivingQC`)
  await app.field('批号').fill('P7')
  await app.field('数量').fill('3')
  const recorded = await app.sends('/qualityInspection/addOrUpdate', () => app.tap('确定'))
  // The second inspection starts from a blank form: neither the 整批 switch nor the picture of the
  // first one may carry over.
  expect(recorded).toMatchObject({ batch: 'P7', num: '3', bluk: false, picture: '' })
  await app.at(WORKLIST)
})
