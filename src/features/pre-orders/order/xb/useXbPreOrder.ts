/*
 * Assembles the xb pre-order page, whose lines can be shown one by one or gathered into a grid by
 * specification or by colour. The mode is one ref that the edition's functions read when called,
 * so cards, editor queries and conversion follow a change of mode. The company's setting picks the
 * mode when the configuration arrives, and the user's switch can change it afterwards.
 */
import { ref, watch } from 'vue'
import { useSwitches } from '@/components/settings'
import { placesOf, useActions } from '@/documents'
import { plainCard } from '@/documents/booking'
import { gridCard } from '@/documents/lines/grid/cells'
import { GridMode, gridModeOf, gridQuery } from '@/documents/lines/grid/mode'
import { cellLinesOf, gridLinesOf, type XbLine } from '../../gridLines'
import { preOrderCommands } from '../commands'
import { usePreOrder } from '../usePreOrder'
import { zdbActions, zdbPreOrder } from '../zdb'

const COLOR_FIRST = 'xsdhd_xbPreOrderDetail_yxys'

export function useXbPreOrder() {
  const mode = ref<GridMode>(GridMode.specFirst)
  // Batches are allowed in this mode only; a grid converts in one step.
  const isGeneral = () => mode.value === GridMode.general
  const switches = useSwitches([COLOR_FIRST])

  const order = usePreOrder<XbLine>({
    ...zdbPreOrder,
    name: 'xb',
    pricePlaces: (config) => placesOf(config, 'orderPriceAccuracy'),
    card: (line) => ({ ...plainCard(line), ...gridCard(line, mode.value) }),
    // `linesOf` and `storedLinesOf` must use the same mode, as one undoes the grouping of the
    // other.
    linesOf: (stored) => gridLinesOf(stored, mode.value),
    storedLinesOf: (lines) => cellLinesOf(lines, mode.value),
    editorQuery: () => gridQuery(mode.value),
    allowsBatches: isGeneral,
  })
  const { doc, lines } = order

  /** Regroups the lines as they stand, saved or not. */
  function setMode(next: GridMode) {
    // Must come before the mode changes, because the present lines can only be split by the mode
    // that grouped them.
    const cells = order.storedLines()
    mode.value = next
    lines.items = gridLinesOf(cells, next)
    // Keeps the visible switch in step when the company's setting, not the user, chose the mode.
    switches.set(COLOR_FIRST, next === GridMode.colorFirst)
  }

  // Every visit starts from the company's mode. At once, because the record is grouped next.
  watch(
    () => doc.configObj,
    (config) => setMode(gridModeOf(config.specColorModel)),
    { flush: 'sync' },
  )

  return {
    order,
    actions: useActions(doc, zdbActions(isGeneral), preOrderCommands(order)),
    switches,
    // Chooses between the two grid modes; the general mode is reached through the company's
    // setting.
    switchSetting: (colorFirst: boolean) =>
      setMode(colorFirst ? GridMode.colorFirst : GridMode.specFirst),
  }
}
