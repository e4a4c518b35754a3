/*
 * Supplies the table of settings and functions that turns the shared purchase order page into the
 * textile one. Stored records come in through fieldsOf and linesOf, while check and toBody serve
 * the way out. The form is the state they share: its isEditPriceOnly field decides whether the
 * order is in price correction, which hides part of the actions and relaxes the quantity check.
 */
import { $api } from '@/api'
import type { PurchaseItem } from '@/api/types/purchase'
import { isOn, pick } from '@/common/values'
import { storedSwitch } from '@/components/settings'
import {
  blankFreight,
  emptyFields,
  freightBody,
  freightFault,
  switchFields,
  usualActions,
} from '@/documents'
import { awaitsSubmission, editsPrices, inStockRule, refundRule } from '../actionRules'
import type { OrderForm, OrderRule, PurchaseOrderEdition } from '../edition'
import { storedInStock } from '../inStockSwitch'
import { cardOf, getOrderItem, lineOfRecord } from './lines'

/**
 * Both fieldsOf and toBody use this list, so a switch added here is read from a record and sent
 * back.
 */
const SWITCHES = ['isBatchInput', 'isNoCloth', 'isInStock', 'isCostSharing'] as const
/**
 * Blank in a new order, and sent back as the form holds them. Choosing a pre-purchase fills the
 * three source fields.
 */
const ECHOED = ['number', 'updateTime', 'attachUrl', 'sourceType', 'sourceId', 'sourceNo'] as const

const unlessEditingPrices = (rule: OrderRule): OrderRule => ({
  ...rule,
  // The rule's own condition still has to hold; price correction can only take an action away.
  when: (order) => !editsPrices(order.form) && rule.when(order),
})

const editPricesRule: OrderRule = {
  text: '临时修改',
  run: 'editPrices',
  more: true,
  when: ({ confirmed, form, may }) => confirmed && isOn(form.hasInStock) && may('shortEdit'),
}

function quantityFault(form: OrderForm, lines: PurchaseItem[]) {
  // One line without a quantity is enough to block the save. Price correction skips this test.
  const lacksQuantity = !editsPrices(form) && lines.some((line) => !isOn(line.totalCount))
  return lacksQuantity ? '请填写单项数量再保存！' : undefined
}

export const textileOrder: PurchaseOrderEdition<PurchaseItem> = {
  edition: 'default',
  api: $api.purchaseOrder,
  listFlag: 'purchaseList',
  lineEditor: '/sub-purchase/pages/orderItems',
  guardsPrices: true,
  sendsRequestId: true,
  refundFlag: 'purchaseRefundList',
  settlesCash: true,

  newFields: () => ({
    ...emptyFields(ECHOED),
    ...storedInStock(),
    status: '2',
    isBatchInput: storedSwitch('switchSellBatch'),
    isNoCloth: storedSwitch('isNoCloth'),
    isEditPriceOnly: '0',
    supplierOtherOrder: blankFreight(),
  }),
  fieldsOf: (record) => ({
    ...switchFields(record, SWITCHES),
    supplierOtherOrder: record.supplierOtherOrder,
  }),
  linesOf: (items: PurchaseItem[]) => items.map(lineOfRecord),
  takeStocks: (line, stocks) => (line.stockList = stocks),
  // An existing line of a read-only order has its prices locked, unless price correction is on. A
  // new line passes undefined here.
  editorQuery: ({ form, readOnly }, line) => ({
    isCanNotEditPrice: line && readOnly && !editsPrices(form),
    warehouseId: form.warehouseId,
  }),
  card: cardOf,

  // Only one fault is reported at a time, and freight comes before quantity.
  check: (form, lines) => freightFault(form.supplierOtherOrder ?? {}) ?? quantityFault(form, lines),
  toBody(lines, order, accountItems) {
    const { form } = order
    const freightHeader = { orderTime: form.saleTime, ...pick(form, ['salesman', 'storeId']) }
    return {
      ...pick(form, [...ECHOED, 'isEditPriceOnly']),
      ...switchFields(form, SWITCHES),
      items: lines.map((line) => getOrderItem(line, order)),
      supplierOtherOrder: freightBody(form.supplierOtherOrder ?? {}, freightHeader, accountItems),
    }
  },

  actions: [
    { ...usualActions.submit, run: 'saveAndSubmit', when: awaitsSubmission },
    usualActions.withdraw,
    usualActions.decide,
    usualActions.saveUnlessInApproval,
    { ...usualActions.save, run: 'savePrices', when: ({ form }) => editsPrices(form) },
    unlessEditingPrices(usualActions.reopen),
    usualActions.print,

    ...[
      usualActions.remove,
      usualActions.abolish,
      usualActions.copy,
      editPricesRule,
      refundRule('purchaseRefund'),
      inStockRule(['edit', 'add']),
      usualActions.history,
      usualActions.flowRecord,
    ].map(unlessEditingPrices),
  ],
}
