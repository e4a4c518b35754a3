import type { ListQuery, PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import { post } from './entry'
import type { ById } from './types/common'
import type { StatusChange } from './types/document'
import type { OutsourcedOrder, OutsourcedOrderRow, OutsourcedProcessRow } from './types/outsourcing'

const entry = <Sent = object, Data = unknown>(url: string) => post<Sent, Data>(url, '', 'off')

/** Outsourced dyeing and processing. Paths under /outProcess take the process's id. */
// prettier-ignore
export const outProcedure = {
  insertOrUpdateOutProcedure: entry<OutsourcedOrder, OutsourcedOrder>('/outProcedure/insertOrUpdate'),
  detdeleteOutProcedureails: entry<ById>('/outProcess/delete'),
  getByOutProcessIdOutProcedure: entry<{ outProcessId: Id }, OutsourcedOrder>('/outProcedure/getByOutProcessId'),
  getByIdOutProcedure: entry<ById, OutsourcedOrder>('/outProcedure/getById'),
  getOutProcess: entry('/outProcess/get'),
  revokeOutStock: entry<ById>('/outProcedure/revokeOutStock'),
  delOutProcess: entry<ById>('/outProcess/delete'),
  getOutProcedureList: entry('/outProcess/getList'),
  getDyeProductList: entry<ListQuery, PageResult<OutsourcedProcessRow>>('/outProcess/getDyeProductList'),
  toOrderOutProcedure: entry('/outProcedure/toOrder'),
  getListoutProcedure: entry<ListQuery, PageResult<OutsourcedOrderRow>>('/outProcedure/getList'),
  updateStatusOutProcedure: entry<StatusChange>('/outProcedure/updateStatus'),
  toSaleOrderOutProcedure: entry('/outProcess/toSaleOrder'),
  toFleeceOrder: entry('/outProcess/toFleeceOrder'),
  startDistribution: entry('/outProcedure/startDistribution'),
  revokeDistribution: entry('/outProcedure/revokeDistribution'),
  startTakeDelivery: entry('/outProcedure/startTakeDelivery'),
  revokeTakeDelivery: entry('/outProcedure/revokeTakeDelivery'),
  updatePrice: entry('/outProcedure/updatePrice'),
  update: entry('/outProcedure/update'),
}

export const yhcartware = {
  simpleList: entry('/yhc/artware/simpleList'),
  list: entry('/yhc/artware/list'),
}
