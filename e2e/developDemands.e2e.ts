/*
 * Takes development demands from entry to completion and back, and then through editing and
 * deletion. The tests move between the list, the demand and its line editor, waiting for each page
 * before acting on it. Saving and completing send the same request, and the status in its body
 * tells them apart: 2 for a plain save, 1 for completion.
 */
import { expect, test } from './support'
import { choosePicture } from './support/devices'
import { filterBy, menuTitles, rows } from './support/lists'

const LIST = '/sub-exploit/pages/developDemandList'
const DEMAND = '/sub-exploit/pages/developDemand'
const LINE = '/sub-exploit/pages/orderItems'
const SAVE = '/developDemand/insertOrUpdate'

test('a demand is entered, completed and reopened', async ({ app }) => {
  await app.login()
  await app.open(LIST)
  await app.shot('demand-list')
  await app.tap('新增需求单')
  await app.at(DEMAND)
  // A demand without a line is refused with a toast and stays open, so the test goes on filling
  // the same form.
  await app.tap('保存')
  await app.expectToast('请填写单项数据！')

  for (const [link, picker] of [
    ['选择客户', '/sub-customer/selCustomerList'],
    ['选择供应商', '/sub-customer/selSupplierList'],
  ] as const) {
    await app.top.getByRole('button', { name: link }).click()
    await app.at(picker)
    await rows(app).first().click()
    await app.at(DEMAND)
  }

  await app.tap('选择商品')
  await app.at(LINE)
  await app.field('选择商品').click()
  await app.at('/sub-product/pages/productManage')
  // With an array, toHaveText also checks the number and order of the titles, so an additional
  // menu in the picker would fail here.
  await expect(menuTitles(app)).toHaveText(['分类', '排序'])
  await rows(app).first().click()
  await app.at(LINE)
  await app.field('选择颜色').click()
  await app.at('/sub-product/pages/colorManage')
  await app.shot('demand-colour-picker')
  // The anchor keeps a colour such as 11# from matching.
  await app.tap(/^\s*1# \| /)
  await app.at(LINE)
  await app.tap('确定')
  await app.expectToast('请输入数量')
  await app.field('数量').fill('12.5')
  await app.tap('有')
  await app.shot('demand-line')
  await app.tap('确定')
  await app.at(DEMAND)
  // The tap is passed as a callback so that the helper can deal with the file chooser it opens.
  // The upload shows up as sampleAttachId in the saved line.
  await choosePicture(app, () => app.tap('修改图片'))
  await expect(app.field('查看图片')).toBeVisible()
  await app.shot('demand-new')

  const body = await app.confirm('开发完成', SAVE, '您确定保存订单吗？')
  // Ids must be strings of digits; a number would not match.
  const id = expect.stringMatching(/^\d+$/)
  expect(body).toMatchObject({
    status: 1,
    isSelfDev: '0',
    devCount: 12.5,
    customerId: id,
    supplierId: id,
    items: [{ productId: id, colorId: id, unitId: id, isHasSample: 1, sampleAttachId: id }],
  })
  await app.expectTitle('开发需求单-开发完成')
  await app.shot('demand-complete')
  await rows(app).getByRole('heading').click()
  await app.at(LINE)
  // Completion locks the line as well as the demand, until the demand is revoked below.
  await expect(app.field('数量')).not.toBeEditable()
  await app.back()
  await app.at(DEMAND)

  await app.tap('打印/分享')
  await app.at('/pages/tabbar/saleOrder/sub/print')
  await app.shot('demand-print')
  await app.back()
  await app.at(DEMAND)

  await app.confirm('修改', '/developDemand/revoke', '是否确定修改？')
  await app.expectTitle('开发需求单-开发中')
  await app.back()
  await app.at(LIST)
  await expect(rows(app).first()).toContainText('开发中')
  await expect(rows(app).first()).toContainText('12.5')
})

test('a stored demand becomes self-developed, and is deleted', async ({ app }) => {
  await app.login()
  await app.open(LIST)
  await filterBy(app, '状态', '开发中')
  await expect(rows(app)).toHaveCount(2)
  await rows(app, '全棉双层绉布').click()
  await app.at(DEMAND)
  await app.field('自主开发').click()
  await rows(app).getByRole('heading').click()
  await app.at(LINE)
  await app.field('数量').fill('8')
  await app.tap('确定')
  await app.at(DEMAND)

  const body = await app.confirm('保存', SAVE, '您确定保存订单吗？')
  expect(body).toMatchObject({
    status: 2,
    isSelfDev: '1',
    customerName: '',
    items: [{ devCount: '8' }],
  })
  // Self-development drops the customer: the name is sent empty and the id is left out altogether,
  // which toMatchObject could not show.
  expect(body).not.toHaveProperty('customerId')

  await app.expectToast('操作成功')
  await app.tap('删除')
  await app.answer('是否确定删除？删除后不可恢复')
  await app.at(LIST)
  // Of the two rows the filter found, one remains.
  await expect(rows(app)).toHaveCount(1)
})
