/*
 * Runs the page that edits one line of a report, for goods lost as well as goods found. The line's
 * fields live in the editor and its rolls in the sheet; totals are computed from both and written
 * into the line in `finish`. A change of product or colour drops the stock rolls and, for a loss,
 * loads stock and cut count again; a found SKU then leads to its price. `leavesStock` decides
 * whether stock is consulted at all and whether the line must name a warehouse.
 */
import { computed } from 'vue'
import type { ClothRoll } from '@/api/types/document'
import type { AdjustmentLine } from '@/api/types/stock-adjustment'
import { createTurns } from '@/common/async'
import { reportError } from '@/common/errors'
import { hasId, isOn, pick, sameValue } from '@/common/values'
import { emptyFields } from '@/documents/fields'
import { useProductTypes } from '@/documents/lines/identity/productTypes'
import { useLineIdentity, type IdentityChange } from '@/documents/lines/identity/useLineIdentity'
import { usePrice } from '@/documents/lines/price/usePrice'
import { lineAmount } from '@/documents/lines/pricing'
import { hasStockId } from '@/documents/lines/rolls/roll'
import { filledTotals } from '@/documents/lines/rolls/totals'
import { useTakenLength } from '@/documents/lines/rolls/takenRolls'
import { useRollSheet } from '@/documents/lines/rolls/useRollSheet'
import { useStockRolls } from '@/documents/lines/rolls/useStockRolls'
import { identityProblem, useLineEditor } from '@/documents/lines/useLineEditor'
import { useStockList } from '@/documents/lines/useLineWarehouse'
import { getJbcs } from '../cutCount'
import type { ReportKind } from '../kinds'
import { reportPlaces } from '../places'

const blankRoll = (): ClothRoll => ({
  ...emptyFields(['vat', 'stockCountId', 'count', 'initCount']),
  orderPieces: 1,
})

const blankLine = (): AdjustmentLine => ({
  ...emptyFields(['productId', 'productName', 'productNumber', 'colorId', 'colorName', 'skuId']),
  ...emptyFields(['unitId', 'unitName', 'unitPrice', 'picture', 'attachId', 'remark']),
  // Reports start with finished goods, whichever type the company prefers on its documents.
  productType: 1,
  productTypeName: '成品',
})

// prettier-ignore
const CARRIED_OVER = [
  'productId', 'productName', 'productNumber', 'productObj', 'productType', 'productTypeName',
  'unitId', 'unitName', 'clothType', 'unitPrice', 'warehouseId', 'warehouseName',
] as const

export function useReportLine({ leavesStock, texts }: ReportKind) {
  const types = useProductTypes()
  const editor = useLineEditor<AdjustmentLine>({
    blank: blankLine,
    load: types.load,
    // `sheet`, `line` and `loadStock` are constants declared further down, so this may run only
    // once the setup has passed them.
    ready() {
      // An opened line shows its stored rolls, possibly none; a new one starts with a single blank
      // row.
      sheet.load(editor.wasOpened ? (line.value.cloth ?? []) : [blankRoll()])
      loadStock().catch(reportError)
    },
    problem,
    finish,
    // Colour, SKU and discount are not carried over, so they have to be settled anew for the next
    // line.
    carryOver: (done) => pick(done, CARRIED_OVER),
    restarted: () => sheet.load([blankRoll()]),
  })
  const { line, write, configObj } = editor
  const mustFromStock = () => isOn(configObj.value.mustFromStock)
  // The quantity is a function because `totals` is declared below and changes with the rolls.
  const price = usePrice(editor, 'report', { quantity: (): number => totals.value.totalCount })

  const followCount = useTakenLength()
  const sheet = useRollSheet({
    blank: blankRoll,
    // Goods that were found are in no stock yet, so their line always keeps a row to type in.
    mustFromStock: () => leavesStock && mustFromStock(),
    alsoByHand: true,
    // An edit that leaves the count alone, or a roll typed by hand, has no taken length to follow.
    follow: ({ count }, roll) =>
      count !== undefined && hasStockId(roll) ? followCount(roll) : undefined,
    onQuantity: price.quantityChanged,
  })

  const places = computed(() => reportPlaces(configObj.value))
  const totals = computed(() => {
    const filled = filledTotals(sheet.tally.value, places.value.count)
    const { unitPrice, discount } = line.value
    return {
      ...filled,
      totalPrice: lineAmount({ ...filled, unitPrice, discount }, places.value.amount),
    }
  })

  const heldStockRolls = () => sheet.entries().filter(hasStockId)
  const stockRolls = useStockRolls(editor, sheet, {
    // Rolls of every warehouse are offered, whichever the report is for.
    request: () => ({ clothRow: heldStockRolls() }),
    adopt(roll) {
      // A roll picked again keeps the pieces of its row, say 3; one that is new to the sheet
      // starts with 1.
      const held = heldStockRolls().find((row) => sameValue(row.stockCountId, roll.stockCountId))
      return { ...roll, orderPieces: held?.orderPieces ?? 1 }
    },
  })

  const { warehouseId = '' } = editor.query
  // Without a loss, a header warehouse and a SKU, the request names no SKU ids.
  const loadStock = useStockList(line, ({ skuId }) => ({
    skuIds: leavesStock && hasId(warehouseId) ? [skuId].filter(hasId) : [],
    warehouseIds: [warehouseId],
  }))

  const cutCounts = createTurns()
  async function loadCutCount() {
    const asked = line.value
    // The turn is taken before the early return, so a line that loses its colour also outdates an
    // answer still on its way.
    const isLatest = cutCounts.take()
    asked.jbcs = ''
    if (!hasId(asked.productId) || !hasId(asked.colorId)) return
    const jbcs = await getJbcs(asked)
    if (isLatest()) asked.jbcs = jbcs
  }

  const identity = useLineIdentity(editor, {
    types,
    names: 'name',
    unit: 'kind',
    onGoods: forgetSku,
    // A typed product may be found after its colour has been entered.
    onProduct: () => void (leavesStock && loadCutCount().catch(reportError)),
    // Stock is looked up by SKU, so it is loaded again here. That runs on its own, while the
    // caller gets the result of the price step.
    onSku() {
      loadStock().catch(reportError)
      return price.skuFound()
    },
  })

  function forgetSku({ field, typed }: IdentityChange) {
    stockRolls.drop()
    // A product chosen from the list clears the discount; one typed by name leaves it.
    if (field === 'product' && !typed) write({ discount: '' })
    if (leavesStock) Promise.all([loadStock(), loadCutCount()]).catch(reportError)
  }

  function problem(edited: AdjustmentLine): string | undefined {
    const fault = identityProblem(edited)
    if (fault) return fault
    // The quantity comes from the sheet, since the edited line receives its totals only in
    // `finish`.
    if (totals.value.totalCount <= 0) return texts.noQuantity
    return leavesStock || edited.warehouseName ? undefined : '请选择仓库'
  }

  function finish(edited: AdjustmentLine): AdjustmentLine {
    const rolls = sheet.filledRolls()
    // Rolls that come in also carry their count as `enterCount`: a count of 10 is sent with
    // `enterCount` 10.
    const cloth = leavesStock ? rolls : rolls.map((roll) => ({ ...roll, enterCount: roll.count }))
    // The totals are spread after the line, so they replace those it was opened with.
    return { ...edited, ...totals.value, cloth, showBase: false }
  }

  return {
    editor,
    identity,
    sheet,
    totals,
    places,
    mustFromStock,
    gobufferstock: stockRolls.open,
  }
}
