import { $store } from '@/store'

export interface AccountMenu {
  title: string
  icon: string
  url: string
  /** The module, group and action that the user must hold. */
  right?: [string, string, string]
  /** Only for a company that uses stores. */
  needsStores?: boolean
  /** The page is opened on the user's company. */
  takesCompanyId?: boolean
}

// prettier-ignore
const menus: AccountMenu[] = [
  { title: '账号信息', icon: 'contact-o', url: '/sub-user/pages/userDetail' },
  { title: '公司信息', icon: 'hotel-o', url: '/sub-user/pages/companyInfo', right: ['companyModule', 'company', 'detail'], takesCompanyId: true },
  { title: '门店管理', icon: 'shop-o', url: '/sub-user/pages/storeList', right: ['staffModule', 'storeManage', 'list'], needsStores: true },
  { title: '员工管理', icon: 'friends-o', url: '/sub-user/pages/employees', right: ['staffModule', 'staffManage', 'list'] },
  { title: '功能配置', icon: 'setting-o', url: '/sub-user/pages/companyConfig', right: ['companyModule', 'companyConfig', 'detail'] },
  { title: '币种管理', icon: 'gold-coin-o', url: '/sub-user/pages/currencyList', right: ['companyModule', 'currency', 'list'] },
]

/** Entries that need a right stay hidden until the page has logged in afresh. */
export function shownMenus({ loggedIn, usesStores }: { loggedIn: boolean; usesStores: boolean }) {
  return menus.filter(
    ({ right, needsStores }) =>
      !right || (loggedIn && $store.getFunction(...right) && (usesStores || !needsStores)),
  )
}
