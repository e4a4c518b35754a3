/** The fixed lists. They never change at run time. */

const source = (value: number, name: string) => ({ value, name })
/**
 * Holds its number under `id`, where `source` holds it under `value`. The two shapes are not
 * interchangeable: entry(2, '物流') has no `value`, and a stock document has no `id`.
 */
const entry = (id: number, name: string) => ({ id, name })
/**
 * The colour travels with the row, so a view needs no table of its own to pick one.
 */
const coloured = (id: number, name: string, color: string) => ({ id, name, color })

/**
 * `$staticVar` spreads these keys first and the remote lists after them, so a key that is also a
 * loader's name would be replaced by an empty list. The numbers are codes, not positions:
 * `roleTypeList` goes from 3 to 9 and 99. `isPureColorList` starts at 0, which a plain truth test
 * would take for no choice.
 */
export const enumerations = {
  /** The documents that a stock entry can come from. */
  orderType_rk: [
    source(-1, '手动单'),
    source(4, '销售退货单'),
    source(11, '染色单'),
    source(19, '工厂加工单'),
    source(13, '采购单'),
    source(24, '调拨单'),
    source(7, '盘点单'),
    source(50, '报溢单'),
    source(34, '外发工序单'),
  ],
  /** The documents that a stock out can come from. */
  orderType_ck: [
    source(-1, '手动单'),
    source(1, '销售单'),
    source(11, '染色单'),
    source(19, '工厂加工单'),
    source(16, '采购退货单'),
    source(24, '调拨单'),
    source(7, '盘点单'),
    source(46, '报损单'),
    source(34, '外发工序单'),
    source(57, '色卡送板'),
  ],
  deliveryType: [entry(1, '自提'), entry(2, '物流'), entry(3, '指定地点'), entry(4, '专车')],
  priorityList: [entry(1, '普通'), entry(2, '加急'), entry(3, '特急')],
  priority2List: [
    coloured(1, '紧急', '#f15959'),
    coloured(2, '重要', '#f18257'),
    coloured(3, '一般', '#35d35f'),
    coloured(4, '低', '#9b9ea9'),
  ],
  visibilityList: [
    coloured(1, '私密', '#f15959'),
    coloured(2, '部分可见', '#f18257'),
    coloured(3, '全公开', '#35d35f'),
  ],
  intentionLevelList: [
    entry(1, '准客户'),
    entry(2, '较强'),
    entry(3, '一般'),
    entry(4, '观光客'),
    entry(5, '无效'),
  ],
  roleTypeList: [
    entry(1, '业务'),
    entry(2, '跟单'),
    entry(3, '财务'),
    entry(9, '车间'),
    entry(99, '其他'),
  ],
  isPureColorList: [entry(0, '无'), entry(1, '净色'), entry(2, '满幅'), entry(3, '白布')],
  codeArr: [
    { code: '', name: '默认' },
    { code: 'ChengZhuang', name: '成装' },
    { code: 'TongZhuang', name: '童装' },
    { code: 'ShiChang', name: '市场' },
    { code: 'PingPai', name: '品牌' },
  ],
}
