/** What differs between a dyeing order and an outsourced processing order. */
export const kinds = {
  dyeing: {
    name: '染色单',
    type: 2,
    procedureNumber: 'STAIN',
    group: 'outProcessOrder2',
    page: '/sub-factory/process/outProcess2',
    dateLabel: '染色日期',
    openCaption: '生产中',
    /** Only the processing order's has blanks, and only until the order is opened again. */
    reopenedTitle: '染色单-生产中',
    /** What the works is told to do with an issue line. */
    instruction: { label: '成品颜色', field: 'entryProductColor' },
    issueEditor: '/sub-factory/process/sub/orderItems',
    receiptEditor: '/sub-factory/process/sub/orderArtItems',
    feeLabel: '染费单价',
    switchSuffix: '',
    splitTakesCount: false,
    afterAdjustment: 'enterCount',
    records: { title: '染色记录', works: '染厂', searchField: 'number', addText: '新增染色单' },
  },
  processing: {
    name: '加工单',
    type: 3,
    procedureNumber: 'FLEECE',
    group: 'outProcessOrder3',
    page: '/sub-factory/process/outProcess3',
    dateLabel: '加工日期',
    openCaption: '修改中',
    reopenedTitle: '加工单 - 修改中',
    instruction: { label: '工艺', field: 'productTech' },
    issueEditor: '/sub-factory/process/sub/orderItems3',
    receiptEditor: '/sub-factory/process/sub/orderArtItems3',
    feeLabel: '加工费单价',
    switchSuffix: '3',
    splitTakesCount: true,
    afterAdjustment: 'rolls',
    records: { title: '加工记录', works: '加工厂', searchField: 'orderNo', addText: '新增加工单' },
  },
} as const

export type KindName = keyof typeof kinds
export type Kind = (typeof kinds)[KindName]

/** The names under which the order page offers its two lists, which are paired by position. */
export const ISSUES = 'items'
export const RECEIPTS = 'artItems'
