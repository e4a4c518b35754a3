/** The product of the default, zd and xb editions, between the server's record and its save. */
import type { Flag, Named } from '@/api/types/common'
import type { Product, ProductBody, ProductImage, QuotationRange } from '@/api/types/product'
import { dec } from '@/common/decimal'
import { getListItem2 } from '@/common/operationUtils'
import type { Picture } from '@/common/upload'
import { isOn, type Numeric } from '@/common/values'
import { ratioOf } from '@/components/quantity/rules'
import { withBulkCaption } from '../sku/tiers'
import {
  derivedFields,
  followStockUnit,
  isSameUnitId,
  newProduct,
  readProduct,
  type ProductForm,
} from './productForm'

export const PICTURE_GRIDS = [
  { field: 'searchImages', sourceType: 22, label: '搜索图片' },
  { field: 'modelImages', sourceType: 23, label: '模特图片' },
  { field: 'colorCartImages', sourceType: 24, label: '色卡图片' },
] as const

/**
 * Derived from the rows above, so a new grid also becomes a required field of MaterialForm, which
 * newMaterial must then supply.
 */
type Grid = (typeof PICTURE_GRIDS)[number]['field']

/** "`OldNum` of the unit are `NewNum` stock units". Only the default edition has them. */
type RatioPairs = Partial<Record<`${'cut' | 'big'}${'Old' | 'New'}Num`, Numeric>>

export type MaterialForm = Omit<ProductForm, Grid> & Record<Grid, Picture[]> & RatioPairs

export const newMaterial = (): MaterialForm => ({
  ...newProduct(),
  type$: '成品',
  searchImages: [],
  modelImages: [],
  colorCartImages: [],
})

/**
 * The server's id is kept as attachId, which attachIds sends back on save.
 */
const toPictures = (images?: ProductImage[] | null) =>
  (images ?? []).map(({ id, url }) => ({ attachId: id, url }))

export function readMaterial(record: Product, types: readonly Named[]): MaterialForm {
  // Later spreads win: defaults, then the record, then the reshaped fields. The stored type
  // caption is kept when types has no match.
  const form = {
    ...newMaterial(),
    ...record,
    ...readProduct(record),
    type$: getListItem2(types, record.type) || record.type$,
    searchImages: toPictures(record.searchImages),
    modelImages: toPictures(record.modelImages),
    colorCartImages: toPictures(record.colorCartImages),
    skus: (record.skus ?? []).map(withBulkCaption),
  }
  // Runs on the merged form, since it needs the record's stock unit and isMultUnit. With
  // isMultUnit off, a stored cut unit kg becomes the stock unit m.
  followStockUnit(form)
  return form
}

/**
 * A picture without an attachId is left out, as flatMap drops the empty list.
 */
const attachIds = (pictures: Picture[]) => pictures.flatMap(({ attachId }) => attachId || [])
const ticks = (flag?: Flag) => (isOn(flag) ? ['1'] : [])

export function materialBody(form: MaterialForm): ProductBody {
  // The server is sent some flags a second time, as lists of ticks.
  const tickLists = {
    isMultUnits: ticks(form.isMultUnit),
    isOrders: ticks(form.isOrder),
    hasColorCards: ticks(form.hasColorCard),
    isAmples: ticks(form.isAmple),
  }
  // derivedFields follows the form so that its ratio '1' replaces whatever the form holds when a
  // sale unit is the stock unit.
  return {
    ...form,
    ...tickLists,
    ...derivedFields(form),
    searchImages: attachIds(form.searchImages),
    modelImages: attachIds(form.modelImages),
    colorCartImages: attachIds(form.colorCartImages),
    isShowOnline: isOn(form.isShowOnline) ? 1 : 0,
    isNewProduct: isOn(form.isNewProduct) ? 1 : 0,
  }
}

const newQuotation = (): QuotationRange => ({
  roleId: '0',
  minPrice: '',
  maxPrice: '',
  remark: '',
  id: '',
  productId: '',
})

/**
 * A zero or negative ratio shows as a blank input.
 */
const shownRatio = (ratio: Numeric) => (dec(ratio).gt(0) ? ratio : '')

/** Adds what only a textile product has: ratio pairs, and a quotation row to type into. */
export const withTextileFields = (form: MaterialForm): MaterialForm => ({
  ...form,
  cutOldNum: '',
  cutNewNum: shownRatio(form.cutRatio),
  bigOldNum: '',
  bigNewNum: shownRatio(form.bigRatio),
  productQuotationInfoList: form.productQuotationInfoList?.length
    ? form.productQuotationInfoList
    : [newQuotation()],
})

export function textileBody(form: MaterialForm): ProductBody {
  // The typed ratios go in before materialBody runs, so that derivedFields can still set '1' for a
  // unit that equals the stock unit. The form itself is not changed.
  const body = materialBody({
    ...form,
    cutRatio: ratioOf(form.cutOldNum, form.cutNewNum),
    bigRatio: ratioOf(form.bigOldNum, form.bigNewNum),
  })
  // Comes after that step to copy the final cut ratio: both units y with 0.9144 and 5 typed give
  // 0.9144 twice.
  if (isSameUnitId(form.cutUnitId, form.bigUnitId)) body.bigRatio = body.cutRatio
  // Blank limits are sent as 0, and productId is empty until the product has an id.
  body.productQuotationInfoList = form.productQuotationInfoList?.map((row) => ({
    ...row,
    productId: form.id ?? '',
    minPrice: row.minPrice || 0,
    maxPrice: row.maxPrice || 0,
    remark: row.remark ?? '',
  }))
  return body
}
