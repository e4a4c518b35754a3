/** What the home pages and the function centre make of the user's menu tree. */
import type { CommonFunction, MenuEntry, MenuModule } from '@/api/func'
import { ProductTypeCode } from '@/common/contracts/catalogue'
import { sameValue } from '@/common/values'
import { openPage } from '@/platform/navigation'

/** What a grid shows of a menu entry or of a common function. */
export type Shortcut = Pick<MenuEntry, 'remark' | 'icon' | 'appRoute'>

export const COMMON_LIMIT = 8
/** The office home fills up to eight, but shows a ninth if the server sends one. */
const OFFICE_GRID_LIMIT = 9

export const colorArr: Partial<Record<string, string>> = {
  saleModule: '#FF3A65',
  purchaseModule: '#2DAAFA',
  crmModule: '#8C82E3',
  productModule: '#3586FB',
  financeModule: '#FCBF4C',
  stockModule: '#FFA447',
  staffModule: '#2DAAFA',
  companyModule: '#765FED',
  customer: '#FF3A65',
}

const localFuncList = {
  code: 'gzt',
  name: '工作台',
  funcs: [
    {
      id: '1',
      code: 'list',
      remark: '备忘录',
      appRoute: '/sub-workbench/pages/memoList',
      icon: 'notes-o',
    },
  ],
} satisfies MenuModule

const entriesOf = (menu: MenuModule[]) => menu.flatMap(({ funcs }) => funcs ?? [])

/** The workbench, which starts with the app's own memo entry, and then the server's modules. */
export function sectionsOf(menu: MenuModule[]): MenuModule[] {
  const isWorkbench = ({ code }: MenuModule) => code === localFuncList.code
  const funcs = [...localFuncList.funcs, ...entriesOf(menu.filter(isWorkbench))]
  return [{ ...localFuncList, funcs }, ...menu.filter((module) => !isWorkbench(module))]
}

function toppedUp(first: Shortcut[], takenIds: MenuEntry['id'][], menu: MenuModule[]) {
  const grid = [...first]
  const taken = new Set(takenIds.map(String))
  for (const entry of entriesOf(menu)) {
    if (grid.length >= COMMON_LIMIT) break
    if (!taken.has(String(entry.id))) grid.push(entry)
    taken.add(String(entry.id))
  }
  return grid
}

export function officeGrid(saved: CommonFunction[], menu: MenuModule[]) {
  const savedIds = saved.map(({ funcId }) => funcId)
  return toppedUp(saved, savedIds, menu).slice(0, OFFICE_GRID_LIMIT)
}

/** The production functions first. Nothing when the menu has no production module. */
export function workshopGrid(menu: MenuModule[]) {
  const production = menu.find(({ code }) => code === 'productionModule')
  if (!production) return undefined
  const own = entriesOf([production]).slice(0, COMMON_LIMIT)
  const ownIds = own.map(({ id }) => id)
  return toppedUp(own, ownIds, menu)
}

/** Raw materials have no page of their own: the product list shows them for one product type. */
export const extraQueryOf = ({ remark }: Shortcut) =>
  remark?.includes('原材料管理') ? { type: ProductTypeCode.material } : {}

export const openShortcut = (entry: Shortcut) =>
  entry.appRoute && openPage(entry.appRoute, extraQueryOf(entry))

export const isChosen = (chosen: CommonFunction[], entry: MenuEntry) =>
  chosen.some(({ funcId }) => sameValue(funcId, entry.id))

/** Why the entry cannot join the chosen functions, if it cannot. */
export function refusalToAdd(chosen: CommonFunction[], entry: MenuEntry) {
  if (chosen.length >= COMMON_LIMIT) return '最多设置8个功能'
  return isChosen(chosen, entry) ? '已设置该功能' : undefined
}

/** The colour of the module that a shortcut belongs to. */
export function colorOf({ appRoute, remark }: Shortcut, menu: MenuModule[]) {
  const isSame = (entry: MenuEntry) => entry.appRoute === appRoute && entry.remark === remark
  return colorArr[menu.find(({ funcs }) => funcs?.some(isSame))?.code ?? '']
}
