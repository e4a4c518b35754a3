/** The kinds of order that a complaint can be about. */
import { $api } from '@/api'
import type { Complaint } from '@/api/types/complaint'
import { openDocument } from '@/common/openDocument'
import { dataOf } from '@/common/request'
import { sameValue, type Id } from '@/common/values'
import { toast } from '@/platform/dialogs'
import { navigateTo } from '@/platform/navigation'

/**
 * One kind of order, with all that depends on the kind. The row picked after `choose` reaches
 * `useComplaint` through the `orderPicker` contract, and its id is then passed to `read`, whose
 * fields are copied into the form.
 */
export interface Source {
  /** The document type's code, and its caption. */
  id: number
  /**
   * `chooseSource` also writes this into the complaint as `sourceOrderType$`.
   */
  name: string
  /** Opens the picker of the orders on which something is still owed. */
  choose(): unknown
  /** What a complaint takes from the order. */
  read(id: Id): Promise<Complaint | undefined>
  numberOf(complaint: Complaint): string | undefined
  open(complaint: Complaint): unknown
}

/** Partly settled, and not settled at all. */
const STILL_OWING = [2, 3]

export const saleSource: Source = {
  id: 1,
  name: '销售单',
  choose: () =>
    navigateTo('/sub-refundorder/pages/associatedsalesorder', { receiveStatusList: STILL_OWING }),
  // When there is no order its empty value is passed on, and the caller then leaves the form
  // alone. The amount to divide is `unreceivePrice`, not a total of the order.
  async read(id) {
    const order = await dataOf($api.refundorder.detail.post({ id }))
    return (
      order && {
        saleOrderId: order.id,
        saleOrderNo: order.number,
        customerId: order.customerId,
        customerName: order.customerName,
        salesman: order.salesman,
        salesmanName: order.salesmanName,
        totalPriceOriginal: order.unreceivePrice,
      }
    )
  },
  numberOf: (complaint) => complaint.saleOrderNo,
  open: (complaint) => openDocument('saleOrder', complaint.saleOrderId),
}

/** Read through the default edition's entry, in every edition. */
const purchaseOrder: Source = {
  id: 13,
  name: '采购单',
  choose: () =>
    navigateTo('/sub-purchaseReturn/pages/associatedsalesorder', { payStatusList: STILL_OWING }),
  // The supplier goes into `customerId` and `customerName`: a complaint has one pair of fields for
  // the other party, whichever side it is on.
  async read(id) {
    const order = await dataOf($api.purchaseOrder.get.get({ id }))
    return (
      order && {
        sourceOrderId: order.id,
        sourceOrderNo: order.number,
        customerId: order.supplierId,
        customerName: order.supplierName,
        salesman: order.salesman,
        salesmanName: order.salesmanName,
        totalPriceOriginal: order.unpaidPrice,
      }
    )
  },
  numberOf: (complaint) => complaint.sourceOrderNo,
  open: (complaint) => openDocument('purchaseOrder', complaint.sourceOrderId),
}

/**
 * The spread lends only `numberOf`, as every other member is replaced below. It fits because both
 * kinds keep their number in `sourceOrderNo`.
 */
const outsourcedOrder: Source = {
  ...purchaseOrder,
  id: 34,
  name: '委外工序单',
  choose: () =>
    navigateTo('/sub-factory/process/associatedsalesorder', { payStatusList: STILL_OWING }),
  // Here the factory fills the party's fields and the follower fills the salesman's, so the form
  // and its body need no case for this kind.
  async read(id) {
    const order = await dataOf($api.outProcedure.getByIdOutProcedure.post({ id }))
    return (
      order && {
        sourceOrderId: order.id,
        sourceOrderNo: order.number,
        customerId: order.factoryId,
        customerName: order.factoryName,
        salesman: order.followedId,
        salesmanName: order.followedName,
        totalPriceOriginal: order.entrySumTotalPrice,
      }
    )
  },
  // Must replace the inherited `open`, which would look up this order's id among the purchase
  // orders.
  open: () => toast('暂时没有无法跳转工序单'),
}

/**
 * `chooseSource` compares sources by identity, so pages should offer these very objects and not
 * copies.
 */
export const purchaseSources = [purchaseOrder, outsourcedOrder]

/**
 * Only 13 leads to `purchaseOrder`; any other type counts as outsourced, so a third kind would
 * need a case of its own here.
 */
export const purchaseSourceOf = ({ sourceOrderType }: Complaint) =>
  sameValue(sourceOrderType, purchaseOrder.id) ? purchaseOrder : outsourcedOrder
