/** The page stack. Covered pages stay mounted; the same route may be on it more than once. */
import { computed, markRaw, shallowRef, type Component } from 'vue'
import { toast } from '../dialogs'
import { dismissDialog } from '../dialogs/state'
import { logError } from '../log'
import { formatAddress, parseAddress, type Address, type QueryInput } from './address'

export interface Route {
  component: () => Promise<{ default: Component }>
  /** Handed to the component: its edition, as a rule. */
  props?: Record<string, unknown>
  /** A tab page is opened by `switchTab` only, and lives on while another tab is in front. */
  tab?: boolean
  /** May be opened from the address bar without a login. */
  public?: boolean
}

export type Routes = Record<`/${string}`, Route>

export interface StackEntry extends Address {
  key: number
  route: Route
  component: Component
  /** What the page offers to the pages above it, by contract. */
  offers: Map<symbol, unknown>
  backHandlers: (() => boolean | void)[]
}

const SLIDE_MS = 300

let routes: Partial<Record<string, Route>> = {}
let laterRoutes: (() => Promise<Routes>) | undefined
let homePath = () => '/'
let lastKey = 0

export const stack = shallowRef<StackEntry[]>([])
export const topPage = computed(() => stack.value.at(-1))
export const topPageKey = () => topPage.value?.key
export const restingTabs = shallowRef<StackEntry[]>([])
export const motion = shallowRef<'push' | 'pop' | 'none'>('none')

/** `later` is asked when a page outside `first` is wanted, so a launch need not load every path. */
export function setRoutes(first: Routes, home: () => string, later?: () => Promise<Routes>) {
  routes = first
  homePath = home
  laterRoutes = later
}

/** Knows every route once a home page has opened. Before that, use `loadRoute`. */
export const findRoute = (route: string) => routes[parseAddress(route).path]

export async function loadRoute(route: string) {
  if (!findRoute(route) && laterRoutes) routes = { ...routes, ...(await laterRoutes()) }
  return findRoute(route)
}

const components = new WeakMap<Route, Component>()

/** Kept, because every `import()` waits for a turn of its own, even for code that is there. */
async function loadComponent(route: Route) {
  const component = components.get(route) ?? markRaw((await route.component()).default)
  components.set(route, component)
  return component
}

/** Fetches the code of a page that is likely to be opened next, once the one in front has settled. */
export function preload(route: string) {
  // Should it fail, opening the page tries again and tells the user.
  async function fetchCode() {
    const found = findRoute(route)
    if (found) await loadComponent(found).catch(() => {})
  }
  setTimeout(fetchCode, SLIDE_MS)
}

function show(pages: StackEntry[], how: typeof motion.value) {
  // Lets the field being typed in run its leave rule, and closes the keyboard.
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
  motion.value = how
  stack.value = pages
}

async function load(address: Address, accepts: (route: Route) => boolean) {
  try {
    const route = await loadRoute(address.path)
    if (!route) toast('该功能暂未开放')
    if (!route || !accepts(route)) return undefined
    const component = await loadComponent(route)
    return { ...address, key: ++lastKey, route, component, offers: new Map(), backHandlers: [] }
  } catch (error) {
    logError(`Could not load ${address.path}`, error)
    toast('页面加载失败，请重试')
    return undefined
  }
}

let lastMove: Promise<unknown> = Promise.resolve()

/** Moves happen in the order asked. The same move asked twice (a double tap) happens once. */
function mover(accepts: (route: Route) => boolean, place: (page: StackEntry) => void) {
  const underWay = new Map<string, Promise<boolean>>()
  return (route: string, query?: QueryInput): Promise<boolean> => {
    const address = parseAddress(route, query, topPage.value?.path)
    const target = formatAddress(address)
    const move =
      underWay.get(target) ??
      lastMove.then(async () => {
        const page = await load(address, accepts)
        underWay.delete(target)
        if (page) place(page)
        return page !== undefined
      })
    underWay.set(target, move)
    lastMove = Promise.all([lastMove, move])
    return move
  }
}

function push(page: StackEntry) {
  show([...stack.value, page], 'push')
}

function replaceTop(page: StackEntry) {
  show([...stack.value.slice(0, -1), page], 'none')
}

function replaceAll(page: StackEntry) {
  restingTabs.value = []
  show([page], 'none')
}

function bringTabForward(page: StackEntry) {
  const tabs = [...restingTabs.value, ...stack.value.filter(({ route }) => route.tab)]
  const tab = tabs.find(({ path }) => path === page.path) ?? page
  restingTabs.value = tabs.filter((other) => other !== tab)
  show([tab], 'none')
}

// Each of the four resolves to false when the page could not be opened: an unknown route, or a
// tab page asked for as a plain page (and the reverse).
export const navigateTo = mover((route) => !route.tab, push)
export const redirectTo = mover((route) => !route.tab, replaceTop)
export const switchTab = mover((route) => route.tab === true, bringTabForward)
export const reLaunch = mover(() => true, replaceAll)

/** Opens a route that came from the server or the address bar, whichever kind of page it is. */
export const openPage = (route: string, query?: QueryInput) =>
  findRoute(route)?.tab ? switchTab(route, query) : navigateTo(route, query)

export const goHome = () => reLaunch(homePath())

/** Closes the pages in front. With nothing below them, goes home. */
export function navigateBack(delta = 1) {
  const { length } = stack.value
  if (length > 1) show(stack.value.slice(0, Math.max(1, length - delta)), 'pop')
  else if (!topPage.value?.route.tab) void goHome()
}

let lastClosing = -SLIDE_MS

/** Notes that a page or popup starts to go away without a "back". */
export const noteClosing = () => void (lastClosing = performance.now())

/** Closes one page, wherever it is by now; does nothing when it is gone. */
export function closePage(page: StackEntry) {
  if (page === topPage.value) {
    noteClosing()
    navigateBack()
  } else stack.value = stack.value.filter((other) => other !== page)
}

/**
 * The bar's arrow: closes the dialog, else the popup, else the page. False when there is nothing left to
 * close.
 */
export function handleBack() {
  return closePopup() || leavePage()
}

/**
 * The back key and the browser's back do the same. Only, pressed while a page or popup is going away already
 * ("确定" in a line editor), they were meant for that, and not for the order below.
 */
export function handleBackKey() {
  return closePopup() || performance.now() - lastClosing < SLIDE_MS || leavePage()
}

function closePopup() {
  if (dismissDialog()) return true
  const handlers = [...(topPage.value?.backHandlers ?? [])].reverse()
  return handlers.some((handler) => handler() === true)
}

function leavePage() {
  if (stack.value.length <= 1) return false
  navigateBack()
  return true
}
