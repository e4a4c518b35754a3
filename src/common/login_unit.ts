/** Owns the session: logging in and out, and what is stored of it. */
import { func } from '@/api/func'
import { user, type Account, type LoginRecord } from '@/api/user'
import { toast } from '@/platform/dialogs'
import { navigateTo, reLaunch, type QueryInput } from '@/platform/navigation'
import { isPhone } from '@/platform/runtime'
import { protectedStorage, storage } from '@/platform/storage'
import { getSystemInfo } from '@/platform/system'
import { $store } from '@/store'
import { reportError } from './errors'
import { emitEvent } from './events'
import {
  dataOf,
  endSession,
  holdSession,
  isOk,
  RequestError,
  UNEXPLAINED_FAILURE,
  type ApiResponse,
} from './request'
import { session, type SavedAccount } from './session'
import { updateTabbar } from './tabs'
import { sameValue } from './values'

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
  updateTabbar()
}

let lacksRights = false

function loadMenusAndRights() {
  const lasts = holdSession()
  lacksRights = false

  function load<Tree>(request: Promise<ApiResponse<Tree>>, keep: (tree: Tree) => void) {
    dataOf(request).then(
      (tree) => lasts() && keep(tree),
      (error) => {
        lacksRights ||= lasts()
        reportError(error)
      },
    )
  }
  load(func.getFuncList.post(), $store.setFuncList)
  load(func.getFunctions.get(), $store.setParentFunctionGroupList)
  load(func.getFuncListAll.post(), (tree) => {
    $store.setFEList(tree)
    emitEvent('homeUpdate', { msg: '首页更新' })
  })
}

/** Asks again for the menus and rights, if the last attempt failed. */
function reloadMissingRights() {
  if (lacksRights && session.token) loadMenusAndRights()
}

function forgetUser() {
  endSession()
  $store.clearFunctionList()
}

/** Ends the session on this device. Nothing logs in again until the user does. */
function dropSession() {
  forgetUser()
  protectedStorage.set('authorization', '')
}

const isSessionUser = ({ id, companyId }: LoginRecord) =>
  sameValue(id, session.companyObj.id) && sameValue(companyId, session.companyId)

/** Only the server's refusal leads to the login page: without an answer the pages stay as typed. */
async function logIn(account: Account, relaunchOnRefusal: boolean) {
  const lasts = holdSession()
  const record = await dataOf(user.login.post({ ...account })).catch(async (error: unknown) => {
    reportError(error)
    const kind = error instanceof RequestError && lasts() && error.kind
    if (kind === 'unanswered') toast(UNEXPLAINED_FAILURE)
    if (kind !== 'refused' || !relaunchOnRefusal) return
    endSession()
    await reLaunch(LOGIN_PAGE)
  })
  if (!record || !lasts()) return undefined

  if (!isSessionUser(record)) forgetUser()
  storeSession(account, record)
  if (isPhone) void import('./jpush').then(({ setJPushAlias }) => setJPushAlias(record.id))
  loadMenusAndRights()
  return record
}

let running: Promise<LoginRecord | undefined> | undefined

/**
 * Logs in with the given account or the saved one. Gives nothing when there is no usable account,
 * else the running login, which never fails: it ends with the login record, or without. Whoever gives
 * no account shares the one that is running, since each login can void the token before it.
 */
function startLogin(given?: Account, { relaunchOnRefusal = true } = {}) {
  if (running && !given) return running
  const account = given ?? session.account
  if (!account?.username || !account.password) return undefined
  running = logIn(account, relaunchOnRefusal).finally(() => (running = undefined))
  return running
}

/** Renews an expired session for the request layer. */
async function relogin() {
  if (!session.token) return false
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
  dropSession()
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
  reloadMissingRights,
  dropSession,
  toPageUrl,
  out,
  saveLocal,
}
