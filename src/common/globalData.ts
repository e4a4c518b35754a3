export const $globalData = {
  config: {
    navBarBgColor: '#fff',
    orderStatusSaved: '已保存',
    orderStatusEdit: '修改中',
    orderStatusCancel: '已作废',
    orderSaveBtn: '保存',
  },
} as const
