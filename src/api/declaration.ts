/*
 * Holds the sale declaration operations, which are called as `remote('name', body)` and not
 * through a method of their own. The first word of each url picks GET or POST, and for a POST the
 * effect decides the guarding: an 'add', or a 'save' without an id, passes through `sendOnce`.
 * Each entry has only the plain `url`, so asking for an edition, as in `list.url_bh`, throws.
 * Converting lines takes two steps: a read answers the convertible lines, then an 'add' sends the
 * chosen counts.
 */
import type { ListQuery, PageResult } from '@/common/request'
import type { Id, Numeric } from '@/common/values'
import { variants, withRemote } from './entry'
import type { LineReference, PreOrderIds } from './salePreOrder'
import type { ById, Code } from './types/common'
import type { Declaration, DeclarationLineRow, DeclarationTotals } from './types/declaration'
import type { PickupPerson } from './types/partner'
import type { ConvertibleLine } from './types/pre-order'

/**
 * Body of `toSaleDistributionInBatches`. One warehouse is named for the whole request, while
 * counts are given line by line.
 */
export interface DistributionRequest {
  warehouseId: Id
  items: (LineReference & { count: Numeric; pieces?: Numeric })[]
}

/**
 * Body of `toDemand`. That entry is an 'add', so it passes through `sendOnce` even when `id` is
 * set, unlike a 'save'.
 */
export interface DemandRequest {
  id?: Id
  purchaseDeliveryTime: string
  purchaseItems: (LineReference & { purchaseCount: Numeric })[]
}

/**
 * Changes one line but carries the total as well, so the caller has to work it out from all the
 * lines: 3, 5 and 2 percent give 10, with no weighting by amount.
 */
export interface CommissionChange {
  /** The line's. */
  id: Id
  /**
   * A percentage in spite of its name.
   */
  commissionPrice: Numeric
  /** The plain sum of all the lines' percentages. */
  totalCommissionPrice: Numeric
}

// prettier-ignore
export const declaration = withRemote({
  list: variants<ListQuery, PageResult<Declaration & ById>>('read', '查询列表', { url: 'post /saleDeclaration/list' }),
  TotalCount: variants<ListQuery, DeclarationTotals>('read', '合计', { url: 'post /saleDeclaration/TotalCount' }),
  itemList: variants<ListQuery, PageResult<DeclarationLineRow>>('read', '单项列表', { url: 'post /saleDeclaration/item/simpleList' }),
  get: variants<ById, Declaration>('read', '详情', { url: 'get /saleDeclaration/detail' }),
  insertOrUpdate: variants<Declaration, Declaration>('save', '保存', { url: 'post /saleDeclaration/insertOrUpdate' }),
  temporaryUpdate: variants<Declaration, Declaration>('change', '临时修改', { url: 'post /saleDeclaration/temporaryUpdate' }),
  revoke: variants<ById & { requestId: string }>('change', '修改', { url: 'post /saleDeclaration/revoke' }),
  del: variants<ById>('change', '删除', { url: 'post /saleDeclaration/del' }),
  forceCompletion: variants<ById>('change', '强制完成', { url: 'post /saleDeclaration/forceCompletion' }),
  updateCommission: variants<CommissionChange>('change', '修改提成比例', { url: 'post /saleDeclaration/updateCommission' }),
  authMerchantList: variants<ListQuery, PageResult<PickupPerson>>('read', '授权提货商列表', { url: 'post /authMerchant/list' }),
  /** Takes the id of a picking note too. */
  noticeSend: variants<ById & { noticeSend: false }>('change', '允许发货', { url: 'post /saleDeclaration/updateNoticeSend' }),
  state4Sent: variants<ById & { attachId: Id; picture: string }>('change', '发货', { url: 'post /saleDistribution/state4Sent' }),
  toSaleDis: variants<ById>('add', '转配货单', { url: 'post /saleDeclaration/toSaleDistribution' }),
  updateBatchStatus: variants<{ saleDeclarationId: Id; convertSaleDistributionStatus: Code }>('change', '完成转单', { url: 'post /saleDeclaration/updateBatchStatus' }),
  approvalContent: variants<PreOrderIds, ConvertibleLine[]>('read', '转配货查询', { url: 'post /saleDeclaration/approvalContent' }),
  toSaleDistributionInBatches: variants<DistributionRequest>('add', '批量转配货', { url: 'post /saleDeclaration/toSaleDistributionInBatches' }),
  demand: variants<{ id?: Id }, ConvertibleLine[]>('read', '转采购需求查询', { url: 'get /saleDeclaration/demand' }),
  toDemand: variants<DemandRequest>('add', '转采购需求', { url: 'post /saleDeclaration/toDemand' }),
})
