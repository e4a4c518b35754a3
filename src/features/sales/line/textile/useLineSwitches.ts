/** The editor's "更多功能": device switches, and two that belong to the open order. */
import { computed, reactive } from 'vue'
import { useSwitches, type Switches } from '@/components/settings'

// prettier-ignore
const KEYS = [
  'switchSellVat', 'switchSellBatch', 'switchSellClothRemark', 'switchClothRemarkExchange',
  'switchSellInventory', 'switchFastCloth', 'switchSellEmptyAdd', 'switchSellUnitTransition',
  'switchSellProduceType', 'switchSellTypeBig', 'switchSellWarehouse', 'switchSellStock',
  'switchSellcostPrice', 'switchSellDiscount', 'switchSellPlaceCount', 'switchSellPlacePieces',
  'switchSellAddUnify', 'switchPackSize', 'switchProParams', 'switchOtherParams',
] as const

export type LineSwitch = (typeof KEYS)[number] | 'cutIsntPieces'

interface Rules {
  /** The order's settings when the editor opened. */
  order: { switchSellBatch: boolean; cutIsntPieces: boolean }
  /** A switch that is not offered reads as off, whatever is stored. */
  isOffered(key: LineSwitch): boolean
}

export function useLineSwitches({ order, isOffered }: Rules): Switches<LineSwitch> {
  const stored = useSwitches(() => KEYS.filter(isOffered))
  const ofOrder = reactive(order)
  const on = computed(() => ({ ...stored.on, ...ofOrder }))

  return {
    get list() {
      return [...stored.list, { localKey: 'cutIsntPieces' as const, name: '剪版不计匹' }]
    },
    get on() {
      return on.value
    },
    set(key, state) {
      if (key === 'switchSellBatch' || key === 'cutIsntPieces') ofOrder[key] = state
      if (key !== 'cutIsntPieces') stored.set(key, state)
    },
  }
}
