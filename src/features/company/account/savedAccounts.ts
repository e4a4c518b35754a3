/** The accounts saved on this phone. User name and password together identify an entry. */
import type { Account } from '@/api/user'
import { session } from '@/common/session'
import { protectedStorage } from '@/platform/storage'

const positionOf = ({ username, password }: Account) =>
  session.savedAccounts.findIndex(
    (entry) => entry.username === username && entry.password === password,
  )

/** The mark, unlike an entry's identity, goes by the user name alone. */
export const isCurrent = ({ username }: Account) => username === session.account?.username

export function newAccountProblem(account: Account) {
  if (!account.username || !account.password) return '请输入账号/密码'
  return positionOf(account) >= 0 && '账号已存在,可直接点击切换'
}

export function removeAccount(account: Account) {
  const position = positionOf(account)
  protectedStorage.set(
    'loginAcc',
    session.savedAccounts.filter((_, index) => index !== position),
  )
}

/** Ends the session of an account that no longer exists. The saved accounts stay as they are. */
export function forgetCancelledAccount() {
  protectedStorage.set('authorization', '')
  const { account } = session
  if (!account) return
  protectedStorage.set('ID', {
    ...account,
    username: account.saveName ? account.username : '',
    password: '',
  })
}
