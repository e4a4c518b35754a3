import type { Rights } from '@/common/rights'
import type { FlagName } from '@/store/flags'

export interface ProcessingKind {
  /** How the server tells the kinds apart in its one store. */
  byArtId?: number
  rights: Rights
  listFlag: FlagName
}

const rightsOf = (group: string) => ({ module: 'processModule', group })

export const kinds = {
  lamination: { byArtId: 3, rights: rightsOf('processOrder-th'), listFlag: 'processListTh' },
  faceLayer: { byArtId: 2, rights: rightsOf('processOrder-pgc'), listFlag: 'processListPgc' },
  general: {
    byArtId: undefined,
    rights: rightsOf('processOrder-pub'),
    listFlag: 'processListPub',
  },
} satisfies Record<string, ProcessingKind>

/** Pattern and development orders are printed with the sales order's right. */
export const salesRights = { module: 'saleModule', group: 'saleOrder' }
