import type { MerchandiseItem } from '@/api/types/document'
import { showsColor, showsSpec } from '@/common/companyConfig'
import { hasId, isOn, type Id } from '@/common/values'
import { productText, type LineCardView } from '../../cards/card'
import type { DocumentState } from '../../lifecycle/state'

/** The card of general merchandise. Red is what a photo's reading could not match to the catalogue. */
export function goodsCard(
  line: MerchandiseItem,
  { configObj, showForm }: Pick<DocumentState, 'configObj' | 'showForm'>,
  { pieces, unitName = line.unitName }: { pieces: string; unitName?: string },
): LineCardView {
  const part = (text: string | undefined, id: Id | undefined) => ({
    text,
    red: isOn(showForm.hasAnalyzeProductPhoto) && !hasId(id),
  })
  const variant = [
    ...(showsSpec(configObj) && line.specName ? [part(line.specName, line.specId)] : []),
    ...(showsColor(configObj) && line.colorName ? [part(line.colorName, line.colorId)] : []),
  ]

  return {
    title: [part(productText(line), line.productId)],
    variant: variant.length === 2 ? variant.toSpliced(1, 0, { text: '/', red: false }) : variant,
    quantity: [
      { text: `数量：${line.totalCount || 0}` },
      part(unitName, line.unitId),
      { text: isOn(configObj.isBhTotalPieces) ? pieces : '' },
    ],
  }
}
