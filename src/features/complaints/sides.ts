/** How a customer's complaint and a complaint to a supplier differ. */
import { $api } from '@/api'
import type { Call } from '@/api/entry'
import type { ById } from '@/api/types/common'
import type { Complaint } from '@/api/types/complaint'
import type { SaleComplaintBody } from '@/api/types/sales-return'
import type { ListQuery, PageResult } from '@/common/request'
import type { Rights } from '@/common/rights'
import type { DocumentState } from '@/documents'
import { customerField, supplierField, type LookupField } from '@/lists'
import type { FlagName } from '@/store/flags'
import { purchaseSourceOf, purchaseSources, saleSource, type Source } from './sources'

/**
 * `useComplaint` is handed one of these and reads its fields instead of asking which side it is
 * on, so whatever differs between the sides is put here as a value or a small function.
 */
export interface ComplaintSide {
  name: string
  /**
   * `del` and `revoke` are taken as they are; the other three calls are restated with types common
   * to both sides, so that either api object fits.
   */
  api: Pick<typeof $api.saleComplaint, 'del' | 'revoke'> & {
    insertOrUpdate: { post: Call<SaleComplaintBody, Complaint> }
    detail: { get: Call<ById, Complaint> }
    list: { post: Call<ListQuery, PageResult<Complaint & ById>> }
  }
  rights: Rights
  /**
   * Handed to `useApproval`, which gives the page its approval commands.
   */
  flowKey: string
  flag: FlagName
  page: string
  party: string
  /** A new complaint's link to no order. */
  unlinked: Complaint
  /** The kinds of order to choose between, where there are several. */
  sources?: Source[]
  /**
   * Worked out from the complaint at each call, because the user can change the kind of order
   * while the form is open.
   */
  sourceOf(complaint: Complaint): Source
  linkLabel: string
  /**
   * Whether an order may still be picked or replaced in the document's present state.
   */
  mayLink(state: DocumentState): boolean
  /** Part of the amount can be taken off the salesman's commission. */
  cutsCommission: boolean
  /** Saves carry `requestId` and `isStart`. */
  marksSaves: boolean
  list: {
    title: string
    add: string
    placeholder: string
    partyField: LookupField
    sourceLabel(complaint: Complaint): string
    /** The first page is asked for only after the flow check. */
    waitsForFlow: boolean
  }
}

export type Side = 'sale' | 'purchase'

/**
 * The `Record` type makes the compiler ask for an entry for each `Side`.
 */
export const sides: Record<Side, ComplaintSide> = {
  sale: {
    name: '售后客诉单',
    api: $api.saleComplaint,
    rights: { module: 'saleModule', group: 'saleComplaint' },
    flowKey: 'saleComplaintOrder',
    flag: 'saleComplaintList',
    page: '/sub-order/pages/sub/saleComplaint',
    party: '客户',
    unlinked: { saleOrderId: '', saleOrderNo: '' },
    // Sales have one kind of order, so the complaint is not looked at and `sources` is left out.
    sourceOf: () => saleSource,
    linkLabel: '关联销售单：',
    // A saved sale complaint can still move to another order, as long as it is not read-only.
    mayLink: ({ readOnly }) => !readOnly,
    cutsCommission: true,
    marksSaves: true,
    list: {
      title: '售后客诉列表',
      add: '新增售后客诉单',
      placeholder: '单号/客户/来源单号',
      partyField: customerField(),
      sourceLabel: () => '销售单号：',
      waitsForFlow: true,
    },
  },
  purchase: {
    name: '采购客诉单',
    api: $api.purchaseComplaint,
    rights: { module: 'purchaseModule', group: 'purchaseComplaint' },
    flowKey: 'purchaseComplaintOrder',
    flag: 'purchaseComplaintList',
    page: '/sub-purchase/pages/purchaseComplaint',
    party: '供应商',
    unlinked: {
      sourceOrderType: 13,
      sourceOrderType$: '采购单',
      sourceOrderId: '',
      sourceOrderNo: '',
    },
    sources: purchaseSources,
    sourceOf: purchaseSourceOf,
    linkLabel: '关联单：',
    // Stricter than for a sale: once saved, a purchase complaint keeps its order even while the
    // rest can be edited.
    mayLink: ({ saved }) => !saved,
    cutsCommission: false,
    marksSaves: false,
    list: {
      title: '采购客诉列表',
      add: '新增采购客诉单',
      placeholder: '单号/供应商/来源单号',
      partyField: supplierField({ field: 'customerId', field2: 'customerName' }),
      // The caption comes from the row itself, since one list mixes both kinds: '采购单' gives
      // '采购单号：'. A row without a caption shows just '号：'.
      sourceLabel: (complaint) => `${complaint.sourceOrderType$ ?? ''}号：`,
      waitsForFlow: false,
    },
  },
}
