import { shallowRef, watch } from 'vue'
import { $api } from '@/api'
import type { Named } from '@/api/types/common'
import { createTurns } from '@/common/async'
import { reportError } from '@/common/errors'
import { rowsOf, type ApiResponse, type ListQuery, type PageResult } from '@/common/request'
import { session } from '@/common/session'
import type { Id } from '@/common/values'
import { choiceMenu, choicesOf, dateMenu, type List, type Period } from '@/lists'
import { managesJobs } from './work'

/** The lists of tasks, reports and wages send these whether or not they mean anything. */
export const fillerFields = { customerId: '', orderTimeStart: '', orderTimeEnd: '', orderBy: [] }

/** A period whose open ends are not sent. */
export const periodMenu = (name: string, preset?: Period) =>
  dateMenu({
    name,
    preset,
    write(query, [start, end]) {
      Object.assign(query, { startTime: start || undefined, endTime: end || undefined })
    },
  })

/** A menu's rows, which can be asked for again. A failure leaves them as they were. */
function useChoices(request: (query: ListQuery) => Promise<ApiResponse<PageResult<Named>>>) {
  const rows = shallowRef<Named[]>()
  const turns = createTurns()

  async function load(fields?: ListQuery) {
    const isLatest = turns.take()
    try {
      const found = await rowsOf(request({ companyId: session.companyId, pageSize: -1, ...fields }))
      if (isLatest()) rows.value = found
    } catch (error) {
      reportError(error)
    }
  }
  return { rows, load }
}

/** The menus of trade, procedure and worker, each of which narrows those after it. */
export function useWorkMenus({ withEmployees = true } = {}) {
  const jobs = useChoices($api.job.list.post)
  const procedures = useChoices($api.procedure.getProcedureList.post)
  const employees = useChoices($api.employee.list2.post)
  /** All of them, before any choice has narrowed the menu; undefined while they are on their way. */
  const staff = shallowRef<Named[] | undefined>(withEmployees ? undefined : [])
  const offersEmployees = () => staff.value?.length !== 0

  async function loadStaff() {
    if (withEmployees) await employees.load()
    staff.value = employees.rows.value ?? []
  }

  watch(managesJobs, (manages) => manages && jobs.load(), { immediate: true })

  return {
    /** Presets depend on the staff, so the first page waits for this. */
    ready: loadStaff(),
    staff: () => staff.value ?? [],
    loadProcedures: procedures.load,

    job: () => managesJobs() && choiceMenu('工种', 'jobId', choicesOf(jobs.rows.value)),
    procedure: () => choiceMenu('工序', 'procedureId', choicesOf(procedures.rows.value)),
    /** Also without a staff to choose from, the worker that a page was opened for narrows its list. */
    employee: (preset?: Id) =>
      (preset || offersEmployees()) &&
      choiceMenu('生产人员', 'employeeId', choicesOf(employees.rows.value), {
        preset: preset ? [preset] : undefined,
      }),

    /**
     * Reads the lower menus again each time the user confirms a choice. Where procedures are offered,
     * another trade empties the choices below it. The wage pages offer none: there a chosen worker
     * stays, with the wages earned in the trade.
     */
    follow({ filters }: Pick<List, 'filters'>) {
      const hasProcedures = () => filters.menus.some((menu) => menu.name === '工序')

      // At once, so that the list's next query is without them.
      watch(
        () => filters.valueOf('jobId'),
        () => {
          if (!hasProcedures()) return
          for (const field of ['procedureId', 'employeeId']) filters.set(field, [])
        },
        { flush: 'sync' },
      )

      watch(
        () => filters.state.applied,
        () => {
          const jobId = filters.valueOf('jobId') || undefined
          const procedureId = filters.valueOf('procedureId') || undefined
          if (hasProcedures()) void procedures.load({ jobId })
          if (offersEmployees() && (hasProcedures() || managesJobs()))
            void employees.load({ jobId, procedureId })
        },
      )
    },
  }
}
