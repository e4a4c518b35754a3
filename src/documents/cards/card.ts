/** What a line card shows. Each document turns its lines into this with a pure function. */
import type { LineIdentity, OrderItem } from '@/api/types/document'
import { jargon } from '@/common/jargon'
import { joinDistinct } from '@/common/texts'
import type { Numeric } from '@/common/values'

/** A text, or its parts where some stand out in red. */
export type CardText = string | { text?: string; red?: boolean }[]

export interface LineCardView {
  title: CardText
  /** Before the title: the product type. */
  tag?: string
  /** At the end of the title row. */
  note?: string
  /** Colour or spec. */
  variant?: CardText
  /** Whole texts, such as "数量：50米/1匹". */
  quantity: CardText
  /** Further rows that always show. */
  rows?: string[]
  /** Rows behind the fold arrow. */
  details?: string[]
  /** The arrow's caption, where it is not "明细". */
  detailsText?: string
  /** A row whose tap does something else than open the line. */
  link?: { text: string; run(): unknown }
  /** Lines of this kind never have a picture. */
  pictureless?: boolean
  /** Leave it out where the user may not see prices. */
  money?: { sign: string; unitPrice: Numeric; totalPrice: Numeric }
}

export const productText = (line: LineIdentity) =>
  joinDistinct(line.productNumber, line.productName)

export const colorText = (line: LineIdentity) => joinDistinct(line.colorName, line.colorNo)

/** "50米/1匹". */
export const quantityAndPieces = (count: Numeric, unitName: string | undefined, pieces: Numeric) =>
  `${count || 0}${unitName ?? ''}/${pieces || 0}${jargon('xima-pi')}`

type Counted = Pick<OrderItem, 'totalCount' | 'unitName' | 'totalPieces'>

export const countText = (line: Counted) => `数量：${line.totalCount || 0}${line.unitName ?? ''}`

export const countAndPiecesText = (line: Counted) =>
  `数量：${quantityAndPieces(line.totalCount, line.unitName, line.totalPieces)}`

export const outWarehouseText = (line: Pick<OrderItem, 'warehouseName'>) =>
  `出库仓库：${line.warehouseName ?? ''}`
