/** The menus and the filter popup of each edition's order list. */
import type { Ref } from 'vue'
import type { PayTypeEntry } from '@/api/types/finance'
import { $globalData } from '@/common/globalData'
import type { ListQuery } from '@/common/request'
import { sameValue } from '@/common/values'
import {
  approvalStates,
  byCode,
  choiceField,
  choiceMenu,
  choicesOf,
  colorField,
  customerField,
  dateMenu,
  hidesSalesmen,
  productField,
  sortMenu,
  statusMenu,
  textField,
  useEmployeeChoices,
  usePayTypeChoices,
  useProductTypeChoices,
  useSalesmanMenu,
  usesSalesmen,
  useWarehouseChoices,
  type Choices,
  type ListContext,
  type ListFilters,
} from '@/lists'
import {
  bhGoodsFields,
  clothTypeField,
  orderSorts,
  receiveStatusField,
  search,
  settlementFields,
} from './commonFilters'
import { signingField, splitSigning } from './signing'

/** Runs in the page's setup and starts loading the choices. */
export type OrderFilters = (
  context: ListContext,
  hasApproveFlow: () => boolean,
) => ListFilters & { payTypes?: Ref<PayTypeEntry[] | undefined> }

/**
 * Read once, when the module loads, so a later change to the config does not reach the captions of
 * `statusField`.
 */
const { orderStatusSaved, orderStatusEdit, orderStatusCancel } = $globalData.config

/**
 * Each value joins a field and a direction: "#1" sorts upwards and "#2" downwards, as the arrows
 * say.
 */
const costSorts = {
  '成本 ↑': 'cost#1',
  '成本 ↓': 'cost#2',
  '利润 ↑': 'profit#1',
  '利润 ↓': 'profit#2',
}

/**
 * The captions are object keys, so the three configured ones must differ from each other; with two
 * alike, the later code would replace the earlier and one state could not be chosen.
 */
const statusField = choiceField('状态', 'status', {
  全部: '',
  [orderStatusSaved]: '1',
  [orderStatusEdit]: '2',
  [orderStatusCancel]: '3',
})

/**
 * The `use…` calls run once, in setup. `menus` and `screen` are functions so that they read the
 * refs when called, since the choices and the config may arrive after setup.
 */
export const defaultFilters: OrderFilters = (context, hasApproveFlow) => {
  const { config } = context
  const productTypes = useProductTypeChoices()
  const warehouses = useWarehouseChoices()
  const payTypes = usePayTypeChoices()
  // The condition is passed as a function because the config may not have arrived yet at this
  // point.
  const employees = useEmployeeChoices(undefined, () => usesSalesmen(config.value))

  return {
    search,
    payTypes,
    // Spreading a false value adds nothing, so the four cost and profit sorts join the common ones
    // only when `costType` is 1.
    menus: () => [
      dateMenu(),
      // This list's entry takes the next two as texts, the bh list's as booleans.
      choiceMenu('打印状态', 'isPrint', { 全部: '', 已打印: 'true', 未打印: 'false' }),
      choiceMenu('分享状态', 'isShare', { 全部: '', 已分享: 'true', 未分享: 'false' }),
      choiceMenu('收款方式', 'receiveType', choicesOf(byCode(payTypes.value))),
      sortMenu({ ...orderSorts, ...(sameValue(config.value.costType, 1) && costSorts) }),
    ],
    // Exactly one status field is shown: `approveStatus` where the company has an approval flow,
    // otherwise `status`. The salesman and signing fields can be false, which leaves them out.
    screen: () => [
      customerField(),
      productField(),
      colorField(),
      choiceField('仓库', 'warehouseId', choicesOf(warehouses.value, '全部')),
      !hidesSalesmen(config.value) && choiceField('业务员', 'salesman', choicesOf(employees.value)),
      hasApproveFlow() ? choiceField('状态', 'approveStatus', approvalStates) : statusField,
      receiveStatusField,
      choiceField('类型', 'productType', choicesOf(byCode(productTypes.value))),
      choiceField('签单方式', 'isCashReceiveType', { 全部: '', 现金: '1', 签单: '0' }),
      signingField(context),
      textField('合同号', 'contractNo'),
      textField('备注', 'remark'),
      textField('缸号', 'vat'),
      textField('批号', 'batch'),
      clothTypeField,
    ],
    finish: splitSigning,
  }
}

/**
 * Called in two steps: the product types are fixed when the edition is defined, the rest waits for
 * the page's setup. It returns no `screen` and no `finish`, so there is no popup and the query is
 * not reworked.
 */
export const plainFilters =
  (productTypes: Choices): OrderFilters =>
  ({ config }, hasApproveFlow) => {
    // The hook must run in setup, but the menu it returns is built anew on each call of `menus`.
    const salesmanMenu = useSalesmanMenu(config)
    return {
      search: { ...search, reloadOnClear: false },
      menus: () => [
        dateMenu(),
        salesmanMenu(),
        statusMenu(hasApproveFlow()),
        choiceMenu('类型', 'productType', productTypes),
        sortMenu(orderSorts),
      ],
    }
  }

/** A company checks its orders never, once or twice. */
function checkFields({ config }: ListContext) {
  // Both checks offer the same choices; only the field they fill differs.
  const choices = { 不限: '', 未核单: '0', 已核单: '1' }
  if (sameValue(config.value.saleOrderChecked, 0)) return []
  if (sameValue(config.value.saleOrderChecked, 1))
    return [choiceField('核单', 'isChecked', choices)]
  // Reached for values other than 0 and 1, so 2 is not tested for by name.
  return [
    choiceField('初步核单', 'isChecked', choices),
    choiceField('最终核单', 'isChecked2', choices),
  ]
}

/**
 * "1" gives true and "0" gives false. Undefined has to stay undefined, because false would ask for
 * the unprinted or unshared orders instead of leaving the filter unset.
 */
const toBoolean = (choice: unknown) => (choice === undefined ? undefined : choice === '1')

/**
 * Shares the salesman and status menus with the plain lists, but keeps a popup as the default list
 * does, with the check fields added at its end.
 */
export const bhFilters: OrderFilters = (context, hasApproveFlow) => {
  const warehouses = useWarehouseChoices()
  const payTypes = usePayTypeChoices()
  const salesmanMenu = useSalesmanMenu(context.config)

  return {
    search,
    payTypes,
    menus: () => [dateMenu(), salesmanMenu(), statusMenu(hasApproveFlow()), sortMenu(orderSorts)],
    screen: () => [
      ...bhGoodsFields(),
      ...settlementFields(warehouses.value, payTypes.value),
      signingField(context),
      textField('备注', 'remark'),
      choiceField('打印状态', 'isPrint', { 全部: '', 已打印: '1', 未打印: '0' }),
      choiceField('分享状态', 'isShare', { 全部: '', 未分享: '0', 已分享: '1' }),
      ...checkFields(context),
    ],
    // The signing choice is split first, then the two flags overwrite the texts from the popup.
    // With `signatureStatus` "21" and `isPrint` "1" the query leaves with `signatureStatus` 2,
    // `consignStatus` 1 and `isPrint` true. The spread makes a new object, so the query passed in
    // stays unchanged.
    finish: (query): ListQuery => ({
      ...splitSigning(query),
      isPrint: toBoolean(query.isPrint),
      isShare: toBoolean(query.isShare),
    }),
  }
}
