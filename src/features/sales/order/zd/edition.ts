/*
 * Defines the zd sales order: the shared zdb edition with lines whose `cloth` holds a pair of
 * quantities, one in a first unit and one in a second. Stored lines and pre-order lines are both
 * brought into that shape, which the card then shows. For saving, the body builder picks the
 * fields of each line and adds the sums over all lines.
 */
import type { UnitQuantity } from '@/api/types/document'
import type { PreOrderItem } from '@/api/types/pre-order'
import type { ProductUnits } from '@/api/types/product'
import type { ZdSaleOrder } from '@/api/types/sales'
import { isOn, pick } from '@/common/values'
import {
  countText,
  lineBody,
  outWarehouseText,
  productOf,
  productText,
  type LineCardView,
} from '@/documents'
import { auxiliarySum, offersProcessing, PROCESSING_FIELDS } from '@/documents/lines/pair/amounts'
import { blankPair, pairText, specAndColor } from '@/documents/lines/pair/pair'
import { BULK, isCut } from '@/documents/lines/pricing'
import type { OrderSheet, SalesOrderEdition } from '../edition'
import { LINE_FIELDS, piecesOf, zdbOrder, type ZdLine } from '../zdb'

/**
 * A line stored without `cloth` gets a blank pair, so the card has one to print. The first of the
 * line's stocks becomes the selected one.
 */
const lineOfRecord = (line: ZdLine): ZdLine => ({
  ...line,
  stockObj: line.stocks?.[0],
  showBase: false,
  cloth: line.cloth ?? blankPair(0),
  productObj: productOf(line),
})

type BookedLine = PreOrderItem & UnitQuantity & ProductUnits

/** The booked quantity is in the line's own unit, which can be the product's second one. */
function pairOfPreOrder(line: BookedLine): UnitQuantity {
  const { stockUnitId, stockUnitName, unitName, otherUnitName, totalCount } = line
  const units = pick(line, ['unitId', 'unitName', 'otherUnitId', 'otherUnitName'])
  // With stock unit 米 and second unit 卷, 3 booked in 卷 become `num` '0' and `otherUnitNum` 3. A
  // unit that matches neither name keeps its count in `num`.
  const isSecond = stockUnitName && stockUnitName !== unitName && otherUnitName === unitName
  return isSecond
    ? { ...units, unitId: stockUnitId, unitName: stockUnitName, num: '0', otherUnitNum: totalCount }
    : { ...units, num: totalCount, otherUnitNum: '0' }
}

/**
 * The pre-order item's id is dropped, so the new order line does not carry it as its own.
 */
const lineOfPreOrder = ({ id: _id, ...line }: BookedLine): ZdLine => ({
  ...line,
  productTypeName: line.productType$,
  clothType: BULK,
  cloth: pairOfPreOrder(line),
})

function card(line: ZdLine): LineCardView {
  const auxiliary = isOn(line.auxiliaryCount) ? `；辅助数量：${line.auxiliaryCount}` : ''
  return {
    title: productText(line),
    note: line.clothTypeName ?? (isCut(line.clothType) ? '剪版' : '大货'),
    variant: specAndColor(line),
    quantity: countText(line) + auxiliary,
    details: [pairText(line.cloth), outWarehouseText(line)],
  }
}

function zdOrderBody({
  items,
  configObj,
}: Pick<OrderSheet<ZdLine>, 'items' | 'configObj'>): ZdSaleOrder {
  // One line with a unit weight or a processing price is enough to set `showModel` for the whole
  // order.
  const isProcessed = items.some((line) => isOn(line.unitWeight) || isOn(line.processUnitPrice))
  return {
    items: items.map((line) => ({
      ...lineBody(line, LINE_FIELDS),
      ...pick(line, ['auxiliaryCount', 'placeCount', 'cloth']),
      ...(offersProcessing() && pick(line, PROCESSING_FIELDS)),
    })),
    totalPieces: piecesOf(items),
    auxiliaryCount: auxiliarySum(items, configObj),
    showModel: isProcessed ? 1 : undefined,
  }
}

export const zdOrder: SalesOrderEdition<ZdLine> = {
  ...zdbOrder,
  rights: { module: 'saleModule', group: 'saleOrder-zd' },
  listFlag: 'zdOrderList',
  lineEditor: '/pages/tabbar/saleOrder/sub/zdorderItems',
  preOrderList: '/sub-order/pages/zdPreOrderList',
  saveQuestion: '您确认销售吗？确认后，本单金额将入账；',

  linesOf: (record) => (record.items ?? []).map(lineOfRecord),
  linesOfPreOrder: (lines) => lines.map(lineOfPreOrder),
  // An empty list clears `stockObj`, since its first entry is then undefined.
  takeStocks: (line, [stock]) => (line.stockObj = stock),
  // An empty or zero `showModel` becomes undefined instead of being passed on.
  editorQuery: (form) => ({ showModel: form.showModel || undefined }),
  card,
  toBody: zdOrderBody,
}
