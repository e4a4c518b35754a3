import type { Account } from '@/api/user'

const PHONE_TERMINAL = 2

/** The form as it opens: what the last user allowed this phone to remember. */
export function initialForm(saved: Account | undefined): Account {
  const blank = { username: '', password: '', terminalType: PHONE_TERMINAL, terminalCode: '' }
  if (!saved) return { ...blank, saveName: true, savePwd: true }
  return {
    ...blank,
    username: saved.saveName ? saved.username : '',
    password: saved.savePwd === false ? '' : saved.password,
    saveName: Boolean(saved.saveName),
    savePwd: Boolean(saved.savePwd ?? saved.saveName),
  }
}
