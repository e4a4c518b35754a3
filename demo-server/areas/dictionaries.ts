/** The server's fixed lists. */
import { defineArea } from '../core/index.ts'

export const deliveryTypes = ['自提', '物流', '指定地点', '专车']

/**
 * Ids count from 1 and the code is the same number as text, so a name's place in its list fixes
 * its id: 物流 stands second and gets id 2, code '2'.
 */
const numbered = (...names: string[]) =>
  names.map((name, index) => ({ id: index + 1, code: String(index + 1), name }))

export default defineArea({
  routes: {
    'GET /dict/deliveryType': () => numbered(...deliveryTypes),
    'GET /dict/paymentTerm': () =>
      numbered('款到发货', '货到付款', '月结30天', '月结60天', '现结').map((term) => ({
        ...term,
        value: term.id,
      })),
    'GET /dict/followType': () => numbered('电话', '微信', '上门拜访', '客户来访'),
    'GET /dict/funcModule': () => numbered('销售', '采购', '库存', '财务'),
  },
})
