/** What the pages of a picking note agree on. */
import type { PickingLine, PickingNote } from '@/api/saleDistribution'
import type { ClothRoll } from '@/api/types/document'
import { openPrint, openStockUpPrint, PrintDocumentType } from '@/common/contracts/print'
import { toNumber } from '@/common/decimal'
import { rightsOf } from '@/common/rights'
import { session } from '@/common/session'
import { settings } from '@/common/settings'
import { joined } from '@/common/texts'
import { sameValue, type Id } from '@/common/values'
import { groupRolls } from '@/documents/lines/rolls/grouping'
import { navigateTo } from '@/platform/navigation'
import { $store } from '@/store'

/**
 * Navigation takes the path with its leading slash, while menuCaption cuts that off before the
 * lookup. It has to equal the key in routes.ts.
 */
export const NOTE_PAGE = '/sub-stockenter/pages/sub/saleDistributionDetail'
/**
 * The note page and the check below share this, so both ask for the same group of rights.
 */
export const NOTE_RIGHTS = { module: 'stockModule', group: 'saleDistribution' }

export const may = rightsOf(NOTE_RIGHTS)
const maySales = rightsOf({ module: 'saleModule', group: 'saleOrder' })

/**
 * noteBody also enters this as the source of a note that has none.
 */
export const MANUAL_SOURCE = 1
const DECLARATION_SOURCE = 37

/**
 * These belong to a line. A note's own state uses other codes, so the two must not be compared.
 */
export const LineState = { toPick: 1, partlyPicked: 2, picked: 3 } as const

/** A line that still has rolls to be picked. */
export const isOpenLine = ({ distributionState }: PickingLine) =>
  [LineState.toPick, LineState.partlyPicked].some((state) => sameValue(state, distributionState))

/**
 * A function, so that each blank roll is an object of its own. With a shared one, typing into one
 * roll would change the others.
 */
export const blankRoll = (): ClothRoll => ({
  vat: '',
  stockCountId: '',
  count: '',
  initCount: '',
  orderPieces: '',
})

/** The caption of the menu entry that leads to a page. */
export const menuCaption = (path: string) => $store.getFuncModel(path.slice(1))?.remark

/**
 * This reads the note's status, not the state that its badge shows.
 */
export const isConfirmed = ({ status }: PickingNote) => sameValue(status, 1)

/** Goods for an outside works or for a supplier are no sale. */
export const isForSale = ({ sourceType }: PickingNote) =>
  [MANUAL_SOURCE, DECLARATION_SOURCE].includes(Number(sourceType))

/**
 * The '0' that newNote enters counts as no sale order, and so does a number 0.
 */
export const lacksSaleOrder = ({ saleOrderId }: PickingNote) => toNumber(saleOrderId) < 1

/**
 * Seeing the order takes the list right of the sales module, which is separate from the rights on
 * the note itself.
 */
export const mayOpenSaleOrder = ({ saleOrderId }: PickingNote) =>
  toNumber(saleOrderId) > 1 && maySales('list')

export const openSaleOrder = ({ saleOrderId }: PickingNote) =>
  navigateTo('/pages/tabbar/saleOrder/index', { id: saleOrderId })

/**
 * Without an id the page starts a new note, and newNote then presets the logged-in picker.
 */
export const openNote = (id?: Id) => navigateTo(NOTE_PAGE, { id })

/**
 * The default caption also applies when undefined is passed explicitly, so printNote can hand on
 * its own optional caption unchecked.
 */
export const printRequest = ({ id, styleType }: PickingNote, caption = '配货单') => ({
  orderId: id,
  batchInput: false,
  orderType: PrintDocumentType.pickingNote,
  orderType$: caption,
  styleType,
  moduleType: 1,
})

/**
 * Both ways of printing take the same request; the company alone decides between them.
 */
export function printNote(note: PickingNote, caption?: string) {
  // The comparison in includes does not convert, so the company id is made text before it is
  // looked up.
  const printsStockUp = settings.stockUpPrintCompanies.includes(String(session.companyId))
  return (printsStockUp ? openStockUpPrint : openPrint)(printRequest(note, caption))
}

/** Rolls of 30, 30 and 25 read "30米×2、25米". */
export const toItemCloth = ({ cloth, unitName }: PickingLine) =>
  groupRolls(cloth ?? [], ['count'])
    .map((equal) => joined(equal[0]?.count, unitName, equal.length > 1 ? `×${equal.length}` : ''))
    .join('、')
