/** What the list of electroplating orders and the list of their returns share. */
import type { Call } from '@/api/entry'
import type { ById } from '@/api/types/common'
import type { DocumentHeader } from '@/api/types/document'
import type { ListQuery, PageResult } from '@/common/request'
import { sameValue } from '@/common/values'
import {
  badgeOf,
  choiceMenu,
  clothProductTypes,
  dateMenu,
  documentRules,
  shareAction,
  sortMenu,
  statesWithoutVoid,
  statusMenu,
  useConfirmAction,
  useList,
  useListContext,
  useSalesmanMenu,
  type Choices,
} from '@/lists'
import { navigateTo } from '@/platform/navigation'
import type { Paper } from './papers'

interface RecordRules<Row> {
  load: Call<ListQuery, PageResult<Row>>
  confirm: Call<ById, unknown>
  sorts: Choices
  /** Sent empty with every query. */
  partyField: 'supplierId' | 'customerId'
}

/**
 * Decides both whether a row shares or confirms and, together with status 2, whether it has a
 * badge.
 */
export const isConfirmed = ({ status }: Pick<DocumentHeader, 'status'>) => sameValue(status, 1)

/**
 * Wires up one list for the given paper. The caller supplies the endpoints, the sort choices and
 * the party field, whose name becomes a key of the query: with 'supplierId' each query starts from
 * `supplierId: ''`. The rights come from the paper, so the order list and the return list can
 * allow different things.
 */
export function useRecords<
  Row extends ById & Pick<DocumentHeader, 'status' | 'number' | 'supplierName'>,
>(paper: Paper, { load, confirm, sorts, partyField }: RecordRules<Row>) {
  const { config, may } = useListContext(3, paper.rights)
  const salesmanMenu = useSalesmanMenu(config, { needsEmployees: true })

  const list = useList<Row, PageResult<Row>>({
    load,
    pageFromAnswer: true,
    search: { placeholder: '搜索单号/电镀厂' },
    menus: () => [
      dateMenu(),
      salesmanMenu(),
      statusMenu(false, statesWithoutVoid),
      choiceMenu('类型', 'productType', clothProductTypes),
      sortMenu(sorts),
    ],
    fields: { [partyField]: '', status: '', orderBy: [], startTime: '', endTime: '' },
  })
  // Needs the list that it acts on, so it is created after it.
  const confirmAction = useConfirmAction(confirm, list)

  // A row with status 1 has a badge and the share action. One with status 2 has a badge and the
  // confirm action, and with another status there is no badge but still the confirm action.
  return {
    list,
    add: () => navigateTo(paper.page),
    /** The head of a row's card, and its tap. */
    cardOf: (row: Row) => ({
      title: `电镀厂：${row.supplierName ?? ''}`,
      subtitle: row.number,
      status: (isConfirmed(row) || sameValue(row.status, 2)) && badgeOf(documentRules, row),
      // The id opens the stored document; `add` goes to the same page without one to start a new
      // document.
      onOpen: () => navigateTo(paper.page, { id: row.id }),
    }),
    /** Without the right to print, "分享" still shows, and refuses. */
    shareOrConfirm: (row: Row) =>
      isConfirmed(row)
        ? shareAction(may('print') ? row.id : undefined, paper.print)
        : confirmAction(row.id),
  }
}
