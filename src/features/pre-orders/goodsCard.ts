import type { CompanyConfig } from '@/api/types/companyConfig'
import { showsColor, showsSpec } from '@/common/companyConfig'
import { joinWith } from '@/common/texts'
import { isOn } from '@/common/values'
import type { AnyLine } from '@/documents'
import { plainCard } from '@/documents/booking'

/** The card of booked general merchandise: spec, colour and pieces where the company uses them. */
export function goodsCard(line: AnyLine, config: CompanyConfig) {
  const card = plainCard(line)
  const axes = [showsSpec(config) && line.specName, showsColor(config) && line.colorName]
  const hasPieces = isOn(config.isBhTotalPieces) && isOn(line.totalPieces)
  return {
    ...card,
    variant: joinWith('/', ...axes),
    quantity: hasPieces ? `${card.quantity}/${line.totalPieces}匹` : card.quantity,
  }
}
