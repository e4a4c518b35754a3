/*
 * These browser tests cover to-dos, memos and the page that dresses a model in a product's
 * picture. They fill in forms, check that incomplete input is refused with a toast, and compare
 * the bodies sent on saving with what was typed. Several steps then return to a list to see that
 * it follows the change. The to-do and memo tests carry one entry through its life, so their steps
 * cannot be reordered; the last test runs once for either of two users.
 */
import { expect, test } from './support'
import { choosePicture } from './support/devices'
import { filterBy, press, rows, scrollToEnd } from './support/lists'

const TODOS = '/sub-workbench/pages/todoList'
const MY_TODOS = '/sub-workbench/pages/myTodoList'
const OUTFIT = '/sub-workbench/pages/model'

test('a to-do is written, claimed, followed up and completed', async ({ app }) => {
  // Characters with a meaning in addresses, which must come through unchanged. The blanks typed
  // around the title are trimmed before it is sent.
  const title = '寄样 A&B=100%+'
  await app.login('bh')
  await app.open(TODOS)
  expect(app.sentTo('/grocery/todo/list')).toEqual([
    {
      companyId: expect.any(String),
      pageNo: 1,
      pageSize: 20,
      styleType: 1,
      orderBy: [],
      status: [3],
    },
  ])
  await app.tap('新增')
  await app.expectTitle('待办事项-新增')
  await app.field('标题').fill(` ${title} `)
  await app.field('内容').fill('顺丰到付')
  await app.tap('保存')
  await app.expectToast('请选择预计完成时间')
  await app.pick('预计完成时间')
  expect(await app.sends('/grocery/todo/add', () => app.tap('保存'))).toMatchObject({
    id: '',
    title,
    status: 1,
    priority: 1,
    estimatedCompletionDate: expect.stringMatching(/ \d\d:\d\d:00$/),
  })
  // After the first save the same page goes on as an edit, so the next save goes to `update` and
  // not to `add`.
  await app.expectTitle('待办事项-编辑')
  await app.pick('优先级', '重要')
  expect(await app.sends('/grocery/todo/update', () => app.tap('保存'))).toMatchObject({
    priority: 2,
  })
  await app.shot('todo-detail')
  await app.back()

  await filterBy(app, '进行中', '待领取')
  await press(app, title, '领取')
  await app.sends('/grocery/todo/receive', () => app.answer('是否领取这个待办事项？'))
  await expect(rows(app, title)).toHaveCount(0)
  await filterBy(app, '待领取', '不限')
  // `sentTo` gives what has been sent so far and does not wait, hence the poll. With 不限 the
  // `status` key is left out altogether.
  await expect.poll(() => app.sentTo('/grocery/todo/list').at(-1)).not.toHaveProperty('status')
  await app.shot('todo-list')
  await press(app, '整理秋季样品间', '跟进记录')
  await app.expectToast('没有跟进记录')

  await app.open(MY_TODOS)
  await press(app, title, '+新增跟进')
  await app.tap('确定')
  await app.expectToast('请填写跟进内容')
  await app.field('跟进内容').fill(' 已寄出 ')
  expect(await app.sends('/grocery/todoRecord/add', () => app.tap('确定'))).toMatchObject({
    content: '已寄出',
  })
  await expect(app.text('跟进历史(1)')).toBeVisible()
  await app.shot('todo-follow')
  await app.tap('取消')
  await press(app, title, '完成')
  expect(
    await app.sends('/grocery/todo/updateStatus', () => app.answer('是否完成这个待办事项？')),
  ).toMatchObject({ status: '4' })
  await expect(rows(app, title)).toHaveCount(0)
})

test('the list of my to-dos follows an edit and a closing on the detail page', async ({ app }) => {
  await app.login()
  await app.open(MY_TODOS)
  await app.tap('确认大货交期')
  await app.field('标题').fill('改期')
  await app.sends('/grocery/todo/update', () => app.tap('保存'))
  await app.back()
  await app.tap('改期')
  await expect(app.field('标题')).toHaveValue('改期')
  // The detail page shows the entry handed over by the list and never asks for it. The new title
  // on the second opening therefore proves that the list took over the edit.
  expect(app.sentTo('/grocery/todo/detail')).toEqual([])

  await app.tap('无需执行')
  // Confirmed without a remark first: the dialog stays open after the toast, so it can be filled
  // in and answered again.
  await app.answer('备注')
  await app.expectToast('请填写备注')
  await app.field('备注').fill('客户取消')
  expect(await app.sends('/grocery/todo/toNoNeed', () => app.answer('备注'))).toMatchObject({
    remark: '客户取消',
  })
  // Matches the three possible buttons and expects one, so a closed to-do can only be deleted.
  await expect(app.top.getByRole('button', { name: /^(保存|无需执行|删除)$/ })).toHaveText(['删除'])
  await app.back()
  await app.at(MY_TODOS)
  await expect(rows(app)).toHaveCount(0)
})

test('others may only read a to-do or a memo', async ({ app }) => {
  await app.login('sales')
  await app.open(TODOS)
  await app.tap('新增')
  await app.expectToast('您没有新增权限')
  // Takes the third stored to-do, so the test depends on the order of the records.
  const [, , unclaimed] = await app.records<{ id: string }>('todos', 'sales')
  await app.open('/sub-workbench/pages/sub/todoDetail', { id: unclaimed?.id ?? '' })
  // Waits for the content, since a missing bottom bar would prove nothing while the page is still
  // loading.
  await expect(app.field('标题')).toHaveValue('月底盘点主仓')
  await expect(app.top.locator('.bottom-bar')).toHaveCount(0)

  await app.open('/sub-workbench/pages/memoList')
  await app.tap('标题：展会准备')
  // A comma between two characters, meaning at least two readers are named.
  await expect(app.field('可见人员：')).toHaveValue(/.,./)
  await expect(app.field('内容')).not.toBeEditable()
  await expect(app.top.locator('.bottom-bar')).toHaveCount(0)
})

test('a memo is written, shared and deleted', async ({ app }) => {
  await app.login('xb')
  await app.open('/sub-workbench/pages/memoList')
  await app.shot('memo-list')
  expect(await app.sends('/memo/list', () => filterBy(app, '筛选', '仅自己创建'))).toMatchObject({
    isOnly: '1',
    employeeId: expect.any(String),
  })
  await app.tap('新增')
  await app.field('内容').fill('下周一上午九点去工厂验货')
  expect(await app.sends('/memo/add', () => app.tap('保存'))).not.toHaveProperty('empIds')
  // An empty title is filled from the content, cut to its first ten characters: 验货 is left off.
  await expect(app.field('标题')).toHaveValue('下周一上午九点去工厂')

  const [, reader] = await app.records<{ id: string; name: string }>('employees', 'xb')
  await app.tap('部分可见')
  await app.pick('可见人员：', reader?.name ?? '')
  expect(await app.sends('/memo/edit', () => app.tap('保存'))).toMatchObject({
    visibility: 2,
    empIds: [reader?.id],
    empNames: reader?.name,
  })
  await app.shot('memo-detail')
  await app.tap('删除')
  await app.answer('是否确定删除？删除后不可恢复')
  await app.expectToast('删除成功')
  await app.at('/sub-workbench/pages/memoList')
  await expect(rows(app)).toHaveCount(2)
})

for (const user of ['textile', 'bh'] as const) {
  test(`${user}: a model is dressed in a product's picture and saved`, async ({ app }) => {
    const cells = app.top.locator('.gallery__cell')
    await app.login(user)
    await app.open(OUTFIT)
    await app.tap('立即生成')
    await app.expectToast('请输入正请上传模特图！')
    await choosePicture(app, () => app.field('添加图片').click())
    await expect(app.text('更新图片')).toBeVisible()

    await app.field('全部模特').click()
    await app.at('/sub-workbench/pages/modelList')
    await scrollToEnd(app)
    // 24 models are more than one page of 20, so the list has to be scrolled to load the rest.
    await expect(cells).toHaveCount(24)
    await app.shot('outfit-models')
    expect(await app.sends('/bsm/modelPicture/list', () => filterBy(app, '性别', '女'))).toEqual({
      pageNo: 1,
      pageSize: 20,
      modelSex: '2',
    })
    await expect(cells).toHaveCount(12)
    // Read before the click leaves the page, to be compared with the final request.
    const modelUrl = await cells.first().locator('img').getAttribute('src')
    await cells.first().click()
    await app.at('/sub-workbench/pages/modelDetail')
    await app.tap('确定')
    await app.at(OUTFIT)

    await app.tap('选择商品图片')
    await app.at('/sub-workbench/pages/productList')
    await app.shot('outfit-products')
    // The caption starts with the product's name, followed by a hyphen, and that name is used for
    // the search.
    const name = (await cells.first().innerText()).split('-')[0] ?? ''
    expect(await app.sends('/product/getSkuPictures', () => app.suggest('商品', name))).toEqual({
      pageNo: 1,
      pageSize: 40,
      productId: expect.any(String),
    })
    await app.field('商品').fill('')
    // Emptying the field lifts the filter when it loses focus: `productId` is no longer sent.
    expect(await app.sends('/product/getSkuPictures', () => app.field('商品').blur())).toEqual({
      pageNo: 1,
      pageSize: 40,
    })
    const clothesUrl = await cells.first().locator('img').getAttribute('src')
    await cells.first().click()
    await app.expectTitle('图片详情')
    await app.tap('确定')
    await app.at(OUTFIT)

    await app.tap('上衣')
    await app.shot('outfit')
    await app.tap('立即生成')
    await app.at('/sub-workbench/pages/exhibitionImg')
    await app.sends('/zqai/makeImg/changeClothes', () => app.tap('不满意重新换装'))
    const request = { modelUrl, clothesUrl, clothesType: 'Upper-body' }
    // One request from 立即生成 and an identical one from 不满意重新换装. A third would mean that the early
    // tap without a picture had been sent as well.
    expect(app.sentTo('/zqai/makeImg/changeClothes')).toEqual([request, request])
    await app.shot('outfit-result')
    await app.tap('保存图片')
    await app.expectToast('图片保存成功')
  })
}
