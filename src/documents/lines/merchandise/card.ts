/*
 * Turns a line of general merchandise into the title, variant and quantity texts of its card. One
 * helper joins a text to its id and decides whether it is red, so names from the line and their
 * ids have to be passed together. The company's configuration decides whether colour, spec and the
 * pieces appear.
 */
import type { MerchandiseItem } from '@/api/types/document'
import { showsColor, showsSpec } from '@/common/companyConfig'
import { jargon } from '@/common/jargon'
import { hasId, isOn, type Id } from '@/common/values'
import { productText, type LineCardView } from '../../cards/card'
import type { DocumentState } from '../../lifecycle/state'

interface GoodsCardOptions {
  pieces: string
  unitName?: string
  /** Colour and spec each follow their caption, in the place of "spec/colour". */
  captioned?: boolean
}

/** The card of general merchandise. Red is what a photo's reading could not match to the catalogue. */
export function goodsCard(
  line: MerchandiseItem,
  { configObj, showForm }: Pick<DocumentState, 'configObj' | 'showForm'>,
  { pieces, unitName = line.unitName, captioned }: GoodsCardOptions,
): LineCardView {
  const part = (text: string | undefined, id: Id | undefined) => ({
    text,
    red: isOn(showForm.hasAnalyzeProductPhoto) && !hasId(id),
  })
  // Gives a list of one part or none, so a hidden or nameless axis leaves no gap when the lists
  // are spread together.
  const axis = (shown: boolean, caption: string, name?: string, id?: Id) =>
    shown && name ? [part(captioned ? `${caption}：${name}` : name, id)] : []
  const spec = axis(showsSpec(configObj), '规格', line.specName, line.specId)
  const color = axis(showsColor(configObj), jargon('colorName'), line.colorName, line.colorId)
  const variant = captioned ? [...color, ...spec] : [...spec, ...color]
  // Put in only when both axes are there: "大" and "红" give "大/红", while "红" alone stays "红".
  const between = { text: captioned ? '，' : '/', red: false }

  return {
    title: [part(productText(line), line.productId)],
    variant: variant.length === 2 ? variant.toSpliced(1, 0, between) : variant,
    quantity: [
      { text: `数量：${line.totalCount || 0}` },
      part(unitName, line.unitId),
      { text: isOn(configObj.isBhTotalPieces) ? pieces : '' },
    ],
  }
}
