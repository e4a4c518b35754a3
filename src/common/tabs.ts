/*
 * Picks the tab bar by the user's role and stores it, so that the next start begins with the same
 * tabs. The role comes from the session's company record, so updateTabbar has to run after a login
 * has stored that record.
 */
import { shallowRef } from 'vue'
import { storage } from '@/platform/storage'
import { firstAddablePage } from './documentRouter'
import { session } from './session'
import { sameValue } from './values'

export interface TabItem {
  pagePath: string
  text: string
  iconPath: string
  selectedIconPath: string
}

const WORKSHOP_ROLE = 9

/**
 * Without a fourth argument both states show the same icon, as the 'tab_open_sale' tab does.
 */
function tab(pagePath: string, text: string, icon: string, selectedIcon = icon): TabItem {
  const pathOf = (name: string) => `/static/images/tabbar/${name}.svg`
  return { pagePath, text, iconPath: pathOf(icon), selectedIconPath: pathOf(selectedIcon) }
}

const functions = tab('pages/tabbar/func/index', '功能', 'tab_func_dis', 'tab_func_sel')
const me = tab('pages/tabbar/user/index', '我的', 'tab_me_dis', 'tab_me_sel')

const workshopTabs = [
  tab('pages/tabbar/home/staffHome', '首页', 'tab_h_dis', 'tab_h_s'),
  functions,
  me,
]
const officeTabs = [
  tab('pages/tabbar/home/index', '首页', 'tab_h_dis', 'tab_h_s'),
  functions,
  tab('/pages/tabbar/saleOrder/index', '开单', 'tab_open_sale'),
  tab('sub-finance/receivables_tab', '应收', 'tab_manage_dis', 'tab_manage_sel'),
  me,
]

/**
 * The office tabs serve until a list has been stored. Being shallow, the ref notifies only when
 * the whole list is replaced, not when an item changes.
 */
export const tabBarList = shallowRef(storage.get<TabItem[]>('tabBarList') ?? officeTabs)

/** 0 for a workshop user, 1 for everyone else. */
const currentRole = () =>
  session.companyObj.roleTypes?.some((type) => sameValue(type, WORKSHOP_ROLE)) ? 0 : 1

/**
 * Works out the role at each call, whereas tabBarList changes only through updateTabbar.
 */
export const homePage = () =>
  currentRole() === 0 ? '/pages/tabbar/home/staffHome' : '/pages/tabbar/home/index'

/** Chooses and stores the tabs of the user's role, and gives the role. */
export function updateTabbar() {
  // Read once, so that the list, both stored role keys and the result agree.
  const role = currentRole()
  tabBarList.value = role === 0 ? workshopTabs : officeTabs
  storage.set('roleId', role)
  storage.set('tabBarList', tabBarList.value)
  storage.set('roleShow', role)
  return role
}

export const saleOrderPage = () => firstAddablePage('saleModule', 'saleOrder')
