/** Logging in and out, and what a user may see and do. */
import { randomUUID } from 'node:crypto'
import type { Account, LoginRecord } from '@/api/user'
import type { Id } from '@/common/values'
import { Collection, defineArea, refuse, same, type Session } from '../core/index.ts'
import { functionsOf, menuTree, permissionTree } from '../core/rights.ts'
import { detailsOf } from './company.ts'
import { employees, heldFunctions, roleTypesOf, shortName } from './staff.ts'

/**
 * Logs users in and out and tells the client who they are and which menu and permissions they
 * have. A login stores a random token under the user's short name, and logging out deletes it. The
 * menu and the permission tree are built from the functions the user holds. The shortcuts draw on
 * that same menu, so they cannot show an entry that is absent from it.
 */
const commonFunctions = new Collection<{ funcIds: Id[] }>('commonFunctions')

const industries = [
  { code: '1', name: '纺织面料' },
  { code: '2', name: '针织面料' },
  { code: '3', name: '织带辅料' },
  { code: '10', name: '箱包皮具' },
  { code: '12', name: '日用百货' },
]

/**
 * Reads the employee's record on each call, so a change to it shows at the next request. A missing
 * `admin` counts as false, which also denies revoking approvals.
 */
function userRecord({ company, user }: Session) {
  const { id, name, username, telephone, head, admin } = employees.get(company, user.id)
  return {
    id,
    username,
    telephone,
    head: head ?? '',
    employeeId: id,
    employeeName: name,
    companyId: company.id,
    companyName: company.profile.name,
    companyThumb: detailsOf(company).thumbnail,
    industry: company.profile.industry,
    admin: admin ?? false,
    roleTypes: roleTypesOf(company, user),
    saleCostPriceType: 1,
    isApprovalRevoke: admin ?? false,
  }
}

const menuOf = (session: Session) =>
  menuTree(session.company, heldFunctions(session), session.user.admin ?? false)

/**
 * Undefined until the user has saved a choice; callers rely on that to tell the two cases apart.
 */
const chosenBy = ({ company, user }: Session) =>
  commonFunctions.where(company, { creatorId: user.id })[0]

// prettier-ignore
const EVERYDAY = ['销售记录', '销售订货', '客户管理', '商品管理', '库存总览', '入库记录', '快速收款', '客户对账', '库存列表', '收款记录']

/** Until the user has chosen, the entries that a trader opens every day. */
function commonEntries(session: Session) {
  const menu = menuOf(session)
  const entries = menu.flatMap(({ funcs }) => funcs)
  // Keeps the order in which the user chose. Ids that are no longer in the menu drop out without
  // an error.
  const chosen = chosenBy(session)?.funcIds.flatMap((id) => entries.filter((e) => same(e.id, id)))
  const everyday = EVERYDAY.flatMap((name) => entries.filter(({ remark }) => remark === name))
  // Only a missing choice falls back on the everyday entries; a saved empty one stays empty. The
  // everyday list has ten names for eight places, so two can be missing from the menu without
  // leaving a gap.
  const shown = chosen ?? everyday.slice(0, 8)
  return shown.map(({ id, remark, icon, appRoute }) => ({ funcId: id, remark, icon, appRoute }))
}

export default defineArea({
  openRoutes: {
    'POST /login': ({ username: typed, password }: Account, { world }): LoginRecord => {
      // The shortened name is used for the lookup, the password and the token alike, so all three
      // refer to the same user.
      const username = shortName(typed)
      const session = world.find(username)
      // An unknown name and a wrong password get the same message.
      if (!session || password !== world.passwordOf(username)) refuse('用户名或密码错误')
      // Both fields must be 1. The check follows the password, so only someone who knows it learns
      // that the account is disabled.
      const { status, state } = employees.get(session.company, session.user.id)
      if (!same(status, 1) || !same(state, 1)) refuse('该账号已停用')
      // A UUID without its hyphens, which leaves 32 hexadecimal characters.
      const authorization = randomUUID().replaceAll('-', '')
      world.tokens.set(authorization, username)
      return { ...userRecord(session), authorization }
    },
    'GET /dict/industry': () => industries,
  },

  routes: {
    'GET /logout': (_, { world, token }) => world.tokens.delete(token),
    'GET /user/getCur': (_, session) => userRecord(session),
    'GET /app/user/func': (_, session) => menuOf(session),
    'GET /suit/company/user/func': (_, session) => permissionTree(heldFunctions(session)),
    'GET /suit/company/func': (_, { company }) => permissionTree(functionsOf(company)),
    'GET /company/getFunctions': (_, { company }) =>
      permissionTree(functionsOf(company)).flatMap((module) =>
        module.groups.map((group) => ({ func1: module.code, func2: group.code })),
      ),
    'GET /app/commonFunction/get': (_, session) => commonEntries(session),
    'POST /app/commonFunction/add': ({ funcIds }: { funcIds: Id[] }, session) => {
      // Passing the id of the earlier choice replaces it, so a user keeps a single record. The
      // first time the id is undefined.
      commonFunctions.save(session, { id: chosenBy(session)?.id, funcIds })
      return '设置成功'
    },
  },
})
