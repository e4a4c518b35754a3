import type { ListQuery, PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import { variants, withRemote } from './entry'
import type { ById } from './types/common'
import type {
  FinishRecord,
  OrderProcedure,
  PickingOrder,
  PickRecord,
  ProcedureEmployee,
} from './types/shop-floor'

/** The shop floor: pickings and returns, progress, and finish records with their approval. */
// prettier-ignore
export const workingProcedure = withRemote({
  prList: variants<ListQuery, PageResult<PickRecord>>('领料/退回记录', { url: 'post /xbc/pickRecord/getList' }),
  prDetail: variants<Partial<ById>, PickRecord>('退回记录', { url: 'post /xbc/pickRecord/getDetail' }),
  tlEdit: variants<PickRecord>('退料/领料', { url: 'post /xbc/pickRecord/insertOrUpdate' }),
  peList: variants<ListQuery, PageResult<ProcedureEmployee>>('工序进度', { url: 'post /xbc/procedureEmployee/progressList' }),
  frList: variants<ListQuery, PageResult<FinishRecord>>('工序审批记录', { url: 'post /xbc/finishRecord/getList' }),
  frDetail: variants<Partial<ById>, FinishRecord>('审批详情', { url: 'post /xbc/finishRecord/getDetail' }),
  approve: variants<FinishRecord>('审批', { url: 'post /xbc/finishRecord/approve' }),
  batchApprove: variants<{ idList: Id[] }>('批量审批', { url: 'post /xbc/finishRecord/batchApprove' }),
  poList: variants<ListQuery, PageResult<OrderProcedure>>('生产工序', { url: 'post /xbc/produceOrderProcedure/progressList' }),
  poDetail: variants<Partial<ById>, PickingOrder>('生产工序详情', { url: 'get /xbc/produceOrder/detail' }),
  peDetail: variants<ById, ProcedureEmployee>('我的工序详情', { url: 'post /xbc/procedureEmployee/progressDetail' }),
  frUpdate: variants<FinishRecord>('我的工序-提交', { url: 'post /xbc/finishRecord/insertOrUpdate' }),
  getVats: variants<{ companyId?: Id; produceOrderId?: Id }, string[]>('获取扎缸号', { url: 'post /xbc/finishRecord/getVatList' }),
})
