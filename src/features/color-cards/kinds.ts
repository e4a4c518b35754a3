/** What the pages of colour-card records all need to know. */
import type { ColorCardRecord } from '@/api/colorCardReceive'
import type { Code } from '@/api/types/common'
import { ProductTypeCode } from '@/common/contracts/catalogue'
import { PrintDocumentType } from '@/common/contracts/print'
import { sameValue } from '@/common/values'

export const RIGHTS = { module: 'saleModule', group: 'colorCardRecord' }

export const FLOW_KEY = 'colorCardRecord'

export const KINDS = [
  { id: 1, name: '色卡' },
  { id: 2, name: '送板' },
  { id: 3, name: '做色卡' },
]

export const productTypeOf = (kind: Code | undefined) =>
  sameValue(kind, 1) ? ProductTypeCode.colorCard : ProductTypeCode.finished

export const printRequestOf = ({ styleType }: ColorCardRecord) => ({
  batchInput: false,
  orderType: PrintDocumentType.colourCardRecord,
  orderType$: '色卡送板',
  styleType,
  // No module of the company's configuration: these records print under their type.
  moduleType: PrintDocumentType.colourCardRecord,
})
