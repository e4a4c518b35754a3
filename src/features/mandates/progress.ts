/** How a customer reads its factory's processing order. */
import type { SharedOrder } from '@/api/accessCode'
import type { ProcedureState, ProcessingSkuItem } from '@/api/types/processing'
import { isBlank, sameValue, type Numeric } from '@/common/values'
import type { Tone } from '@/components/tone'
import { unfoldRolls } from '@/documents/lines/rolls/grouping'

/** The `state` of a procedure that is done. */
export const FINISHED = 8
const FACE_LAYER = 2

export const toneOf = ({ state }: ProcedureState): Tone =>
  sameValue(state, FINISHED) ? 'success' : 'primary'

export const withUnit = (count: Numeric, unitName?: string, gap = '') =>
  isBlank(count) ? '' : `${count}${gap}${unitName ?? ''}`

export interface ProgressLine extends ProcessingSkuItem {
  /** The unit of `totalCount`. What is rolled up counts in the line's own. */
  displayUnit?: string
}

const isFaceLayer = ({ byArtId }: SharedOrder) => sameValue(byArtId, FACE_LAYER)

/** A face-layer order keeps its figures on its one art item, and every line shows them whole. */
export function linesOf(order: SharedOrder): ProgressLine[] {
  const art = order.artItems?.[0]
  return (order.skuItems ?? []).map((line) =>
    isFaceLayer(order)
      ? {
          ...line,
          displayUnit: art?.unitName || line.unitName,
          totalCount: art?.produceCount || line.totalCount || '',
          rollUpCount: art?.rollupCount || line.rollUpCount || '',
          rollUpCloth: art?.rollUpCloth ?? line.rollUpCloth ?? [],
        }
      : { ...line, displayUnit: line.unitName },
  )
}

/** Where there are several chains, each is headed by its line. */
export function chainsOf(order: SharedOrder) {
  const lines = linesOf(order)
  const chains = order.processProcedureCurrentList ?? []
  const lineOf = (steps: ProcedureState[]) =>
    lines.find(({ skuId }) => sameValue(skuId, steps[0]?.skuId))
  return chains
    .filter((steps) => steps.length > 0)
    .map((steps) => ({ steps, line: chains.length > 1 ? lineOf(steps) : undefined }))
}

/**
 * The `tItem` of a new sales order: what was rolled up, roll by roll, under the pattern's name. The
 * goods of a face-layer order belong to all its lines together, and are sold once.
 */
export function salesLinesOf(order: SharedOrder) {
  const art = order.artItems?.[0]
  const isSoldOnce = isFaceLayer(order) && art?.rollupCount
  const lines = linesOf(order)
  const rolledUp = lines.filter(({ rollUpCloth }) => rollUpCloth?.length)
  const sold = isSoldOnce ? [...rolledUp, ...lines].slice(0, 1) : lines
  return sold.map((line) => ({
    productName: art?.artwareName ?? '',
    unitName: isSoldOnce ? line.displayUnit : line.unitName,
    totalCount: line.rollUpCount ?? '',
    cloth: unfoldRolls(line.rollUpCloth ?? []),
  }))
}
