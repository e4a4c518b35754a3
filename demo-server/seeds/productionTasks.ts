/** The tasks of the seeded orders, and a year of finished orders that wages were paid for. */
import { products } from '../areas/products.ts'
import { employees } from '../areas/staff.ts'
import { cycle, daysAgo, times, type Session, type Stored } from '../core/index.ts'
import { productionOrders, stateOf, type Order } from '../trade/production.ts'
import { dispatch, FINISHED, openTasks, PAUSED, workReports, type Task } from '../trade/workshop.ts'

/**
 * What carryOut does to one task. An empty plan leaves the task as openTasks made it; fields left
 * out mean no reports, 40 per report and none pending.
 */
interface Plan {
  /** Places in the staff. Without them the procedure keeps its own workers. */
  workers?: number[]
  /** The moments of its reports, oldest first. */
  reported?: string[]
  /** Of each report. */
  quantity?: number
  /** How many of the latest reports await approval. */
  pending?: number
  /**
   * Written over the task after dispatch but before the reports, so a timeUnitPrice given here
   * already decides whether they get hours.
   */
  changes?: Partial<Task>
}

const evenings = (...days: number[]) => days.map((age) => daysAgo(age, '17:20:00'))

/** For each order in production, a plan for each of its procedures. */
const runningPlans = (): Plan[][] => [
  [
    {},
    { changes: { state: PAUSED } },
    { workers: [5, 3], reported: evenings(8, 5, 2), pending: 1, changes: { timeUnitPrice: 22 } },
    { workers: [5], reported: evenings(1), pending: 1 },
  ],
  [{}, { reported: evenings(3, 1, 0), pending: 2 }, {}, { workers: [] }],
]

const pastOrders = () => [
  {
    start: '2025-03-03 09:30:00',
    end: '2025-03-08 09:30:00',
    reported: ['05', '06', '07', '10'].map((day) => `2025-03-${day} 17:20:00`),
    pending: 2,
  },
  ...Array.from({ length: 13 }, (_, month) => {
    // Runs from 410 days ago down to 410 - 12 * 30 = 50. That newest order reports at 46, 39 and
    // 32 days and ends at 30, so the reports fall between start and end.
    const age = 410 - month * 30
    const reported = evenings(age - 4, age - 11, age - 18)
    return { start: daysAgo(age), end: daysAgo(age - 20), reported, pending: 0 }
  }),
]

function carryOut(session: Session, task: Stored<Task>, plan: Plan) {
  const { workers, reported = [], quantity = 40, pending = 0, changes } = plan
  const staff = employees.rows(session.company)
  const empIds = workers?.map((place) => cycle(staff, place).id)
  // An empty list still counts as given and dispatches to nobody, while a missing one keeps the
  // workers the task has. This has to precede the reports, which take their employees from
  // task.empIds.
  if (empIds) dispatch(session, task, empIds)
  Object.assign(task, changes)
  reported.forEach((reportTime, turn) => {
    // Pending reports are counted from the end, which is why reported must run oldest first: of
    // three with one pending, turns 0 and 1 are approved and turn 2 waits.
    const isApproved = turn < reported.length - pending
    workReports.add(session, {
      productionTaskId: task.id,
      employeeId: cycle(task.empIds, turn),
      quantity,
      workHours: task.timeUnitPrice && 3.5 + turn,
      reportTime,
      approvalStatus: Number(isApproved),
      approveTime: isApproved ? reportTime : undefined,
    })
  })
}

/** Each is a small order of one procedure, after the pattern of `model`. */
function seedPastOrders(session: Session, model: Order) {
  const rated = (model.procedureItems ?? []).filter(({ confirmCost }) => confirmCost)
  pastOrders().forEach(({ start, end, ...plan }, index) => {
    // Stays between 120 and 205: index 1 gives 155, index 3 gives 120 + 105 % 90 = 135. Each
    // report books this much, so together they reach the total, as in 155 * 3 = 465.
    const quantity = 120 + ((index * 35) % 90)
    const total = quantity * plan.reported.length
    const product = cycle(products.rows(session.company).slice(0, 5), index)
    const order = productionOrders.enter(session, {
      ...model,
      id: undefined,
      contractNo: `HT-${2301 + index}`,
      createTime: start,
      orderTime: start,
      deliveryTime: end,
      productId: product.id,
      colorId: product.skus?.[0]?.colorId,
      specId: product.skus?.[0]?.specId,
      unitId: product.stockUnitId,
      placeTotal: total,
      produceTotal: total,
      enterCount: total,
      assetItems: [],
      bomItems: model.bomItems?.map((line) => {
        const materialCount = times(line.materialRate, total)
        return { ...line, id: undefined, materialCount, pickedCount: materialCount }
      }),
      procedureItems: [
        { ...cycle(rated, index), id: undefined, produceCount: total, employees: [] },
      ],
    })
    for (const task of openTasks(session, order, start)) {
      // The procedure was entered without employees, so workers must be given here for the reports
      // to have someone to name.
      carryOut(session, task, { ...plan, quantity, workers: [5, 3], changes: { state: FINISHED } })
    }
  })
}

export function seedTasks(session: Session) {
  // Fetched before the past orders are entered; otherwise the loop would open tasks for those a
  // second time.
  const orders = productionOrders.confirmed(session.company)
  const plans = runningPlans()
  for (const order of orders) {
    // Only an order in state 2 uses up a plan, in the order of the list. Orders left without a
    // plan have their tasks set to finished.
    const own = stateOf(order) === 2 ? plans.shift() : undefined
    openTasks(session, order, order.createTime).forEach((task, place) =>
      carryOut(session, task, own?.[place] ?? { changes: { state: FINISHED } }),
    )
  }
  if (orders[0]) seedPastOrders(session, orders[0])
}
