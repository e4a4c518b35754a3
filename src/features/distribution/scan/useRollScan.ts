/** Picks one stored line by scanning its rolls. A burst of scans loses none and adds none twice. */
import { computed, ref } from 'vue'
import { $api } from '@/api'
import type { PickingLine } from '@/api/saleDistribution'
import type { UnitConversion } from '@/api/types/catalogue'
import { once, useWriteGuard } from '@/common/async'
import { reportError } from '@/common/errors'
import { dataOf, RequestError, succeeded, unlessRefused } from '@/common/request'
import { speak } from '@/common/speech'
import { useLoaded } from '@/common/useLoaded'
import { isOn, sameValue, type Id } from '@/common/values'
import { toast } from '@/platform/dialogs'
import { raiseFlags } from '@/store/flags'
import { LineState, may } from '../pickingNote'
import { readLine } from '../readLine'
import { rollIdOf } from './labels'
import { pickOf, rowOfPicked, rowOfScan, spokenSize, type PickedRoll } from './pickedRolls'

function refuse(reason: string) {
  toast(reason)
  speak(reason)
}

/**
 * The request layer is silent about a read that got no answer, and the roll would be missed. Gives
 * whether it would.
 */
function reportLostScan(error: unknown) {
  const isLost = error instanceof RequestError && error.kind !== 'refused'
  if (isLost) toast('扫码失败')
  reportError(error)
  return isLost
}

/** Where there are none, every roll is taken at its own quantity. */
function readConversions({ skuId, unitId, unitName }: PickingLine) {
  const source = { skuId, fromUnitId: unitId, fromUnitName: unitName }
  const entries = dataOf($api.unitConvert.get.post(source))
  return unlessRefused(entries.then((found) => found ?? []))
}

export function useRollScan(id: Id) {
  const line = ref<PickingLine>({})
  const stockList = ref<PickedRoll[]>([])
  /** Only a completed pick closes a line to the scanner, shipping does not. */
  const isPicked = computed(() => sameValue(line.value.distributionState, LineState.picked))
  const readonly = computed(() => isPicked.value || !may('edit'))

  /**
   * A roll that is answered earlier waits for the line and these. If they got lost, the next scan asks
   * again: yards must not be booked as metres.
   */
  let conversions!: () => Promise<UnitConversion[]>
  const loading = useLoaded(() => {
    const read = readLine(id, true).then((stored) => {
      line.value = stored
      if (isPicked.value) stockList.value = (stored.cloth ?? []).map(rowOfPicked)
      return stored
    })
    conversions = once(() => read.then(readConversions))
    conversions().catch(reportError)
    return read
  })

  const lookups = new Set<Promise<boolean | void>>()
  let confirmation: Promise<unknown> | undefined

  const isListed = (rollId: Id) =>
    stockList.value.some((row) => sameValue(row.stockCountId, rollId))

  async function getCloth(stockCountId: Id) {
    if (isListed(stockCountId)) return refuse('重复扫码')
    const [roll, convertList] = await Promise.all([
      dataOf($api.stock.scan.get({ stockCountId })),
      conversions(),
    ])
    if (readonly.value) return
    if (!sameValue(roll?.skuId, line.value.skuId)) return refuse('扫码布匹与所选产品不同')
    if (isListed(roll.stockCountId)) return refuse('重复扫码')
    speak(spokenSize(line.value, roll))
    stockList.value.push(rowOfScan(roll, convertList))
  }

  async function scan(text: string) {
    const rollId = rollIdOf(text)
    if (!rollId) return
    // A roll that joined the list now would look booked without being so. If that fails, it joins.
    if (confirmation) await Promise.allSettled([confirmation])
    if (readonly.value) return
    const lookup = getCloth(rollId).catch(reportLostScan)
    lookups.add(lookup)
    await lookup
    lookups.delete(lookup)
  }

  function delItem(...rows: PickedRoll[]) {
    stockList.value = stockList.value.filter((row) => !rows.includes(row))
  }

  const { guard } = useWriteGuard()

  const mergeCloth = guard(async () => {
    const ticked = stockList.value.filter((row) => row.checked)
    if (ticked.length < 2) return toast('最少两匹细码才可以合并')
    const stockCountIds = ticked.map((row) => row.stockCountId ?? '')
    const answer = await $api.stock.merge.post({ stockCountIds }, false)
    if (!succeeded(answer)) return
    delItem(...ticked)
    await getCloth(answer.data).catch(reportLostScan)
  })

  async function confirm() {
    // The note would say that the roll has left, and stock would keep it.
    if (stockList.value.some((row) => !isOn(row.outSwitchCount))) return toast('请输入配货数量')
    const picked = pickOf(stockList.value, line.value.cloth ?? [])
    if (!picked) return toast('选择的匹数与开单数量不符')
    const body = {
      id: line.value.id ?? id,
      pressType: 1,
      distributionDone: true,
      ...picked,
    } as const
    if (!succeeded(await $api.saleDistribution.remote('itemDistribution', body, true))) return
    line.value.distributionState = LineState.picked
    raiseFlags('saleDistributionList')
  }

  const save = guard(async () => {
    // The pick may first wait for lookups, and the tap must not seem lost.
    toast('已点击')
    // A pick is final, so a roll whose lookup is lost meanwhile has to be scanned again first.
    while (lookups.size > 0) if ((await Promise.all(lookups)).includes(true)) return
    confirmation = confirm().finally(() => (confirmation = undefined))
    await confirmation
  })

  return { line, loading, readonly, stockList, scan, delItem, mergeCloth, save }
}
