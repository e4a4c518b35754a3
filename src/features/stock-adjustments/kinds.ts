/** How a report of goods found (overflow) differs from one of goods lost. */
import { $api } from '@/api'
import type { AdjustmentReport } from '@/api/types/stock-adjustment'
import { groupTypes } from '@/common/groupTypes'
import type { FlagName } from '@/store/flags'

export interface ReportKind {
  api: typeof $api.overflowReport
  /** The key of its approval flow, and its group of rights. */
  key: string
  listFlag: FlagName
  page: string
  lineEditor: string
  /**
   * The goods leave the header's warehouse, and a line shows what there is of them. Otherwise they
   * come in, each line into a warehouse of its own.
   */
  leavesStock: boolean
  /** Its types are the custom groups of this kind. */
  groupType: number
  typeIdField: 'overflowTypeId' | 'lossTypeId'
  typeNamesField: 'overflowTypeNames' | 'lossTypeNames'
  rollsField: 'cloth' | 'clothObj'
  /** The list's query field for the reporting person. */
  personField: string
  warehouseText(row: AdjustmentReport): string | undefined
  texts: Record<'name' | 'list' | 'add' | 'date' | 'person' | 'type' | 'noQuantity', string>
  /** Without `missing` an empty remark is accepted, although it is marked as required. */
  remark: { label: string; placeholder: string; missing?: string }
}

export type KindName = 'overflow' | 'loss'

export const captions = { 1: '已确认', 2: '暂存', 3: '已作废' }

export const kinds: Record<KindName, ReportKind> = {
  overflow: {
    api: $api.overflowReport,
    key: 'overflowReport',
    listFlag: 'overflowReportList',
    page: '/sub-product/pages/overflowReport',
    lineEditor: '/sub-product/pages/overflowReportItem',
    leavesStock: false,
    groupType: groupTypes.overflow,
    typeIdField: 'overflowTypeId',
    typeNamesField: 'overflowTypeNames',
    rollsField: 'cloth',
    personField: 'salesman',
    warehouseText: (row) => row.warehouseNames?.join('、'),
    texts: {
      name: '报溢单',
      list: '报溢记录',
      add: '新增报溢单',
      date: '报溢日期',
      person: '报溢人',
      type: '报溢类型',
      noQuantity: '请输入报溢数量',
    },
    remark: { label: '备注', placeholder: '请输入' },
  },
  loss: {
    api: $api.productLoss,
    key: 'productLoss',
    listFlag: 'productLossList',
    page: '/sub-product/pages/productLoss',
    lineEditor: '/sub-product/pages/productLossItem',
    leavesStock: true,
    groupType: groupTypes.loss,
    typeIdField: 'lossTypeId',
    typeNamesField: 'lossTypeNames',
    rollsField: 'clothObj',
    personField: 'salesmanId',
    warehouseText: (row) => row.warehouseName,
    texts: {
      name: '报损单',
      list: '报损记录',
      add: '新增报损单',
      date: '报损日期',
      person: '报损人',
      type: '报损类型',
      noQuantity: '请输入报损数量',
    },
    remark: { label: '报损原因', placeholder: '请输入原因', missing: '请输入报损原因！' },
  },
}
