import { computed } from 'vue'
import type { PreOrderItem } from '@/api/types/pre-order'
import { tickedParams } from '@/documents/lines/params'
import { lineAmount } from '@/documents/lines/pricing'
import { useLineEditor, type LineEditorRules } from '@/documents/lines/useLineEditor'
import { lineProblem } from './rules'

type AnyLine = PreOrderItem<unknown>

export interface BookingRules<Line> extends Partial<Omit<LineEditorRules<Line>, 'blank'>> {
  /** What a new line has besides the fields of all editions. */
  newFields(): Line
}

/** The editor of a booked line. Its `finish` is given the line with amount and ticked parameters. */
export function useBookingEditor<Line extends AnyLine>(rules: BookingRules<Line>) {
  const editor = useLineEditor<Line>({
    problem: lineProblem,
    ...rules,
    blank: () => ({
      productType: '1',
      unitPrice: '',
      totalPieces: '',
      remark: '',
      productCustomParamsObj: [],
      customParamsObj: [],
      ...rules.newFields(),
    }),
    ready() {
      line.value.productTypeName ||= line.value.productType$
      rules.ready?.()
    },
    finish(edited): Line | Line[] {
      const finished = { ...edited, ...tickedParams(edited), totalPrice: amount.value }
      return rules.finish?.(finished) ?? finished
    },
  })
  const { line, places } = editor

  const amount = computed(() => {
    const { totalCount, unitPrice } = line.value
    return lineAmount({ totalCount, unitPrice }, places.value.amount)
  })

  /** For `ready`: the line takes the pre-order's currency sign, where that has one. */
  function takeSign() {
    if (editor.query.sign) line.value.sign = editor.query.sign
  }

  return { editor, amount, takeSign }
}

export type Booking<Line extends AnyLine> = ReturnType<typeof useBookingEditor<Line>>
