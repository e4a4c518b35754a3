/*
 * Converts an employee from the server's form to the page's and back, and checks it before it is
 * saved. New employees pass through readEmployee as well, so both kinds have the same captions,
 * lists and booleans. On saving, employeeBody has to come before employeeProblem, because it
 * merges the typed password into the record that is checked.
 */
import type { Employee, EmployeeDetail } from '@/api/employee'
import { dayOf } from '@/common/dates'
import { isMobileNumber } from '@/common/formats'
import type { Picture } from '@/common/upload'
import { formatTime } from '@/common/util'
import { sameValue, type Id } from '@/common/values'
import { namesOf } from '../shared/companyLists'

/** The page's own captions and switches are saved with the rest. */
export interface EmployeeRecord extends EmployeeDetail {
  storeIds: Id[]
  warehouseIds: Id[]
  roleIds: Id[]
  templateIds: Id[]
  store$: string
  warehouse$: string
  role$: string
  template$: string
  entryDate$: string
  birthday$: string
  statusOn: boolean
  stateOn: boolean
  subAccount: boolean
  /** A sub-account that exists cannot be taken away. */
  disableSubAccount: boolean
}

/**
 * Missing, null and empty ids mean no account, and so does the string '0', which would otherwise
 * be truthy.
 */
export const hasSubAccount = ({ userId }: Employee) => !!userId && userId !== '0'

/**
 * The spread comes first, so fields the page does not know stay on the record and are sent back.
 * Later members replace codes by booleans, and the two account flags start out equal: an existing
 * account is ticked and locked.
 */
export const readEmployee = (employee: EmployeeDetail): EmployeeRecord => ({
  ...employee,
  storeIds: employee.storeIds ?? [],
  warehouseIds: employee.warehouseIds ?? [],
  roleIds: employee.roleIds ?? [],
  templateIds: employee.templateIds ?? [],
  store$: namesOf(employee.storeNames),
  warehouse$: namesOf(employee.warehouseNames),
  role$: namesOf(employee.roleNames),
  template$: namesOf(employee.templateList),
  entryDate$: dayOf(employee.entryDate),
  birthday$: dayOf(employee.birthday),
  isWebLoginAuth: sameValue(employee.isWebLoginAuth, 1),
  isAppLoginAuth: sameValue(employee.isAppLoginAuth, 1),
  statusOn: sameValue(employee.status, 1),
  stateOn: sameValue(employee.state, 1),
  subAccount: hasSubAccount(employee),
  disableSubAccount: hasSubAccount(employee),
})

/**
 * The 1 in status and state gives an enabled employee. With no userId the sub-account is off but
 * not locked, so it can still be added.
 */
export const newEmployee = (companyId: Id): EmployeeRecord => ({
  ...readEmployee({ id: '', name: '', status: 1, state: 1, entryDate: formatTime(undefined, 3) }),
  companyId,
  telephone: '',
  head: '',
  attachId: '0',
  birthday: '',
  isDataPermission: true,
  admin: false,
  userId: '',
  username: '',
  password: '',
  idCard: '',
  linkman: '',
  linkmanTelephone: '',
  address: '',
  remark: '',
})

/**
 * Keeps ASCII letters, digits, underscore, dot and slash: 'wang wu@1' becomes 'wangwu1'.
 */
export const usernameText = (typed: string) => typed.replace(/[^\w./]/g, '')

/**
 * The first two digits run from 11 to 69 without a final 0, except for 50; the four after them may
 * be anything.
 */
const REGION = String.raw`([1-6][1-9]|50)\d{4}`
/**
 * Checks ranges, not the calendar: 0231 passes and 1301 does not.
 */
const MONTH_AND_DAY = String.raw`(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])`
/**
 * Takes years from 1800 to 2099 and a last character that is a digit or an X in either case.
 */
const ID_CARD_18 = new RegExp(String.raw`^${REGION}(18|19|20)\d{2}${MONTH_AND_DAY}\d{3}[\dXx]$`)
/**
 * The older form has a two-digit year and no check character, which makes it three characters
 * shorter.
 */
const ID_CARD_15 = new RegExp(String.raw`^${REGION}\d{2}${MONTH_AND_DAY}\d{3}$`)

/** Checks what would be sent, so that a password that was read counts. */
export function employeeProblem(body: EmployeeRecord) {
  // The first problem wins, and empty contact and ID fields pass. Without a problem the result is
  // undefined or false, so callers should test only whether it is truthy.
  const { telephone, idCard, linkmanTelephone, username, password } = body
  if (telephone && !isMobileNumber(telephone)) return '请输入正确的手机号码！'
  if (idCard && !ID_CARD_18.test(idCard) && !ID_CARD_15.test(idCard))
    return '请输入正确的身份证号码！'
  if (linkmanTelephone && !isMobileNumber(linkmanTelephone)) return '请输入正确的联系方式！'
  // Username and password matter only while the sub-account is both ticked and enabled.
  if (!body.subAccount || !body.stateOn) return undefined
  if (!username || !password) return '请填写子账号信息！'
  return (username.trim().length < 6 || password.trim().length < 6) && '子账号用户名或密码太短！'
}

/** `typed` is what was entered on this visit; the page never shows the password that was read. */
export const employeeBody = (
  employee: EmployeeRecord,
  typed: { password: string; pictures?: Picture[] },
): EmployeeRecord => {
  const picture = typed.pictures?.[0]
  // The picture's address and its attachId go together: a picture without an attachId leaves the
  // stored head in place.
  return {
    ...employee,
    password: typed.password || employee.password,
    attachId: picture?.attachId || '',
    head: picture?.attachId ? picture.url : employee.head,
    isWebLoginAuth: employee.isWebLoginAuth ? 1 : 0,
    isAppLoginAuth: employee.isAppLoginAuth ? 1 : 0,
  }
}
