import type { ListQuery, PageResult } from '@/common/request'
import { post } from './entry'
import type { ById } from './types/common'
import type {
  QualityInspection,
  ReceivingLine,
  StockInBody,
  StockInRecord,
} from './types/stock-document'

// prettier-ignore
export const receivingRecords = {
  itemList: post<ListQuery, PageResult<ReceivingLine>>('/takeDeliveryItem/getItemList', '收货清单'),
  stockIn: post<StockInBody>('/takeDeliveryItem/stockIn', '入库'),
  deleteStockIn: post<ById>('/stockEnter/del', '入库撤销'),
  stockInList: post<ListQuery, PageResult<StockInRecord>>('/stockEnter/getList4TakeDeliverty', '入库记录'),
  toComplaint: post<QualityInspection>('/qualityInspection/toComplaint', '转客诉'),
  addQC: post<QualityInspection>('/qualityInspection/addOrUpdate', '质检'),
  /** Only lends its path to the photo upload. */
  ocr: post<never, number[]>('/ai/ocr', 'AI识别'),
}
