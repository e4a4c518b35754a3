/** The menus and popup rows of the processing lists. Those that load their choices are composables. */
import { $api } from '@/api'
import { ProductTypeCode } from '@/common/contracts/catalogue'
import { session } from '@/common/session'
import {
  choiceField,
  choiceMenu,
  choicesOf,
  customerField,
  dateMenu,
  menuIfAny,
  productField,
  statusMenu,
  textField,
  useEmployeeChoices,
  useSource,
} from '@/lists'

/** The filter says "0" for in processing, although a record says 2. */
const PROCESSING_STATES = { 加工中: '0', 加工完成: '1' }

export const ORDER_STATES = { 不限: '', 修改中: '2', 已保存: '1', 作废: '3' }

/** `open` is what status 2 is called. */
export const schedulingMenus = (open: string) => [
  dateMenu(),
  statusMenu(false, { 不限: '', [open]: '2', 已排单: '1' }),
  choiceMenu('加工状态', 'processingStatus', { 不限: '', ...PROCESSING_STATES }),
]

export function useLaminationScreen() {
  const employees = useEmployeeChoices({ pageSize: 1000, status: 1, pid: '0' })
  return () => [
    customerField(),
    choiceField('下单类型', 'processType', { 全部: '', 打样: 1, 大货: 2 }),
    choiceField('发货状态', 'progressStatus', { 全部: '', 未完成: '0', 已完成: '1' }),
    choiceField('加工状态', 'processingStatus', { 全部: '', ...PROCESSING_STATES }),
    textField('客户布种', 'mainProductName'),
    textField('贴合底布', 'productName'),
    textField('底布颜色', 'colorName'),
    choiceField('业务员', 'salesman', choicesOf(employees.value)),
    textField('备注', 'remark'),
  ]
}

/** For face-layer and general orders. `employeeField` is what "跟单员" is sent as. */
export function useClothFilters(employeeField: string) {
  const employees = useEmployeeChoices()
  const workshops = useSource(() =>
    $api.yhcworkshop.simpleList.post({ companyId: session.companyId, pageSize: 100 }),
  )
  return {
    menus: () => [
      dateMenu(),
      menuIfAny('跟单员', employeeField, employees.value),
      statusMenu(false, ORDER_STATES),
    ],
    screen: () => [
      customerField(),
      textField('花型', 'artwareName'),
      productField({ name: '布种', defaultParams: { type: ProductTypeCode.greige } }),
      choiceField('车间', 'workshopId', choicesOf(workshops.value, '全部')),
      choiceField('预警', 'warnState', { 全部: '', 未预警: '1', 已预警: '2', 已逾期: '3' }),
      textField('备注', 'remark'),
    ],
  }
}
