import { computed, proxyRefs, ref, type ComputedRef } from 'vue'
import type { LineIdentity } from '@/api/types/document'
import type { Numeric } from '@/common/values'
import { settleNames } from '@/components/typeAhead'
import { showModal } from '@/platform/dialogs'
import { usePage } from '@/platform/navigation'
import type { LineIdentityBlock } from '../identity/useLineIdentity'
import { ownPicture, type GridCell, type GridLine } from './cells'
import * as rules from './grid'
import { axesOf, COLOR, fieldsOn, GridMode, gridModeOfQuery, SPEC, valueOn } from './mode'
import type { Axis, AxisValue } from './mode'

interface GridOptions {
  /** The decimals of the amounts; they are not rounded unless given. */
  places?: () => number
  /** The price of a lead that has just been picked; none unless given. */
  startPrice?: () => Numeric
  /** Picking no lead empties the grid. Otherwise the cells on display stay, as a one-sided grid. */
  emptiesWithLeads?: boolean
  /** After "应用到所有…" a quantity goes on counting for all leads. */
  linksLeads?: boolean
}

/** The grid of a line editor, in the mode that the page's query names. */
export function useGrid({ places, startPrice, emptiesWithLeads, linksLeads }: GridOptions = {}) {
  const mode = gridModeOfQuery(usePage().query)
  const axes = axesOf(mode)
  const isOn = mode !== GridMode.general
  const grid = ref(rules.emptyGrid())
  const unifiedNumber = ref<Numeric>('')
  const multiple = ref(false)

  const counts = new WeakMap<readonly GridCell[], ComputedRef<number>>()

  /** A key adds up again the cells that it changed, once, and not those of every lead. */
  function countOf(cells: readonly GridCell[]) {
    const count = counts.get(cells) ?? computed(() => rules.countOf(cells))
    counts.set(cells, count)
    return count.value
  }

  /** Without a line, empties the grid. */
  function load(line?: GridLine) {
    grid.value = line && isOn ? rules.gridOfLine(line, axes.lead) : rules.emptyGrid()
    unifiedNumber.value = ''
  }

  function tap(lead: rules.Lead) {
    if (multiple.value) return rules.toggleLead(grid.value, lead)
    rules.showLead(grid.value, lead)
    unifiedNumber.value = ''
  }

  const take = (axis: Axis) => (rows: (LineIdentity & AxisValue)[]) => {
    const picked = rows.map((row) => {
      const { id = row.id, name = row.name } = valueOn(axis, row)
      return { id, name }
    })
    if (axis !== axes.lead) rules.takeCells(grid.value, picked)
    else if (emptiesWithLeads && picked.length === 0) load()
    else rules.takeLeads(grid.value, picked, startPrice?.())
  }

  async function pick(axis: Axis, identity: LineIdentityBlock) {
    // Another product has another grid.
    await settleNames()
    const rows = axis === axes.lead ? grid.value.leads : grid.value.shown
    const open = axis === COLOR ? identity.pickColor : identity.pickSpec
    open({ selects: 1, oldSelects: rows.map((row) => fieldsOn(axis, row)) })
  }

  async function applyToAll() {
    const content = axes.lead === SPEC ? '是否确定应用到所有规格中？' : '是否确定应用到所有颜色中？'
    if (await showModal({ content })) rules.applyToAll(grid.value, linksLeads)
  }

  const lineFields = () => rules.linesOfGrid(grid.value, axes.lead, places?.())

  return proxyRefs({
    /** False in the general mode, whose line has one spec, one colour and one quantity. */
    isOn,
    axes,
    leads: computed(() => grid.value.leads),
    shown: computed(() => grid.value.shown),
    totals: computed(() => rules.gridTotals(grid.value, places?.(), countOf)),
    countOf,
    /** Of the selected leads. */
    unitPrice: computed({
      get: () => rules.priceOf(grid.value),
      set: (price) => rules.setPrice(grid.value, price),
    }),
    unifiedNumber: computed({
      get: () => unifiedNumber.value,
      set(count) {
        unifiedNumber.value = count
        for (const cell of grid.value.shown) cell.totalCount = count
      },
    }),
    multipleShow: computed({
      get: () => multiple.value,
      set(on) {
        multiple.value = on
        if (!on) rules.keepOneSelected(grid.value)
      },
    }),
    /** For the rules of `useLineIdentity`. */
    pickerRules: { onSpecs: take(SPEC), onColors: take(COLOR) },
    priceUnpriced: (price: Numeric) => rules.priceUnpriced(grid.value, price),
    load,
    tap,
    pick,
    applyToAll,
    /** A grid that gives no line would take the edited one away. */
    problem() {
      if (!isOn || lineFields().length > 0) return undefined
      return grid.value.shown.length > 0 ? '请输入数量' : `请${axes.cell.pickText}`
    },
    /** The lines to hand back: copies of the edited one. */
    linesOf: <Line extends GridLine>(line: Line): Line[] =>
      lineFields().map((fields) => ({
        ...line,
        ...fields,
        ...ownPicture(line, fields, axes.lead),
      })),
  })
}

export type GridModel = ReturnType<typeof useGrid>
