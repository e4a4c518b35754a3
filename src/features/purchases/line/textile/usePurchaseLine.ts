/** The textile purchase line editor: the shared pieces, and the rules that tie them together. */
import { computed } from 'vue'
import type { Sku } from '@/api/types/product'
import type { PurchaseItem } from '@/api/types/purchase'
import { session } from '@/common/session'
import { isOn, pick, sameValue } from '@/common/values'
import { convertQuantity, newUnitOf, type RatioConversion } from '@/components/quantity'
import { useSwitches } from '@/components/settings'
import { holdSave } from '@/components/typeAhead/pendingWork'
import { emptyFields } from '@/documents'
import { blankBoughtLine, buyingRules } from '@/documents/buying/line'
import {
  industryFields,
  noIndustryFields,
  revived,
} from '@/documents/lines/identity/industryFields'
import { useProductTypes } from '@/documents/lines/identity/productTypes'
import { useLineIdentity, type IdentityChange } from '@/documents/lines/identity/useLineIdentity'
import { tickedParams } from '@/documents/lines/params'
import { awaitsRolls } from '@/documents/lines/preOrderLine'
import { usePrice } from '@/documents/lines/price/usePrice'
import { lineAmount } from '@/documents/lines/pricing'
import { enterWhatCounts } from '@/documents/lines/rolls/roll'
import { plainTotals } from '@/documents/lines/rolls/totals'
import { useRollSheet } from '@/documents/lines/rolls/useRollSheet'
import { identityProblem, useLineEditor } from '@/documents/lines/useLineEditor'
import { useAvailableStock } from '@/documents/lines/useLineWarehouse'
import { useOpener } from '@/platform/navigation'
import { rollOrder } from './contract'
import { blankRoll, foldBoughtRolls } from './rolls'

// prettier-ignore
const SWITCHES = [
  'cgd_orderItems_splx', 'cgd_orderItems_bzgg', 'cgd_orderItems_gys',
  'cgd_orderItems_supplier_color_no', 'cgd_orderItems_rksl', 'cgd_orderItems_AI', 'cgd_orderItems_kj',
  'cgd_orderItems_dwzh', 'cgd_orderItems_gh', 'cgd_orderItems_ph', 'cgd_orderItems_xdsl',
  'cgd_orderItems_xdps', 'cgd_orderItems_pl', 'cgd_orderItems_ljrk', 'cgd_orderItems_stock',
  'switchProParams', 'switchPurchaseParams',
] as const

// prettier-ignore
const KEPT = [
  'productId', 'productName', 'productNumber', 'unitId', 'unitName', 'productType',
  'productTypeName', 'unitPrice', 'customParamsObj', 'productCustomParamsObj',
] as const

const blankLine = (): PurchaseItem => ({
  ...blankBoughtLine(),
  ...emptyFields(['colorNo', 'supplierColorNumber', 'packSize', 'vat', 'batch']),
  ...emptyFields(['totalPieces', 'placeCount', 'placePieces']),
  stockList: [],
})

/**
 * Without an opener that offers `rollOrder`, the line is treated as one with rolls and as not
 * going into stock at once.
 */
export function usePurchaseLine() {
  const order = useOpener(rollOrder)
  // Read once, when the editor is set up. `isInStock` is asked for at each read of `switches.on`
  // instead, because it can be changed from here.
  const isNoCloth = order?.isNoCloth() ?? false
  const hasPackSizes = sameValue(session.companyObj.industry, 2)
  const stored = useSwitches(
    SWITCHES.filter((key) => key !== 'cgd_orderItems_bzgg' || hasPackSizes),
  )
  // Everything of `stored` is taken over by the spread. `on` and `set` come after it, so that they
  // replace the stored ones for the single key that belongs to the order.
  const switches: typeof stored = {
    ...stored,
    /** "立即入库" is the open order's own, whatever was last chosen for another. */
    get on() {
      // The order's answer has to follow the spread, or a stored value under the same key would
      // win.
      return { ...stored.on, cgd_orderItems_ljrk: order?.isInStock() ?? false }
    },
    // The order's key does not reach `stored.set`, and without an opener the choice is dropped.
    set(key, on) {
      if (key === 'cgd_orderItems_ljrk') order?.setInStock(on)
      else stored.set(key, on)
    },
  }
  const types = useProductTypes()
  // The decimals and the split of name and number are those of the sales configuration.
  const editor = useLineEditor<PurchaseItem>({
    blank: blankLine,
    load: types.load,
    ready,
    problem,
    finish,
    carryOver: (edited) => pick(edited, KEPT),
    // `sheet` is declared below, so this may run only after the setup has got there.
    restarted: (): void => sheet.load(),
  })
  const { line, write, owner, places, query, readonly } = editor

  const sheet = useRollSheet({
    groupBy: ['vat', 'arrivalTime'],
    blank: blankRoll,
    // A function, since the switch can change while the line is open. `switched` then has the rows
    // folded anew.
    batchInput: () => switches.on.cgd_orderItems_pl,
    fold: foldBoughtRolls,
    follow: enterWhatCounts,
  })

  const totals = computed(() => {
    const { totalCount, totalPieces, unitPrice } = line.value
    // Only the price of a locked line can change: its quantity is in stock, with or without rolls.
    if (isNoCloth || readonly || awaitsRolls(editor, sheet.tally.value)) {
      // Here the line's own quantity is charged: 12 at a price of 2.5 makes 30.
      const totalPrice = lineAmount({ totalCount, unitPrice }, places.value.amount)
      return { totalCount, totalPieces, totalPrice }
    }
    // With rolls the quantity comes from the tally of the sheet, and the count held by the line is
    // ignored.
    return plainTotals(sheet.tally.value, { unitPrice }, places.value)
  })

  const loadStock = useAvailableStock(line, () => query.warehouseId)
  const price = usePrice(editor, 'purchase')
  const buying = buyingRules(line)
  // The handlers after `...buying` replace its own. `forgetSku` and `onProduct` therefore call the
  // replaced handler themselves; without these calls the shared buying rules would no longer run
  // on a change of goods.
  const identity = useLineIdentity(editor, {
    ...buying,
    types,
    onGoods: forgetSku,
    onProduct(product) {
      buying.onProduct(product)
      write(industryFields(product.customVars))
    },
    onSku: takeSku,
  })

  // The line's type is settled before its rolls are loaded. Stock is requested only for an opened
  // line that can be edited and came without a stock list. The request is handed to `holdSave` and
  // not awaited, so the editor does not wait for it.
  function ready() {
    write(editor.wasOpened ? revived(line.value) : types.defaultType())
    sheet.load(line.value.cloth ?? [])
    if (editor.wasOpened && !readonly && !line.value.stockList?.length) holdSave(loadStock())
  }

  // A locked line passes unchecked. Otherwise the goods are looked at first, and the quantity only
  // when nothing is wrong with them. The count is that of `totals`, because with rolls the line's
  // own does not decide.
  function problem(edited: PurchaseItem): string | undefined {
    if (readonly) return undefined
    return identityProblem(edited) ?? (isOn(totals.value.totalCount) ? undefined : '请输入销售数量')
  }

  // A locked line gives its rolls back as they came, while otherwise those of the sheet replace
  // them. The totals are spread after the line, so that the computed figures win over those it was
  // opened with.
  function finish(edited: PurchaseItem): PurchaseItem {
    const cloth = readonly ? edited.cloth : sheet.filledRolls()
    return { ...edited, ...totals.value, ...tickedParams(edited), cloth, showBase: false }
  }

  // Clears what belonged to the former goods. The supplier's colour number goes with any change,
  // the industry fields only with a change of product.
  async function forgetSku(change: IdentityChange) {
    buying.onGoods(change)
    // The supplier would deliver the former colour by its number.
    write({ supplierColorNumber: '', ...(change.field === 'product' && noIndustryFields()) })
    // A product that is merely typed keeps the pack size.
    if (change.field === 'product' && !change.typed) write({ packSize: '' })
    await loadStock()
  }

  // A SKU without a supplier's number empties the field, so no former number is left. Price and
  // stock are requested side by side; the result waits for both and fails if either does.
  function takeSku(sku: Sku) {
    if (switches.on.cgd_orderItems_supplier_color_no) {
      write({ supplierColorNumber: sku.supplierColorNumber ?? '' })
    }
    return Promise.all([price.skuFound(), loadStock()])
  }

  // Takes over the new unit in any case, but converts the quantity only where `awaitsRolls` holds.
  // The rolls of the sheet are not touched here.
  function takeUnit(conversion: RatioConversion) {
    write(newUnitOf(conversion))
    if (!awaitsRolls(editor, sheet.tally.value)) return
    write({ totalCount: convertQuantity(line.value.totalCount, conversion) })
  }

  // Only batch input needs more than its new value: the owner is told, if it offers
  // `setBatchInput`, and the rows already in the sheet are refolded.
  function switched(key: (typeof SWITCHES)[number], on: boolean) {
    if (key !== 'cgd_orderItems_pl') return
    owner.setBatchInput?.(on)
    sheet.refold(on)
  }

  return {
    editor,
    identity,
    price,
    isNoCloth,
    /** False also on the locked line of an order in "临时修改". */
    isCanNotEditPrice: readonly && query.isCanNotEditPrice !== 'false',
    switches,
    switched,
    sheet,
    takeUnit,
    totals,
  }
}
