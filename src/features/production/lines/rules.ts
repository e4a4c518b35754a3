/** The blank lines, the checks and the figures of materials, cutting dies and procedures. */
import type {
  AssetItem,
  BomItem,
  ProcedureItem,
  ProcedureWorker,
} from '@/api/types/production-order'
import { dec, toFixed } from '@/common/decimal'
import { isOn, type Numeric } from '@/common/values'
import { emptyFields } from '@/documents/fields'

/**
 * lookUpFigures compares a line's modeDelivery with this and on a match sets the unit price to 0,
 * so materialCost gives '0.000'.
 */
export const CUSTOMER_SUPPLIED = 1

/**
 * Code and text sit in one object, so a line that spreads it gets both or neither.
 */
export const ADVANCED = { modeDelivery: 2, modeDelivery$: '垫付' }

export const supplyModes = [
  { id: ADVANCED.modeDelivery, name: ADVANCED.modeDelivery$ },
  { id: CUSTOMER_SUPPLIED, name: '客户提供' },
  { id: 3, name: '自产' },
]

export const NO_SPEC_OR_COLOR = emptyFields(['specId', 'specName', 'colorId', 'colorName'])

/** What the warehouse says of a material. */
export const NO_FIGURES = emptyFields(['stockNum', 'occupyCount', 'enterUnitPrice'])

export const blankMaterial = (): BomItem => ({
  ...emptyFields(['materialId', 'materialName', 'materialNumber', 'unitId', 'unitName', 'remark']),
  ...emptyFields(['materialCount', 'preorderCount']),
  ...NO_FIGURES,
  ...NO_SPEC_OR_COLOR,
  ...ADVANCED,
})

export const blankDie = (): AssetItem => ({
  ...emptyFields(['assetId', 'assetName', 'assetNo', 'unitId', 'unitName']),
  ...emptyFields(['unitPrice', 'assetCount', 'count', 'remark']),
})

/**
 * The employees array is made anew with each call; workers pushed into a shared one would turn up
 * on other blank lines.
 */
export const blankProcedure = (): ProcedureItem => ({
  ...emptyFields(['procedureId', 'procedureName', 'procedureCode', 'employeesName', 'remark']),
  ...emptyFields(['outCustomerId', 'outCustomerName']),
  ...emptyFields(['cost', 'produceCount', 'finishCount', 'totalCost']),
  employees: [],
  confirmCost: false,
})

export function goodsProblem(name: string | undefined, unitName: string | undefined) {
  if (!name) return '请输入正确商品名称'
  return unitName ? undefined : '请输入正确单位名称'
}

/**
 * Multiplies as decimals and gives text, not a number: 4 times '2.5' is '10.000', and an empty
 * price counts as 0.
 */
const amountOf = (price: Numeric, count: Numeric) => toFixed(dec(price).times(dec(count)), 3)

export const materialCost = (line: BomItem) => amountOf(line.enterUnitPrice, line.materialCount)

export const estimatedWage = (line: ProcedureItem) => amountOf(line.cost, line.produceCount)

/**
 * Multiplies by finishCount, where estimatedWage takes produceCount. Until confirmCost is on, the
 * result is a word, so it can be shown but not added up.
 */
export const actualWage = (line: ProcedureItem) =>
  isOn(line.confirmCost) ? amountOf(line.cost, line.finishCount) : '待定'

/**
 * Only a null or undefined employeeName falls back to name; an empty one is kept.
 */
export const namesOf = (workers: ProcedureWorker[]) =>
  workers.map(({ employeeName, name }) => employeeName ?? name).join(',')
