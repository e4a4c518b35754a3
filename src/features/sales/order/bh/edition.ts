/*
 * Defines the bh sales order as one `SalesOrderEdition` object: its api, rights and pages, the
 * hooks that fill the form and the lines, and the actions on offer. Records and pre-orders come in
 * through `linesOf` and `linesOfPreOrder`, `editorQuery` hands the form's settings to the line
 * editor, and `toBody` builds what is sent.
 */
import { $api } from '@/api'
import type { BhSaleOrderItem } from '@/api/types/sales'
import { isOn } from '@/common/values'
import { emptyFields, usualActions } from '@/documents'
import { detailModeOf } from '@/documents/lines/merchandise/detailRows'
import { detailQuery, storedDetailMode } from '@/documents/lines/merchandise/useDetailSwitches'
import { refundRule, reopenRule, saveRules } from '../actionRules'
import type { SalesOrderEdition } from '../edition'
import { newSignatureFields, signatureCaption, signatureFieldsOf } from '../signature'
import { getOrderFromForm } from './body'
import { cardOf, lineOfPreOrder, lineOfRecord } from './lines'
import { storedConversion } from './useOrderSwitches'

export const bhOrder: SalesOrderEdition<BhSaleOrderItem, 'outStock'> = {
  api: $api.bhsaleOrder,
  rights: { module: 'saleModule', group: 'saleOrder-bh' },
  listFlag: 'bhOrderList',
  lineEditor: '/pages/tabbar/saleOrder/sub/bhorderItems',
  preOrderList: '/sub-order/pages/bhPreOrderList',
  refundPage: '/sub-refundorder/pages/bhindex',
  refundFlag: 'bhRefundList',
  saveQuestion: '您确认销售吗？确认后，本单金额将入账；',
  payTypes: { cashRight: 'receipt', defaultBy: 'id' },
  customerDetails: true,
  settlesCash: true,
  salesmanReceives: false,
  caption: signatureCaption,
  showsPrices: (order) => order.may('unitPrice'),
  print: (form) => ({ styleType: 4, batchInput: isOn(form.isBatchInput) }),

  // A function, so that each new order gets its own `customParamsObj` array. Detail mode and
  // conversion start from the stored settings.
  newFields: () => ({
    ...emptyFields(['attachUrl', 'customerLocation']),
    ...newSignatureFields(),
    ...storedDetailMode(),
    ...storedConversion(),
    // Absent from the body until a pre-order is taken.
    sourceId: undefined,
    sourceNo: undefined,
    customParamsObj: [],
    isAutoCutStock: true,
    isOutStock: 1,
  }),
  fieldsOf: (record, form) => ({
    ...detailModeOf(record, form),
    ...signatureFieldsOf(record, form),
  }),
  // A record without items gives an empty list. The form is needed because its settings decide how
  // a line's quantity is shown.
  linesOf: (record, { form }) => (record.items ?? []).map((line) => lineOfRecord(line, form)),
  linesOfPreOrder: (lines, { form }) => lines.map((line) => lineOfPreOrder(line, form)),
  takeStocks: (line, list) => (line.stockObj = { list }),
  editorQuery: (form) => ({
    ...detailQuery(form),
    sourceId: form.sourceId,
    priceForAfterConver: isOn(form.priceForAfterConver),
  }),
  card: cardOf,

  toBody: getOrderFromForm,

  actions: [
    usualActions.submit,
    usualActions.decide,
    ...saveRules,
    reopenRule,
    {
      text: '出库',
      run: 'outStock',
      primary: true,
      // Stock is taken out by hand only for a confirmed order that does not cut it automatically
      // and is not yet out. With `isAutoCutStock` or `isOutStock` on, the action is not offered.
      when: ({ confirmed, form, may }) =>
        confirmed && !isOn(form.isAutoCutStock) && !isOn(form.isOutStock) && may(['add', 'edit']),
    },
    usualActions.print,

    usualActions.remove,
    usualActions.abolish,
    usualActions.copy,
    refundRule('saleRefund-bh'),
    usualActions.history,
    usualActions.flowRecord,
  ],
}
