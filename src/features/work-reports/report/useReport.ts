import { computed, nextTick, reactive } from 'vue'
import { $api } from '@/api'
import type { WorkReport } from '@/api/types/work-report'
import { wait } from '@/common/async'
import { $cConfig } from '@/common/companyConfig'
import { toFixed } from '@/common/decimal'
import { dataOf } from '@/common/request'
import { session } from '@/common/session'
import type { Picture } from '@/common/upload'
import { useLoaded } from '@/common/useLoaded'
import { formatTime } from '@/common/util'
import { isOn, sameValue } from '@/common/values'
import { settleTypeAheads } from '@/components/typeAhead/pendingWork'
import { toast } from '@/platform/dialogs'
import { redirectTo, usePage } from '@/platform/navigation'
import { raiseFlags, type FlagName } from '@/store/flags'
import { isApproved, may } from '../shared/work'
import { useWrites, type Write } from '../shared/writes'
import { canFinish, completesTask, remainderOf, restFor, roomOf, type Entry } from './rules'

const LEAVE_AFTER_MS = 500

interface Options {
  /** The report that is corrected. */
  edited?: WorkReport
  /** With two or more, these count in place of the form's single quantity. */
  workers?: () => Entry[]
}

/** What a save would send now, and the flags that it raises. */
interface Draft {
  /** Only the first that there is counts. */
  problems: (string | false)[]
  write: Write
  flags: FlagName[]
}

export type Report = ReturnType<typeof useReport>

/** What a worker's report and a supervisor's share: the task, the remainder, the cap, the ending. */
export function useReport({ edited, workers = () => [] }: Options) {
  const page = usePage()
  const taskId = edited?.productionTaskId ?? page.query.id ?? ''
  const writes = useWrites()

  const loaded = useLoaded(async () => {
    if (!taskId) return undefined
    const [{ configObj }, task] = await Promise.all([
      $cConfig.getConfigInfo(2),
      dataOf($api.production.detail.get({ id: taskId })),
    ])
    return { task, finishesItself: isOn(configObj.autoDoneProcedure) }
  })

  const form = reactive({
    reportTime: edited ? (edited.reportTime ?? '') : formatTime(),
    quantity: edited?.quantity ?? '',
    workHours: edited?.workHours ?? '',
    remark: edited ? edited.remark : '',
    pictures: (edited?.images ?? []).map(({ url, id }): Picture => ({ url, attachId: id })),
  })

  const task = computed(() => loaded.data?.task)
  const room = computed(() => roomOf(task.value, edited))
  const hasRows = computed(() => workers().length > 1)
  const entries = computed(() => (hasRows.value ? workers() : [form]))
  const remainder = computed(() => remainderOf(room.value, entries.value))
  const completes = computed(() => completesTask(room.value, entries.value))

  /** Where a task finishes by itself, no more than its remainder can be reported. */
  async function typeQuantity(entry: Entry, text: string) {
    entry.quantity = text
    // The input must first show the typed text, or it would not notice that it is taken back.
    await nextTick()
    if (!loaded.data?.finishesItself || remainder.value >= 0) return
    entry.quantity = restFor(entry, room.value, entries.value)
    toast(hasRows.value ? '总员工报工数量不能超过待报工数量！' : '报工数量不能超过待报工数量！')
  }

  async function leave() {
    await wait(LEAVE_AFTER_MS)
    if (page.query.isListShow && page.isTop.value)
      await redirectTo('/sub-factory/newXb/productionTaskDetaild', { id: taskId })
    else page.close()
  }

  async function finishWith(write: Write, message: string, ...flags: FlagName[]) {
    await writes.sendLast(write)
    toast(message)
    raiseFlags(...flags)
    await leave()
  }

  return reactive({
    loaded,
    task,
    form,
    remainder,
    hasRows,
    readonly: !!edited && isApproved(edited),
    byTheHour: computed(() => sameValue(task.value?.isTimeRelated, 1)),
    offersSave: computed(() => !(loaded.data?.finishesItself && completes.value)),
    offersFinish: computed(() => completes.value && canFinish(task.value) && may('finish')),
    busy: writes.busy,
    question: writes.question,

    typeQuantity,
    takeAll: () => (form.quantity = toFixed(room.value, 2)),
    finishWith,

    /** The fields that every report has. */
    bodyOf: ({ quantity, workHours }: Entry, directFinish: boolean) => ({
      // A new report goes by its task.
      id: edited?.id ?? taskId,
      companyId: session.companyId,
      quantity,
      workHours: workHours ?? '',
      remark: form.remark,
      directFinish,
      reportTime: form.reportTime,
    }),

    /** The draft is drawn up once the pictures on their way are stored. */
    save: (draw: () => Draft) =>
      writes.perform(async () => {
        await settleTypeAheads()
        const { problems, write, flags } = draw()
        const problem = problems.find(Boolean)
        return problem ? toast(problem) : finishWith(write, '操作成功！', ...flags)
      }),
  })
}
