/** The editor of an issue line. On a line of the order it also keeps its receipt line's figures. */
import { computed } from 'vue'
import type { ClothRoll } from '@/api/types/document'
import type { GoodsReceiptLine, MaterialIssueLine as Line } from '@/api/types/outsourcing'
import { add, round, toNumber } from '@/common/decimal'
import { copyOf, isOn, pick, sameValue } from '@/common/values'
import { emptyFields } from '@/documents'
import { useLineOwner } from '@/documents/lines/contract'
import { industryFields, noIndustryFields } from '@/documents/lines/identity/industryFields'
import { useLineIdentity, type IdentityChange } from '@/documents/lines/identity/useLineIdentity'
import { usePrice } from '@/documents/lines/price/usePrice'
import { averageCost } from '@/documents/lines/rolls/totals'
import { useRollSheet } from '@/documents/lines/rolls/useRollSheet'
import { useStockRolls } from '@/documents/lines/rolls/useStockRolls'
import { useLineEditor } from '@/documents/lines/useLineEditor'
import { useLineWarehouse } from '@/documents/lines/useLineWarehouse'
import { issueInputs, rollSums } from '../figures'
import { RECEIPTS, type Kind } from '../kinds'

// prettier-ignore
const CARRIED = [
  'productId', 'productName', 'productNumber', 'productObj', 'unitId', 'unitName', 'productType',
  'productTypeName', 'warehouseId', 'warehouseName', 'clothType', 'clothTypeName', 'unitPrice',
] as const

// prettier-ignore
const blankLine = (kind: Kind): Line => ({
  ...emptyFields([
    'warehouseId', 'skuId', 'colorId', 'colorName', 'picture', 'attachId', 'unitPrice', 'width',
    'gramWeight', 'paperTubeWeight', 'boxWeight', 'extraRemark', 'remark', kind.instruction.field,
  ]),
  productType: 3,
  productTypeName: '胚布',
  directCount: 0,
  totalPieces: 0,
})

/**
 * Several callbacks name things declared further down, such as `sheet`, `basis` and `stockRolls`.
 * They must not run before this function has passed those declarations, or they throw a
 * ReferenceError.
 */
export function useIssueLine(kind: Kind) {
  const editor = useLineEditor<Line>({
    blank: () => blankLine(kind),
    ready() {
      sheet.load(line.value.cloth ?? [])
      // Taken after the rolls are loaded, because `basis` reads `totals` and those read the sheet.
      // Taken earlier, the loaded rolls would look like a change and `recompute` would overwrite
      // receipt figures.
      opened = basis()
    },
    finish,
    carryOver: (edited) => ({ ...pick(edited, CARRIED), directCount: '', totalPieces: '' }),
    restarted: (): void => sheet.load([sheet.blank()]),
    isEmpty: (): boolean => totals.value.totalCount === 0,
  })
  const { line, write, index } = editor

  const receipts = useLineOwner<GoodsReceiptLine>(RECEIPTS)
  // Position pairs the two lines, so a new issue line, which has no index yet, has no receipt line
  // to update. `recompute` assigns into this object, and `finish` hands it over with `putLines`.
  const paired = index.value === undefined ? undefined : copyOf(receipts.items.value[index.value])

  const sheet = useRollSheet({
    mustFromStock: () => isOn(editor.configObj.value.mustFromStock),
    alsoByHand: true,
    // On a split roll a typed count is also the `outCount`, if the kind asks for it: typing 12
    // sets both to 12. An edit without a count leaves `outCount` alone.
    follow: ({ count }, roll) =>
      kind.splitTakesCount && count !== undefined && isOn(roll.isSplit)
        ? { outCount: count }
        : undefined,
    // `totals` falls back to the line's own `totalPieces` when the rolls give none, so an old
    // figure is cleared here.
    onQuantity: () => write({ totalPieces: 0 }),
  })

  // The rolls win over what was typed on the line. With a roll sum of 25.5 a `directCount` of 30
  // is ignored; with a sum of 0 the 30 counts.
  const totals = computed(() => {
    const { count, pieces } = rollSums(sheet.entries())
    return {
      totalCount: round(count || line.value.directCount, editor.places.value.count),
      totalPieces: pieces || line.value.totalPieces,
    }
  })

  const warehouses = useLineWarehouse(line, { onChange: (): void => stockRolls.drop() })
  const stockRolls = useStockRolls(editor, sheet, {
    request: () => ({ warehouseList: warehouses.list.value }),
    onChosen: takeFromStock,
  })

  const price = usePrice(editor, 'issue')
  const identity = useLineIdentity(editor, {
    names: 'oneField',
    keepsEmptied: true,
    unit: 'kind',
    onGoods: forgetSku,
    onProduct: (product) => write(industryFields(product.customVars)),
    onSku: price.skuFound,
  })

  /** What the receipt line's figures follow, whether it was typed or came with other goods or rolls. */
  const basis = () => ({
    quantity: totals.value.totalCount,
    unitPrice: toNumber(line.value.unitPrice),
    weights: add(line.value.paperTubeWeight, line.value.boxWeight),
  })
  let opened: ReturnType<typeof basis>

  function recompute(receipt: GoodsReceiptLine) {
    const issue = { ...line.value, ...totals.value }
    const sources = { issue, pricingType: editor.query.pricingType }
    const now = basis()
    for (const input of ['quantity', 'unitPrice', 'weights'] as const) {
      // Only an input that differs from the opening is applied: if the price goes from 3 to 4 and
      // the quantity stays 50, just `unitPrice` runs. Each result is assigned before the next
      // input reads the receipt line.
      if (now[input] !== opened[input]) Object.assign(receipt, issueInputs[input](receipt, sources))
    }
  }

  function finish(edited: Line): Line {
    if (paired) {
      recompute(paired)
      receipts.putLines([paired], index.value)
    }
    return {
      ...edited,
      ...totals.value,
      totalPrice: 0,
      showBase: false,
      cloth: sheet.filledRolls(),
    }
  }

  // Picking goods drops the stock rolls, while typing keeps them. A typed product name clears the
  // industry fields, which `onProduct` fills for a known product.
  function forgetSku({ field, typed }: IdentityChange) {
    if (!typed) stockRolls.drop()
    if (field === 'product' && typed) write(noIndustryFields())
  }

  function takeFromStock(rolls: ClothRoll[]) {
    const unitPrice = averageCost(rolls)
    // An average of 0 leaves the present price standing.
    if (unitPrice) write({ unitPrice, priceTyped: false })
    const warehouse = warehouses.list.value.find(({ id }) => sameValue(id, line.value.warehouseId))
    if (warehouse) write({ warehouseName: warehouse.name })
  }

  return { editor, identity, price, sheet, totals, warehouses, stockRolls }
}
