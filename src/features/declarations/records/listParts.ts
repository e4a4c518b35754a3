/** What the list of declarations and that of their lines share. */
import type { Declaration } from '@/api/types/declaration'
import {
  dateMenu,
  dateSorts,
  sortMenu,
  useCustomerMenu,
  useSalesmanMenu,
  type Badge,
  type FilterMenu,
  type ListContext,
} from '@/lists'

/**
 * The customer and salesman menus are set up once, here; menus() then calls them whenever the list
 * is built. The caller's status menu goes between the salesman and the sorting.
 */
export const useDeclarationFilters = ({ config }: ListContext, statusMenu: () => FilterMenu) => {
  const customerMenu = useCustomerMenu()
  const salesmanMenu = useSalesmanMenu(config)
  return {
    overlay: true,
    flag: 'declarationList' as const,
    search: { placeholder: '搜索单号/客户', live: true, omitEmpty: true },
    menus: () => [
      dateMenu(),
      customerMenu(),
      salesmanMenu(),
      statusMenu(),
      sortMenu(dateSorts('订货日期', 'orderTime')),
    ],
    fields: { styleType: 1, orderBy: [] },
  }
}

/**
 * The finishType text is shown as it stands, and an empty one gives no tag.
 */
export const demandTags = ({ finishType }: Pick<Declaration, 'finishType'>): Badge[] =>
  finishType ? [{ text: finishType, tone: 'success' }] : []
