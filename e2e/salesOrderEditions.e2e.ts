/** What the sales orders of the editions do alike. */
import type { SaleOrder } from '@/api/types/sales'
import { expect, test } from './support'
import { approveFully } from './support/approval'
import { inspect } from './support/inspect'
import { rows } from './support/lists'

// A narrow, phone-sized window for all tests here.
test.use({ viewport: { width: 360, height: 780 } })

for (const [edition, group] of [
  ['zd', 'zdb'],
  ['xb', 'zdb'],
  ['bh', 'grocery'],
] as const) {
  test(`${edition}: a pre-order becomes an order, which is approved`, async ({ app }) => {
    const order = `/pages/tabbar/saleOrder/${edition}index`
    const cards = app.top.getByRole('article')
    // Approval is switched on before the login, so the order page opens with the flow in force.
    await app.control('configure', { username: edition, config: { hasApprovalFlows: true } })
    await app.login(edition)
    await app.tap('开单')
    await app.at(order)
    await app.field('关联订货单').click()
    await app.at(`/sub-order/pages/${edition}PreOrderList`)
    await cards.first().click()
    await app.at(order)
    await expect(app.field('关联订货单')).toHaveValue(/^DH/)
    await app.shot(`${edition}-from-pre-order`)

    // A line that is opened and confirmed stays what it was.
    const texts = await cards.allInnerTexts()
    // Opening and confirming the line sends it through the editor and back; the texts taken before
    // show whether anything was recalculated or lost.
    await cards.first().getByRole('heading').click()
    await app.at(`/pages/tabbar/saleOrder/sub/${edition}orderItems`)
    await inspect(app, 'editor')
    await app.tap('确定')
    await app.at(order)
    expect(await cards.allInnerTexts()).toEqual(texts)

    await app.tap('保存')
    const body: SaleOrder<unknown> = await app.sends(`/${group}/saleOrder/insertOrUpdate`, () =>
      app.answer('确认后，本单金额将入账；'),
    )
    // 保存 was tapped, but under an approval flow the order stays at status 2 and waits to be
    // submitted.
    expect(body).toMatchObject({ status: 2, sourceType: 5, customerId: expect.anything() })
    expect(body.totalPrice).toBeGreaterThan(0)
    // The lines come from the pre-order and must be saved as new ones, without an id.
    for (const line of body.items ?? []) expect(line).not.toHaveProperty('id')
    await app.expectTitle('销售单-待提交')
    await app.shot(`${edition}-to-submit`)

    // What is typed after the save is submitted too.
    await app.field('备注').fill('加急')
    const save = `/${group}/saleOrder/insertOrUpdate`
    // Watches the save path rather than the approval path, because submitting saves first; that
    // body must have the remark typed just now.
    const submitted = await app.confirm('提交审批', save, '是否要进行提交审批该操作')
    expect(submitted.remark).toBe('加急')
    await app.expectTitle('销售单-审批中')
    await expect(app.text('保存')).toBeHidden()
    await approveFully(app, '销售单', '价格无误')
    await inspect(app, 'order')

    await app.tap('打印/分享')
    await app.at('/pages/tabbar/saleOrder/sub/print')
  })
}

// The prefix belongs to the page's path and the group to the request's: bh opens bhOrderList and
// deletes through /grocery.
for (const [edition, prefix, group] of [
  ['textile', '', ''],
  ['zd', 'zd', '/zdb'],
  ['xb', 'xb', '/zdb'],
  ['bh', 'bh', '/grocery'],
] as const) {
  test(`${edition}: a deleted order leaves the list`, async ({ app }) => {
    // Without a prefix the page name starts in lower case, so textile gets orderList and zd gets
    // zdOrderList.
    const list = `/sub-order/pages/${prefix ? `${prefix}OrderList` : 'orderList'}`
    await app.login(edition)
    const orders = await app.records<{ id: string; number: string; status: number }>(
      'saleOrders',
      edition,
    )
    // Takes the last order with status 2, which is still open and can be deleted; the demo records
    // must contain one.
    const { id, number } = orders.findLast(({ status }) => status === 2)!
    await app.open(list)
    await expect(rows(app, number)).toBeVisible()
    await rows(app, number).getByRole('heading').click()
    await app.expectTitle('销售单-修改中')
    await app.more('删除')
    const sent = await app.sends(`${group}/saleOrder/del`, () =>
      app.answer('是否确定删除？删除后不可恢复'),
    )
    expect(sent).toEqual({ id })
    await app.at(list)
    // Back on the list, the deleted order must be gone without the test reloading it.
    await expect(rows(app, number)).toHaveCount(0)
  })
}
