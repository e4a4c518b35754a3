/** The lists of pattern orders and of development orders, whose rows are confirmed or shared. */
import { $api } from '@/api'
import type { ById } from '@/api/types/common'
import type { ModuleType } from '@/api/types/companyConfig'
import type { ProcessingRow } from '@/api/types/processing'
import type { PrintRequest } from '@/common/contracts/print'
import type { ApiResponse, PageResult } from '@/common/request'
import type { Rights } from '@/common/rights'
import {
  dateSorts,
  numberSorts,
  omitEmptyPeriod,
  unfiltered,
  type FactLine,
  type ListOptions,
} from '@/lists'
import { salesRights } from '../shared/kinds'
import { DEVELOPMENT_PRINT, PATTERN_PRINT } from '../shared/order'
import { patternFacts } from './cards'

/**
 * Holds all that differs between the two lists, so that one page can show either.
 */
interface DesignList {
  title: string
  moduleType: ModuleType
  printRights: Rights
  options: ListOptions<ProcessingRow, PageResult<ProcessingRow>, unknown>
  /**
   * The two lists name the salesman differently, 'salesman' and 'salesmanId', so shared code has
   * to take the key from here.
   */
  salesmanField: string
  sorts: Record<string, string>
  /**
   * Gets the id of the row and nothing else of it.
   */
  confirm(body: ById): Promise<ApiResponse | undefined>
  print(row: ProcessingRow): PrintRequest
  page: string
  addText: string
  dateLabel: string
  facts(row: ProcessingRow): FactLine[]
}

const placeholder = '搜索单号/客户'

/**
 * The keys are the `kind` values that the routes pass. The type requires both lists to give each
 * member, so a new required one has to be added twice.
 */
export const designLists: Record<'pattern' | 'development', DesignList> = {
  pattern: {
    title: '加工记录',
    moduleType: 1,
    printRights: salesRights,
    options: {
      load: $api.process.list.post,
      flag: 'patternList',
      pageFromAnswer: true,
      search: { placeholder },
      fields: { ...unfiltered(), status: '' },
    },
    salesmanField: 'salesman',
    sorts: dateSorts('加工日期', 'orderTime'),
    confirm: $api.process.confirm.post,
    // A row without the flag prints with `batchInput` false. `PATTERN_PRINT` is spread last, so
    // its values win over the row's.
    print: (row) => ({ batchInput: row.isBatchInput || false, ...PATTERN_PRINT }),
    page: '/sub-factory/process/process',
    addText: '新增加工单',
    dateLabel: '加工日期：',
    facts: patternFacts,
  },
  development: {
    title: '开发记录',
    moduleType: 2,
    // The order's own page asks for the sales order's right instead.
    printRights: { module: 'exploitModule', group: 'deviseOrder' },
    options: {
      // Wrapped because `remote` wants the action's name before the query. `overlay` is handed on
      // as it comes.
      load: (query, overlay) => $api.develop.remote('list', query, overlay),
      overlay: true,
      flag: 'devList',
      search: { placeholder, omitEmpty: true },
      fields: { status: '', orderBy: [] },
      finish: omitEmptyPeriod,
    },
    salesmanField: 'salesmanId',
    sorts: { ...numberSorts, ...dateSorts('下单日期', 'orderTime') },
    // A save of the id alone confirms the order.
    confirm: (body) => $api.develop.remote('insertOrUpdate', body, true),
    // Returns the same object for each row, so whoever adds the order's id must do so in a copy.
    print: () => DEVELOPMENT_PRINT,
    page: '/sub-factory/dev/devDetail',
    addText: '新增开发单',
    dateLabel: '下单日期：',
    // Names the fabrics only, while `patternFacts` adds process, colour and amount.
    facts: (row) => [{ label: '布种：', value: row.productNames }],
  },
}
