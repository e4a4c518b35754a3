/*
 * Sets up the editor of a bh line for either direction: goods, quantity, barcode intake,
 * switchable fields and totals all work on the one `line` of the line editor. Opening a line loads
 * its quantity and then lets the intake prefill. Confirming it runs `finish`, which writes the
 * entered quantity and the totals over the edited line. The direction decides on price, batches,
 * labels and whether goods carry over to a next line.
 */
import { computed } from 'vue'
import { showsColor, showsSpec } from '@/common/companyConfig'
import { round, toNumber } from '@/common/decimal'
import { rightsOf } from '@/common/rights'
import { hasId, isOn, pick } from '@/common/values'
import { useSwitches } from '@/components/settings'
import { useGoods } from '@/documents/lines/merchandise/useGoods'
import { useIntake } from '@/documents/lines/merchandise/useIntake'
import { useQuantity } from '@/documents/lines/merchandise/useQuantity'
import { lineAmount } from '@/documents/lines/pricing'
import { useLineEditor } from '@/documents/lines/useLineEditor'
import type { DirectionName } from '../directions'
import { BH_ENTRY_RIGHTS, blankGoodsLine, type GoodsStockLine as Line } from '../editions/bh'
import { SWITCH_KEYS, withoutLookups } from './looseLine'

// prettier-ignore
const KEPT = [
  'productId', 'productName', 'productNumber', 'productObj', 'unitId', 'unitName',
] as const
const FIELDS = ['tm', 'gg', 'ys', 'batch'] as const
type Field = (typeof FIELDS)[number]

/** An entry has the price. A stock out reads batch labels, and can add line after line. */
export function useBhLine(direction: DirectionName) {
  const isEntry = direction === 'entry'
  // `quantity` and `intake` are created further down and need this editor first, so the callbacks
  // may touch them only when called, not during this setup.
  const editor = useLineEditor<Line>({
    blank: blankGoodsLine,
    ready,
    finish,
    carryOver: isEntry ? undefined : (edited) => pick(edited, KEPT),
    restarted: (): void => quantity.load(),
    isEmpty: (): boolean => quantity.entered.value.eq(0),
  })
  const { line, flag, places, configObj, showForm } = editor

  // The direction is part of the key, so a field switched off for entries stays on for stock outs:
  // `tm` is stored under `rkd_zdorderItems_tm` or `ckd_zdorderItems_tm`.
  const keyOf = (field: Field) => `${SWITCH_KEYS[direction]}_${field}` as const
  const switches = useSwitches(() => {
    const exists = {
      tm: isOn(showForm.value.hasGroceryProductScan),
      gg: showsSpec(configObj.value),
      ys: showsColor(configObj.value),
      batch: true,
    }
    return FIELDS.filter((field) => exists[field]).map(keyOf)
  })

  const quantity = useQuantity(line, {
    switchCloth: flag('switchCloth'),
    switchBhSellBatch: flag('switchBhSellBatch'),
  })
  const goods = useGoods(editor, {
    keepsEmptied: true,
    picksAllTypes: true,
    onGoods() {
      // What leaves stock is of a batch of its SKU.
      if (!isEntry && hasId(line.value.productId)) line.value.batch = ''
    },
  })
  const intake = useIntake(editor, {
    goods,
    quantity,
    noLabels: isEntry,
    onBarcode() {
      if (isEntry) Object.assign(line.value, { unitPrice: '', ...quantity.noPieces() })
    },
  })

  // The amount is worked out from the rounded quantity, so it agrees with the one saved: with 2
  // places, 3.14159 is priced as 3.14.
  const totals = computed(() => {
    const totalCount = round(quantity.entered.value, places.value.count)
    const { unitPrice } = line.value
    return { totalCount, totalPrice: lineAmount({ totalCount, unitPrice }, places.value.amount) }
  })

  /**
   * An entry has no field for its pieces, which are those of its former detail rows. Another quantity
   * makes them wrong, unless a source document told them.
   */
  const openedNum = line.value.num
  // The comparison is by number, so an entry opened with 12 keeps its pieces when "12.0" is typed
  // and loses them at 15.
  const keepsPieces = ({ num }: Line) =>
    !isEntry ||
    quantity.switchCloth ||
    flag('partDisabled') ||
    toNumber(num) === toNumber(openedNum)

  function ready() {
    quantity.load()
    intake.prefill()
  }

  // A read-only line is handed back untouched. Otherwise the order of the spreads matters: pieces
  // are blanked first, so that `quantity.fields` can still set them, and the totals come last and
  // win.
  function finish(edited: Line): Line {
    if (editor.readonly) return edited
    return withoutLookups({
      ...edited,
      ...(!keepsPieces(edited) && { totalPieces: '' }),
      ...quantity.fields(places.value.count),
      ...totals.value,
    })
  }

  return {
    editor,
    goods,
    intake,
    quantity,
    totals,
    switches,
    shows: (field: Field) => switches.on[keyOf(field)],
    showsPrice: isEntry && rightsOf(BH_ENTRY_RIGHTS)('shortEdit'),
    batchQuery: isEntry ? {} : { warehouseId: editor.owner.header?.().warehouseId },
  }
}
