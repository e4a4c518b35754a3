/** How a stock entry and a stock out differ in every edition. */

export const directions = {
  entry: {
    name: '入库单',
    captions: { 1: '已入库', 2: '待入库' },
    flowKey: 'stockEnter',
    dateField: 'enterTime',
    /** The party of a new document: 1 a customer, 2 a supplier. */
    customerType: '2',
    dateSorts: { '入库日期 ↑': 'enterTime#1', '入库日期 ↓': 'enterTime#2' },
    entries: {
      list: 'elist',
      totals: 'enterTotalCount',
      detail: 'edetail',
      add: 'eadd',
      operate: 'eopt',
      revoke: 'erevoke',
    },
    texts: {
      number: '入库单号',
      time: '入库时间',
      lines: '入库明细',
      list: '入库记录',
      add: '新增入库单',
      date: '入库日期',
    },
  },
  out: {
    name: '出库单',
    captions: { 1: '已出库', 2: '待出库' },
    flowKey: 'stockOutflow',
    dateField: 'outflowTime',
    customerType: '1',
    dateSorts: { '出库日期 ↑': 'outflowTime#1', '出库日期 ↓': 'outflowTime#2' },
    entries: {
      list: 'list',
      totals: 'outTotalCount',
      detail: 'detail',
      add: 'add',
      operate: 'opt',
      revoke: 'revoke',
    },
    texts: {
      number: '出库单号',
      time: '出库时间',
      lines: '出库明细',
      list: '出库记录',
      add: '新增出库单',
      date: '出库日期',
    },
  },
} as const

/**
 * Taken from the keys of the table, so a direction added there joins this type by itself.
 */
export type DirectionName = keyof typeof directions
/**
 * A union of the two entries with their literal values, which `as const` preserves: `flowKey` is
 * 'stockEnter' or 'stockOutflow', not just a string. Comparing such a field therefore narrows the
 * others, so after a check for 'stockEnter' the `dateField` is known to be 'enterTime'. The fields
 * are read-only.
 */
export type Direction = (typeof directions)[DirectionName]
