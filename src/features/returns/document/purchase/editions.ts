/** How the purchase returns of the four editions differ. */
import { $api } from '@/api'
import type { Call } from '@/api/entry'
import type { ById } from '@/api/types/common'
import type { PurchaseReturn } from '@/api/types/purchase-return'
import { PrintDocumentType } from '@/common/contracts/print'
import type { Edition } from '@/common/edition'
import { isOn, pick } from '@/common/values'
import { mayRemoveUnapproved, mayReopen, usualActions } from '@/documents'
import { boughtPairLines, buyerOf, supplierSide } from '@/documents/returns'
import type { LinkedOrder, ReturnKind, ReturnLine } from '@/documents/returns'
import { storage } from '@/platform/storage'
import {
  flatBar,
  removeRule,
  reopenRule,
  saveRule,
  savingApprovalRules,
  type Rule,
} from '../actionRules'
import { stepRules, type GoodsStep } from '../goodsStep'
import { goodsLines, gridLines, modeOf, rollLines } from './lines'

interface PurchaseEdition extends ReturnKind<ReturnLine, PurchaseReturn<ReturnLine>> {
  /**
   * These three commands come on top of the common ones, so the page that runs the table has to
   * supply them.
   */
  actions: Rule<'outStock' | 'startStep' | 'revokeStep'>[]
  /** With it the page has the stock-out switch, which the form holds as `isOutStock`. */
  outStock?: Call<ById, unknown>
  /**
   * Set for bh alone, whose fields and body also carry `attachUrl`.
   */
  attachment?: boolean
  /** The total of pieces shows where the company counts them. */
  countsPieces?: boolean
}

/**
 * Phones hold the setting under this key, so renaming it would lose what they have stored.
 */
export const OUT_STOCK_KEY = 'switchPurRefundIsOutStock'

/**
 * An edition spreads this first and may then replace a key, as zd does with its `moduleType` of 2.
 */
const common = {
  side: supplierSide,
  name: '采购退货单',
  moduleType: 3,
  flowKey: 'purchaseRefundOrder',
  picker: '/sub-purchaseReturn/pages/associatedsalesorder',
} as const

/**
 * Called once with the style while the table is built, it returns the function that the edition
 * keeps as `print`. The 3 here also holds for zd, although that edition's own `moduleType` is 2.
 */
const printing = (styleType: number) => () => ({
  orderType: PrintDocumentType.purchaseReturn,
  orderType$: '采购退货单',
  styleType,
  moduleType: 3 as const,
})

/** The server is sent the pay type in the place of the delivery type too. */
const deliveryOf = (record: PurchaseReturn) => ({ deliveryType: record.payType })

/** What the default and the bh edition have in common. */
const stockKeeping = {
  ...common,
  orderQuery: 'purchaseId',
  needsLink: true,
  sendsRequestId: true,
  // Goods that were bought for a sale never were in stock. The phone does not remember this.
  fieldsOfOrder: (order: LinkedOrder) => ({
    ...buyerOf(order),
    ...(isOn(order.isSalePurchase) && { isOutStock: false }),
  }),
}

/**
 * A function, so that storage is read when a new return asks for its fields and not once when the
 * module loads.
 */
const storedSwitch = () => ({ isOutStock: isOn(storage.get<boolean>(OUT_STOCK_KEY)) })

/**
 * The two moves lead to each other's starting point. `stepRules` offers the start at status 1 and
 * the revocation at status 2, so a return with any other status is offered neither. Changing one
 * of these numbers changes when the opposite move appears.
 */
export const picking: GoodsStep = {
  start: {
    text: '生成配货',
    question: '是否确定生成配货？',
    done: '已生成配货',
    // The start posts the whole body of the return with the flag added last, while the revocation
    // posts the id alone.
    send: (body) =>
      $api.purchaseReturn.startDistribution.post({ ...body, startDistribution: true }),
    to: { materialStatus: 2, materialStatus$: '待配货' },
  },
  revoke: {
    text: '撤销配货',
    question: '是否确定撤销配货？',
    done: '已撤销配货，可修改',
    send: $api.purchaseReturn.revokeDistribution.post,
    to: { materialStatus: 1, materialStatus$: '待生成配货' },
  },
}

/**
 * Shared by the default and the bh edition. Removal keeps the usual text and command but goes by
 * `mayRemoveUnapproved` for its condition, unlike `removeRule`, which zd and xb use.
 */
const endRules: Rule[] = [
  { ...usualActions.remove, when: mayRemoveUnapproved },
  usualActions.abolish,
  usualActions.copy,
]

const lastRules: Rule<'outStock'>[] = [
  {
    text: '转出库',
    run: 'outStock',
    more: true,
    // Offered once the return is confirmed and until `hasOutStock` is on, to users with the edit
    // right.
    when: ({ confirmed, form, may }) => confirmed && !isOn(form.hasOutStock) && may('edit'),
  },
  usualActions.history,
  usualActions.flowRecord,
]

/**
 * Checked with `satisfies` and not annotated, because an annotation as `Partial` would make each
 * key optional and the entries that spread this would no longer count as complete editions. It
 * names no `outStock` call, so zd and xb have no stock-out switch.
 */
const zdb = {
  ...common,
  api: $api.zdpurchaseReturn,
  readOrder: (id) => $api.zdpurchaseOrder.get.get({ id }),
  newFields: () => ({ otherCost: '' }),
  fieldsOf: deliveryOf,
  actions: flatBar(removeRule, saveRule, reopenRule),
} satisfies Partial<PurchaseEdition>

/**
 * The `Record` type makes a missing edition a compile error. Within an entry the later key wins,
 * so what stands below a spread replaces what the spread brought.
 */
export const purchaseEditions: Record<Edition, PurchaseEdition> = {
  default: {
    ...stockKeeping,
    api: $api.purchaseReturn,
    outStock: $api.purchaseReturn.outStock.post,
    readOrder: (id) => $api.purchaseOrder.get.get({ id }),
    rights: { module: 'purchaseModule', group: 'purchaseRefund' },
    listFlag: 'purchaseRefundList',
    orderPage: '/sub-purchase/pages/index',
    lines: rollLines,
    print: printing(1),
    // Without an approval flow the picking step locks the return as well: status 2 locks it, and
    // revoking puts back 1, which lifts this lock. A missing status becomes `NaN`, which is not
    // above 1, and so does not lock. With a flow only the usual rule counts.
    readOnly: (usual, { hasApproveFlow, form }) =>
      usual || (!hasApproveFlow && Number(form.materialStatus) > 1),
    newFields: storedSwitch,
    // The server's `isAutoCutStock` becomes the form's `isOutStock` here, and `toBody` turns it
    // back. The two have to change together.
    fieldsOf: (record) => ({
      ...pick(record, ['hasOutStock', 'materialStatus', 'materialStatus$']),
      isOutStock: isOn(record.isAutoCutStock),
    }),
    toBody: ({ form, totals }) => ({
      isAutoCutStock: isOn(form.isOutStock) ? 1 : 0,
      refundPieces: totals.totalPieces,
    }),
    actions: [
      ...savingApprovalRules,
      saveRule,
      reopenRule,
      usualActions.print,
      ...endRules,
      ...stepRules(picking),
      ...lastRules,
    ],
  },
  zd: {
    ...zdb,
    moduleType: 2,
    rights: { module: 'purchaseModule', group: 'purchaseRefund-zd' },
    listFlag: 'zdPurchaseRefundList',
    pickerQuery: { type: 2 },
    orderPage: '/sub-purchase/pages/zdindex',
    lines: boughtPairLines('/sub-purchaseReturn/pages/zdorderItems'),
    print: printing(2),
    fieldsOfOrder: buyerOf,
  },
  xb: {
    ...zdb,
    rights: { module: 'purchaseModule', group: 'purchaseRefund-xb' },
    listFlag: 'xbPurchaseRefundList',
    pickerQuery: { type: 3 },
    orderPage: '/sub-purchase/pages/xbindex',
    styleType: 3,
    lines: gridLines,
    print: printing(3),
    // The order's mode wins, and an order without one leaves the form's as it is.
    fieldsOfOrder: (order, form) => ({
      specColorModel: order.specColorModel ?? form.specColorModel,
    }),
    // Sent as `modeOf` settles it, by which `gridLines` also builds the items, so that the mode
    // and the shape of the lines agree.
    toBody: (sheet) => ({ specColorModel: modeOf(sheet) }),
  },
  bh: {
    ...stockKeeping,
    api: $api.bhpurchaseReturn,
    outStock: $api.bhpurchaseReturn.outStock.post,
    readOrder: (id) => $api.bhpurchaseOrder.get.get({ id }),
    rights: { module: 'purchaseModule', group: 'purchaseRefund-bh' },
    listFlag: 'bhPurchaseRefundList',
    pickerQuery: { type: 4 },
    orderPage: '/sub-purchase/pages/bhindex',
    attachment: true,
    countsPieces: true,
    lines: goodsLines,
    print: printing(4),
    // The blanks follow the stored switch, so a new return starts without cost and attachment.
    newFields: () => ({ ...storedSwitch(), otherCost: '', attachUrl: '' }),
    fieldsOf: (record) => ({
      ...pick(record, ['hasOutStock', 'attachUrl']),
      ...deliveryOf(record),
      isOutStock: isOn(record.isOutStock),
    }),
    // Here the switch keeps the form's name `isOutStock`, where the default edition sends it as
    // `isAutoCutStock`; both send 1 or 0.
    toBody: ({ form, totals }) => ({
      isOutStock: isOn(form.isOutStock) ? 1 : 0,
      attachUrl: form.attachUrl,
      refundPieces: totals.totalPieces,
    }),
    actions: [
      usualActions.submit,
      usualActions.decide,
      usualActions.save,
      { ...usualActions.reopen, when: mayReopen },
      usualActions.print,
      ...endRules,
      ...lastRules,
    ],
  },
}
