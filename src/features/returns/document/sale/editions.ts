/** How the sales returns of the four editions differ. */
import { $api } from '@/api'
import type { SalesReturn } from '@/api/types/sales-return'
import { PrintDocumentType } from '@/common/contracts/print'
import { formatTime } from '@/common/util'
import { isOn, pick } from '@/common/values'
import { switchFields, usualActions } from '@/documents'
import { gridModeOf } from '@/documents/lines/grid/mode'
import { detailModeOf } from '@/documents/lines/merchandise/detailRows'
import { metreYardSums, type MetreYardSwitches } from '@/documents/lines/metreYard'
import { auxiliarySum } from '@/documents/lines/pair/amounts'
import type {
  LinkedOrder,
  ReturnedPair,
  ReturnForm,
  ReturnKind,
  ReturnLine,
} from '@/documents/returns'
import { storage } from '@/platform/storage'
import {
  flatBar,
  needing,
  removeRule,
  reopenRule,
  saveRule,
  savingApprovalRules,
  type Rule,
} from '../actionRules'
import { stepRules, type GoodsStep } from '../goodsStep'
import type { GridLine, RollLine } from '../lines'
import { customerSide } from './customerSide'
import { goodsLines, gridLines, pairLines, rollLines } from './lines'

/**
 * `Own` names the commands that an edition has beyond the common ones. It defaults to none, so an
 * action that runs another command does not compile until the edition names it.
 */
export interface SaleEdition<
  Line extends ReturnLine,
  Own extends string = never,
> extends ReturnKind<Line, SalesReturn<ReturnLine>> {
  actions: Rule<Own>[]
}

/** Where the phone remembers the switches of the last return. */
export const KEYS = {
  inStock: 'switchRefundIsInStock',
  conversion: 'transformSwitchRefund',
  bhConversion: 'switchTransBhRefundformSwitch',
  bhPricing: 'priceForAfterConverRefund',
  switchCloth: 'switchRefundCloth',
  switchBhSellBatch: 'switchBhRefundSellBatch',
  remembersBatch: true,
} as const

/**
 * Called from within `newFields`, so each new return sees what the phone holds at that moment.
 */
const stored = (key: string) => isOn(storage.get<boolean>(key))

const common = {
  side: customerSide,
  name: '退货单',
  approvalName: '销售退货单',
  moduleType: 2,
  flowKey: 'saleRefundOrder',
} as const

/**
 * A missing, zero or unreadable style prints as 1, since `Number` then gives `NaN` or 0; a stored
 * '3' prints as 3.
 */
const printing = (styleType: ReturnForm['styleType']) => ({
  orderType: PrintDocumentType.saleReturn,
  orderType$: '销售退货单',
  styleType: Number(styleType) || 1,
  moduleType: 2 as const,
})

/**
 * Pricing after conversion implies conversion. A record with `priceForAfterConver` 1 and
 * `useMiaConver` 0 gets both switches on, and the reverse leaves the pricing off.
 */
const conversionOf = ({ useMiaConver, priceForAfterConver }: MetreYardSwitches) => ({
  priceForAfterConver: isOn(priceForAfterConver),
  useMiaConver: isOn(useMiaConver) || isOn(priceForAfterConver),
})

/**
 * A switch that the record lacks becomes an explicit false. That is what keeps the phone's
 * remembered stock-in switch from showing on a stored return.
 */
const switchesOfRecord = (record: ReturnForm): ReturnForm => ({
  ...conversionOf(record),
  isAutoEnterStock: isOn(record.isAutoEnterStock),
  hasInStock: isOn(record.hasInStock),
})

/** Goods that were bought for the sale never were in stock. The phone remembers none of this. */
const fieldsOfOrder = (order: LinkedOrder): ReturnForm => ({
  salesman: order.salesman ?? '',
  salesmanName: order.salesmanName ?? '',
  ...conversionOf(order),
  ...(isOn(order.isSalePurchase) && { isAutoEnterStock: false }),
})

/**
 * Both `textileReturn` and `bhReturn` send these, each in its own format, so a switch added here
 * reaches two entries.
 */
const SWITCHES = ['useMiaConver', 'priceForAfterConver', 'isAutoEnterStock'] as const

/**
 * As in `picking`, each move starts where the other ends: 5 offers the start and 6 the revocation.
 * The numbers differ from those of the purchase side, so the two steps cannot be swapped.
 */
export const takeDelivery: GoodsStep = {
  start: {
    text: '生成收货',
    question: '是否确定生成收货单？',
    done: '已生成收货',
    // The shared body types its items as plain lines, while this call wants rolls. The cast holds
    // for `textileReturn`, whose lines are `RollLine`.
    send: (body) =>
      $api.refundorder.startTakeDelivery.post({
        ...body,
        items: body.items as RollLine[],
        startReceiving: true,
      }),
    to: { materialStatus: 6, materialStatus$: '待收货' },
  },
  revoke: {
    text: '撤销收货',
    question: '是否确定撤销收货？',
    done: '已撤销收货，可修改',
    send: $api.refundorder.revokeTakeDelivery.post,
    to: { materialStatus: 5, materialStatus$: '待生成收货' },
  },
}

const inStockRule: Rule<'inStock'> = {
  text: '转入库',
  run: 'inStock',
  more: true,
  // A return with a material status goes through the receiving step instead, so this direct entry
  // is offered only while no such status is set. It also ends once the goods are in stock.
  when: ({ confirmed, form, may }) =>
    confirmed && !isOn(form.materialStatus) && !isOn(form.hasInStock) && may(['edit', 'add']),
}

/**
 * `needing` adds the edit right to the condition of `saveRule` and leaves the rest of the row
 * alone. Both textile and bh use these rows.
 */
const editRules = [needing('edit', saveRule), usualActions.reopen, usualActions.print]
const endRules = [usualActions.remove, usualActions.abolish, usualActions.copy]
const lastRules = [inStockRule, usualActions.history, usualActions.flowRecord]

export const textileReturn: SaleEdition<RollLine, 'inStock' | 'startStep' | 'revokeStep'> = {
  ...common,
  api: $api.refundorder,
  // The linked order is read by the detail call of the returns' own entry, not by one of a sales
  // order entry.
  readOrder: (id) => $api.refundorder.detail.post({ id }),
  rights: { module: 'saleModule', group: 'saleRefund' },
  listFlag: 'refundList',
  picker: '/sub-refundorder/pages/associatedsalesorder',
  orderQuery: 'saleOrderId',
  needsLink: true,
  sendsRequestId: true,
  lines: rollLines,
  // The style comes from the form here; the other editions print with a fixed one.
  print: (form) => printing(form.styleType),
  // The phone's conversion switch is read, but pricing after conversion is not remembered for this
  // edition; it arrives with an order or a stored return.
  newFields: () => ({
    saleTime: formatTime(undefined, 2),
    isAutoEnterStock: stored(KEYS.inStock),
    useMiaConver: stored(KEYS.conversion),
  }),
  fieldsOf: (record) => ({
    ...switchesOfRecord(record),
    ...pick(record, ['saleTime', 'materialStatus', 'materialStatus$']),
  }),
  fieldsOfOrder,
  // `refundPieces` stands last, so the page's total is what is sent, whatever the sums before it
  // contain.
  toBody: ({ form, items, totals, configObj }) => ({
    saleTime: form.saleTime,
    ...switchFields(form, SWITCHES),
    ...metreYardSums(items, configObj),
    refundPieces: totals.totalPieces,
  }),
  actions: [
    ...savingApprovalRules,
    ...editRules,
    ...endRules,
    ...stepRules(takeDelivery),
    ...lastRules,
  ],
}

/**
 * Shared by zd and xb. Neither sets `needsLink` or `sendsRequestId`, which textile and bh both do.
 */
const zdb = {
  ...common,
  api: $api.zdrefundorder,
  readOrder: (id) => $api.zdrefundorder.detail.post({ id }),
  // Also for xb, which is stored as style 3.
  print: () => printing(2),
  newFields: () => ({ otherCost: '' }),
} satisfies Partial<ReturnKind>

/**
 * There is no `fieldsOfOrder`, so linking an order leaves the salesman as it was on the form.
 */
export const zdReturn: SaleEdition<ReturnedPair> = {
  ...zdb,
  rights: { module: 'saleModule', group: 'saleRefund-zd' },
  listFlag: 'zdRefundList',
  picker: '/sub-refundorder/pages/zdassociatedsalesorder',
  lines: pairLines,
  toBody: ({ items, configObj }) => ({ auxiliaryCount: auxiliarySum(items, configObj) }),
  actions: flatBar(
    needing('del', removeRule),
    needing('edit', saveRule),
    needing('edit', reopenRule),
  ),
}

/** The company's setting plays no part: a return has its order's mode, or its own. */
const modeFields = (source: Pick<ReturnForm, 'specColorModel'>, form: ReturnForm) => ({
  specColorModel: gridModeOf(source.specColorModel, gridModeOf(form.specColorModel)),
})

/**
 * A stored return and an order both bring `specColorModel`, so `modeFields` serves for either.
 * When the source has no usable mode, the one on the form is kept.
 */
export const xbReturn: SaleEdition<GridLine> = {
  ...zdb,
  rights: { module: 'saleModule', group: 'saleRefund-xb' },
  listFlag: 'xbRefundList',
  picker: '/sub-refundorder/pages/xbassociatedsalesorder',
  lines: gridLines,
  fieldsOf: modeFields,
  fieldsOfOrder: modeFields,
  // The mode is normalised once more on the way out, so a form without one still sends what
  // `gridModeOf` falls back to.
  toBody: ({ form }) => ({ specColorModel: gridModeOf(form.specColorModel), styleType: 3 }),
  // Here "保存" asks for no right.
  actions: flatBar(needing('del', removeRule), saveRule, needing('edit', reopenRule)),
}

/**
 * Passes on just the batch switch and the lines, from which `detailModeOf` settles the row mode
 * against the current form. The cast is needed because a linked order's lines are typed more
 * loosely.
 */
const rowModeOf = (source: LinkedOrder, form: ReturnForm) =>
  detailModeOf({ isBatchInput: source.isBatchInput, items: source.items as RollLine[] }, form)

export const bhReturn: SaleEdition<RollLine, 'inStock'> = {
  ...common,
  api: $api.bhrefundorder,
  readOrder: (id) => $api.bhrefundorder.detail.post({ id }),
  rights: { module: 'saleModule', group: 'saleRefund-bh' },
  listFlag: 'bhRefundList',
  picker: '/sub-refundorder/pages/bhassociatedsalesorder',
  orderQuery: 'saleOrderId',
  needsLink: true,
  sendsRequestId: true,
  lines: goodsLines,
  print: () => printing(4),
  // Batch entry needs both stored switches: with `switchCloth` off it starts off, even if the
  // phone remembers it as on. The two conversion switches pass through `conversionOf`, so a
  // remembered pricing switch turns conversion on as well.
  newFields: () => ({
    attachUrl: '',
    isAutoEnterStock: stored(KEYS.inStock),
    switchCloth: stored(KEYS.switchCloth),
    isBatchInput: stored(KEYS.switchCloth) && stored(KEYS.switchBhSellBatch),
    ...conversionOf({
      useMiaConver: stored(KEYS.bhConversion),
      priceForAfterConver: stored(KEYS.bhPricing),
    }),
  }),
  // The row mode is spread last, so its result wins over a key of the same name from the record.
  fieldsOf: (record, form) => ({
    ...switchesOfRecord(record),
    ...pick(record, ['attachUrl']),
    ...rowModeOf(record, form),
  }),
  // The inner call goes to the function declared above, not to this property, and the row mode is
  // then laid over its result.
  fieldsOfOrder: (order, form) => ({ ...fieldsOfOrder(order), ...rowModeOf(order, form) }),
  // The flags are made by walking the names, so each one is present as '1' or '0', also when the
  // form lacks it. Sending booleans or leaving a name out would change what this entry receives.
  toBody: ({ form, items, totals, configObj }) => ({
    // The textile entry takes its switches as numbers, this one as texts.
    ...Object.fromEntries(
      [...SWITCHES, 'isBatchInput' as const].map((name) => [name, isOn(form[name]) ? '1' : '0']),
    ),
    attachUrl: form.attachUrl,
    auxiliaryCount: auxiliarySum(items, configObj),
    refundPieces: totals.totalPieces,
  }),
  actions: [usualActions.submit, usualActions.decide, ...editRules, ...endRules, ...lastRules],
}
