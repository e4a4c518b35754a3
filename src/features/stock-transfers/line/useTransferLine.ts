/*
 * Drives the editor page of one transfer line: its product, its rolls and, in the simple flow, its
 * warehouses. When the editor is ready, the line's rolls are loaded into the sheet and the stock
 * is looked up for the SKU and source warehouse. A change of goods or source goes through
 * `forgetStock`, which drops the stock rolls and looks up the stock again. On finishing, the
 * sheet's filled rolls and their totals are written back into the line.
 */
import { computed, shallowRef } from 'vue'
import type { TransferLine, TransferRoute } from '@/api/transfer'
import type { Warehouse } from '@/api/types/warehouse'
import { reportError } from '@/common/errors'
import { loadTopWarehouses } from '@/common/queries'
import { hasId, isOn, sameValue } from '@/common/values'
import { DocumentStatus, loadWarehouseTree } from '@/documents'
import { useProductTypes } from '@/documents/lines/identity/productTypes'
import { useLineIdentity } from '@/documents/lines/identity/useLineIdentity'
import { usePrice } from '@/documents/lines/price/usePrice'
import { withRolls } from '@/documents/lines/rolls/rollsByDyeLot'
import { useTakenLength } from '@/documents/lines/rolls/takenRolls'
import { filledTotals } from '@/documents/lines/rolls/totals'
import { useRollSheet } from '@/documents/lines/rolls/useRollSheet'
import { useStockRolls } from '@/documents/lines/rolls/useStockRolls'
import { useLineEditor } from '@/documents/lines/useLineEditor'
import { useStockList } from '@/documents/lines/useLineWarehouse'
import { isAt, isSimpleFlow } from '../progress'
import { blankLine, blankRoll, lineProblem } from './rules'

export function useTransferLine() {
  const types = useProductTypes()
  const editor = useLineEditor<TransferLine>({
    blank: blankLine,
    moduleType: 1,
    load: types.load,
    ready,
    // This and the other callbacks use constants declared further down, so they must not be called
    // before the setup has run through.
    problem: (edited): string | undefined => lineProblem(edited, isSimple.value),
    finish,
  })
  const { line, write, query, configObj } = editor

  const isSimple = computed(() => isSimpleFlow(configObj.value))
  const isConfirmed = sameValue(query.status, DocumentStatus.confirmed)
  /** A confirmed transfer still takes its rolls and remarks while it awaits picking. */
  const isPicked = editor.readonly && !isAt({ orderStatus: query.orderStatus }, 'toPick')
  // Rolls can be typed by hand only under automatic deduction and before picking.
  const typesRolls = editor.flag('isAutoCutStock') && !isPicked
  // In the simple flow each line has its own route; otherwise the document's header holds it. Read
  // anew on each call, since either can change.
  const source = () => (isSimple.value ? line.value : editor.owner.header?.()) as TransferRoute

  const followCount = useTakenLength()
  const sheet = useRollSheet({
    groupBy: ['vat', 'warehouseName'],
    blank: blankRoll,
    // Where typing is off, stock is the only way to get rolls, whatever the configuration says.
    mustFromStock: () => !typesRolls || isOn(configObj.value.mustFromStock),
    alsoByHand: typesRolls,
    // A roll's entered length follows its count, so both change together.
    follow: (_typed, roll) => ({ enterCount: roll.count, ...followCount(roll) }),
  })
  const totals = computed(() => filledTotals(sheet.tally.value, editor.places.value.count))

  /** After the rolls were replaced. */
  function keepRowToType() {
    // An empty sheet would leave no row to type in.
    if (typesRolls && sheet.rows.value.length === 0) sheet.load([blankRoll()])
  }

  const stockRolls = useStockRolls(editor, sheet, {
    // The source warehouse is fixed, so the picker lets go of taken rolls that belong to a former
    // one.
    request: () => ({
      switchWarehouse: false,
      soleWarehouseId: source().fromWarehouseId,
      soleWarehouseName: source().fromWarehouseName,
    }),
    onChosen: keepRowToType,
  })

  const loadStock = useStockList(line, ({ skuId }) => {
    const { fromWarehouseId } = source()
    // With either one unknown, no SKU is asked for, so rolls of other warehouses cannot slip in.
    if (!hasId(skuId) || !hasId(fromWarehouseId)) return { skuIds: [] }
    return { skuIds: [skuId], warehouseIds: [fromWarehouseId] }
  })

  /** The SKU or the source is another one. */
  function forgetStock() {
    // Dropping comes first, as it may empty the sheet, and only then is it known whether a blank
    // row is needed.
    stockRolls.drop()
    keepRowToType()
    loadStock().catch(reportError)
  }

  const price = usePrice(editor, 'purchase')
  const identity = useLineIdentity(editor, {
    types,
    keepsEmptied: true,
    onGoods({ field }) {
      // The price belongs to the product: another colour, say, keeps it.
      if (field === 'product') write({ unitPrice: '' })
      forgetStock()
    },
    onSku: () => Promise.all([price.skuFound(), loadStock()]),
  })

  const sources = shallowRef<Warehouse[]>([])
  const tree = shallowRef<Warehouse[]>([])

  async function loadWarehouses() {
    // Not awaited, so a failing tree is reported by itself and does not hold up the default
    // source.
    loadWarehouseTree().then((rows) => (tree.value = rows), reportError)
    sources.value = await loadTopWarehouses()
    const [first] = sources.value
    // Only a new line gets the first warehouse as its source; an opened one keeps what it was
    // saved with.
    if (editor.wasOpened || !first) return
    write({ fromWarehouseId: first.id, fromWarehouseName: first.name })
    // After the write, because the stock is looked up by the source now on the line.
    forgetStock()
  }

  function ready() {
    write(editor.wasOpened ? types.captionOf(line.value) : types.defaultType())
    // The rolls must be in the sheet before the check for an empty one, or a blank row would be
    // added and then replaced.
    sheet.load(line.value.cloth ?? [])
    keepRowToType()
    loadStock().catch(reportError)
    if (isSimple.value) loadWarehouses().catch(reportError)
  }

  /** The line is saved whole, so what was only looked up must not stay on it. */
  function finish({
    productObj: _product,
    stockList: _stock,
    ...edited
  }: TransferLine): TransferLine {
    // The order of the spreads decides: the totals replace those on the edited line, and in the
    // simple flow the plan is what the rolls make, so a total of 50 gives a `transferCount` of 50.
    return {
      ...withRolls(edited, sheet.filledRolls()),
      ...totals.value,
      ...(isSimple.value && { transferCount: totals.value.totalCount }),
      productType$: edited.productTypeName,
      showBase: false,
    }
  }

  return {
    editor,
    identity,
    sheet,
    totals,
    sources,
    tree,
    isSimple,
    isConfirmed,
    isPicked,
    typesRolls,
    forgetStock,
    takeFromStock: stockRolls.open,
  }
}
