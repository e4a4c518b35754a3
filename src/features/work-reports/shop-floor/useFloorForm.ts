import { reactive } from 'vue'
import { $api } from '@/api'
import type { AtProcedure } from '@/api/types/shop-floor'
import { dataOf, type ApiResponse } from '@/common/request'
import { session } from '@/common/session'
import { useLoaded } from '@/common/useLoaded'
import { toastSuccess } from '@/platform/dialogs'
import { MissingOpenerError, usePage } from '@/platform/navigation'
import { raiseFlags, type FlagName } from '@/store/flags'
import { useWrites, type Write } from '../shared/writes'

const LEAVE_AFTER_MS = 1000

/** The list row that a form was opened on. Without one there is nothing to show: the app goes home. */
export function useOpenedRow<Row extends object>() {
  const row = usePage().json<Row>('itemObj')
  if (!row) throw new MissingOpenerError('itemObj')
  return row
}

export type FloorForm = ReturnType<typeof useFloorForm>

/**
 * A form shows its row at once. `take` gets the detail when it arrives. Quantities are not checked: the
 * server decides on them.
 */
export function useFloorForm<Detail>(
  flag: FlagName,
  load: () => Promise<ApiResponse<Detail> | undefined>,
  take: (detail: Detail) => unknown,
) {
  const page = usePage()
  const { question, busy, sendLast } = useWrites()

  return reactive({
    question,
    busy,
    detail: useLoaded(async () => void take(await dataOf(load()))),

    askToSend(title: string, write: Write) {
      question.ask(title, async () => {
        await sendLast(write)
        toastSuccess('操作成功')
        await page.closeAfter(LEAVE_AFTER_MS)
        raiseFlags(flag)
      })
    },
  })
}

/** The bundle or dye-lot numbers of a production order. The first is chosen when they arrive. */
export function useVats({ produceOrderId }: AtProcedure, choose: (vat: string) => unknown) {
  return useLoaded(async () => {
    const query = { companyId: session.companyId, produceOrderId }
    const vats = (await dataOf($api.workingProcedure.remote('getVats', query))) ?? []
    if (vats[0] !== undefined) choose(vats[0])
    return vats
  })
}
