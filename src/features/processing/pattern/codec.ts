/** A pattern order is one flat form; the server keeps it as one art item on one line. */
import type { ProcessingArtItem, ProcessingOrder } from '@/api/types/processing'
import { ProductTypeCode } from '@/common/contracts/catalogue'
import { pick, type Id } from '@/common/values'
import { emptyFields } from '@/documents'
import { datesOfToday } from '../shared/order'

/**
 * Order and art item share one level here. Both have an `id`, so the art item's becomes
 * `artItemId`, and its `colorId` becomes `artwareColorId`.
 */
export interface PatternForm extends ProcessingOrder, Omit<ProcessingArtItem, 'id' | 'colorId'> {
  artwareColorId?: Id
  productId?: Id
  productName?: string
  /**
   * Kept from the order that was read, so that a save sends the same two records back. A new order
   * sends '' for both.
   */
  artItemId?: Id
  skuItemId?: Id
}

/**
 * The keys are spread into `HEADER`, so a field added here is also blanked, read and sent.
 */
export const SHIPPING = {
  receiverName: '收货人',
  receiverPhone: '联系电话',
  receiverAddress: '收货地址',
  logisticsName: '物流公司',
  branch: '物流网点',
  fromNumber: '物流单号',
} as const

// prettier-ignore
const HEADER = [
  'customerName', 'salesman', 'merchandiser', 'orderTime', 'deliveryTime', 'deliveryType',
  'customerOrderNo', 'customerContractNo', 'storeId', 'remark', 'alias',
  ...(Object.keys(SHIPPING) as (keyof typeof SHIPPING)[]),
] as const

// prettier-ignore
const ART = [
  'artwareId', 'artwareName', 'artwareColorName', 'hasSample', 'validWidth', 'produceCount', 'unitPrice', 'unitId',
  'unitName', 'priority', 'processType', 'produceRequires', 'packRequires', 'picture', 'attachId', 'specName',
] as const

/**
 * The blanks must come first, or they would wipe the defaults that follow.
 */
export const newForm = (): PatternForm => ({
  ...emptyFields([...HEADER, ...ART, 'artwareColorId', 'productId', 'productName']),
  ...datesOfToday(),
  deliveryType: 1,
  priority: 1,
  processType: 1,
  hasSample: false,
})

/**
 * Takes the first art item and the first line; an order without them still gives a form. `alias`
 * is read from `customerAlias`, which must come after the header to replace the `alias` picked
 * there.
 */
export function formOf(order: ProcessingOrder): PatternForm {
  const art = order.artItems?.[0] ?? {}
  const line = order.skuItems?.[0] ?? {}
  return {
    ...pick(order, [
      ...HEADER,
      'id',
      'status',
      'number',
      'customerId',
      'salesmanName',
      'merchandiserName',
      'storeName',
    ]),
    alias: order.customerAlias,
    ...pick(art, [...ART, 'artwareNumber']),
    artwareColorId: art.colorId,
    artItemId: art.id,
    ...pick(line, ['productId', 'productName']),
    skuItemId: line.id,
  }
}

/**
 * The art item names its line by the number 'J1', so `numList` and `num` must stay equal. An
 * attachment id goes out only with a picture: with `picture` '' and `attachId` 7, both are sent as
 * ''.
 */
export const orderBody = (form: PatternForm): ProcessingOrder => ({
  ...pick(form, HEADER),
  customerId: form.customerId || undefined,
  artItems: [
    {
      ...pick(form, ART),
      colorId: form.artwareColorId,
      unitName: form.unitName || '无',
      picture: form.picture || '',
      attachId: (form.picture && form.attachId) || '',
      numList: ['J1'],
      id: form.artItemId ?? '',
      specId: '',
    },
  ],
  skuItems: [
    {
      id: form.skuItemId ?? '',
      num: 'J1',
      cloth: [],
      clothSource: 1,
      productType: ProductTypeCode.greige,
      ...pick(form, ['productId', 'productName']),
      ...emptyFields(['remark', 'skuId', 'unitName', 'colorName']),
      totalCount: 0,
      totalPieces: 0,
    },
  ],
  id: form.id || undefined,
})
