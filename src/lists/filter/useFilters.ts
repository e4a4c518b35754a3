import { computed, shallowReactive, watch } from 'vue'
import { endOfDay, startOfDay } from '@/common/dates'
import { periodOf, type QuickRange } from './quickRanges'
import { chosenIn, isTree, menuKey, menuName, treeTitle } from './selection'
import type { FilterMenu, FilterSelection, MenuValue, Period } from './types'

export type Filters = ReturnType<typeof useFilters>

/** The state of a filter bar. `onConfirm` runs when the user applies a choice. */
export function useFilters(declared: () => readonly FilterMenu[], onConfirm: () => unknown) {
  const menus = computed(declared)
  const dateMenu = computed(() => menus.value.find((menu) => menu.type === 'dateRange'))

  const state = shallowReactive({
    /** The key of the menu whose panel is down. */
    openKey: undefined as string | undefined,
    /** What the bar shows as chosen. */
    shown: {} as FilterSelection,
    /** The selection of the bar at the last confirmation. */
    applied: {} as FilterSelection,
    /** The dates of the panel. They outlive it and go out with the next confirmation of any menu. */
    period: ['', ''] as Period,
    quickRange: '不限' as QuickRange | undefined,
    dateTitle: '',
  })

  function setPeriod(period: Period, quickRange?: QuickRange) {
    Object.assign(state, { period, quickRange })
  }

  let periodSetByPage: Period | undefined
  /** The range behind the dates in force, if one was picked. */
  let rangeInForce: QuickRange | undefined

  // The user's dates outlive a change of the other menus, whose choices may arrive late.
  watch(
    () => JSON.stringify(dateMenu.value?.preset),
    () => {
      const period = periodSetByPage ?? dateMenu.value?.preset ?? ['', '']
      state.dateTitle = ''
      setPeriod(period, period.some(Boolean) ? undefined : '不限')
    },
    { immediate: true, flush: 'sync' },
  )

  function close() {
    state.openKey = undefined
  }

  function confirm(menu: FilterMenu, value: MenuValue) {
    state.shown = { ...state.shown, [menuKey(menu)]: value, date: state.period }
    state.applied = state.shown
    rangeInForce = state.quickRange
    if (!isTree(menu)) {
      const named = state.quickRange === '不限' ? undefined : state.quickRange
      state.dateTitle = named ?? (state.period.some(Boolean) ? '时间段' : '日期')
    }
    close()
    onConfirm()
  }

  /** Shows a choice without sending it: it goes out with the user's next confirmation. */
  function show(key: string, value: MenuValue) {
    state.shown = { ...state.shown, [key]: value }
    if (key !== 'date') return
    periodSetByPage = value as Period
    setPeriod(periodSetByPage)
  }

  return {
    state,
    get menus() {
      return menus.value
    },
    confirm,
    close,
    show,

    /** Chooses for the user. Nothing reloads. */
    set(key: string, value: MenuValue) {
      show(key, value)
      state.applied = { ...state.applied, [key]: value }
      if (key === 'date') rangeInForce = undefined
    },

    /** Takes back every choice, presets included. Nothing reloads. */
    clear() {
      const blank = (menu: FilterMenu) => (menu.type === 'dateRange' ? ['', ''] : [])
      const cleared = Object.fromEntries(menus.value.map((menu) => [menuKey(menu), blank(menu)]))
      Object.assign(state, { shown: cleared, applied: cleared, dateTitle: '' })
      periodSetByPage = ['', '']
      rangeInForce = undefined
      setPeriod(periodSetByPage, '不限')
    },

    /** What queries are built from. In a list that stays open, "今日" becomes another day. */
    inForce: (): FilterSelection =>
      rangeInForce ? { ...state.applied, date: periodOf(rangeInForce) } : state.applied,

    /** The value in force in a menu: its level 1, or the start of a period. */
    valueOf(key: string) {
      const menu = menus.value.find((candidate) => menuKey(candidate) === key)
      return menu && chosenIn(menu, state.applied)?.[0]
    },

    toggle(menu: FilterMenu) {
      if (state.quickRange) setPeriod(periodOf(state.quickRange), state.quickRange)
      state.openKey = state.openKey === menuKey(menu) ? undefined : menuKey(menu)
    },

    titleOf(menu: FilterMenu) {
      if (isTree(menu)) return treeTitle(menu, chosenIn(menu, state.shown) ?? [])
      return (menu.type === 'dateRange' && state.dateTitle) || menuName(menu)
    },

    isNarrowing: (menu: FilterMenu) => (chosenIn(menu, state.shown) ?? []).flat().some(Boolean),

    pickRange: (range: QuickRange) => setPeriod(periodOf(range), range),
    pickStart: (day: string) => setPeriod([startOfDay(day), state.period[1]]),
    pickEnd: (day: string) => setPeriod([state.period[0], endOfDay(day)]),
    resetPeriod: () => setPeriod(['', '']),
  }
}
