/** The modules of the menu and of the permission tree, in the order shown. */
export const moduleNames = {
  gzt: '工作台',
  saleModule: '销售',
  purchaseModule: '采购',
  stockModule: '库存',
  financeModule: '财务',
  productModule: '产品',
  customer: '往来单位',
  crmModule: '客户关系',
  processModule: '加工',
  productionModule: '生产',
  electroplateModule: '电镀',
  exploitModule: '开发',
  reportModule: '报表',
  staffModule: '员工',
  companyModule: '公司',
}

export type ModuleCode = keyof typeof moduleNames

/** Captions of actions on the position page. An action without one shows its code. */
export const actionNames: Record<string, string> = {
  list: '列表',
  detail: '详情',
  add: '新增',
  edit: '修改',
  del: '删除',
  abolish: '作废',
  revoke: '撤销',
  confirm: '确认',
  disable: '禁用电脑端',
  print: '打印',
  export: '导出',
  receipt: '收款',
  payment: '付款',
  unitPrice: '查看单价',
  sellPrice: '查看售价',
  purPrice: '查看采购价',
  costPrice: '查看成本',
  addGroup: '新增分组',
  editGroup: '修改分组',
  delGroup: '删除分组',
  price: '查看金额',
  temporaryEdit: '临时修改',
}
