/** The six lists over the one store of orders and receiving notes. */
import { $api } from '@/api'
import type { ProcessingRow } from '@/api/types/processing'
import type { ListQuery } from '@/common/request'
import { dateMenu, statusMenu, type Badge, type FactLine, type ListFilters } from '@/lists'
import { kinds, type ProcessingKind } from '../shared/kinds'
import { processingBadge } from '../shared/order'
import {
  clothFacts,
  faceNoteFacts,
  laminationFacts,
  laminationItemFacts,
  statusBadge,
} from './cards'
import { schedulingMenus, useClothFilters, useLaminationScreen } from './filters'

/**
 * Extends the settings of a kind with those of one list, so the lists of a kind share the former
 * and differ in the latter.
 */
interface RecordList extends ProcessingKind {
  title: string
  /**
   * Typed after the order list's endpoint, so the item list's endpoint has to take the same query
   * and give a matching answer.
   */
  load: typeof $api.yhcprocess.list.post
  placeholder: string
  fields?: ListQuery
  /**
   * A function, so that the employees and workshops some filters need are requested when a page
   * asks for its filters, not when this module loads.
   */
  useFilters(): Pick<ListFilters, 'menus' | 'screen'>
  /** The popup's customer filters by its id too, not by its name alone. */
  sendsCustomerId?: boolean
  page: string
  add: { text: string; needs: string }
  status(row: ProcessingRow): Badge
  tag?(row: ProcessingRow): Badge | undefined
  facts(row: ProcessingRow): FactLine[]
  pictured?: boolean
  /** A row is one item of an order. */
  ofItems?: boolean
}

/**
 * Spread first into the lists of orders and of items, so that whatever a list sets itself wins.
 */
const laminationOrders = {
  ...kinds.lamination,
  placeholder: '搜索单号/客户',
  page: '/sub-factory/process/process-th',
  add: { text: '新增加工单', needs: 'add' },
  status: statusBadge('已排单', '待排单'),
}

/**
 * Names no kind, so each list that spreads it has to bring its own, along with its page and facts.
 */
const clothOrders = {
  title: '加工记录',
  load: $api.yhcprocess.list.post,
  placeholder: '搜索单号/客户/款号',
  useFilters: () => useClothFilters('merchandiser'),
  sendsCustomerId: true,
  add: { text: '新增加工单', needs: 'add' },
  status: statusBadge('已保存', '修改中'),
  pictured: true,
}

/**
 * Notes come from the same endpoint as orders, and `isFromTablet` is what their request adds.
 * Status 2 is called 已保存 here, in the menu and in the badge alike, so change both together. In the
 * cloth orders the same word means status 1.
 */
const notes = {
  title: '收货记录',
  load: $api.yhcprocess.list.post,
  placeholder: '搜索单号/客户',
  fields: { isFromTablet: 2 },
  useFilters: () => ({ menus: schedulingMenus('已保存') }),
  add: { text: '新增收货单', needs: 'receiving' },
  status: statusBadge('已排单', '已保存'),
  tag: processingBadge,
}

const lists = {
  lamination: {
    ...laminationOrders,
    title: '加工记录',
    load: $api.yhcprocess.list.post,
    // `useLaminationScreen` is called once here and returns the function that builds the popup.
    // Calling it inside that function would set up the employee choices again at each build.
    useFilters: () => ({ menus: schedulingMenus('待排单'), screen: useLaminationScreen() }),
    tag: processingBadge,
    facts: laminationFacts,
  },
  laminationItems: {
    ...laminationOrders,
    title: '加工单项记录',
    load: $api.yhcprocess.itemList.post,
    // Written out because this list offers void items too and has no menu for the processing
    // state, which is found in the popup.
    useFilters: () => ({
      menus: [dateMenu(), statusMenu(false, { 不限: '', 待排单: '2', 已排单: '1', 作废: '3' })],
      screen: useLaminationScreen(),
    }),
    facts: laminationItemFacts,
    ofItems: true,
  },
  laminationNotes: {
    ...kinds.lamination,
    ...notes,
    page: '/sub-factory/process/process-jdth',
    facts: laminationFacts,
  },
  faceLayer: {
    ...kinds.faceLayer,
    ...clothOrders,
    page: '/sub-factory/process/process-pgc',
    facts: clothFacts('已完成数量：'),
  },
  faceLayerNotes: {
    ...kinds.faceLayer,
    ...notes,
    page: '/sub-factory/process/process-jdpg',
    facts: faceNoteFacts,
  },
  general: {
    ...kinds.general,
    ...clothOrders,
    page: '/sub-factory/process/process-pub',
    facts: clothFacts('已打卷数量：'),
  },
}

export type RecordListName = keyof typeof lists
/**
 * The lists are checked here and not where they are declared, so that `RecordListName` keeps their
 * exact keys.
 */
export const recordLists: Record<RecordListName, RecordList> = lists
