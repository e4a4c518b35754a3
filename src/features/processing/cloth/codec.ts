/** Face-layer and general orders: one art item over all lines. Most of the header only passes through. */
import type { CustomValue } from '@/api/types/common'
import type { ProcessingArtItem, ProcessingOrder, ProcessingSkuItem } from '@/api/types/processing'
import { toMinute } from '@/common/dates'
import { isOn, pick, sameValue, type Id } from '@/common/values'
import { emptyFields, idOrName, quantityTotals } from '@/documents'
import { datesOfToday, DELIVERY_TOO_EARLY } from '../shared/order'

/**
 * One flat form for the order header and its single art item. Both have an id, so `id` is the
 * order's and the art item's is kept as artItemsId.
 */
export interface ClothForm extends ProcessingOrder, Omit<ProcessingArtItem, 'id'> {
  artItemsId?: Id
}

const TEXTS = [
  'customerName',
  'customerOrderNo',
  'customerContractNo',
  'remark',
  'customerRequire',
  'incomingFreight',
] as const
/**
 * Copied unchanged in both directions, by formOf and by orderBody. Fields that need a default on
 * the way back, such as customerId, are handled in orderBody instead.
 */
const HEADER = [
  ...TEXTS,
  'salesman',
  'merchandiser',
  'orderTime',
  'deliveryTime',
  'warningTime',
  'deliveryType',
] as const
/**
 * The id, lists, unit and parameter values of the art item are not here, because they are
 * converted separately.
 */
const ART = ['artwareId', 'artwareName', 'craftId', 'craftName', 'priority', 'processType'] as const

/**
 * A new form has no lists at all; orderBody passes it through here, so that workshops[0] can be
 * read.
 */
const listsOf = (art: Omit<ProcessingArtItem, 'id'>) => ({
  workshops: art.workshops ?? [],
  pictureList: art.pictureList ?? [],
  otherPictureList: art.otherPictureList ?? [],
  attachmentList: art.attachmentList ?? [],
})

export function newForm(): ClothForm {
  // Read once, so that the warning time equals the order time.
  const dates = datesOfToday()
  return {
    ...emptyFields([...TEXTS, 'customerId', 'artwareId', 'artwareName']),
    ...dates,
    warningTime: dates.orderTime,
    deliveryType: 1,
    priority: 1,
    processType: 1,
  }
}

export function formOf(order: ProcessingOrder): ClothForm {
  // Only the first art item is read. An order without one still gives a form, with empty lists and
  // no artItemsId.
  const art = order.artItems?.[0] ?? {}
  return {
    ...pick(order, [
      ...HEADER,
      'id',
      'status',
      'number',
      'customerId',
      'customerGroupId',
      'customerGroupName',
      'procedureRemarks',
    ]),
    ...pick(art, [...ART, 'unitId', 'unitName', 'customParamsObj']),
    ...listsOf(art),
    artItemsId: art.id,
  }
}

/** A new order is due the moment it is made, so only an earlier date is refused. */
export const datesProblem = ({ orderTime, deliveryTime }: ClothForm) =>
  toMinute(deliveryTime) < toMinute(orderTime) && DELIVERY_TOO_EARLY

/**
 * A line without isMain is no face layer, so orderTotals counts it.
 */
export const isFaceLayer = (line: object) => isOn((line as ProcessingSkuItem).isMain)

/**
 * Gives the message to show, or false if the lines are complete. A layered order needs at least
 * one face layer and one other line. With no lines both conditions fail, and the first message
 * wins.
 */
export function linesProblem(lines: ProcessingSkuItem[], layered: boolean) {
  if (!layered) return lines.length === 0 && '请填写单项数据！'
  return (!lines.some(isFaceLayer) && '请添加面层') || (lines.every(isFaceLayer) && '请添加底材')
}

/** A face layer covers its base materials: it is not ordered on top of them. */
export const orderTotals = (lines: ProcessingSkuItem[]) =>
  quantityTotals(lines.filter((line) => !isFaceLayer(line)))

/** The company's process parameters, with the values that the order holds. */
const withValues = (params: CustomValue[], held?: CustomValue[]) =>
  params.map((param) => ({
    ...param,
    value: held?.find(({ id }) => sameValue(id, param.id))?.value ?? '',
  }))

export function orderBody(
  form: ClothForm,
  lines: ProcessingSkuItem[],
  { params, hasOrderUnit }: { params: CustomValue[]; hasOrderUnit: boolean },
): ProcessingOrder {
  // Lines are numbered afresh by position, J0, J1 and so on, replacing any num they had. The art
  // item's numList is built from the same numbers, so the two must stay in step.
  const skuItems = lines.map((line, position) => ({
    ...line,
    num: `J${position}`,
    totalCount: line.totalCount || 0,
    totalPieces: line.totalPieces || 0,
  }))
  // With a face layer of 100 over a base of 80, the total is 80.
  const totals = orderTotals(lines)
  const unit = {
    produceCount: totals.totalCount,
    unitId: form.unitId ?? '',
    unitName: form.unitName ?? '',
  }
  // The one art item refers to every line. Without an order unit, spreading false adds no unit or
  // count.
  const art = {
    ...pick(form, ART),
    ...listsOf(form),
    customParamsObj: withValues(params, form.customParamsObj),
    numList: skuItems.map(({ num }) => num),
    id: form.artItemsId ?? '',
    ...(hasOrderUnit && unit),
  }
  // An empty id or customerId becomes undefined: a new order has no id yet, and a customer may be
  // known by name only. The order's workshop is the first of the art item's, or an empty text.
  return {
    ...pick(form, HEADER),
    customerId: form.customerId || undefined,
    ...idOrName(form, 'customerGroupId', 'customerGroupName'),
    workshopId: art.workshops[0] ?? '',
    procedureRemarks: form.procedureRemarks ?? [],
    ...totals,
    skuItems,
    artItems: [art],
    id: form.id || undefined,
  }
}
