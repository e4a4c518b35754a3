/*
 * Loads the lines of the chosen orders, lets quantities be typed, and sends the ticked ones as one
 * conversion. The query's `from` and `type` pick the mode, which decides both requests and whether
 * a warehouse is needed. After a success the opener is told to refresh and the page closes.
 */
import { reactive, shallowRef } from 'vue'
import type { Named } from '@/api/types/common'
import { useWriteGuard, wait } from '@/common/async'
import { transferOpener } from '@/common/contracts/transfer'
import { reportError } from '@/common/errors'
import { loadTopWarehouses } from '@/common/queries'
import { rowsOf, succeeded } from '@/common/request'
import { formatTime } from '@/common/util'
import type { Id } from '@/common/values'
import { useList } from '@/lists'
import { toast } from '@/platform/dialogs'
import { useOpener, usePage } from '@/platform/navigation'
import { toTransferLine, transferProblem, type TransferLine } from './lines'
import { modeOf, type TransferForm } from './modes'

const RETURN_AFTER_MS = 400

export function useBatchConversion() {
  const page = usePage()
  const { from, type, warehouseId = '', warehouseName = '' } = page.query
  const opener = useOpener(transferOpener)
  const mode = modeOf(from, type)
  const form = reactive<TransferForm>({
    ids: page.json<Id[]>('orderIds') ?? [],
    deliveryTime: formatTime(undefined, 2),
    warehouseId,
    warehouseName: warehouseId && warehouseName,
  })

  const list = useList<TransferLine>({
    pageSize: false,
    async load() {
      // An unknown conversion gives an empty list without asking the server.
      if (!mode) return { code: 0, data: [] }
      const lines = await rowsOf(mode.load(form.ids))
      // `already` names the field to subtract, so the same line can have more left for one target
      // than for another.
      return { code: 0, data: lines.map((line) => toTransferLine(line, line[mode.already])) }
    },
  })

  const warehouseList = shallowRef<Named[]>([])

  async function getWarehouseData() {
    warehouseList.value = await loadTopWarehouses()
    const [first] = warehouseList.value
    // The first warehouse is only a fallback: one that the opener gave, or that was chosen before
    // the answer came, stays.
    if (first && !form.warehouseId) {
      Object.assign(form, { warehouseId: first.id, warehouseName: first.name })
    }
  }
  if (mode?.header === 'warehouse') getWarehouseData().catch(reportError)

  // A conversion has no duplicate key, and the page still takes taps while it slides away.
  let converted = false
  const save = useWriteGuard().guard(async () => {
    if (converted) return
    const ticked = list.rows.filter((line) => line.selected)
    const lacksWarehouse = mode?.header === 'warehouse' && !form.warehouseId
    // Problems of the lines are reported before a missing warehouse, one message at a time.
    const problem = transferProblem(ticked) ?? (lacksWarehouse && '请选择配货仓库')
    if (problem) return toast(problem)
    // After a failed answer `converted` stays false, so the user can try again.
    if (!succeeded(await mode?.convert(ticked, form))) return

    converted = true
    toast('操作成功')
    await wait(RETURN_AFTER_MS)
    // Not awaited, so the page closes without waiting for the opener's list to reload. The wrapper
    // also copes with there being no opener.
    Promise.resolve(opener?.transferUpdate()).catch(reportError)
    page.close()
  })

  return { mode, form, list, warehouseList, save }
}
