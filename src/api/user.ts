import type { PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import { get, post, postAsGet } from './entry'

/** What a login is made with. */
export interface Account {
  username: string
  password: string
  saveName?: boolean
  savePwd?: boolean
  /** Always 2 on a phone. */
  terminalType?: number
  /** The phone's device id. */
  terminalCode?: string
}

/** The logged-in user and company, kept as "companyObj". */
export interface LoginRecord {
  id: Id
  authorization: string
  username?: string
  telephone?: string
  head?: string
  employeeId: Id
  employeeName: string
  companyId: Id
  companyName: string
  companyThumb?: string
  industry: number | string
  admin?: boolean | number
  /** 9 is the workshop role. */
  roleTypes?: (number | string)[]
  saleCostPriceType?: number | string
  isApprovalRevoke?: boolean | number
}

export interface Industry {
  code: number | string
  name: string
}

export interface InstallPack {
  version: string
  forceUpgrade?: boolean | number
  /** The download address of the Android package. */
  filename?: string
  isReviewing?: boolean | number
}

export interface UpgradeRecord {
  versionNumber?: string
  versionSummary?: string
  versionNote?: string
}

/** An application for an account. The server expects the two password fields, empty. */
export interface Application {
  companyName: string
  industry: number | ''
  industryName: string
  address?: string
  contactName?: string
  telephone: string
  validCode: string
  remark?: string
  password: string
  passwords: string
}

export interface PasswordReset {
  telephone?: string
  validCode: string
  password: string
  /** The new password again. */
  passwords?: string
}

export interface PasswordChange {
  oldPassword: string
  password: string
  confirmPassword: string
}

interface UpgradeQuery {
  industry?: number | string
  companyId?: Id
  pc: false
  versionNumber: string
}

// prettier-ignore
export const user = {
  login: post<Account, LoginRecord>('note', '/login', '登录接口', 'on'),
  logout: get<void>('/logout', '退出', 'on'),
  cancel: post<void>('change', '/user/cancel', '注销', 'on'),
  getCurUser: postAsGet<void, Partial<LoginRecord>>('/user/getCur', '获取当前登录用户详情'),
  getCode: postAsGet<{ telephone: string }>('/validCode/send', '获取验证码'),
  register: post<Application>('change', '/register', '注册接口', 'on'),
  /** A second application does no harm, and there is no list to look for the first one in. */
  newUser: post<Application>('change', '/grocery/collect/addCompany', '收集客户信息', 'on'),
  updatePassword: post<PasswordChange>('change', '/updatePassword', '修改密码接口', 'on'),
  resetPassword: post<PasswordReset>('change', '/resetPassword', '重置密码接口', 'on'),
  getindustry: postAsGet<void, Industry[]>('/dict/industry', '获取行业'),
  selectindustry: post<{ industry: Industry['code'] }>('change', '/company/setIndustry', '选择行业'),
  getPackList: post<{ type: 1 | 2 }, PageResult<InstallPack>>('read', '/bsm/installPack/getList', '安装包列表'),
  detailSystemUpgradeRecord: post<UpgradeQuery, UpgradeRecord | null>('read', '/bsm/systemUpgradeRecord/detail', '安装包列表'),
}
