/*
 * Holds the texts, fixed query fields and switches by which the partner list serves both customers
 * and suppliers. Customers get price groups, debt, sale orders and receipts; suppliers get neither
 * of the first two and start purchase orders and payments.
 */
import type { DocumentKey } from '@/common/documentRouter'
import type { ListQuery } from '@/common/request'
import type { Side } from '../partners'

interface ListSide {
  title: string
  addText: string
  fields: ListQuery
  hasPriceGroups: boolean
  showsDebt: boolean
  /** The documents that a row starts. Each key is also the document's rights group. */
  order: { text: string; key: DocumentKey }
  settlement: { text: string; key: DocumentKey }
}

/**
 * Being a Record over Side, it does not compile if a side has no entry.
 */
export const listSides: Record<Side, ListSide> = {
  customer: {
    title: '客户管理',
    addText: '新增客户',
    fields: { type: '3' },
    hasPriceGroups: true,
    showsDebt: true,
    order: { text: '销售开单', key: 'saleOrder' },
    settlement: { text: '收款', key: 'receiveOrder' },
  },
  supplier: {
    title: '供应商',
    addText: '新增供应商',
    fields: {},
    hasPriceGroups: false,
    showsDebt: false,
    order: { text: '采购开单', key: 'purchaseOrder' },
    settlement: { text: '付款', key: 'payOrder' },
  },
}
