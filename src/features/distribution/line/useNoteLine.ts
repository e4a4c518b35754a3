/** The editor of a picking note's line. Its price is looked up and sent, but never shown. */
import { computed, ref, watch } from 'vue'
import { $api } from '@/api'
import type { PickingLine } from '@/api/saleDistribution'
import type { Sku } from '@/api/types/product'
import type { Warehouse } from '@/api/types/warehouse'
import { round, toNumber } from '@/common/decimal'
import { hasId, isOn, sameValue } from '@/common/values'
import { useSwitches } from '@/components/settings'
import { warehousePath } from '@/documents'
import { bookingUnitOf } from '@/documents/lines/booking/rules'
import { useProductTypes } from '@/documents/lines/identity/productTypes'
import { useLineIdentity, type IdentityChange } from '@/documents/lines/identity/useLineIdentity'
import { BULK, isCut, tierPrice } from '@/documents/lines/pricing'
import { useRollSheet } from '@/documents/lines/rolls/useRollSheet'
import { useStockRolls } from '@/documents/lines/rolls/useStockRolls'
import { useHistoryPrice } from '@/documents/lines/useHistoryPrice'
import { useLineEditor } from '@/documents/lines/useLineEditor'
import { requireOpener } from '@/platform/navigation'
import { noteOwner } from '../contract'
import { blankRoll } from '../pickingNote'
import { blankLine, lineFault, reachedTier } from './rules'

export function useNoteLine() {
  const types = useProductTypes()
  const switches = useSwitches([
    'phd_sdIndex_pl',
    'phd_sdIndex_gh',
    'phd_sdIndex_dkc',
    'phd_sdIndex_bzgg',
  ])
  const editor = useLineEditor<PickingLine>({
    blank: blankLine,
    load: types.load,
    ready() {
      if (!editor.wasOpened) write(types.defaultType())
      sheet.load(line.value.cloth ?? [])
    },
    problem: (edited): string | undefined => lineFault(edited, totals.value.totalCount),
    finish,
  })
  const { line, write, customerId } = editor

  const sheet = useRollSheet({
    blank: blankRoll,
    batchInput: () => switches.on.phd_sdIndex_pl,
    mustFromStock: () => isOn(editor.configObj.value.mustFromStock),
    onQuantity: followTiers,
  })
  const totals = computed(() => ({
    totalCount: round(sheet.tally.value.sum, editor.places.value.count),
    totalPieces: isCut(line.value.clothType) ? 0 : toNumber(sheet.tally.value.pieces),
  }))

  const { warehouseTree } = requireOpener(noteOwner)
  /** What was chosen in the tree. Rolls from stock do not move the line to their warehouse. */
  const warehouse = ref({
    warehouseId: line.value.warehouseId,
    warehouseName: line.value.warehouseName,
  })
  const stockRolls = useStockRolls(line, sheet, { onChosen: () => write(warehouse.value) })

  function placeIn(path: Warehouse[]) {
    const deepest = path.at(-1)
    if (!deepest) return
    warehouse.value = { warehouseId: deepest.id, warehouseName: deepest.name }
    write({
      ...warehouse.value,
      warehouseIds: path.map(({ id }) => id),
      warehouseFullName: path.map(({ name }) => name).join('/'),
    })
  }

  watch(
    warehouseTree,
    (tree) => {
      const { warehouseId } = line.value
      placeIn(hasId(warehouseId) ? warehousePath(tree, warehouseId) : tree.slice(0, 1))
    },
    { immediate: true },
  )

  function changeWarehouse({ id }: Warehouse) {
    placeIn(warehousePath(warehouseTree.value, id))
    sheet.load()
  }

  const history = useHistoryPrice(line, customerId, $api.saleOrder.skuHistoryPrice.post)
  const identity = useLineIdentity(editor, {
    types,
    unitOf: bookingUnitOf,
    onlyType: true,
    keepsEmptied: true,
    picksAxes: ({ productNumber }) => productNumber,
    axisQuery: () => (customerId ? { customerId } : {}),
    onChange: forgetSku,
    onSku: updateUnitPrice,
  })

  function forgetSku({ field }: IdentityChange) {
    history.forget()
    stockRolls.drop()
    if (field === 'product') write({ unitPrice: '' })
  }

  function updateUnitPrice(sku: Sku) {
    const tier = reachedTier(sku, line.value.totalCount)
    if (tier) write({ unitPrice: tier.unitPrice })
    return history.applyLast({ anyClothType: true })
  }

  function followTiers() {
    const { clothType, sku } = line.value
    if (!sameValue(clothType, BULK) || !sku?.bulkPrices?.length) return
    history.cancel()
    write({ unitPrice: tierPrice(sku.bulkPrices, totals.value.totalCount) })
  }

  function finish(edited: PickingLine): PickingLine {
    const { phd_sdIndex_gh: grouped, phd_sdIndex_pl: batchInput } = switches.on
    const vat = grouped ? '' : (edited.vat ?? '')
    const rolls = sheet.filledRolls()
    return {
      ...edited,
      ...totals.value,
      clothType: BULK,
      vat,
      warehouseId: edited.warehouseId ?? '',
      cloth: batchInput && !grouped ? rolls.map((roll) => ({ ...roll, vat })) : rolls,
    }
  }

  return {
    editor,
    // A picker that is left without a colour changes nothing, but an emptied field has none.
    identity: {
      ...identity,
      typeColor: (name) => (name ? identity.typeColor(name) : void identity.setColor()),
    } satisfies typeof identity,
    switches,
    /** Rows that stayed folded would count their pieces and be saved as one roll. */
    switched: (key: string, on: boolean) => key === 'phd_sdIndex_pl' && !on && sheet.refold(false),
    sheet,
    totals,
    warehouseTree,
    changeWarehouse,
    gobufferstock: stockRolls.open,
  }
}
