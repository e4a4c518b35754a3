/** What the pages of colour-card records all need to know. */
import type { ColorCardRecord } from '@/api/colorCardReceive'
import type { Code } from '@/api/types/common'
import { PrintDocumentType } from '@/common/contracts/print'
import { sameValue } from '@/common/values'

export const RIGHTS = { module: 'saleModule', group: 'colorCardRecord' }

export const FLOW_KEY = 'colorCardRecord'

/** The product type of colour cards, which have no colour. */
export const CARD_PRODUCTS = 6
const FINISHED_GOODS = 1

export const KINDS = [
  { id: 1, name: '色卡' },
  { id: 2, name: '送板' },
  { id: 3, name: '做色卡' },
]

export const productTypeOf = (kind: Code | undefined) =>
  sameValue(kind, 1) ? CARD_PRODUCTS : FINISHED_GOODS

export const printRequestOf = ({ styleType }: ColorCardRecord) => ({
  batchInput: false,
  orderType: PrintDocumentType.colourCardRecord,
  orderType$: '色卡送板',
  styleType,
  moduleType: 54,
})
