/*
 * Typed calls for outsourced orders and their processes, plus two artware reads. All of them go
 * through one local helper, so reads are POSTs too and only the effect tells them from changes.
 * Two keys share the path /outProcess/delete, so a change to that path has to touch both.
 */
import type { ListQuery, PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import { post, type Effect } from './entry'
import type { ById } from './types/common'
import type { StatusChange } from './types/document'
import type { OutsourcedOrder, OutsourcedOrderRow, OutsourcedProcessRow } from './types/outsourcing'

/**
 * Fixes the last two arguments of `post`, so a table row states only effect and path:
 * `entry('read', '/outProcess/get')` becomes `post<object, unknown>('read', '/outProcess/get', '',
 * 'off')`. It must stay above the tables, which call it while the module loads.
 */
const entry = <Sent = object, Data = unknown>(effect: Effect, url: string) =>
  post<Sent, Data>(effect, url, '', 'off')

/** Outsourced dyeing and processing. Paths under /outProcess take the process's id. */
// prettier-ignore
export const outProcedure = {
  insertOrUpdateOutProcedure: entry<OutsourcedOrder, OutsourcedOrder>('save', '/outProcedure/insertOrUpdate'),
  detdeleteOutProcedureails: entry<ById>('change', '/outProcess/delete'),
  getByOutProcessIdOutProcedure: entry<{ outProcessId: Id }, OutsourcedOrder>('read', '/outProcedure/getByOutProcessId'),
  getByIdOutProcedure: entry<ById, OutsourcedOrder>('read', '/outProcedure/getById'),
  getOutProcess: entry('read', '/outProcess/get'),
  revokeOutStock: entry<ById>('change', '/outProcedure/revokeOutStock'),
  delOutProcess: entry<ById>('change', '/outProcess/delete'),
  getOutProcedureList: entry('read', '/outProcess/getList'),
  getDyeProductList: entry<ListQuery, PageResult<OutsourcedProcessRow>>('read', '/outProcess/getDyeProductList'),
  toOrderOutProcedure: entry('add', '/outProcedure/toOrder'),
  getListoutProcedure: entry<ListQuery, PageResult<OutsourcedOrderRow>>('read', '/outProcedure/getList'),
  updateStatusOutProcedure: entry<StatusChange>('change', '/outProcedure/updateStatus'),
  toSaleOrderOutProcedure: entry('add', '/outProcess/toSaleOrder'),
  toFleeceOrder: entry('add', '/outProcess/toFleeceOrder'),
  startDistribution: entry('save', '/outProcedure/startDistribution'),
  revokeDistribution: entry('change', '/outProcedure/revokeDistribution'),
  startTakeDelivery: entry('save', '/outProcedure/startTakeDelivery'),
  revokeTakeDelivery: entry('change', '/outProcedure/revokeTakeDelivery'),
  updatePrice: entry('change', '/outProcedure/updatePrice'),
  update: entry('change', '/outProcedure/update'),
}

/**
 * Neither read names its types, so any object is accepted and the result is `unknown`; callers
 * must narrow it before use.
 */
export const yhcartware = {
  simpleList: entry('read', '/yhc/artware/simpleList'),
  list: entry('read', '/yhc/artware/list'),
}
