/** The editor of a picking note's line. Its price is looked up and sent, but never shown. */
import { computed, ref, watch } from 'vue'
import type { PickingLine } from '@/api/saleDistribution'
import type { ClothRoll } from '@/api/types/document'
import type { Warehouse } from '@/api/types/warehouse'
import { hasId, isOn } from '@/common/values'
import { useSwitches } from '@/components/settings'
import { emptyFields, warehousePath } from '@/documents'
import { bookedGoods, lineProblem } from '@/documents/lines/booking/rules'
import { useProductTypes } from '@/documents/lines/identity/productTypes'
import { useLineIdentity } from '@/documents/lines/identity/useLineIdentity'
import { usePrice } from '@/documents/lines/price/usePrice'
import { BULK, isCut } from '@/documents/lines/pricing'
import { hasStockId, holdsStock } from '@/documents/lines/rolls/roll'
import { useTakenLength } from '@/documents/lines/rolls/takenRolls'
import { filledTotals } from '@/documents/lines/rolls/totals'
import { useRollSheet } from '@/documents/lines/rolls/useRollSheet'
import { useStockRolls } from '@/documents/lines/rolls/useStockRolls'
import { useLineEditor } from '@/documents/lines/useLineEditor'
import { mayClear } from '@/platform/dialogs'
import { requireOpener } from '@/platform/navigation'
import { noteOwner } from '../contract'
import { blankRoll } from '../pickingNote'

const blankLine = (): PickingLine => ({
  ...emptyFields(['unitPrice', 'totalCount', 'totalPieces', 'placeCount', 'placePieces']),
  ...emptyFields(['packSize', 'remark']),
  productType: 1,
  productTypeName: '成品',
  cloth: [],
})

export function useNoteLine() {
  const types = useProductTypes()
  const switches = useSwitches([
    'phd_sdIndex_pl',
    'phd_sdIndex_gh',
    'phd_sdIndex_dkc',
    'phd_sdIndex_bzgg',
  ])
  // The callbacks use sheet, totals and line, which are declared further down, so they may run
  // only once that setup is done.
  const editor = useLineEditor<PickingLine>({
    blank: blankLine,
    load: types.tryLoad,
    ready() {
      if (!editor.wasOpened) write(types.defaultType())
      sheet.load(line.value.cloth ?? [])
    },
    problem: (edited): string | undefined => lineProblem(edited, totals.value.totalCount),
    finish,
  })
  const { line, write } = editor
  // Read once, before any editing: finish needs to know whether the line named a dye lot at the
  // start, even if the user has emptied it since.
  const namedVat = Boolean(line.value.vat)

  const followCount = useTakenLength()
  const sheet = useRollSheet({
    blank: blankRoll,
    batchInput: () => switches.on.phd_sdIndex_pl,
    mustFromStock: () => isOn(editor.configObj.value.mustFromStock),
    // Only a new count on a roll that holds stock changes the length taken; other edits leave it
    // alone.
    follow: ({ count }, roll) =>
      count !== undefined && holdsStock(roll) ? followCount(roll) : undefined,
    onQuantity: (): void => price.quantityChanged(),
  })
  // Cut cloth is counted in no pieces. The second spread must come last to replace the tally's
  // pieces; for other cloth it spreads false, which adds nothing.
  const totals = computed(() => ({
    ...filledTotals(sheet.tally.value, editor.places.value.count),
    ...(isCut(line.value.clothType) && { totalPieces: 0 }),
  }))

  const { warehouseTree } = requireOpener(noteOwner)
  /** What was chosen in the tree. Rolls from stock do not move the line to their warehouse. */
  const warehouse = ref({
    warehouseId: line.value.warehouseId,
    warehouseName: line.value.warehouseName,
  })
  // After rolls were chosen the warehouse from the tree is written again, and the price is checked
  // because the new length may reach another bulk tier.
  const stockRolls = useStockRolls(editor, sheet, {
    onChosen() {
      write(warehouse.value)
      price.quantityChanged()
    },
  })

  // The path runs from the top warehouse down to the chosen one. Ids 1 and 4 give warehouseId 4
  // and warehouseIds [1, 4], with the names joined by a slash. An empty path changes nothing.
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

  // Runs at once and again whenever the tree is replaced, as it may arrive after the editor opens.
  // A line without a warehouse gets the first top-level one; an empty tree leaves the line as it
  // is.
  watch(
    warehouseTree,
    (tree) => {
      const { warehouseId } = line.value
      placeIn(hasId(warehouseId) ? warehousePath(tree, warehouseId) : tree.slice(0, 1))
    },
    { immediate: true },
  )

  // Changing the warehouse starts the sheet over, so the user is asked first if any roll is filled
  // in. On refusal both the rolls and the warehouse stay.
  async function changeWarehouse({ id }: Warehouse) {
    if (sheet.filledRolls().length > 0 && !(await mayClear('布匹明细'))) return
    placeIn(warehousePath(warehouseTree.value, id))
    sheet.load()
  }

  const price = usePrice(editor, 'sale', { quantity: (): number => totals.value.totalCount })
  const identity = useLineIdentity(editor, {
    ...bookedGoods,
    types,
    names: 'name',
    // Rolls taken from stock belong to the former goods and are dropped. The price is emptied only
    // when the product itself changed.
    onGoods({ field }) {
      stockRolls.drop()
      if (field === 'product') write({ unitPrice: '' })
    },
    onSku: price.skuFound,
  })

  // With grouping on, the line's dye lot is sent empty and the rolls keep their own. In batch
  // input without grouping, a line's lot goes onto every roll. If a lot named at the start was
  // emptied, typed rolls lose theirs too, but stock rolls do not.
  function finish(edited: PickingLine): PickingLine {
    const { phd_sdIndex_gh: grouped, phd_sdIndex_pl: batchInput } = switches.on
    const vat = grouped ? '' : (edited.vat ?? '')
    const rolls = sheet.filledRolls()
    // A line that names no dye lot leaves the rolls theirs. Those from stock keep it even when it is emptied.
    const takeVat = (roll: ClothRoll) =>
      vat || (namedVat && !hasStockId(roll)) ? { ...roll, vat } : roll
    // The computed totals follow the edited fields so that they replace any older totals on the
    // line.
    return {
      ...edited,
      ...totals.value,
      clothType: BULK,
      vat,
      warehouseId: edited.warehouseId ?? '',
      cloth: batchInput && !grouped ? rolls.map(takeVat) : rolls,
    }
  }

  return {
    editor,
    identity,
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
