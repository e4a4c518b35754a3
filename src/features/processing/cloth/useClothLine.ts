/*
 * Holds the state behind the editor of one cloth line: the line, its sheet of rolls, the choice of
 * rolls from stock and the two entry modes. The modes start as copies of the order's refs and
 * return to the order only when the line is finished. While rolls are shown, the line's totals
 * follow the sheet's tally; otherwise they stay as typed. The sheet and the editor refer to each
 * other through callbacks that read `editor` and `line`, so none of these may run before the
 * editor has been created.
 */
import { computed, ref } from 'vue'
import type { Unit } from '@/api/types/catalogue'
import type { ClothRoll } from '@/api/types/document'
import type { ProcessingSkuItem } from '@/api/types/processing'
import { ProductTypeCode } from '@/common/contracts/catalogue'
import { round, toNumber } from '@/common/decimal'
import { isOn, pick } from '@/common/values'
import { emptyFields } from '@/documents'
import { useLineIdentity } from '@/documents/lines/identity/useLineIdentity'
import { hasStockId, holdsStock } from '@/documents/lines/rolls/roll'
import { withRolls } from '@/documents/lines/rolls/rollsByDyeLot'
import { useRollSheet } from '@/documents/lines/rolls/useRollSheet'
import { useStockRolls } from '@/documents/lines/rolls/useStockRolls'
import { useLineEditor } from '@/documents/lines/useLineEditor'
import { mayClear } from '@/platform/dialogs'
import { requireOpener, usePage } from '@/platform/navigation'
import { storage } from '@/platform/storage'
import { productChoice } from '../shared/product'
import type { ClothKind } from './clothKinds'
import { BATCH_INPUT, entryModes, SHOW_CLOTHS } from './contract'
import { mergeByLength, mergeRolls, totalsOfTally, typedRows } from './rolls'

const NO_TOTALS = { totalCount: '', totalPieces: '' }

/**
 * A layer carries its face flag twice, as the boolean `isFace` and as `isMain` with 1 or 0, and
 * has a formula list. A general line has `leaveHandlerType` instead.
 */
function newLine(layered: boolean, isFace: boolean): ProcessingSkuItem {
  return {
    ...productChoice(),
    ...emptyFields([
      'colorId',
      'colorName',
      'colorNo',
      'skuId',
      'unitId',
      'unitName',
      'vat',
      'unitPrice',
    ]),
    ...NO_TOTALS,
    productObj: {},
    sku: {},
    rollUpCloth: [],
    ...(layered ? { isFace, isMain: Number(isFace), formulaList: [] } : { leaveHandlerType: 0 }),
  }
}

export function useClothLine({ layered }: ClothKind) {
  const order = requireOpener(entryModes)
  // Query values are texts, so a missing `isFace` or one other than 'true' counts as false.
  const isFace = usePage().query.isFace === 'true'
  const isBatchInput = ref(order.isBatchInput.value)
  const showCloths = ref(order.showCloths.value)

  const sheet = useRollSheet({
    blank: () => emptyFields(['vat', 'batch', 'stockCountId', 'count', 'initCount', 'orderPieces']),
    batchInput: () => isBatchInput.value,
    mustFromStock: (): boolean => isOn(editor.configObj.value.mustFromStock),
    alsoByHand: true,
    // A general line's rows are merged only as it opens and by the batch switch.
    fold: layered ? mergeRolls : (rolls) => rolls,
    onQuantity: recount,
  })

  // An empty list becomes one blank row, so that there is still a row to type into.
  const showRolls = (rolls: ClothRoll[], merging?: boolean) =>
    sheet.load(rolls.length > 0 ? rolls : [sheet.blank()], merging)

  // With the rolls hidden the totals are typed by hand, and a tally of the sheet would overwrite
  // them.
  function recount() {
    if (showCloths.value) Object.assign(line.value, totalsOfTally(sheet.tally.value))
  }

  // The totals are blanked after the load, so they end as empty texts whatever the load does to
  // them.
  function startRollsAfresh() {
    showRolls([])
    Object.assign(line.value, NO_TOTALS)
  }

  /** The order takes the editor's modes with the line. Its other lines cannot keep the former one. */
  function handModesBack() {
    order.isBatchInput.value = isBatchInput.value
    // With the mode unchanged the other lines keep their rolls and totals.
    if (order.showCloths.value === showCloths.value) return
    order.showCloths.value = showCloths.value
    // Spreading `false` adds nothing. When rolls become hidden, another line with rolls of 120 in
    // all loses the rolls but keeps its 120; when they become shown, its totals drop to 0, as it
    // has no rolls yet.
    const totals = showCloths.value && { totalCount: 0, totalPieces: 0 }
    for (const other of editor.owner.items.value)
      Object.assign(other, { cloth: [], vatList: [], ...totals })
  }

  const editor = useLineEditor<ProcessingSkuItem>({
    blank: () => newLine(layered, isFace),
    ready() {
      const rolls = (showCloths.value && line.value.cloth) || []
      showRolls(isBatchInput.value ? mergeRolls(rolls) : rolls, false)
    },
    // The modes go back before the line is built. With rolls hidden the line gets an empty list,
    // so rolls from an earlier mode do not linger on it.
    finish(edited): ProcessingSkuItem {
      handModesBack()
      const cloth = showCloths.value ? sheet.filledRolls() : []
      return { ...withRolls(edited, cloth), showBase: false }
    },
    // An order has one face layer.
    carryOver: isFace
      ? undefined
      : (last) =>
          pick(last, [
            'productId',
            'productName',
            'productNumber',
            'productObj',
            'unitId',
            'unitName',
            'unitPrice',
          ]),
    restarted: startRollsAfresh,
    // A line counts as empty by its quantity alone; pieces without a quantity do not fill it.
    isEmpty: ({ totalCount }) => toNumber(totalCount) === 0,
  })
  const { line } = editor

  const identity = useLineIdentity(editor, {
    productType: ProductTypeCode.greige,
    names: 'oneField',
    keepsEmptied: true,
    unit: 'kind',
    // Rolls from stock belong to the former goods, so they are taken out when the goods change,
    // while rolls typed by hand are kept. The recount then brings the totals down to what is left.
    onGoods({ typed }) {
      line.value.stockList = []
      const rolls = sheet.entries()
      // A typed colour settles late: a needless reload would take the cell from under the finger.
      if (typed || !rolls.some(holdsStock)) return
      showRolls(typedRows(rolls))
      recount()
    },
  })

  const stock = useStockRolls(editor, sheet, {
    request: () => (layered ? { isNoSwitchUnit: true } : {}),
    onChosen([first]) {
      if (first) {
        const { warehouseId = '', warehouseName = '', unitName = '' } = first
        Object.assign(line.value, { warehouseId, warehouseName })
        // Unconverted rolls come in their stock unit, which they know by name alone.
        if (layered) Object.assign(line.value, { unitId: '', unitName })
      }
      // A choice can leave the sheet without rows, and the blank row has to be put back.
      if (sheet.rows.value.length === 0) showRolls([])
      recount()
    },
  })

  /** The rolls of a layer are all of one unit, so another one from the list starts them afresh. */
  async function selectUnit(unit: Pick<Unit, 'id' | 'name'>) {
    // The former unit name is read before `identity.selectUnit` changes the line. A line without a
    // unit name takes the first one without losing its rolls.
    const { unitName } = line.value
    const startsAfresh = layered && unitName && unit.name !== unitName
    // Only typed rolls call for the question; a sheet with nothing but stock rolls is cleared
    // without asking.
    const isTyped = sheet.filledRolls().some((roll) => !hasStockId(roll))
    if (startsAfresh && isTyped && !(await mayClear('布匹明细'))) return
    identity.selectUnit(unit)
    if (startsAfresh) startRollsAfresh()
  }

  function setswitchisBatchInput(on: boolean) {
    // The rolls are read before the switch is flipped, because the sheet looks at `isBatchInput`
    // live through its `batchInput` callback.
    const rolls = sheet.filledRolls()
    isBatchInput.value = on
    storage.set(BATCH_INPUT, on)
    showRolls(on ? mergeByLength(rolls) : rolls, false)
  }

  /** The order's lines are entered alike, so the switch clears the others too once this one is handed back. */
  function clearsEntries(on: boolean) {
    // Other lines matter only if the mode will differ from the order's. Switching on and back off
    // before finishing leaves them untouched, so they are then not asked about.
    const others = on === order.showCloths.value ? [] : editor.otherLines()
    if (!on) return sheet.filledRolls().length > 0 || others.some(({ cloth }) => cloth?.length)
    return [line.value, ...others].some(
      ({ totalCount, totalPieces }) => toNumber(totalCount) > 0 || toNumber(totalPieces) > 0,
    )
  }

  async function setswitchshowCloths(on: boolean) {
    if (clearsEntries(on) && !(await mayClear(on ? '数量和匹数' : '布匹明细'))) return
    // The mode changes before the sheet is cleared, since `recount` depends on it. On the way to
    // hidden rolls the totals therefore stay and serve as the typed quantity; on the way to shown
    // ones they are blanked.
    showCloths.value = on
    storage.set(SHOW_CLOTHS, on)
    if (on) startRollsAfresh()
    else showRolls([])
  }

  // Rounding is for display only; the line keeps its exact quantity.
  const shownTotals = computed(() => ({
    count: round(line.value.totalCount, toNumber(editor.configObj.value.totalCountAccuracy)),
    pieces: line.value.totalPieces || 0,
  }))

  return {
    editor,
    identity,
    sheet,
    stock,
    shownTotals,
    isBatchInput,
    showCloths,
    selectUnit,
    setswitchisBatchInput,
    setswitchshowCloths,
  }
}
