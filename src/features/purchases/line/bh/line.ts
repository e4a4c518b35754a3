import { emptyFields } from '@/documents'
import { blankBoughtLine } from '@/documents/buying/line'
import type { BoughtGoodsLine } from '@/documents/buying/useBoughtGoods'

/** As the editor and a photographed order start a line. */
export const blankLine = (): BoughtGoodsLine => ({
  ...blankBoughtLine(),
  ...emptyFields(['barCode', 'batch', 'num', 'totalPieces']),
  stockObj: {},
  cloth: [],
})
