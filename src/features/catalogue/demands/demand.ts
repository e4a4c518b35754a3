/** The rules of a development demand. */
import type { DevelopDemand, DevelopDemandItem } from '@/api/types/demand'
import { PrintDocumentType } from '@/common/contracts/print'
import { round, sumBy } from '@/common/decimal'
import { hasId, isBlank, isOn, pick, type Id, type Numeric } from '@/common/values'
import { idOrName } from '@/documents/fields'
import { goodsProblem } from '@/documents/lines/booking/rules'

export const demandRights = { module: 'exploitModule', group: 'developDemandOrder2' }

export const demandPrint = {
  orderType: PrintDocumentType.developmentDemand,
  orderType$: '开发需求单',
  styleType: 1,
  moduleType: 1,
}

/**
 * Missing places count as 0, so a total of 5.5 is rounded to 6.
 */
export const totalCount = (lines: DevelopDemandItem[], places: Numeric) =>
  round(
    sumBy(lines, (line) => line.devCount),
    Number(places ?? 0),
  )

/**
 * Lines without a product name are dropped, which keeps untouched blank lines out of the save. The
 * two keys set to undefined disappear when the body is written as JSON.
 */
export const linesToSave = (lines: DevelopDemandItem[]): DevelopDemandItem[] =>
  lines
    .filter((line) => line.productName)
    .map((line) => ({
      ...line,
      isHasSample: Number(isOn(line.isHasSample)),
      skuId: undefined,
      productAlias: undefined,
    }))

export function demandBody(
  form: DevelopDemand,
  lines: DevelopDemandItem[],
  save: { companyId: Id; requestId: string; status: number; devCount: number },
): DevelopDemand {
  // Later spreads win, so the values of `save` override picked form fields of the same name. The
  // id is added only when there is one, so a new demand goes without it.
  return {
    ...pick(form, ['storeId', 'remark', 'applyTime', 'salesman', 'deliveryTime']),
    ...save,
    isSelfDev: isOn(form.isSelfDev) ? '1' : '0',
    ...idOrName(form, 'customerId', 'customerName'),
    ...idOrName(form, 'supplierId', 'supplierName'),
    items: linesToSave(lines),
    ...(hasId(form.id) && { id: form.id }),
  }
}

/**
 * The blank name keeps a fresh line out of linesToSave, and the blank count makes lineProblem ask
 * for one.
 */
export const newLine = (): DevelopDemandItem => ({
  id: '',
  productId: '',
  productName: '',
  productNameEn: '',
  colorId: '',
  colorName: '',
  unitId: '',
  unitName: '',
  isHasSample: false,
  devCount: '',
  largeCount: '',
  sampleRemark: '',
  customerRequires: '',
  sampleImg: '',
  sampleAttachId: '',
})

/**
 * Problems with the goods come first, so a missing count is reported only once product and unit
 * pass. A count of 0 is accepted.
 */
export const lineProblem = (line: DevelopDemandItem) =>
  goodsProblem(line) ?? (isBlank(line.devCount) ? '请输入数量' : undefined)
