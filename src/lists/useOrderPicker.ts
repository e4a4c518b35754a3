import type { ById } from '@/api/types/common'
import { orderPicker } from '@/common/contracts/orderPicker'
import type { ApiResponse, ListQuery, PageResult } from '@/common/request'
import { requireOpener, usePage } from '@/platform/navigation'
import { dateMenu, menuIfAny } from './filter/menus'
import type { FilterMenu } from './filter/types'
import { unfiltered } from './query'
import { useEmployeeChoices } from './sources'
import { useList } from './useList'

interface OrderPickerOptions<Row> {
  load(query: ListQuery, overlay: boolean): Promise<ApiResponse<PageResult<Row>> | undefined>
  placeholder: string
  sort: FilterMenu
  /** The query field of the "业务员" menu. */
  salesmanField?: string
  fields?: ListQuery
}

/** A list of orders in choose mode: `choose(row)` hands the row to the page below and closes. */
export function useOrderPicker<Row extends ById>(options: OrderPickerOptions<Row>) {
  const { load, placeholder, sort, salesmanField = 'salesman', fields } = options
  const page = usePage()
  const opener = requireOpener(orderPicker)
  const employees = useEmployeeChoices()

  const list = useList<Row, PageResult<Row>>({
    load,
    search: { placeholder, text: page.query.name },
    menus: () => [dateMenu(), menuIfAny('业务员', salesmanField, employees.value), sort],
    fields: { ...unfiltered(), status: '', ...fields },
  })

  function choose(order: Row) {
    // The page can still be tapped while it slides away.
    if (!page.isTop.value) return undefined
    const taken = opener.selectPurchaseOrder(order)
    page.close()
    return taken
  }

  return { list, choose }
}
