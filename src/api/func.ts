/*
 * Loads menus and permissions and stores the user's shortcuts. Entries made with `postAsGet` are
 * called through `.post` yet go out as GET requests. `addcommonFunction` is a 'change' despite its
 * name, so repeating it leaves the same result.
 */
import type { Id } from '@/common/values'
import { get, post, postAsGet } from './entry'

export interface MenuEntry {
  id: Id
  code: string
  /** The caption. */
  remark: string
  appRoute?: string
  icon?: string
}

/**
 * `funcs` can be absent, so treat that as a module without entries.
 */
export interface MenuModule {
  code: string
  name: string
  funcs?: MenuEntry[]
}

/**
 * Nested as module, group, function, and either inner list may be absent.
 */
export interface PermissionModule {
  code: string
  groups?: { code: string; funcs?: { code: string }[] }[]
}

/**
 * A flat pair instead of a tree: module 1 with groups 10 and 11 takes two rows.
 */
export interface ParentFunctionGroup {
  /** The module key. */
  func1: Id
  /** The group key. */
  func2: Id
}

/**
 * Keyed by `funcId`, where `MenuEntry` uses `id`.
 */
export interface CommonFunction extends Pick<MenuEntry, 'remark' | 'appRoute' | 'icon'> {
  funcId: Id
}

/** A module of the functions that a position can be granted. */
export interface GrantableType {
  typeId: Id
  code: string
  name: string
  groups: GrantableGroup[]
}

export interface GrantableGroup {
  groupId: Id
  name: string
  funcs: { functionId: Id; name: string }[]
}

// prettier-ignore
export const func = {
  getFuncList: postAsGet<void, MenuModule[]>('/app/user/func', '分配给员工的功能列表', 'off'),
  getFuncListAll: postAsGet<void, PermissionModule[]>('/suit/company/user/func', '获取当前登陆用户已配置的所有权限', 'off'),
  flist: get<void, GrantableType[]>('/suit/company/func', '获取公司可配置的所有权限', 'always'),
  getcommonFunction: postAsGet<void, CommonFunction[]>('/app/commonFunction/get', '获取常用功能列表', 'off'),
  addcommonFunction: post<{ funcIds: Id[] }, string>('change', '/app/commonFunction/add', '设置常用功能列表', 'off'),
  getFunctions: get<void, ParentFunctionGroup[]>('/company/getFunctions', '获取总公司可配置的所有权限', 'always'),
}
