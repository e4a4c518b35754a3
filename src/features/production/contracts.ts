import type {
  AssetItem,
  BomItem,
  ProcedureItem,
  ProductionOrder,
} from '@/api/types/production-order'
import { defineContract } from '@/platform/navigation'

/** Appends the line or, with `replace`, puts it at `index`. */
export type SaveLine<Line> = (line: Line, replace: boolean, index?: number) => void

/** What the production order offers to its line editors and to the purchase page. */
export const productionOrderPage = defineContract<{
  formData(): ProductionOrder
  saveBomItems: SaveLine<BomItem>
  saveAssetItems: SaveLine<AssetItem>
  saveProcedureItems: SaveLine<ProcedureItem>
  /** Reads the saved order again for its purchases. What has not been saved stays as typed. */
  getOrderDet(): Promise<void>
}>('productionOrderPage')

/** The line on which the picker of workers writes its choice. */
export const procedureEditor = defineContract<{ itemObj(): ProcedureItem }>('procedureEditor')

export interface LineKind {
  addTitle: string
  editTitle: string
  editor: string
  /** The page parameter in which the line travels. */
  parameter: string
}

export const materialLine: LineKind = {
  addTitle: '增加原材料',
  editTitle: '编辑原材料',
  editor: '/sub-procedure/components/materialItem',
  parameter: 'materialItem',
}

export const dieLine: LineKind = {
  addTitle: '增加刀模',
  editTitle: '编辑刀模',
  editor: '/sub-procedure/components/cuttingDieItem',
  parameter: 'cuttingDieItem',
}

export const procedureLine: LineKind = {
  addTitle: '增加工序',
  editTitle: '编辑工序',
  editor: '/sub-procedure/components/processItem',
  parameter: 'processItem',
}
