/*
 * Describes the textile edition to the shared sales order page: its endpoints, page paths,
 * starting fields, line conversions and actions. The page calls these functions with the form or
 * state of the moment, and the heavier work lies in the body, lines and signature modules. The
 * order of `actions` is part of the definition.
 */
import { $api } from '@/api'
import type { SaleOrderItem } from '@/api/types/sales'
import { isOn, sameValue } from '@/common/values'
import { blankFreight, emptyFields, freightFault, SAVE_QUESTION, usualActions } from '@/documents'
import { storage } from '@/platform/storage'
import { refundRule, reopenRule, saveRules } from '../actionRules'
import type { SalesOrderEdition } from '../edition'
import { newSignatureFields, signatureCaption, signatureFieldsOf, signsOrders } from '../signature'
import { textileOrderBody } from './body'
import { cardOf, lineOfRecord, orderedLine } from './lines'

/**
 * Reads storage at each call, so a new form starts with the settings as they are then.
 */
const stored = (key: string) => isOn(storage.get<boolean>(key))

export const textileOrder: SalesOrderEdition<SaleOrderItem, 'editRemark' | 'shareSign'> = {
  api: $api.saleOrder,
  rights: { module: 'saleModule', group: 'saleOrder' },
  listFlag: 'orderList',
  lineEditor: '/pages/tabbar/saleOrder/sub/orderItems',
  preOrderList: '/sub-order/pages/preOrderList',
  refundPage: '/sub-refundorder/pages/index',
  refundFlag: 'refundList',
  saveQuestion: SAVE_QUESTION,
  payTypes: { cashRight: 'receipt' },
  customerDetails: true,
  settlesCash: true,
  salesmanReceives: true,
  caption: signatureCaption,
  showsPrices: (order) => order.may('unitPrice'),
  print: (form) => ({
    styleType: 1,
    batchInput: isOn(form.isBatchInput),
    signBtnShow: isOn(form.signatureStatus),
  }),

  // A function, so each new form gets its own freight object. Conversion starts on if either its
  // own key or the pricing key is set, since pricing by the converted unit needs it.
  newFields: () => ({
    ...emptyFields(['cost', 'attachUrl', 'customerLocation']),
    ...newSignatureFields(),
    shippingType: 3,
    supplierOtherOrder: blankFreight(),
    isBatchInput: stored('switchSellBatch'),
    useMiaConver: stored('transformSwitch') || stored('priceForAfterConver'),
    priceForAfterConver: stored('priceForAfterConver'),
    isAutoCutStock: stored('isAutoCutStock'),
  }),
  fieldsOf: signatureFieldsOf,
  linesOf: (record) => (record.items ?? []).map(lineOfRecord),
  // The rate turns an SKU's cost into the order's currency: a cost of 70 at rate 7 becomes 10.
  linesOfPreOrder: (lines, { form, configObj }) =>
    lines.map((line) => orderedLine(line, form.exchangeRate, configObj)),
  // Writes the same field that `lineOfRecord` fills from a record's `stocks`, so later readers
  // find the new stock there.
  takeStocks: (line, stocks) => (line.stockList = stocks),
  // Hands the order's switches to the line editor as plain booleans; an empty rate goes as 1,
  // which leaves prices unchanged.
  editorQuery: (form) => ({
    switchSellBatch: isOn(form.isBatchInput),
    cutIsntPieces: isOn(form.cutIsntPieces),
    priceForAfterConver: isOn(form.priceForAfterConver),
    exchangeRate: form.exchangeRate || 1,
    authMerchantId: form.authMerchantId,
  }),
  card: (line, order) => cardOf(line, order.form),

  // An order without a freight part is checked as an empty one.
  check: (form) => freightFault(form.supplierOtherOrder ?? {}),
  toBody: textileOrderBody,

  actions: [
    { ...usualActions.submit, run: 'saveAndSubmit' },
    usualActions.withdraw,
    usualActions.decide,
    ...saveRules,
    reopenRule,
    {
      text: '分享签单',
      run: 'shareSign',
      // Status 1 is the one captioned as waiting for a signature, so the link is no longer offered
      // once the order is signed or revoked.
      when: (order) =>
        order.confirmed && signsOrders(order) && sameValue(order.form.signatureStatus, 1),
    },
    usualActions.print,

    usualActions.remove,
    usualActions.abolish,
    refundRule('saleRefund'),
    {
      text: '修改备注',
      run: 'editRemark',
      more: true,
      // Needs a confirmed order as well as the right to edit.
      when: (order) => order.confirmed && order.may('edit'),
    },
    usualActions.copy,
    usualActions.history,
    usualActions.flowRecord,
  ],
}
