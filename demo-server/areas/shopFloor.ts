/** The procedures of the orders in production: pickings, returns, and finished work to approve. */
import type { ById } from '@/api/types/common'
import type { FinishRecord, PickMaterialLine, PickRecord } from '@/api/types/shop-floor'
import type { Id } from '@/common/values'
import { Collection, daysAgo, defineArea, minus, now, paged, plus } from '../core/index.ts'
import { refuse, same, Status, sum } from '../core/index.ts'
import type { Company, ListQuery, Session } from '../core/index.ts'
import { procedures, productionOrders, stateOf, workshopMenu } from '../trade/production.ts'
import { bookStock } from '../trade/stock.ts'
import { finishedOn, finishedWork, finishRecords, PENDING, progressIn } from '../trade/workshop.ts'
import { employees } from './staff.ts'

/**
 * Derives the procedures of confirmed production orders and each worker's share of them, and
 * stores what is picked for them and finished on them. `stations` flattens the orders into
 * procedure lines, and the lists, pickings and submissions build on it, so their figures are
 * worked out anew at each call. A finish record is added as pending by `submit` and is closed by
 * `decide`, after which it can't be decided again. `storePicking` saves a picking, updates the
 * order's picked counts and hands back the stock changes, which the route then books.
 */
type Material = PickMaterialLine & { materialSkuId?: Id }
type Picking = PickRecord & { materials?: Material[] }

/**
 * DONE is the state of a finished order or procedure and also that of an approved finish record.
 */
const [RUNNING, DONE] = [2, 3]
const stateCaption = (state: number) => (state === DONE ? '已完成' : '生产中')
/**
 * All four fields come from `place`, which is spread into pick records, finish records and derived
 * rows, so one list serves every search here.
 */
const keyword = ['procedureCode', 'procedureName', 'orderProcedureNumber', 'produceNumber']

const pickRecords = new Collection<Picking>('pickRecords', {
  keyword,
  date: 'orderTime',
  // Computed from the material lines when a record is viewed. A picking without materials counts
  // as an empty list and gets an empty string of names.
  view: ({ employeeId, materials = [] }, company) => ({
    employeeName: employees.find(company, employeeId)?.name,
    materialNames: materials.map((line) => line.materialName).join(','),
    pickCount: sum(materials, (line) => line.pickCount),
    returnCount: sum(materials, (line) => line.returnCount),
  }),
})

/** Each procedure line of each confirmed order, with what every record made on it repeats. */
const stations = (company: Company) =>
  productionOrders.select(company, { status: Status.confirmed }).flatMap((order) =>
    (order.procedureItems ?? []).map((line, index) => ({
      order,
      line,
      place: {
        produceOrderId: order.id,
        produceOrderNumber: order.number,
        produceNumber: order.number,
        orderNumber: order.number,
        orderProcedureId: line.id,
        orderProcedureNumber: `${order.number}-${index + 1}`,
        procedureId: line.procedureId,
        procedureCode: line.procedureCode,
        procedureName: line.procedureName,
        procedureNumber: procedures.find(company, line.procedureId)?.number,
        productName: order.productName,
        specName: order.specName,
        colorName: order.colorName,
        unitName: order.unitName,
        warehouseId: order.warehouseId,
        orderPriority$: order.priority$,
        confirmCost: line.confirmCost,
        cost: line.cost,
      },
    })),
  )

/**
 * Looks among confirmed orders only, so picking for or submitting on a procedure of another order
 * is refused.
 */
const stationOf = (company: Company, orderProcedureId: unknown) =>
  stations(company).find(({ line }) => same(line.id, orderProcedureId)) ?? refuse('工序不存在')

const orderProcedures = (company: Company) =>
  stations(company).map(({ order, line, place }) => {
    const filter = { orderProcedureId: line.id }
    // Finished when nothing remains: 500 to produce with 500 finished leaves 0, and a surplus
    // leaves a negative number, which counts as done too.
    const isDone = minus(line.produceCount, finishedOn(company, line.id)) <= 0
    // A finished order closes its procedures, even one whose own count falls short.
    const state = isDone || stateOf(order) === DONE ? DONE : RUNNING
    return {
      ...place,
      id: line.id,
      number: place.orderProcedureNumber,
      state,
      state$: stateCaption(state),
      priority$: order.priority$,
      productNumber: order.productNumber,
      employeeIds: line.employees?.map(({ employeeId }) => employeeId),
      produceCount: line.produceCount,
      okProduceCount: sum(pickRecords.where(company, filter), (record) => record.produceCount),
      createTime: order.createTime,
      myCreateTime: order.createTime.slice(0, 10),
    }
  })

/** A procedure's quantity is shared evenly among its workers. */
const shares = (company: Company) =>
  stations(company).flatMap(({ order, line, place }) =>
    (line.employees ?? []).map((share, _, all) => {
      // Rounding up makes the shares cover the whole quantity: 500 among 3 workers is 167 each,
      // 501 together.
      const produceCount = Math.ceil(Number(line.produceCount) / all.length)
      // Holds the work of all workers on the procedure. The next line narrows it to this share,
      // while `procedureFinishCount` below needs the whole.
      const work = finishedWork(company, { orderProcedureId: line.id })
      const progress = progressIn(work.filter((one) => same(one.procedureEmployeeId, share.id)))
      const state = progress.finishCount >= produceCount || stateOf(order) === DONE ? DONE : RUNNING
      // The spreads come first so that the fields below them win. `id` comes from the worker's
      // entry, not from the procedure, and it is what `shareOf` searches for and what finish
      // records hold as `procedureEmployeeId`.
      return {
        ...place,
        ...share,
        ...progress,
        state,
        produceState: state,
        produceState$: stateCaption(state),
        priority$: order.priority$,
        producePriority$: order.priority$,
        produceCount,
        surplusCount: minus(produceCount, progress.finishCount, progress.tempFinishCount),
        procedureProduceCount: line.produceCount,
        procedureFinishCount: progressIn(work).finishCount,
        procedureCost: line.cost,
        produceOrderTime: order.orderTime,
        createTime: order.createTime,
        approveTime: state === DONE ? progress.approveTime : undefined,
      }
    }),
  )

/**
 * Works the shares out again at each call, so the surplus that `submit` checks takes in the
 * records stored before it.
 */
const shareOf = (company: Company, id: unknown) =>
  shares(company).find((share) => same(share.id, id)) ?? refuse('工序不存在')

/**
 * What the workshop still holds of a material. The line may be missing, as when a new picking has
 * no earlier version.
 */
const keptOf = (line?: Material) => minus(line?.pickCount, line?.returnCount)

/** A picking, or with an id a return. Gives by how much each material's stock changes. */
function storePicking(session: Session, draft: Picking) {
  const { company } = session
  // Undefined for a new picking; for a return it is the stored record, read before the save below
  // replaces its counts.
  const before = pickRecords.find(company, draft.id)
  // The stored procedure wins over the one sent, so a return can't move a picking to another
  // procedure.
  const { order, place } = stationOf(company, (before ?? draft).orderProcedureId)
  const lines: Material[] = draft.materials ?? []
  // Refused before anything is saved, so a bad line leaves record, order and stock as they were.
  if (lines.some((line) => keptOf(line) < 0)) refuse('退回数量不能大于已领数量')
  // The change is what was kept before minus what is kept now. A first picking of 100 gives -100,
  // out of the warehouse; returning 30 of it gives 100 - 70 = 30, back in. Old and new lines are
  // paired by index, so a return has to send the materials in their stored order.
  const changes = lines.map((line, index) => ({
    skuId: line.materialSkuId,
    warehouseId: order.warehouseId,
    num: minus(keptOf(before?.materials?.[index]), keptOf(line)),
  }))

  // A return keeps the number of its picking. For a new one a count of 12 gives LL000012.
  const number = before?.number ?? `LL${String(company.count('picking')).padStart(6, '0')}`
  // `place` and `number` come after the draft, so values sent for those fields are overridden.
  pickRecords.save(session, { ...draft, ...place, number })
  for (const { skuId, num } of changes) {
    const { bomItems } = productionOrders.get(company, order.id)
    const line = bomItems?.find(({ materialSkuId }) => same(materialSkuId, skuId))
    // Subtracting the change turns its sign: a change of -100 raises the picked count by 100, and
    // a return lowers it. Materials that aren't on the order's list are passed over here but still
    // stay in the changes.
    if (line) line.pickedCount = minus(line.pickedCount, num)
  }
  // Lines whose kept quantity is the same as before are dropped, so saving again without new
  // counts moves no stock.
  return { order, changes: changes.filter(({ num }) => num !== 0) }
}

function submit(draft: FinishRecord, session: Session) {
  const share = shareOf(session.company, draft.procedureEmployeeId)
  // Written as a negated comparison so that a missing or non-numeric count, which becomes NaN, is
  // refused together with zero and negative ones.
  if (!(Number(draft.finishCount) > 0)) refuse('请填写本次完成数量')
  // With a share of 167 and 100 already finished, 67 may still be submitted and 68 is refused.
  if (Number(draft.finishCount) > share.surplusCount) refuse('完成数量不能大于剩余完成数量')
  const { place } = stationOf(session.company, share.orderProcedureId)
  const counts = { approveCount: 0, reworkCount: 0 }
  // The zero counts and the pending state come last, so a submission can't bring its own approval.
  // The seed relies on getting the stored record back, as it goes on to change it.
  return finishRecords.add(session, { ...draft, ...place, ...counts, state: PENDING })
}

/**
 * Guards both single and batch approval: once a record has left the pending state, its entries are
 * final.
 */
function pendingRecord(company: Company, id: unknown) {
  const record = finishRecords.get(company, id)
  return record.state === PENDING ? record : refuse('该记录已审批')
}

/** With state 3 it approves; otherwise it only keeps the entries. */
function decide(sent: FinishRecord, { company }: Session) {
  const record = pendingRecord(company, sent.id)
  const { approveCount, reworkCount, remark, lossCount, lossPrice, lossRemark } = sent
  // On 100 submitted, 90 passed and 10 to rework is accepted, 90 and 11 is not. A smaller sum is
  // allowed, and the check also applies when entries are merely kept.
  if (plus(approveCount, reworkCount) > Number(record.finishCount))
    refuse('通过数量与返工数量之和不能大于提交数量')
  // Only these six fields are taken from what was sent; the submitted quantity and the worker stay
  // as stored.
  Object.assign(record, { approveCount, reworkCount, remark, lossCount, lossPrice, lossRemark })
  if (sent.state === DONE) Object.assign(record, { state: DONE, approveTime: now() })
}

const viewRecord = (company: Company, record: FinishRecord) => ({
  ...record,
  employeeName: employees.find(company, record.employeeId)?.name,
  state$: record.state === DONE ? '已审批' : '待审批',
})

function seed(session: Session) {
  const { company } = session
  for (const { order, line } of stations(company)) {
    const isFinished = stateOf(order) === DONE
    const place = order.procedureItems?.indexOf(line) ?? 0
    // For a finished order, procedures that already have finished work are skipped, so it isn't
    // entered twice. For a running one only the first two procedures get records.
    if (isFinished ? finishedWork(company, { orderProcedureId: line.id }).length > 0 : place > 1)
      continue
    // Later procedures get later dates: 24 and 23 days ago in a finished order, 4 and 3 in a
    // running one.
    const createTime = daysAgo(isFinished ? 24 - place : 4 - place, '16:40:00')

    for (const [turn, { id, employeeId }] of (line.employees ?? []).entries()) {
      const { produceCount } = shareOf(company, id)
      // In a running order the workers submit 40, 50, 60 and so on; in a finished one, each
      // submits the full share.
      const finishCount = isFinished ? produceCount : 40 + 10 * turn
      const draft = { procedureEmployeeId: id, employeeId, vat: `A0${turn + 1}`, createTime }
      // False for later procedures, and spreading false adds nothing. Only the first worker of the
      // first procedure reports a loss.
      const loss = place === 0 && { lossCount: 2, lossPrice: 36, lossRemark: '裁片尺寸偏差' }
      const record = submit({ ...draft, finishCount, ...(turn === 0 && loss) }, session)
      // Set directly instead of through `decide`, which would stamp the present time. The second
      // procedure of a running order stays pending, so there is something to approve.
      if (isFinished || place === 0)
        Object.assign(record, { state: DONE, approveCount: finishCount, approveTime: createTime })
    }

    if (place > 1) continue
    // Materials are drawn at the first procedure; the second gets a picking without lines.
    const picked = place === 0 ? (order.bomItems ?? []) : []
    // The returned changes aren't booked, so seeded pickings raise the picked counts but leave the
    // stock alone.
    storePicking(session, {
      orderProcedureId: line.id,
      employeeId: line.employees?.[0]?.employeeId,
      orderTime: createTime.slice(0, 16),
      produceCount: isFinished ? line.produceCount : 100,
      materials: picked.map(({ id: _id, ...material }) => ({
        ...material,
        pickCount: isFinished ? material.materialCount : 100 * Number(material.materialRate),
      })),
    })
  }
}

const editions = ['textile' as const, 'xb' as const]

export default defineArea({
  routes: {
    'POST /xbc/produceOrderProcedure/progressList': (query: ListQuery, { company }) =>
      paged(orderProcedures(company), query, {
        keyword,
        filters: { employeeId: ({ employeeIds = [] }, id) => employeeIds.includes(id) },
      }),
    'POST /xbc/procedureEmployee/progressList': (query: ListQuery, { company }) =>
      paged(shares(company), query, { keyword }),
    'POST /xbc/procedureEmployee/progressDetail': ({ id }: ById, { company }) =>
      shareOf(company, id),

    ...pickRecords.routes({ list: '/xbc/pickRecord/getList' }),
    'POST /xbc/pickRecord/getDetail': ({ id }: ById, { company }) =>
      pickRecords.view(company, pickRecords.get(company, id)),
    'POST /xbc/pickRecord/insertOrUpdate'(draft: Picking, session) {
      // Has to come before the booking: it refuses bad quantities, and its changes are the
      // difference from the previous save.
      const { order, changes } = storePicking(session, draft)
      // Describes the order but carries a fresh id, so each save of a picking is a booking of its
      // own.
      const source = { ...productionOrders.source(order), sourceId: session.company.nextId() }
      bookStock(session, source, changes)
    },

    'POST /xbc/finishRecord/getVatList'({ produceOrderId }: FinishRecord, { company }) {
      const vats = finishRecords.where(company, { produceOrderId }).map(({ vat }) => vat)
      // Drops empty values and repeats, keeping the order of first appearance.
      return [...new Set(vats.filter(Boolean))]
    },
    'POST /xbc/finishRecord/getList'(query: ListQuery, { company }) {
      const records = finishRecords.rows(company).map((record) => viewRecord(company, record))
      return paged(records, query, { keyword })
    },
    'POST /xbc/finishRecord/getDetail': ({ id }: ById, { company }) =>
      viewRecord(company, finishRecords.get(company, id)),
    'POST /xbc/finishRecord/insertOrUpdate': (draft: FinishRecord, session) =>
      submit(draft, session).id,
    'POST /xbc/finishRecord/approve': decide,
    'POST /xbc/finishRecord/batchApprove'({ idList }: { idList: Id[] }, session) {
      // All ids are checked before the loop starts, so one that is already approved stops the
      // batch before any record changes.
      for (const record of idList.map((id) => pendingRecord(session.company, id))) {
        // An approved count kept earlier stands. If it is zero, everything not marked for rework
        // passes: 100 submitted with 10 to rework gives 90.
        const approveCount = record.approveCount || minus(record.finishCount, record.reworkCount)
        decide({ ...record, approveCount, state: DONE }, session)
      }
    },
  },

  after: ['workReports'],
  seed,

  // prettier-ignore
  rights: [
    { module: 'productionModule', editions, group: 'manufactureOrder', name: '生产单', actions: ['picking'], workshop: ['picking'] },
    { module: 'productionModule', editions, group: 'pickingReturn', name: '领料/退回', actions: ['list', 'tuiliao'], workshop: ['list', 'tuiliao'] },
    { module: 'productionModule', editions, group: 'myWProcedure', name: '我的工序', actions: ['list', 'submit'], workshop: ['list', 'submit'] },
    { module: 'productionModule', editions, group: 'approvalRecord', name: '工序审批', actions: ['list', 'approval'] },
  ],
  // prettier-ignore
  menus: [
    { name: '生产工序', icon: 'cluster-o', route: '/sub-procedure/wprocedureList', needs: 'manufactureOrder.picking' },
    { name: '领料/退回', icon: 'exchange', route: '/sub-procedure/pickingReturnList', needs: 'pickingReturn.list' },
    { name: '我的工序', icon: 'user-o', route: '/sub-procedure/myWPList', needs: 'myWProcedure.list' },
    { name: '工序审批', icon: 'passed', route: '/sub-procedure/approvalRecordList', needs: 'approvalRecord.list' },
  ].map(workshopMenu),
})
