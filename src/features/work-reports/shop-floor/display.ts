/** What the shop floor's pages show alike. */
import type { Code, Flag } from '@/api/types/common'
import type { AtProcedure, PickMaterialLine, ProcedureEmployee } from '@/api/types/shop-floor'
import { getFunction } from '@/common/rights'
import { joinWith } from '@/common/texts'
import { isOn, sameValue, type Numeric } from '@/common/values'
import type { Badge, Fact } from '@/lists'
import { UNSETTLED } from '../shared/work'

/**
 * The order of arguments turns round here: callers give the group first, getFunction takes the
 * action first.
 */
export const mayOnFloor = (group: string, action: string) =>
  getFunction(action, 'productionModule', group)

export const procedureTitle = ({ procedureCode, procedureName }: AtProcedure, between = ' ') =>
  joinWith(between, procedureCode, procedureName)

/** Bundles are cut and numbered here; every later procedure chooses among those numbers. */
export const opensMaterial = ({ procedureNumber }: AtProcedure) =>
  procedureNumber === 'MATERIAL_OPENING'

/** 3 is the last state of a procedure and of a finish record alike. */
export const isDone = (state?: Code) => sameValue(state, 3)

/**
 * Without a text there is no badge, whatever the state. With one, state 3 is shown as success and
 * any other state as primary.
 */
export const stateBadge = (state?: Code, text?: string): Badge | undefined =>
  text ? { text, tone: isDone(state) ? 'success' : 'primary' } : undefined

export const priorityTags = (text?: string): Badge[] => (text ? [{ text, tone: 'muted' }] : [])

/**
 * A cost that is not confirmed reads as UNSETTLED even if a number is already stored.
 */
export const rateOf = (confirmCost: Flag | undefined, cost: Numeric) =>
  isOn(confirmCost) ? cost : UNSETTLED

/**
 * An approval time alone decides the label. Without it the creation time stands as the start, or
 * nothing after the label if that is missing too.
 */
export const progressDate = ({ approveTime, createTime }: ProcedureEmployee) =>
  approveTime ? `完成日期：${approveTime}` : `开始日期：${createTime ?? ''}`

/**
 * The slash stays when one side is missing, so a line with the spec XL and no colour reads "XL/".
 */
export const specAndColor = ({ specName, colorName }: PickMaterialLine) =>
  `${specName ?? ''}/${colorName ?? ''}`

export const materialFacts = (line: PickMaterialLine): Fact[] => [
  { label: '原材料：', value: line.materialName, wrap: true },
  { label: '规格/颜色：', value: specAndColor(line), wrap: true },
]
