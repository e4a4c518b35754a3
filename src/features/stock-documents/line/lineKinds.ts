/** How the textile line editor of a stock entry differs from that of a stock out. */
import type { ClothRoll } from '@/api/types/document'
import type { StockDocumentItem } from '@/api/types/stock-document'
import type { Rights } from '@/common/rights'
import { isOn } from '@/common/values'
import { emptyFields } from '@/documents/fields'
import { batchHead, colorDiffHead, vatHead, type RollColumn } from '@/documents/lines/rolls/columns'
import { outCountOf } from '@/documents/lines/rolls/takenRolls'
import type { RollSheetOptions } from '@/documents/lines/rolls/useRollSheet'
import type { DirectionName } from '../directions'
import { ENTRY_RIGHTS } from '../editions/textile'

export interface LineKind {
  /** What a new line has besides its identity. */
  blank: StockDocumentItem
  /** Rolls are taken from stock; otherwise they are typed, and the line chooses its warehouse. */
  fromStock: boolean
  sheet: RollSheetOptions<ClothRoll>
  heads: RollColumn[]
  editable?(roll: ClothRoll): boolean
  /** The group whose `shortEdit` shows the price. Without one the line has no price. */
  priceRights?: Rights
  keepsEmptiedColor?: boolean
  confirmsReadOnly?: boolean
}

export const lineKinds: Record<DirectionName, LineKind> = {
  entry: {
    blank: emptyFields(['unitPrice', 'remark', 'placeCount', 'placePieces']),
    fromStock: false,
    sheet: {
      groupBy: ['vat', 'batch', 'colorDiff'],
      blank: () => ({
        ...emptyFields(['vat', 'batch', 'count', 'enterCount', 'orderPieces']),
        colorDiff: '100',
      }),
    },
    heads: [vatHead, batchHead, colorDiffHead],
    priceRights: ENTRY_RIGHTS,
    keepsEmptiedColor: true,
    confirmsReadOnly: true,
  },
  out: {
    blank: {},
    fromStock: true,
    sheet: {
      groupBy: ['vat', 'warehouseName'],
      // The picker of another line offers what this one leaves of the roll.
      follow: ({ count }, roll) => ({ enterCount: count, outCount: outCountOf(roll) }),
    },
    heads: [{ ...vatHead, readonly: true }],
    editable: (roll) => isOn(roll.isSplit),
  },
}
