import type { Rights } from '@/common/rights'
import type { FlagName } from '@/store/flags'

export interface ProcessingKind {
  /** How the server tells the kinds apart in its one store. */
  byArtId?: number
  rights: Rights
  listFlag: FlagName
}

export const kinds = {
  lamination: {
    byArtId: 3,
    rights: { module: 'processModule', group: 'processOrder-th' },
    listFlag: 'processListTh',
  },
  faceLayer: {
    byArtId: 2,
    rights: { module: 'processModule', group: 'processOrder-pgc' },
    listFlag: 'processListPgc',
  },
  general: {
    rights: { module: 'processModule', group: 'processOrder-pub' },
    listFlag: 'processListPub',
  },
} satisfies Record<string, ProcessingKind>

/** Pattern and development orders are printed with the sales order's right. */
export const salesRights = { module: 'saleModule', group: 'saleOrder' }
