/** Picks one stored line by typing its rolls or taking them from stock. */
import { computed, ref, shallowRef } from 'vue'
import { $api } from '@/api'
import type { PickingLine } from '@/api/saleDistribution'
import type { CompanyConfig } from '@/api/types/companyConfig'
import type { ClothRoll } from '@/api/types/document'
import { useWriteGuard } from '@/common/async'
import { loadConfig } from '@/common/companyConfig'
import { toNumber } from '@/common/decimal'
import { succeeded } from '@/common/request'
import { useLoaded } from '@/common/useLoaded'
import { hasId, isOn } from '@/common/values'
import { convertQuantity, newUnitOf, type RatioConversion } from '@/components/quantity'
import { useSwitches } from '@/components/settings'
import { convertRoll } from '@/documents/lines/rolls/rewrite'
import { filledTotals, isSameUnit } from '@/documents/lines/rolls/totals'
import { useRollSheet } from '@/documents/lines/rolls/useRollSheet'
import { useStockRolls } from '@/documents/lines/rolls/useStockRolls'
import { toast, withLoading } from '@/platform/dialogs'
import { usePage } from '@/platform/navigation'
import { raiseFlags } from '@/store/flags'
import { blankRoll, isOpenLine } from '../pickingNote'
import { readLine } from '../readLine'

/** Batch input is remembered for the other editors, but starts off here. */
function usePickingSwitches(onBatchInput: (on: boolean) => void) {
  const batchInput = ref(false)
  const stored = useSwitches([
    'switchSellEmptyAdd',
    'switchSellUnitTransition',
    'switchSellVat',
    'switchSellInventory',
    'switchSellBatch',
  ])
  return {
    list: stored.list,
    get on() {
      return { ...stored.on, switchSellBatch: batchInput.value }
    },
    set(key, on) {
      stored.set(key, on)
      if (key !== 'switchSellBatch') return
      batchInput.value = on
      onBatchInput(on)
    },
  } satisfies typeof stored
}

export function useLinePicking() {
  const id = usePage().query.id ?? ''
  const line = ref<PickingLine>({})
  const config = ref<CompanyConfig>({})

  const switches = usePickingSwitches((on) => sheet.refold(on))
  // A typed length is what a roll measures. What leaves stock is what was taken in the stock picker.
  const sheet = useRollSheet({
    blank: blankRoll,
    batchInput: (): boolean => switches.on.switchSellBatch,
    mustFromStock: () => isOn(config.value.mustFromStock),
  })
  const stockRolls = useStockRolls({ line }, sheet, {
    request: () => ({
      warehouseList: [],
      switchWarehouse: false,
      soleWarehouseId: hasId(line.value.warehouseId) ? line.value.warehouseId : '',
      soleWarehouseName: line.value.warehouseName,
    }),
  })

  function loadReceipt(stored: PickingLine) {
    line.value = stored
    sheet.load(stored.cloth ?? [])
  }

  const loading = useLoaded(async () => {
    const [stored, settings] = await Promise.all([readLine(id), loadConfig(2)])
    config.value = settings ?? {}
    loadReceipt(stored)
  })

  const totals = computed(() =>
    filledTotals(sheet.tally.value, toNumber(config.value.totalCountAccuracy)),
  )

  const { busy, guard } = useWriteGuard()
  const save = guard(async () => {
    const cloth = sheet.filledRolls()
    if (cloth.length === 0) return toast('请输入明细')
    const body = { id: line.value.id ?? id, pressType: 1, cloth, ...totals.value } as const
    // The line is read again, so nothing may be typed that it would overwrite.
    await withLoading('加载中...', async () => {
      if (!succeeded(await $api.saleDistribution.remote('itemDistribution', body))) return
      toast('操作成功')
      raiseFlags('distributionItemList')
      loadReceipt(await readLine(id))
    })
  })

  /** What the total is also shown in. */
  const otherUnit = shallowRef<RatioConversion>()
  let keepsRolls = false

  /**
   * The pick carries no unit, so lengths in another one would leave stock as the line's: only the total
   * is converted. The way back to the line's unit then finds the rolls as they were.
   */
  function convertLine(conversion: RatioConversion) {
    const { unitName } = newUnitOf(conversion)
    keepsRolls = false
    if (!unitName || !line.value.unitName) return
    const other = isSameUnit(unitName, line.value.unitName) ? undefined : conversion
    keepsRolls = Boolean(other ?? otherUnit.value)
    otherUnit.value = other
    if (keepsRolls) toast(`布匹明细仍按${line.value.unitName}计`)
  }

  const convertPicked = (roll: ClothRoll, conversion: RatioConversion) =>
    keepsRolls ? roll : convertRoll(roll, conversion)

  const unitText = computed(() => {
    const { unitName = '' } = line.value
    const other = otherUnit.value
    if (!other) return unitName
    return `${unitName}（${convertQuantity(totals.value.totalCount, other)}${other.unitName}）`
  })

  return {
    line,
    loading,
    readonly: computed(() => !isOpenLine(line.value)),
    switches,
    sheet,
    totals,
    busy,
    save,
    convertLine,
    convertPicked,
    unitText,
    gobufferstock: stockRolls.open,
  }
}
