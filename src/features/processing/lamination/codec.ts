/** Between the page's items and the server's art items and numbered lines. */
import type {
  PackingRequirement,
  ProcessingArtItem,
  ProcessingOrder,
  ProcessingSkuItem,
} from '@/api/types/processing'
import { ProductTypeCode } from '@/common/contracts/catalogue'
import { toNumber } from '@/common/decimal'
import { isOn, pick, sameValue } from '@/common/values'
import { kinds } from '../shared/kinds'
import { deliveryProblem } from '../shared/order'
import { CUSTOMER_CLOTH, emptyPacking, named, type BaseFabric, type LaminationItem } from './item'

/** Priority and order type are the header's on the page, and each art item's on the wire. */
export interface LaminationForm
  extends ProcessingOrder, Pick<ProcessingArtItem, 'priority' | 'processType'> {
  /**
   * The caption of the priority, kept for display; `orderBody` does not send it.
   */
  priorityName?: string
}

const ClothSource = { customer: 1, factory: 3 }
const UNIT = ['unitId', 'unitName'] as const
const PUT_IN = ['totalCount', 'totalPieces'] as const
const CLOTH = [
  'productName',
  'productNumber',
  'colorName',
  'colorId',
  ...UNIT,
  ...PUT_IN,
  'id',
] as const
const ART = [
  'craftName',
  'craftId',
  'unitPrice',
  'packRequires',
  'customerRequire',
  'picture',
  'attachId',
] as const

// prettier-ignore
const HEADER = [
  'id', 'number', 'customerId', 'customerName', 'customerGroupId', 'customerGroupName', 'orderTime',
  'deliveryTime', 'deliveryType', 'deliveryTypeName', 'salesman', 'receiverAddress', 'remark',
] as const

/**
 * The header shows the priority and type of the first art item, as a save gives all art items the
 * same ones. Without an art item, or with a blank or zero value, the priority is 1 with its usual
 * caption and the type is 2.
 */
export function formOf(order: ProcessingOrder): LaminationForm {
  const [art] = order.artItems ?? []
  return {
    ...order,
    priority: art?.priority || 1,
    priorityName: art?.priority ? art.priority$ : '普通',
    processType: Number(art?.processType) || 2,
  }
}

/**
 * Fills the gaps of a stored requirement so that the editor finds each part. An empty list of bags
 * becomes one blank bag, and a stored flag of 1 or 0 becomes a boolean.
 */
function packingOf(stored: ProcessingArtItem['packRequiresObj']): PackingRequirement {
  const empty = emptyPacking()
  const { paperTube, packagingBag, emptyAddition, requires } = stored ?? {}
  return {
    ...stored,
    paperTube: paperTube ?? empty.paperTube,
    packagingBag: packagingBag?.length ? packagingBag : empty.packagingBag,
    emptyAddition: { usage: '', ...emptyAddition, isPercentage: isOn(emptyAddition?.isPercentage) },
    requires: requires ?? '',
  }
}

/**
 * Only the first formula group is read, which matches the single group that `linesOf` writes. A
 * cloth source other than the factory's, or none, gives `isPlant` false.
 */
const baseFabricOf = (line: ProcessingSkuItem): BaseFabric => ({
  ...pick(line, [
    'id',
    'productId',
    'productName',
    'productNumber',
    'productType',
    'colorId',
    'colorName',
  ]),
  productTypeName: line.productTypeName ?? line.productType$,
  warehouseId: line.warehouseId ?? '',
  warehouseName: line.warehouseName ?? '',
  formulas: line.formulaList?.[0]?.formulas || [],
  isPlant: sameValue(line.clothSource, ClothSource.factory),
  isHide: false,
})

export function itemsOf({ artItems, skuItems }: ProcessingOrder) {
  // An art item without line numbers has no lines to be joined with, so it is left out.
  const listed = (artItems ?? []).filter((art) => art.numList?.length)
  return listed.map((art): LaminationItem => {
    const lines = (skuItems ?? []).filter(({ num = '' }) => art.numList?.includes(num))
    // Without a main line the item still opens, with an empty name and the unit of the art item.
    const cloth = lines.find(({ isMain }) => isOn(isMain)) ?? {
      productName: '',
      ...pick(art, UNIT),
    }
    // The figures change names between the two sides. With 100 ordered and 48 rolled up, the art
    // item has `orderCount` 100 and `rollUpCount` 48, while the page's item has `rollUpCount` 100
    // and `rollCount` 48.
    return {
      ...pick<ProcessingSkuItem, (typeof CLOTH)[number] | 'productId' | 'productType'>(cloth, [
        ...CLOTH,
        'productId',
        'productType',
      ]),
      ...pick(art, [...ART, 'rollUpCloth']),
      rollUpCount: art.orderCount,
      rollUpPieces: art.producePieces,
      rollCount: art.rollUpCount,
      rollPieces: art.rollUpPieces,
      rollCloth: art.rollUpCloth,
      packRequiresObj: packingOf(art.packRequiresObj),
      skuItems: lines.filter(({ isMain }) => !isOn(isMain)).map(baseFabricOf),
      showBase: false,
    }
  })
}

/**
 * Either a quantity or a number of pieces is enough.
 */
const isOrdered = (item: LaminationItem) =>
  toNumber(item.rollUpCount) > 0 || toNumber(item.rollUpPieces) > 0

/**
 * A row that was added and left blank does not count; it takes a colour or a formula without a
 * name.
 */
const isNameless = ({ productName, colorName, formulas }: BaseFabric) =>
  !productName && (Boolean(colorName) || formulas.length > 0)

/** Whether base fabrics will be left out for want of a name, though something was typed into them. */
export const dropsBases = (items: LaminationItem[]) =>
  items.some(({ skuItems }) => skuItems.some(isNameless))

/**
 * The first problem found is the answer, and `false` means none. The test for an empty list is
 * needed because `every` holds for no items at all. One named base fabric per item is enough, so
 * nameless ones beside it do not block a save.
 */
export const orderProblem = (form: LaminationForm, items: LaminationItem[]) =>
  deliveryProblem(form) ||
  (items.length === 0 && '请输入客户布种') ||
  (!items.every(isOrdered) && '请输入客户布种的数量') ||
  (items.some(({ skuItems }) => named(skuItems).length === 0) && '有单项没选贴合底布，请检测单项')

/**
 * Turns one item into its main line followed by a line for each named base fabric. The bases take
 * the unit and the put-in amounts of the item, which override their own because they are spread
 * later.
 */
function linesOf(item: LaminationItem): ProcessingSkuItem[] {
  // The customer's cloth is known by name alone, and goes without a product id.
  const cloth = {
    productType: CUSTOMER_CLOTH,
    ...pick(item, [...CLOTH, 'rollUpCount', 'rollUpPieces']),
    rollUpCloth: item.rollUpCloth ?? [],
    isMain: 1,
    clothSource: ClothSource.customer,
    skuId: '',
  }
  // A base fabric's own type only steers the search for its product.
  const bases = named(item.skuItems).map((base) => ({
    ...base,
    isMain: 0,
    productType: ProductTypeCode.greige,
    ...pick(item, [...UNIT, ...PUT_IN]),
    formulaList: [{ customGroupName: '底布', formulas: base.formulas }],
    clothSource: base.isPlant ? ClothSource.factory : ClothSource.customer,
  }))
  // The customer's cloth stays first, so it gets the lowest number of its item and opens the
  // joined artware name.
  return [cloth, ...bases]
}

/**
 * Expects lines that have their numbers already, since `numList` is what ties the art item to them
 * when the order is read again.
 */
function artItemOf(item: LaminationItem, lines: ProcessingSkuItem[]): ProcessingArtItem {
  // The put-in quantity counts if it is not zero, else the ordered one. An input of '90.5' gives
  // the number 90.5; a blank one with '100' ordered passes on the text '100'.
  const produceCount = toNumber(item.totalCount) || item.rollUpCount
  const { packagingBag, emptyAddition } = item.packRequiresObj
  return {
    artwareName: lines.map(({ productName }) => productName).join(''),
    artwareColorName: '无',
    orderCount: item.rollUpCount,
    produceCount,
    produceCountInit: produceCount,
    producePieces: toNumber(item.totalPieces) || item.rollUpPieces,
    rollUpCount: item.rollCount,
    rollUpPieces: item.rollPieces,
    rollUpCloth: item.rollCloth,
    ...pick(item, [...ART, ...UNIT]),
    packRequiresObj: {
      ...item.packRequiresObj,
      packagingBag: named(packagingBag),
      emptyAddition: { ...emptyAddition, isPercentage: Number(isOn(emptyAddition.isPercentage)) },
    },
    numList: lines.map(({ num = '' }) => num),
  }
}

export function orderBody(
  form: LaminationForm,
  items: LaminationItem[],
  /** A save may come before the list of workshops; a stored order then keeps its own. */
  workshopId = form.workshopId,
): ProcessingOrder {
  const shared = {
    ...pick(form, ['processType', 'priority']),
    workshops: workshopId ? [workshopId] : [],
  }
  // The counter lives outside the loop, so numbers are unique over the whole order: items with
  // three and two lines get J1 to J3, then J4 and J5. Each save numbers afresh, and `num` and
  // `numList` agree because they come from the same pass.
  let lastNumber = 0
  const entries = items.map((item) => {
    const lines = linesOf(item).map((line) => ({ ...line, num: `J${++lastNumber}` }))
    return { art: { ...artItemOf(item, lines), ...shared }, lines }
  })
  // Only the listed header fields are copied from the form, so a new field has to be added to
  // `HEADER` to reach the server.
  return {
    ...pick(form, HEADER),
    byArtId: kinds.lamination.byArtId,
    warningTime: form.deliveryTime,
    workshopId,
    isBatchInput: 0,
    showCloths: 0,
    artItems: entries.map(({ art }) => art),
    skuItems: entries.flatMap(({ lines }) => lines),
  }
}
