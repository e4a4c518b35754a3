/** What a user keeps outside the company's records: the account, its password, the home page. */
import { DEMO_PASSWORD, type App } from '../../support'
import { HOSTILE, type Form } from '../form'

/**
 * Typed as it stands; nothing here reads a code out of the server's answer.
 */
const SMS_CODE = '123456'

/**
 * The match is exact because Playwright otherwise accepts any placeholder that merely contains the
 * text, and a longer one could be hit too.
 */
const type = (app: App, placeholder: string, text: string) =>
  app.top.getByPlaceholder(placeholder, { exact: true }).fill(text)

async function typeCode(app: App) {
  // Both callers type the phone number before they come here, and the tap is tied to its request,
  // so the code is typed only after it was asked for.
  await app.sends('/validCode/send', () => app.tap('获取验证码'))
  await type(app, '请输入验证码', SMS_CODE)
}

/**
 * No row here has a `collection` or a `stored` part, so none of them claims a new record or can be
 * opened again.
 */
export default [
  {
    name: 'application for an account',
    page: '/pages/login/register',
    async fill(app) {
      await type(app, '企业名称', HOSTILE)
      await app.top.getByPlaceholder('请选择').click()
      await app.tap('箱包皮具')
      await app.tap('确定')
      await type(app, '联系人', '王芳')
      await type(app, '手机号', '13900001111')
      await typeCode(app)
    },
    button: '立即申请',
    save: '/grocery/collect/addCompany',
    withoutToken: true,
  },
  {
    name: 'forgotten password',
    page: '/pages/login/resetPassword',
    async fill(app) {
      await type(app, '请输入手机号码', '13805751101')
      await typeCode(app)
      // Both fields get the same text, so that they agree, and its `&`, `=` and `%` show a
      // password that is sent without encoding.
      await type(app, '请输入密码', HOSTILE)
      await type(app, '请再次确认密码', HOSTILE)
    },
    button: '确定',
    save: '/resetPassword',
    withoutToken: true,
  },
  {
    name: 'change of password',
    page: '/pages/login/setPassword',
    async fill(app) {
      // The new password equals the old one, so the demo account can still be entered after the
      // save.
      for (const label of ['原密码', '修改后的密码', '确认密码'])
        await app.field(label).fill(DEMO_PASSWORD)
    },
    button: '确定',
    save: '/updatePassword',
    logsOut: true,
  },
  {
    name: 'account kept on the phone',
    page: '/sub-user/pages/switchLogin',
    async fill(app) {
      await app.tap('添加新账号')
      await type(app, '请输入电话号码/账号', 'sales')
      await type(app, '请输入密码', DEMO_PASSWORD)
    },
    button: '确认',
    save: '/login',
    withoutToken: true,
  },
  {
    name: 'industry of the company',
    page: '/pages/industry/index',
    fill: (app) => app.tap('针织面料'),
    button: '确定',
    save: '/company/setIndustry',
  },
  {
    name: 'common functions',
    page: '/pages/tabbar/func/commonFunc',
    fill: (app) => app.top.locator('.card').first().locator('.grid button').first().click(),
    save: '/app/commonFunction/add',
  },
  {
    name: 'change of outfit',
    page: '/sub-workbench/pages/model',
    async fill(app) {
      // Each area is searched by its own title, as the alternative text of the picture is the same
      // in both.
      for (const title of ['上传模特图', '上传商品图'])
        await app.top.getByLabel(title).getByAltText('示例图片1').click()
      await app.tap('上衣')
    },
    button: '立即生成',
    save: '/zqai/makeImg/changeClothes',
    takesMinutes: true,
  },
] satisfies Form[]
