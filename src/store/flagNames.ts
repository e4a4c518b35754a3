/** One flag per list page; the last three tell a document that one made from it was deleted. */
// prettier-ignore
export const flagNames = [
  'orderList', 'zdOrderList', 'xbOrderList', 'bhOrderList',
  'preOrderList', 'zdPreOrderList', 'xbPreOrderList', 'bhPreOrderList',
  'refundList', 'zdRefundList', 'xbRefundList', 'bhRefundList',
  'declarationList', 'saleComplaintList', 'colorCardRecordList', 'eContractList',
  'purchaseList', 'zdPurchaseList', 'xbPurchaseList', 'bhPurchaseList',
  'prePurchaseList', 'zdPrePurchaseList', 'xbPrePurchaseList', 'bhPrePurchaseList',
  'purchaseRefundList', 'zdPurchaseRefundList', 'xbPurchaseRefundList', 'bhPurchaseRefundList',
  'purchaseComplaintList',
  'otherIncomeList', 'otherExpenseList', 'collectionRecord', 'paymentList',
  'stockEnterList', 'zdStockEnterList', 'xbStockEnterList', 'bhStockEnterList',
  'stockoutList', 'zdStockoutList', 'xbStockoutList', 'bhStockoutList',
  'saleDistributionList', 'distributionItemList', 'receivingRecords',
  'transferOrderList', 'stockTakingRecords', 'overflowReportList', 'productLossList',
  'developDemandList', 'devList', 'patternList', 'processListTh', 'processListPgc', 'processListPub',
  'productionList',
  'productionTaskList', 'workReportList', 'scheduleList2',
  'scheduleList', 'qcProductionOrderList', 'approvalRecordList', 'myWPList', 'wprocedureList',
  'pickingReturnList',
  'crmCustomerList', 'customerHighSea',
  'customerContact', 'customerAuth', 'customerFollow', 'customerCare',
  'employeeCommission', 'memoList', 'todoList', 'myTodoList', 'flowApplicationList',
  'positionList', 'storeList', 'currencyList', 'employeeList', 'switchLogin',
  'orderDelete', 'purchaseDelete', 'saleDisDelete',
] as const

/**
 * The union of the names above, which `as const` keeps as literals, so a misspelt flag fails to
 * compile. A new list page needs its name in the array and nothing here; removing a name turns its
 * remaining typed uses into compile errors, also in `debtFlags`, where `satisfies` checks the
 * entries. The page that watches and the code that raises must use the same name, since each flag
 * is separate: `raiseFlags(...debtFlags.customer)` raises nine, one for `collectionRecord`, four
 * for the order lists and four for the refund lists, and leaves the supplier's lists alone.
 */
export type FlagName = (typeof flagNames)[number]

/** The lists of the documents that change what a customer or a supplier owes. */
export const debtFlags = {
  // prettier-ignore
  customer: [
    'collectionRecord',
    'orderList', 'zdOrderList', 'xbOrderList', 'bhOrderList',
    'refundList', 'zdRefundList', 'xbRefundList', 'bhRefundList',
  ],
  // prettier-ignore
  supplier: [
    'paymentList',
    'purchaseList', 'zdPurchaseList', 'xbPurchaseList', 'bhPurchaseList',
    'purchaseRefundList', 'zdPurchaseRefundList', 'xbPurchaseRefundList', 'bhPurchaseRefundList',
  ],
} satisfies Record<string, FlagName[]>
