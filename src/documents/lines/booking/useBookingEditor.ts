import { computed } from 'vue'
import { tickedParams } from '../params'
import { lineAmount } from '../pricing'
import { useLineEditor, type LineEditorRules } from '../useLineEditor'
import { lineProblem, type BookedLine } from './rules'

interface BookingRules<Line> extends Partial<Omit<LineEditorRules<Line>, 'blank'>> {
  /** What a new line has besides the fields of all editions. */
  newFields(): Line
  /** Where the line keeps its quantity and its price; `totalCount` and `unitPrice` unless given. */
  quantity?: 'totalCount' | 'count'
  price?: 'unitPrice' | 'costPrice'
}

/** The editor of a booked line. Its `finish` is given the line with amount and ticked parameters. */
export function useBookingEditor<Line extends BookedLine>(rules: BookingRules<Line>) {
  const { quantity = 'totalCount', price = 'unitPrice' } = rules
  const editor = useLineEditor<Line>({
    problem: (edited) => lineProblem(edited, edited[quantity] ?? ''),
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
    const { [quantity]: totalCount, [price]: unitPrice } = line.value
    return lineAmount({ totalCount, unitPrice }, places.value.amount)
  })

  /** For `ready`: the line takes the document's currency sign, where that has one. */
  function takeSign() {
    if (editor.query.sign) line.value.sign = editor.query.sign
  }

  return { editor, amount, takeSign }
}

export type Booking<Line extends BookedLine> = ReturnType<typeof useBookingEditor<Line>>
