/** The text labels for the rolls of a face-layer order. */
import type { ClothRoll } from '@/api/types/document'
import type { ProcessingOrder, ProcessingSkuItem } from '@/api/types/processing'
import { joined } from '@/common/texts'
import { navigateTo } from '@/platform/navigation'
import { isFaceLayer } from './codec'

export interface LabelRequest {
  items: ProcessingSkuItem[]
  formData: Pick<ProcessingOrder, 'customerName' | 'deliveryTime' | 'customerRequire'>
}

interface LabelLine extends ProcessingSkuItem {
  cloth: (ClothRoll & { checked: boolean })[]
  /** The mark of a line without rolls; that of the others follows their rolls. */
  checked: boolean
}

export const openLabels = (params: LabelRequest) =>
  navigateTo('/sub-factory/process/sub/pgcPrint', { params })

/** The face layers first, and nothing ticked. */
export const labelLines = (items: ProcessingSkuItem[]): LabelLine[] =>
  [...items.filter(isFaceLayer), ...items.filter((line) => !isFaceLayer(line))].map((line) => ({
    ...line,
    cloth: (line.cloth ?? []).map((roll) => ({ ...roll, checked: false })),
    checked: false,
  }))

export const isTicked = ({ cloth, checked }: LabelLine) =>
  cloth.length > 0 ? cloth.every((roll) => roll.checked) : checked

export function setItemCh(line: LabelLine) {
  line.checked = !isTicked(line)
  for (const roll of line.cloth) roll.checked = line.checked
}

/** One label for each ticked roll. A base material's labels name the last face layer. */
export function labelText(lines: LabelLine[], header: LabelRequest['formData']) {
  const lastFace = lines.findLast(isFaceLayer)
  const labels = lines.flatMap((line) => {
    const isFace = isFaceLayer(line)
    const rows = [
      joined('客户：', header.customerName),
      joined('交货日期：', header.deliveryTime),
      joined('面布：', (isFace ? line : lastFace)?.productName),
      ...(isFace ? [] : [joined('底材：', line.productName)]),
      joined('客户要求：', header.customerRequire),
    ]
    return line.cloth.filter((roll) => roll.checked).map(() => ` \n${rows.join('\r\n')}\r\n`)
  })
  return labels.join('\n')
}
