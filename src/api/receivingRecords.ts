import { uploadQuietly, type ListQuery, type PageResult } from '@/common/request'
import type { Numeric } from '@/common/values'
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
  itemList: post<ListQuery, PageResult<ReceivingLine>>('read', '/takeDeliveryItem/getItemList', '收货清单'),
  stockIn: post<StockInBody>('add', '/takeDeliveryItem/stockIn', '入库'),
  deleteStockIn: post<ById>('change', '/stockEnter/del', '入库撤销'),
  stockInList: post<ListQuery, PageResult<StockInRecord>>('read', '/stockEnter/getList4TakeDeliverty', '入库记录'),
  toComplaint: post<QualityInspection>('add', '/qualityInspection/toComplaint', '转客诉'),
  addQC: post<QualityInspection>('save', '/qualityInspection/addOrUpdate', '质检'),
  /** The numbers on a photographed packing list, in reading order. */
  ocr: { name: 'AI识别', upload: (filePath: string) => uploadQuietly<Numeric[]>('/ai/ocr', filePath) },
}
