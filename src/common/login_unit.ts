/** Owns the session: logging in and out, and what is stored of it. */
import { func } from '@/api/func'
import { user, type Account, type LoginRecord } from '@/api/user'
import { navigateTo, reLaunch, type QueryInput } from '@/platform/navigation'
import { isPhone } from '@/platform/runtime'
import { protectedStorage, storage } from '@/platform/storage'
import { getSystemInfo } from '@/platform/system'
import { $store } from '@/store'
import { reportError } from './errors'
import { emitEvent } from './events'
import { dataOf, isOk } from './request'
import { session, type SavedAccount } from './session'
import { updateTabbar } from './tabs'

export const LOGIN_PAGE = '/pages/login/index'
const NAV_BAR_HEIGHT = 45

function getSysInfo() {
  const info = getSystemInfo()
  $store.SET_DeviceType(info.platform === 'android' ? 'az' : 'ios')
  $store.SET_STATUS_BAR(info.statusBarHeight)
  $store.SET_CUSTOM_BAR(info.statusBarHeight + NAV_BAR_HEIGHT)
  $store.SET_SYSTEM_INFO(info)
}

/** Adds to the saved accounts. Name and password together identify an entry. */
function saveLocal(entry: SavedAccount) {
  const accounts = [...session.savedAccounts]
  const index = accounts.findIndex(
    ({ username, password }) => username === entry.username && password === entry.password,
  )
  accounts[index < 0 ? accounts.length : index] = entry
  protectedStorage.set('loginAcc', accounts)
}

function storeSession(account: Account, record: LoginRecord) {
  if (account.saveName && account.savePwd) {
    saveLocal({ ...account, employeeId: record.employeeId, employeeName: record.employeeName })
  }
  protectedStorage.set('ID', account)
  protectedStorage.set('authorization', record.authorization)
  protectedStorage.set('companyObj', record)
  storage.set('companyId', record.companyId)
  storage.set('industry', record.industry)
  storage.set('isBoss', record.admin)
  $store.setCompanyId(record.companyId)
  $store.setCompanyName(record.companyName)
}

function loadMenusAndRights() {
  dataOf(func.getFuncList.post()).then($store.setFuncList, reportError)
  dataOf(func.getFunctions.get()).then($store.setParentFunctionGroupList, reportError)
  dataOf(func.getFuncListAll.post()).then((tree) => {
    $store.setFEList(tree)
    emitEvent('homeUpdate', { msg: '首页更新' })
  }, reportError)
}

async function logIn(account: Account, relaunchOnFailure: boolean) {
  const record = await dataOf(user.login.post({ ...account })).catch(reportError)
  if (!record) {
    if (relaunchOnFailure) await reLaunch(LOGIN_PAGE)
    return undefined
  }
  storeSession(account, record)
  if (isPhone) void import('./jpush').then(({ setJPushAlias }) => setJPushAlias(record.id))
  loadMenusAndRights()
  return record
}

/**
 * Logs in with the given account or the saved one. Gives nothing when there is no usable account,
 * else the running login, which never fails: it ends with the login record, or without.
 */
function startLogin(account = session.account, { relaunchOnFailure = true } = {}) {
  if (!account?.username || !account.password) return undefined
  return logIn(account, relaunchOnFailure)
}

/** Renews an expired session for the request layer. */
async function relogin() {
  const login = startLogin()
  if (!login) await reLaunch(LOGIN_PAGE)
  return (await login) !== undefined
}

/** Opens a page, or the login page when the page needs a session and there is none. */
async function toPageUrl(route: string, query?: QueryInput, needsLogin = true) {
  if (needsLogin && !session.token) return navigateTo(LOGIN_PAGE)
  return route ? navigateTo(route, query) : false
}

async function out() {
  if (!isOk(await user.logout.get())) return
  // The store takes these two only while there is a token.
  $store.setFEList([])
  $store.setFuncList([])
  protectedStorage.set('authorization', '')
  storage.set('isBoss', '0')

  const { account } = session
  if (account) {
    const username = account.saveName ? account.username : ''
    const password = account.saveName && account.savePwd !== false ? account.password : ''
    protectedStorage.set('ID', { ...account, username, password })
  }
  await reLaunch(LOGIN_PAGE)
}

export const $loginUnit = {
  getSysInfo,
  startLogin,
  relogin,
  toPageUrl,
  out,
  updateTabbar,
  saveLocal,
}
