/** A workshop's tasks: a year of finished ones, and a few in every state. */
import type { Named } from '@/api/types/common'
import type { Numeric } from '@/common/values'
import { cycle, daysAgo } from '../core/index.ts'

interface Workshop {
  procedures: { id: string; cost?: Numeric }[]
  products: { name?: string }[]
  /** The boss first, the workshop hand last. */
  staff: Named[]
  unitName: string
}

interface Plan {
  /** The moments of its reports, oldest first. */
  reported: string[]
  start: string
  end: string
  /** Places in the staff. */
  workers: number[]
  /** 0 in production, 1 paused, 2 finished. */
  state: number
  /** How many of the latest reports await approval. */
  pending?: number
  timeUnitPrice?: number
  rateIsOpen?: boolean
}

const lasting = (from: number, to: number, ...reported: number[]) => ({
  start: daysAgo(from),
  end: daysAgo(to),
  reported: reported.map((days) => daysAgo(days, '17:20:00')),
})

const plans = (): Plan[] => [
  {
    start: '2025-03-03 09:30:00',
    end: '2025-03-08 09:30:00',
    reported: ['05', '06', '07', '10'].map((day) => `2025-03-${day} 17:20:00`),
    workers: [5, 3],
    state: 2,
    pending: 2,
  },
  ...Array.from({ length: 13 }, (_, month) => {
    const from = 410 - month * 30
    const span = lasting(from, from - 20, from - 4, from - 11, from - 18)
    return { ...span, workers: [5, 3], state: 2 }
  }),
  { ...lasting(16, 5, 12, 9), workers: [3], state: 1 },
  { ...lasting(12, 3, 8, 5, 2), workers: [5, 3, 2], state: 0, pending: 1, timeUnitPrice: 22 },
  { ...lasting(8, -4, 6, 3, 0), workers: [5, 3], state: 0, pending: 2 },
  { ...lasting(5, -6, 1), workers: [5], state: 0, pending: 1, rateIsOpen: true },
  { ...lasting(2, -8), workers: [], state: 0 },
  { ...lasting(1, -10), workers: [], state: 0 },
]

export function seededTasks({ procedures, products, staff, unitName }: Workshop) {
  if (procedures.length === 0) return []
  return plans().map((plan, index) => {
    const { start, end, reported, state, pending = 0, timeUnitPrice } = plan
    const procedure = cycle(procedures, index)
    const empIds = plan.workers.map((place) => cycle(staff, place).id)
    const serial = `${start.slice(0, 10).replaceAll('-', '')}${101 + index}`
    const quantity = 120 + ((index * 35) % 90)
    return {
      productionOrderNumber: `SC${serial}`,
      orderNumber: `DH${serial}`,
      productName: cycle(products.slice(0, 5), index).name,
      unitName,
      procedureId: procedure.id,
      empIds,
      taskQuantity: state === 2 ? quantity * reported.length : 800,
      createTime: start,
      startTime: start.slice(0, 10),
      endTime: end.slice(0, 10),
      state,
      unitPrice: plan.rateIsOpen ? undefined : Number(procedure.cost),
      timeUnitPrice,
      reports: reported.map((reportTime, turn) => ({
        employeeId: cycle(empIds, turn),
        quantity,
        workHours: timeUnitPrice && 3.5 + turn,
        reportTime,
        approvalStatus: Number(turn < reported.length - pending),
      })),
    }
  })
}
