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
  prList: variants<ListQuery, PageResult<PickRecord>>('read', '领料/退回记录', { url: 'post /xbc/pickRecord/getList' }),
  prDetail: variants<Partial<ById>, PickRecord>('read', '退回记录', { url: 'post /xbc/pickRecord/getDetail' }),
  tlEdit: variants<PickRecord>('save', '退料/领料', { url: 'post /xbc/pickRecord/insertOrUpdate' }),
  peList: variants<ListQuery, PageResult<ProcedureEmployee>>('read', '工序进度', { url: 'post /xbc/procedureEmployee/progressList' }),
  frList: variants<ListQuery, PageResult<FinishRecord>>('read', '工序审批记录', { url: 'post /xbc/finishRecord/getList' }),
  frDetail: variants<Partial<ById>, FinishRecord>('read', '审批详情', { url: 'post /xbc/finishRecord/getDetail' }),
  approve: variants<FinishRecord>('change', '审批', { url: 'post /xbc/finishRecord/approve' }),
  batchApprove: variants<{ idList: Id[] }>('change', '批量审批', { url: 'post /xbc/finishRecord/batchApprove' }),
  poList: variants<ListQuery, PageResult<OrderProcedure>>('read', '生产工序', { url: 'post /xbc/produceOrderProcedure/progressList' }),
  poDetail: variants<Partial<ById>, PickingOrder>('read', '生产工序详情', { url: 'get /xbc/produceOrder/detail' }),
  peDetail: variants<ById, ProcedureEmployee>('read', '我的工序详情', { url: 'post /xbc/procedureEmployee/progressDetail' }),
  frUpdate: variants<FinishRecord>('save', '我的工序-提交', { url: 'post /xbc/finishRecord/insertOrUpdate' }),
  getVats: variants<{ companyId?: Id; produceOrderId?: Id }, string[]>('read', '获取扎缸号', { url: 'post /xbc/finishRecord/getVatList' }),
})
