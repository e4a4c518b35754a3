/*
 * Drives the account pages in a browser: applying, resetting or changing a password, and choosing
 * an industry. Steps go through the `app` helper, and the request bodies it reports are compared
 * with what was typed. Where `confirmIntoErrorPage` is used, the same button is tapped again
 * afterwards, so the page must keep its input after a failed request.
 */
import { DEMO_PASSWORD, expect, test, type App } from './support/index.ts'

const LOGIN = '/pages/login/index'
const SMS_CODE = '123456'

const type = (app: App, placeholder: string, text: string) =>
  app.top.getByPlaceholder(placeholder, { exact: true }).fill(text)

/** Taps "确定" while a gateway answers in the server's place; that must not count as success. */
async function confirmIntoErrorPage(app: App, path: string) {
  const errorPage = { status: 502, body: '<h1>Bad Gateway</h1>' }
  // `times: 1` lets the route lapse after one answer, so the caller's next tap on "确定" gets
  // through. It has to be in place before the tap.
  await app.page.route(`**/api${path}`, (route) => route.fulfill(errorPage), { times: 1 })
  await app.tap('确定')
  await app.expectToast('操作失败')
}

test('a newcomer applies with an SMS code', async ({ app, page }) => {
  await page.goto('/')
  await app.tap('没有账号？立即申请')
  await app.at('/pages/login/register')
  await app.tap('立即申请')
  await app.expectToast('请选择行业！')

  await app.top.getByPlaceholder('请选择').click()
  await app.tap('箱包皮具')
  await app.tap('确定')
  await type(app, '联系人', '王芳')
  await type(app, '手机号', '+86 139 0000 1111')
  await app.tap('获取验证码')
  await app.expectToast('验证码已发送')
  await app.tap(/秒后重发/)
  await app.expectToast('倒计时结束后再发送')
  // The list holds one entry, so the tap during the countdown sent nothing. The number typed as
  // "+86 139 0000 1111" goes out as 13900001111.
  expect(app.sentTo('/validCode/send')).toEqual([{ telephone: '13900001111' }])
  await type(app, '请输入验证码', SMS_CODE)
  await app.shot('register')

  // A double click must still send a single application, which the one-element list below checks.
  await app.text('立即申请').dblclick()
  await app.expectToast('申请成功！')
  expect(app.sentTo('/grocery/collect/addCompany')).toEqual([
    {
      companyName: '',
      industry: 10,
      industryName: '箱包皮具',
      contactName: '王芳',
      telephone: '13900001111',
      validCode: SMS_CODE,
      password: '',
      passwords: '',
    },
  ])
  await expect(app.top).toHaveAttribute('data-path', LOGIN, { timeout: 10_000 })
})

test('a forgotten password is reset, and the new one logs in', async ({ app, page }) => {
  await page.goto('/')
  await app.tap('忘记密码')
  await app.tap('获取验证码')
  await app.expectToast('手机号码不能为空！')
  await type(app, '请输入手机号码', '138')
  await type(app, '请输入验证码', SMS_CODE)
  await expect(app.text('手机号码不正确')).toBeVisible()
  await type(app, '请输入手机号码', '+86 138-0575-1101')
  await app.tap('获取验证码')
  await app.expectToast('验证码已发送')
  await type(app, '请输入密码', 'new-secret')
  await type(app, '请再次确认密码', 'new-secret')
  await app.shot('reset-password')

  await confirmIntoErrorPage(app, '/resetPassword')
  await app.tap('确定')
  await app.expectToast('重置成功！')
  await app.at(LOGIN)
  await app.login('textile', 'new-secret')
  await app.at('/pages/tabbar/home/index')
})

test('after a change of password nothing logs in by itself', async ({ app, page }) => {
  await app.login()
  await app.open('/pages/login/setPassword')
  await app.field('原密码').fill(DEMO_PASSWORD)
  // Only the old password is filled in at this point, so the form has to refuse.
  await app.tap('确定')
  await app.expectToast('请填写完成后再点击确定！')
  await app.field('修改后的密码').fill('new-secret')
  await app.field('确认密码').fill('new-secret')
  await app.tap('确定')
  await app.at(LOGIN)
  await expect(page.locator('.page-host')).toHaveCount(1)

  await page.reload()
  await app.at(LOGIN)
  // The one request is the login at the start; a login after the reload would make it two.
  expect(app.sentTo('/login')).toHaveLength(1)
  await expect(app.top.getByPlaceholder('请输入电话号码/账号')).toHaveValue('textile')
  await expect(app.top.getByPlaceholder('请输入密码')).toHaveValue('')
})

test('the last industry tapped is sent as the list gave it', async ({ app }) => {
  await app.login()
  await app.open('/pages/industry/index')
  await app.tap('针织面料')
  // The second tap replaces the first, so a single id is sent.
  await app.tap('日用百货')
  await app.shot('industry')
  await confirmIntoErrorPage(app, '/company/setIndustry')
  expect(await app.sends('/company/setIndustry', () => app.tap('确定'))).toEqual({ industry: '12' })
  await app.expectToast('选择成功！')
  await app.at('/pages/tabbar/home/index')
})
