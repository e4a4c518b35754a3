/** Applying for an account, passwords, the company's industry, and the rights behind "我的". */
import type { Application, Industry, PasswordChange, PasswordReset } from '@/api/user'
import { companyProfiles, defineArea, refuse, type Accounts } from '../core/index.ts'
import { employees } from './staff.ts'

/** No text message is sent: this is the code of every number that has asked for one. */
const SMS_CODE = '123456'
/**
 * Telephones that have asked for a code, kept apart by world; being weakly held, an entry can be
 * collected together with its world.
 */
const askedForCode = new WeakMap<Accounts, Set<string>>()

/**
 * The request is taken off the set as it is checked, so a code works once per request. The order
 * of the conditions matters: a wrong code stops before the delete, and the number can try again
 * without asking anew.
 */
function useUpCode(world: Accounts, { telephone = '', validCode }: PasswordReset) {
  if (!telephone) refuse('手机号不能为空')
  if (validCode !== SMS_CODE || !askedForCode.get(world)?.delete(telephone)) refuse('验证码错误')
}

function checkNewPassword(password: string, again?: string) {
  if (password.length < 6) refuse('密码不能少于6位')
  if (password !== again) refuse('两次输入的密码不一致')
}

/**
 * A reset comes without a session, so the companies are searched in the order of companyProfiles,
 * and the first employee found with the number is taken.
 */
function usernameOf(world: Accounts, telephone?: string) {
  for (const { accounts } of companyProfiles) {
    const company = world.find(accounts.boss)?.company
    const username = company && employees.where(company, { telephone })[0]?.username
    if (username) return username
  }
  return refuse('该手机号未注册')
}

export default defineArea({
  openRoutes: {
    'GET /validCode/send': ({ telephone }: { telephone: string }, { world }) => {
      if (!/^1\d{10}$/.test(telephone)) refuse('手机号格式不正确')
      // The set is made at the world's first request; asking twice for one number still allows a
      // single use.
      askedForCode.set(world, (askedForCode.get(world) ?? new Set<string>()).add(telephone))
    },
    'POST /grocery/collect/addCompany': (form: Application, { world }) => useUpCode(world, form),
    'POST /resetPassword': (form: PasswordReset, { world }) => {
      // The passwords are checked first because useUpCode spends the request: a password of five
      // characters is refused while the code stays usable.
      checkNewPassword(form.password, form.passwords)
      useUpCode(world, form)
      world.setPassword(usernameOf(world, form.telephone), form.password)
    },
  },

  routes: {
    'POST /updatePassword': (form: PasswordChange, { world, token }) => {
      const username = world.tokens.get(token) ?? ''
      if (form.oldPassword !== world.passwordOf(username)) refuse('原密码错误')
      checkNewPassword(form.password, form.confirmPassword)
      world.setPassword(username, form.password)
    },
    'POST /company/setIndustry': ({ industry }: { industry: Industry['code'] }, { company }) => {
      // 0, an empty text and text that is no number end in the refusal, not in the profile.
      company.profile.industry = Number(industry) || refuse('请选择行业')
    },
  },

  menus: [
    {
      module: 'companyModule',
      name: '修改密码',
      icon: 'lock',
      route: '/pages/login/setPassword',
      needs: 'nothing',
      order: 90,
    },
  ],
  rights: [
    { module: 'companyModule', group: 'company', name: '公司信息', actions: ['detail'] },
    { module: 'companyModule', group: 'companyConfig', name: '功能配置', actions: ['detail'] },
    { module: 'companyModule', group: 'currency', name: '币种管理', actions: ['list'] },
    { module: 'staffModule', group: 'storeManage', name: '门店管理', actions: ['list'] },
    { module: 'staffModule', group: 'staffManage', name: '员工管理', actions: ['list'] },
  ],
})
