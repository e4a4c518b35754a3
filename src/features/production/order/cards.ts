/** What the cards of the order's four lists show. */
import type {
  AssetItem,
  BomItem,
  PreorderSourceItem,
  ProcedureItem,
} from '@/api/types/production-order'
import { hasId } from '@/common/values'
import type { Badge, FactLine, Optional, RowAction } from '@/lists'
import { navigateTo } from '@/platform/navigation'
import { actualWage, materialCost } from '../lines/rules'

/**
 * An entry of lines is a single fact or an array of facts. The status and the actions may be
 * falsy, which lets the builders below write their conditions in place with &&.
 */
export interface Card {
  title: string
  status?: Optional<Badge>
  lines: FactLine[]
  actions?: Optional<RowAction>[]
}

/**
 * The line itself travels to the purchase page, and only when the action is run. isShow is false
 * for a purchase that exists already and true for one still to be made.
 */
const purchaseAction = (text: string, item: BomItem, isShow: boolean): RowAction => ({
  text,
  tone: 'primary',
  run: () => navigateTo('/sub-procedure/components/purchase', { item, isShow }),
})

/**
 * Offers one action at most. A line with a preorderId leads to its purchase, whatever
 * awaitsConfirmation says. Any other line can be purchased only while the order awaits
 * confirmation and the line has an id, because takePurchases finds the line again by that id.
 */
export const materialCard = (line: BomItem, awaitsConfirmation: boolean): Card => ({
  title: `原材料：${line.materialName ?? ''}`,
  status: line.modeDelivery$ && { text: line.modeDelivery$ },
  lines: [
    [
      { label: '规格/颜色：', value: [line.specName, line.colorName].join('/') },
      { label: '所需数量：', value: line.materialCount },
    ],
    [
      { label: '成本价：', value: line.enterUnitPrice },
      { label: '合计成本：', value: materialCost(line) },
    ],
  ],
  actions: [
    hasId(line.preorderId)
      ? purchaseAction('查看采购', line, false)
      : awaitsConfirmation && hasId(line.id) && purchaseAction('采购', line, true),
  ],
})

export const dieCard = (line: AssetItem): Card => ({
  title: `刀模：${line.assetName ?? ''}`,
  lines: [
    [
      { label: '库存数量：', value: line.assetCount },
      { label: '所需数量：', value: line.count },
    ],
    { label: '成本价：', value: line.unitPrice, money: true },
    { label: '备注：', value: line.remark, wrap: true },
  ],
})

/**
 * The estimate is read from the line's totalCost, while the actual wage is worked out here. A
 * change of cost alone therefore leaves the estimate as it was until totalCost is written too.
 */
export const procedureCard = (line: ProcedureItem): Card => ({
  title: `工序：${line.procedureName ?? ''}`,
  lines: [
    { label: '员工：', value: line.employeesName, wrap: true },
    [
      { label: '生产数量：', value: line.produceCount },
      { label: '工价：', value: line.cost },
    ],
    [
      { label: '预估工价合计：', value: line.totalCost },
      { label: '实际工价合计：', value: actualWage(line) },
    ],
  ],
})

/**
 * Has no actions, and shows the amount as it stands in totalPrice instead of multiplying count by
 * price.
 */
export const preorderCard = (row: PreorderSourceItem): Card => ({
  title: `单号：${row.preorderNumber ?? ''}`,
  lines: [
    { label: '供应商：', value: row.customerName },
    [
      { label: '原材料：', value: row.materialName },
      { label: '采购数量：', value: row.totalCount },
    ],
    [
      { label: '规格：', value: row.specName },
      { label: '单价：', value: row.unitPrice, money: true },
    ],
    [
      { label: '颜色：', value: row.colorName },
      { label: '金额：', value: row.totalPrice, money: true },
    ],
  ],
})
