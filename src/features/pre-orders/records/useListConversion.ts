/*
 * Turns pre-orders into sales or pre-purchases from their list, either on the transfer page or at
 * once by a single request. Marked rows go to the transfer page together, while a single row's way
 * depends on the company's configuration. The transfer page reports back through the offered
 * `transferUpdate`, which ends the selection and reloads the list.
 */
import { proxyRefs, ref, watch, type Ref } from 'vue'
import { $api } from '@/api'
import type { CompanyConfig } from '@/api/types/companyConfig'
import { openTransfer, transferOpener } from '@/common/contracts/transfer'
import type { Edition } from '@/common/edition'
import { isOn, sameValue } from '@/common/values'
import { useRowWrite, useSelection, type List } from '@/lists'
import { toast } from '@/platform/dialogs'
import { offer } from '@/platform/navigation'
import { watchFlag } from '@/store/flags'
import { preOrderPlaces } from '../editions'
import type { PreOrderRow } from './listEditions'

type Target = 'sale' | 'prePurchase'

/** Converting from the list: one row, or the rows that are marked in selection mode. */
export function useListConversion(
  list: List<PreOrderRow>,
  edition: Edition,
  config: Ref<CompanyConfig>,
) {
  const { listFlag, transferPage } = preOrderPlaces[edition]
  const selecting = ref(false)
  const selection = useSelection(() => list.rows)
  // Rows with status 2 cannot be marked.
  const canMark = (row: PreOrderRow) => !sameValue(row.status, 2)

  // Leaves selection mode and drops the marks together, so that no mark survives unseen.
  function toCancel() {
    selecting.value = false
    selection.clear()
  }

  // What is marked is always on screen: a list that starts again starts unmarked.
  watch(() => list.paging.generation, selection.clear)
  watchFlag(listFlag, toCancel)
  offer(transferOpener, {
    transferUpdate() {
      toCancel()
      return list.reload()
    },
  })

  // An empty choice ends in a message and opens nothing; only `convertMarked` can bring one, as
  // `convertRow` passes exactly one row.
  function transfer(type: Target, rows: PreOrderRow[]) {
    if (rows.length === 0) return toast('请选择订单')
    return openTransfer(transferPage, {
      from: 'preOrder',
      type,
      orderIds: rows.map(({ id }) => id),
    })
  }

  const write = useRowWrite(list)
  const convertAtOnce = ({ id }: PreOrderRow) =>
    write(
      '是否立即转销售单？',
      () => $api.salePreOrder.remote('toSaleOrder', { id }, true),
      '已转销售单',
    )

  return proxyRefs({
    selecting,
    canMark,
    isMarked: selection.has,
    // Checks `canMark` itself, so a tap on a row that cannot be marked changes nothing.
    mark: (row: PreOrderRow) => canMark(row) && selection.toggle(row),
    toCancel,
    convertMarked: (type: Target) => transfer(type, selection.rows),
    convertRow: (row: PreOrderRow) =>
      isOn(config.value.isMultipleToSale) ? transfer('sale', [row]) : convertAtOnce(row),
  })
}
