/*
 * Covers the catalogue pages: product lists of several editions, colours, units, types, price
 * groups, categories and the spec picker. Most tests make a change through a dialog or a swipe
 * action, compare the request it sends, and then look for the result in the list. Names created in
 * a test serve as the handle for finding the row or section again, so later steps depend on the
 * earlier ones. The category tests also cover what happens to the tree when it is loaded again.
 */
import type { Route } from '@playwright/test'
import { expect, test } from './support'
import { choosePicture } from './support/devices'
import { filterBy, menuTitles, rows, search, swipe } from './support/lists'

const PAGES = '/sub-product/pages'

test('the textile product list filters, sorts and searches by photo', async ({ app }) => {
  // Search by photo depends on this setting, so it is switched on before the login.
  await app.control('configure', { username: 'textile', showStatus: { hasSearchImage: true } })
  await app.login()
  await app.open(`${PAGES}/productManage`, { type: 7 })
  const sent = (action: () => Promise<unknown>) => app.sends('/product/list', action)
  // The type from the page address arrives as the string '7', and the list starts with the newest
  // products. Choosing 全部 sends an empty type instead of dropping the field.
  expect(app.sentTo('/product/list')).toMatchObject([
    { type: '7', pageSize: 15, orderBy: [{ field: 'createTime', rule: '2' }] },
  ])
  expect(await sent(() => filterBy(app, '类型', '全部'))).toMatchObject({ type: '' })
  await app.shot('catalogue-products')

  const sorted = await sent(() => filterBy(app, '排序', '编号↓'))
  expect(sorted.orderBy).toEqual([{ field: 'number', rule: '2' }])
  await filterBy(app, '分类', '梭织', '天然纤维', '棉布')
  // Two counts are needed: the first finds two cotton products, the second shows that nothing else
  // is listed.
  await expect(rows(app, /分类:\s*棉布/)).toHaveCount(2)
  await expect(rows(app)).toHaveCount(2)

  // A photo starts a different search with larger pages, and the category chosen above must not
  // narrow it. Typing a keyword goes back to the normal list and drops the picture.
  const byPhoto = await app.sends('/product/listByImage', () =>
    choosePicture(app, () => app.field('以图搜索').click()),
  )
  expect(byPhoto).toMatchObject({ pageSize: 40, imageUrl: expect.any(String) })
  expect(byPhoto).not.toHaveProperty('prCateIds')
  const typed = await sent(() => app.top.getByRole('searchbox').fill('棉'))
  expect(typed).toMatchObject({ keyword: '棉', pageSize: 15 })
  expect(typed).not.toHaveProperty('imageUrl')
})

// Each entry gives the edition, its endpoint, the type rule it sends when none is asked for, and
// its menus.
for (const [edition, path, unfiltered, menus] of [
  ['zd', '/zdb/product/list', { types: [1, 2] }, ['分类', '类型', '排序']],
  ['xb', '/zdb/product/list', { types: [1, 2] }, ['分类', '类型', '排序']],
  ['bh', '/grocery/bhProduct/list', { type: '' }, ['分类', '排序']],
] as const) {
  test(`the ${edition} product list has its own type rule`, async ({ app }) => {
    await app.login(edition)
    await app.open(`${PAGES}/${edition}/productManage`)
    await expect(rows(app).first()).toBeVisible()
    await expect(menuTitles(app)).toHaveText([...menus])
    const [{ type, types } = {}] = app.sentTo(path)
    // Both fields are picked out, and toEqual ignores undefined ones, so an edition may send
    // either type or types.
    expect({ type, types }).toEqual(unfiltered)

    // A type fixed by the address removes the type menu, and all three editions then send it as a
    // single type.
    await app.open(`${PAGES}/${edition}/productManage`, { type: 3 })
    await expect(menuTitles(app)).toHaveText(['分类', '排序'])
    expect(await app.sends(path, () => search(app, '带'))).toMatchObject({
      type: '3',
      keyword: '带',
    })
  })
}

test('colours and their groups are kept in place', async ({ app }) => {
  await app.login()
  await app.open(`${PAGES}/colorManage`)
  // Declared before the group exists. The locator is resolved on use, so it finds the section once
  // the group has been added.
  const section = app.top.locator('section').filter({ hasText: '秋冬色' })
  await app.tap('新增分组')
  await app.field('名称').fill('秋冬色')
  expect(await app.sends('/customGroup/add', () => app.tap('确定'))).toMatchObject({ type: '1' })

  await section.getByLabel('新增颜色').first().click()
  await app.field('名称').fill('焦糖')
  expect(await app.sends('/productColor/add', () => app.tap('确定'))).not.toHaveProperty('status')
  await expect(section).toContainText('焦糖')
  await app.shot('catalogue-colours')

  await app.tap('焦糖')
  await app.field('状态:').click()
  await app.shot('catalogue-colour-dialog')
  // Switching the colour off sends status 2, and the colour then leaves its group's section.
  expect(await app.sends('/productColor/update', () => app.tap('保存'))).toMatchObject({
    status: 2,
  })
  await expect(section).not.toContainText('焦糖')

  await swipe(app, '秋冬色', '删除')
  await app.answer('是否删除：秋冬色')
  await expect(section).toHaveCount(0)
})

test('units, product types and price groups', async ({ app }) => {
  await app.login('bh')
  await app.open(`${PAGES}/unitList`)
  await app.tap('新增')
  await app.field('名称').fill('板')
  // The first attempt fails, and the dialog must stay open with the name still in it for the
  // second.
  await app.control('fail-next', { path: '/unit/add', message: '系统繁忙' })
  await app.tap('确认')
  await app.expectToast('系统繁忙')
  await app.field('默认单位').click()
  await app.shot('catalogue-unit')
  await app.tap('确认')
  await expect(rows(app, '板')).toContainText('默认')
  await swipe(app, '板', '删除')
  await app.answer('您确定删除板吗？')
  await expect(rows(app, '板')).toHaveCount(0)

  await app.open(`${PAGES}/productTypeList`)
  await app.tap('新增')
  await app.field('名称').fill('赠品')
  await app.tap('确认')
  await swipe(app, '赠品', '禁用')
  await expect(rows(app, '赠品')).toContainText('停用')
  // Making a disabled type the default also enables it again, as the row's 启用 shows.
  await swipe(app, '赠品', '设为默认')
  await expect(rows(app, '赠品')).toHaveText(/默认\s*算支数\s*启用/)
  await app.shot('catalogue-types')

  await app.open(`${PAGES}/bh/groupManage`)
  await app.tap('新增')
  await app.field('名称').fill('团购价')
  // With a sort value of 200 the new group is expected ahead of the existing ones.
  await app.field('排序').fill('200')
  expect(await app.sends('/customGroup/add', () => app.tap('确定'))).toMatchObject({ type: 15 })
  await expect(rows(app).first()).toHaveText('团购价')
})

test('a category is added on the third level, edited and deleted', async ({ app }) => {
  await app.login()
  await app.open(`${PAGES}/categoryManage`)
  await app.tap('新增')
  await app.at(`${PAGES}/addCategory`)
  await app.field('分类名称').fill('丝绸')
  await app.field('上级分类').click()
  await app.top.getByRole('radio', { name: '梭织' }).click()
  await app.top.getByRole('radio', { name: '天然纤维' }).click()
  await app.shot('catalogue-parent')
  await app.tap('确定')
  const added = await app.sends('/category/add', () => app.tap('保存'))
  // The parent was picked on the second level, so the new category lands on the third. Its pid is
  // compared again after editing.
  expect(added).toMatchObject({ sort: '100', status: '1', level: '' })
  await app.at(`${PAGES}/categoryManage`)

  // Third-level rows appear once both of their ancestors are open. The tree is collapsed after
  // each return from the form, so this runs again then.
  async function expand() {
    await rows(app, '梭织').click()
    await rows(app, '┕ 天然纤维').click()
  }
  await expand()
  await app.shot('catalogue-categories')
  await swipe(app, '丝绸', '编辑')
  await app.at(`${PAGES}/addCategory`)
  await app.field('上级分类').click()
  // Another parent is picked but cancelled, so the field and the saved pid must stay as they were.
  await app.top.getByRole('radio', { name: '家纺' }).click()
  await app.tap('取消')
  await expect(app.top.getByRole('textbox', { name: '上级分类' })).toHaveValue('梭织/天然纤维')
  await app.tap('停用')
  await app.shot('catalogue-category')
  const changed = await app.sends('/category/update', () => app.tap('保存'))
  expect(changed).toMatchObject({ pid: added.pid, status: '3' })
  await app.at(`${PAGES}/categoryManage`)
  await expect(rows(app, '┕ ')).toHaveCount(0)

  await expand()
  await swipe(app, '丝绸', '删除')
  await app.answer('此操作将永久删除该数据, 是否继续?')
  await expect(rows(app, '丝绸')).toHaveCount(0)
  await expect(rows(app, '┕ 棉布')).toBeVisible()
})

test('a category deleted while the tree reloads does not come back', async ({ app }) => {
  await app.login()
  // Waiting starts before the page opens, or the answer could arrive unnoticed. The tree is kept
  // to be replayed later as an outdated one.
  const reading = app.page.waitForResponse('**/category/fullList*')
  await app.open(`${PAGES}/categoryManage`)
  const formerTree: unknown = await (await reading).json()
  await rows(app, '梭织').click()
  await rows(app, '┕ 天然纤维').click()
  await swipe(app, '┕ 麻布', '编辑')
  await app.at(`${PAGES}/addCategory`)

  // The next reload is answered with the former tree, and not before the deletion has been
  // answered. That tree still contains 棉布, so accepting it would bring the deleted row back.
  const deleted = app.page.waitForResponse('**/category/del*')
  const answerLate = (route: Route) => deleted.then(() => route.fulfill({ json: formerTree }))
  await app.page.route('**/category/fullList*', answerLate, { times: 1 })
  // Saving without a change returns to the list and sets off the reload that is now delayed.
  await app.tap('保存')
  await swipe(app, '┕ 棉布', '删除')
  await app.answer('此操作将永久删除该数据, 是否继续?')

  // The collapsed tree shows that a reload has taken effect. 麻布 must still be there, which rules
  // out an empty branch as the reason for the missing 棉布.
  await expect(rows(app, '┕ ')).toHaveCount(0)
  await rows(app, '梭织').click()
  await rows(app, '┕ 天然纤维').click()
  await expect(rows(app, '┕ 麻布')).toBeVisible()
  await expect(rows(app, '┕ 棉布')).toHaveCount(0)
})

test('a multiple choice keeps the specs that a search hides', async ({ app }) => {
  await app.login('xb')
  await app.open(`${PAGES}/xb/productManage`)
  await rows(app, '拉杆箱').first().click()
  await app.at(`${PAGES}/xb/productDetail`)
  await app.field('规格').click()
  await app.at(`${PAGES}/specManage`)
  const all = app.top.getByRole('checkbox', { name: '全选' })
  await expect(all).toBeChecked()
  await app.shot('catalogue-spec-picker')
  // All specs start out chosen, so one click clears them and the choice begins from nothing.
  await all.click()
  await expect(app.text('确定')).toBeVisible()
  await app.tap('20寸')

  const searched = await app.sends('/grocery/productSpec/list', () => search(app, '24'))
  expect(searched).toMatchObject({ name: '24', name_type: '2', pageSize: 1000, status: 1 })
  expect(app.sentTo('/zdb/product/specList').at(-1)).toMatchObject({ keyword: '24' })
  await expect(app.text('20寸')).toHaveCount(0)
  await app.tap('24寸')
  // The count includes 20寸, which the search has hidden, next to the visible 24寸. Both must
  // therefore reach the product.
  await app.tap('确定（2）')
  await app.at(`${PAGES}/xb/productDetail`)
  await expect(app.text(/^规格：20寸/)).toBeVisible()
  await expect(app.text(/^规格：24寸/)).toBeVisible()
})
