/** The menus and the filter popup of each edition's list of order lines. */
import { watch } from 'vue'
import {
  byCode,
  choiceField,
  choiceMenu,
  choicesOf,
  clothProductTypes,
  colorField,
  customerField,
  dateMenu,
  hidesSalesmen,
  productField,
  sortMenu,
  statusMenu,
  textField,
  usePayTypeChoices,
  useProductTypeChoices,
  useSalesmanMenu,
  useWarehouseChoices,
  type ListContext,
} from '@/lists'
import type { List, ListFilters } from '@/lists'
import {
  bhGoodsFields,
  clothTypeField,
  orderSorts,
  search,
  settlementFields,
} from '../commonFilters'

/** Runs in the page's setup and starts loading the choices. */
export type LineFilters = (context: ListContext, hasApproveFlow: () => boolean) => ListFilters

/**
 * The choices are requested once, during setup, while `menus` and `screen` are functions that read
 * them when called. Choices that arrive later are therefore picked up by the next call, and so is
 * a change in `hasApproveFlow`.
 */
export const defaultFilters: LineFilters = ({ config }, hasApproveFlow) => {
  const productTypes = useProductTypeChoices()
  const warehouses = useWarehouseChoices()
  const payTypes = usePayTypeChoices()
  const salesmanMenu = useSalesmanMenu(config)

  return {
    search,
    menus: () => [dateMenu(), salesmanMenu(), statusMenu(hasApproveFlow()), sortMenu(orderSorts)],
    // Until the product types have arrived, the fixed `clothProductTypes` fill that field.
    screen: () => [
      customerField(),
      productField(),
      colorField(),
      ...settlementFields(warehouses.value, payTypes.value),
      choiceField(
        '类型',
        'productType',
        productTypes.value ? choicesOf(byCode(productTypes.value)) : clothProductTypes,
      ),
      textField('供应商商品编号', 'supplierProductNumber'),
      textField('备注', 'remark'),
      textField('缸号', 'vat'),
      textField('批号', 'batch'),
      clothTypeField,
    ],
  }
}

/**
 * Serves zd and xb. It returns no `screen` and loads neither warehouses nor pay types; the product
 * type is a menu here, not a popup field.
 */
export const plainFilters: LineFilters = ({ config }) => {
  const salesmanMenu = useSalesmanMenu(config)
  return {
    search: { ...search, reloadOnClear: false },
    menus: () => [
      dateMenu(),
      salesmanMenu(),
      choiceMenu('类型', 'productType', clothProductTypes),
      sortMenu(orderSorts),
    ],
  }
}

/**
 * Has no status menu, so it ignores `hasApproveFlow`. The product field comes from
 * `bhGoodsFields`, which names its own entry for the search.
 */
export const bhFilters: LineFilters = ({ config }) => {
  const warehouses = useWarehouseChoices()
  const payTypes = usePayTypeChoices()
  const salesmanMenu = useSalesmanMenu(config)

  return {
    search,
    menus: () => [dateMenu(), salesmanMenu(), sortMenu(orderSorts)],
    screen: () => [
      ...bhGoodsFields(),
      ...settlementFields(warehouses.value, payTypes.value),
      textField('备注', 'remark'),
    ],
  }
}

/**
 * A status menu shows "confirmed" (or "approved") from the start, but sends it only once the user
 * has confirmed any menu. A company without salesmen starts with nothing chosen.
 */
export function preselectConfirmed(filters: List['filters'], { config }: ListContext) {
  // Watched because the configuration may change after setup; `immediate` covers the one that is
  // already there.
  watch(
    () => hidesSalesmen(config.value),
    (hidden) => {
      for (const field of ['status', 'approveStatus']) {
        // A field with an applied value is skipped, so a configuration that arrives late does not
        // replace what the user has confirmed.
        if (!filters.state.applied[field]) filters.show(field, hidden ? [] : ['1'])
      }
    },
    { immediate: true },
  )
}
