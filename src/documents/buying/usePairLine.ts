/** The editor of a bought line that counts in a unit pair, with contract processing. */
import { computed } from 'vue'
import { sameValue } from '@/common/values'
import { useSwitches, type SwitchKey } from '@/components/settings'
import { useProductTypes } from '../lines/identity/productTypes'
import { useLineIdentity } from '../lines/identity/useLineIdentity'
import { offersProcessing, pairAmounts } from '../lines/pair/amounts'
import { blankPair, completed } from '../lines/pair/pair'
import { axisSwitches, followProcessing } from '../lines/pair/switches'
import { useUnitPair } from '../lines/pair/useUnitPair'
import { tickedParams } from '../lines/params'
import { useLineEditor } from '../lines/useLineEditor'
import { blankBoughtLine, buyingRules } from './line'
import type { BoughtPairLine as Line } from './pairLines'

const PROCESSING = 'cgd_zdorderItems_djg' as const

interface PairLineRules {
  /** The switches that stand between "单位转换" and "代加工". */
  more: readonly SwitchKey[]
  numberLabel: string
}

export function usePairLine({ more, numberLabel }: PairLineRules) {
  const types = useProductTypes()
  const switches = useSwitches([
    { localKey: 'cgd_zdorderItems_gys' as const, name: numberLabel },
    ...axisSwitches('cgd_zdorderItems_gg', 'cgd_zdorderItems_ys'),
    'cgd_zdorderItems_dwzh',
    ...more,
    ...(offersProcessing() ? [PROCESSING] : []),
  ])
  const editor = useLineEditor<Line>({
    moduleType: 3,
    blank: () => ({ ...blankBoughtLine(), stockObj: {}, cloth: blankPair() }),
    ready,
    finish: (edited): Line => ({
      ...edited,
      cloth: completed(edited),
      ...amounts.value,
      ...tickedParams(edited),
      showBase: false,
    }),
  })
  const { line, places, query } = editor
  const amounts = computed(() => pairAmounts(line.value, places.value.amount))

  const pair = useUnitPair(line)
  const showsStock = more.includes('cgd_zdorderItems_stock')
  const buying = buyingRules(line)
  const identity = useLineIdentity(editor, {
    ...buying,
    edition: 'zd',
    types,
    onGoods(change) {
      buying.onGoods(change)
      line.value.stockObj = {}
    },
    onProduct(product) {
      buying.onProduct(product)
      // The former quantities may be in other units. On "确定" the main one follows that of the line.
      line.value.cloth = blankPair()
      pair.takeProduct(product)
    },
    onUnit: pair.followUnit,
    onSku: showsStock ? pair.loadStock : undefined,
  })

  function ready() {
    if (!editor.wasOpened) return
    Object.assign(line.value, types.captionOf(line.value))
    // Not through `switched`, which would zero the figures that are to be shown.
    if (query.showModel) switches.set(PROCESSING, sameValue(query.showModel, 1))
    if (showsStock && !editor.readonly) pair.loadMissingStock()
  }

  const switched = (key: string, on: boolean) =>
    key === PROCESSING && followProcessing(line.value, on, () => switches.set(PROCESSING, true))

  // A company without the switch still sees what a stored line's amount is made of.
  const showsProcessing = computed(() =>
    offersProcessing() ? switches.on[PROCESSING] : sameValue(query.showModel, 1),
  )

  return { editor, identity, pair, amounts, switches, switched, showsProcessing }
}
