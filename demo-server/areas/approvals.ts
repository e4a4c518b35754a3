/** The approval flow and the change history of every kind of document. */
import type { ApprovalDecision, ApprovalInfo } from '@/api/types/approval'
import type { DocumentHeader } from '@/api/types/document'
import type { Id, Numeric } from '@/common/values'
import {
  approvalTasks,
  decide,
  isOpen,
  seededSteps,
  submitForApproval,
  withdrawApproval,
} from '../core/index.ts'
import { changeLog, defineArea, documentKinds, findDocument, groupBy } from '../core/index.ts'
import { isBlank, page, type Company, type ListQuery, type Task } from '../core/index.ts'
import { LEVEL_KEY } from './applications.ts'

/**
 * Lets a client start, withdraw, list and decide approvals for any kind of document, and read a
 * document's change log. Start and reset cut the document's id out of the business key and hand it
 * to the core functions. The task list selects the open tasks and adds to each a summary built
 * from its document's view, so this code needs no knowledge of single kinds beyond a few shared
 * field names. The choice of approval types is likewise derived from the registered kinds and
 * their flow keys.
 */
interface FlowRequest {
  /** The document's number, ":" and its id. */
  businessKey: string
}

/** What a document comes to after its discount; a receipt or a payment has nothing else. */
type MoneyFields = Partial<
  Record<'receivablePrice' | 'payablePrice' | 'receiveAmount' | 'payAmount', Numeric>
>

/**
 * The first field that is neither null nor undefined wins, so amounts after discount must stand
 * before totalPrice. A receivablePrice of 0 still counts: with a totalPrice of 100 the result is
 * 0.
 */
const amountOf = (document: DocumentHeader & MoneyFields) =>
  document.receivablePrice ??
  document.payablePrice ??
  document.totalPrice ??
  document.receiveAmount ??
  document.payAmount

/**
 * Taking the last part gives "42" for "A7:42", and also for a plain "42" without a number in
 * front.
 */
const documentId = ({ businessKey }: FlowRequest) => businessKey.split(':').at(-1)

/**
 * Dropping blank values here also drops their headings, because approvalInfos takes the field
 * order from the keys that are left.
 */
const filled = (values: Record<string, Numeric>) =>
  Object.fromEntries(Object.entries(values).filter(([, value]) => !isBlank(value)))

/** What the approver is shown of the document. */
function approvalInfos(company: Company, task: Task): ApprovalInfo[] {
  // A task whose document can't be found stays in the list, just without a summary.
  const found = findDocument(company, task.orderId)
  if (!found) return []
  // The view is read instead of the stored row because some kinds supply fields such as
  // customerName only there.
  const document: DocumentHeader & MoneyFields = found.kind.view(company, found.document)
  // The supplier entry is spread in after the computed key. If a payment has both names,
  // supplierName therefore replaces the customerName that was put under the same heading.
  const data = filled({
    单据类型: found.kind.options.title,
    单号: document.number,
    // A payment has its supplier under a customer's name.
    [document.payAmount === undefined ? '客户' : '供应商']: document.customerName,
    ...(document.supplierName && { 供应商: document.supplierName }),
    金额: amountOf(document),
    制单人: document.creatorName,
  })
  const subList = (document.items ?? []).map((line) =>
    filled({
      品名: line.productName,
      颜色: line.colorName,
      数量: line.totalCount ?? line.count,
      单价: line.unitPrice,
    }),
  )
  // The first line sets the columns and their order. A document without items falls back to an
  // empty object and so gets no columns.
  const subListSort = Object.keys(subList[0] ?? {})
  return [{ info: { dataSort: Object.keys(data), data, subListSort, subList } }]
}

/**
 * The list and the count share this selection, so the count equals the number of tasks the list
 * has before it is cut into pages.
 */
const openTasks = (company: Company, query: ListQuery) =>
  approvalTasks.select(company, query).filter((task) => isOpen(company, task))

/**
 * Kinds that share a flow key give one entry, titled after the first of them, and kinds without a
 * key give none. The approveKey route then splits the result: isDataApply "true" leaves only the
 * entry for LEVEL_KEY, and any other value leaves all the rest.
 */
const approvalKeys = () =>
  groupBy(documentKinds, ({ options }) => options.flowKey).flatMap(([{ options }]) =>
    options.flowKey ? { code: options.flowKey, name: options.title } : [],
  )

export default defineArea({
  routes: {
    'GET /approvalFlow/hasDeployModel': ({ key }: { key: string }, { company }) =>
      documentKinds.some((kind) => kind.options.flowKey === key && kind.hasFlow(company)),
    'POST /approvalFlow/start': (request: FlowRequest, session) =>
      submitForApproval(session, documentId(request)),
    'POST /approvalFlow/reset': (request: FlowRequest, session) =>
      withdrawApproval(session, documentId(request)),

    'POST /flow/task/list': (query: ListQuery, { company }) => {
      const tasks = openTasks(company, query)
      return page(
        tasks.map((task) => ({ ...task, approvalInfos: approvalInfos(company, task) })),
        query,
      )
    },
    'GET /flow/task/getCount': (query: ListQuery, { company }) => openTasks(company, query).length,
    'POST /flow/task/complete': ({ taskId, isPass, comment }: ApprovalDecision, session) =>
      decide(session, taskId, isPass, comment),
    'POST /flow/task/history': (query: ListQuery & { businessKey?: string }, { company }) => {
      const tasks = approvalTasks.select(company, query)
      // Steps that are neither finished nor open are still waiting for an earlier one and don't
      // belong in a history.
      const steps = tasks.filter((task) => task.endTime || isOpen(company, task))
      const { businessKey } = query
      // The seeded steps stand in only when a document was asked for and no step of it was found.
      // Without a business key the answer is an empty page.
      return page(!steps.length && businessKey ? seededSteps(company, businessKey) : steps, query)
    },
    'GET /dict/approveKey': ({ isDataApply }: { isDataApply?: string }) =>
      approvalKeys().filter(({ code }) => (code === LEVEL_KEY) === (isDataApply === 'true')),

    'GET /log/listBySourceId': ({ orderId }: { orderId: Id }, { company }) =>
      changeLog.where(company, { orderId }).reverse(),
  },

  rights: [
    {
      module: 'flowModule',
      group: 'taskManager',
      name: '任务管理',
      actions: ['taskList', 'list', 'audit'],
      sales: ['taskList'],
    },
  ],
  // prettier-ignore
  menus: [
    { module: 'flowModule', name: '我的任务', icon: 'passed', route: '/sub-approve/pages/taskList', needs: 'taskManager.taskList', order: 10 },
    { module: 'flowModule', name: '所有任务', icon: 'todo-list-o', route: '/sub-approve/pages/allTaskList', needs: 'taskManager.list', order: 20 },
    { module: 'flowModule', name: '历史任务', icon: 'underway-o', route: '/sub-approve/pages/historyList', needs: 'taskManager.list', order: 30 },
  ],
})
