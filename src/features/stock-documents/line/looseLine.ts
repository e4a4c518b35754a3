import { blankGoods } from '@/documents/fields'

/** A new line of loose goods, before its edition adds the quantity. */
export const blankLine = () => ({ ...blankGoods(), sku: {} })

/** An entry's line is saved whole, so what the editor's lookups left on it must go. */
export const withoutLookups = <Line extends object>(line: Line): Line => ({
  ...line,
  productObj: undefined,
  stockObj: undefined,
  pieceNumber: undefined,
  showBase: false,
})

/** The start of the field switches' storage keys. zd and bh share them. */
export const SWITCH_KEYS = { entry: 'rkd_zdorderItems', out: 'ckd_zdorderItems' } as const
