/** xb: a line for each product, spec and warehouse on the page, and a row for each colour on the wire. */
import type { StockDocumentItem } from '@/api/types/stock-document'
import { add } from '@/common/decimal'
import { hasId, pick, sameValue } from '@/common/values'
import { countText, idOrName, productText, type LineCardView } from '@/documents'
import {
  cellLines,
  gridCard,
  groupCells,
  identityOf,
  type GridCell,
} from '@/documents/lines/grid/cells'
import { GridMode, gridQuery } from '@/documents/lines/grid/mode'
import { bagProductTypes } from '@/lists'
import { namedAsOnPage, type StockForm } from '../document/form'
import { isOfPurchase, looseEntry, looseOut, looseList } from './loose'
import type { StockEdition, StockKind } from './types'

export type GridStockLine = StockDocumentItem<GridCell[]>

const MODE = GridMode.specFirst
const STYLE = { styleType: 3 }
/** A line's rows are saved with its values, so only rows that agree in them may join. */
const SHARED = ['warehouseId', 'productName', 'unitId', 'unitPrice'] as const

function oneCellPerColor(cells: readonly GridCell[]) {
  const byColor = new Map<string, GridCell>()
  for (const cell of cells) {
    const color = identityOf(cell.id, cell.name)
    const first = byColor.get(color)
    if (first) first.totalCount = add(first.totalCount, cell.totalCount)
    else byColor.set(color, { ...cell })
  }
  return [...byColor.values()]
}

/** A line in the document's warehouse keeps none of its own, so it follows when that is changed. */
const linesOf = (items: GridStockLine[], form: StockForm): GridStockLine[] =>
  groupCells(items.map(namedAsOnPage), MODE, { shared: SHARED }).map((line) => ({
    ...line,
    warehouseId: sameValue(line.warehouseId, form.warehouseId) ? undefined : line.warehouseId,
    cloth: oneCellPerColor(line.cloth),
  }))

const card = (line: GridStockLine): LineCardView => ({
  ...gridCard(line, MODE),
  title: productText(line),
  variant: line.specName ? `规格：${line.specName}` : '',
  quantity: countText(line),
})

const fieldsWith =
  (more?: (line: GridStockLine) => Pick<GridStockLine, 'totalPrice' | 'clothType'>) =>
  (lines: GridStockLine[], form: StockForm): StockForm => ({
    ...STYLE,
    specColorModel: MODE,
    items: cellLines(lines, MODE, {
      fields: [],
      own: (line) => ({
        ...pick(line, ['productId', 'productName']),
        ...idOrName(line, 'unitId', 'unitName'),
        warehouseId: hasId(line.warehouseId) ? line.warehouseId : form.warehouseId,
        ...more?.(line),
      }),
    }),
  })

const common = {
  readQuery: STYLE,
  readOnly: (_usual, { confirmed, inApproval }) => confirmed || inApproval,
  isFixed: isOfPurchase,
  editorQuery: () => gridQuery(MODE),
  linesOf,
  totalsOf: ({ totals }) => [`总数量：${totals.totalCount}`],
} satisfies Partial<StockKind<GridStockLine>>

export const xb: StockEdition<GridStockLine> = {
  entry: {
    ...looseEntry('xb'),
    ...common,
    card,
    // The server works out what an entry's rows cost.
    fieldsOf: fieldsWith((line) => ({ totalPrice: '', clothType: line.productType })),
  },
  out: {
    ...looseOut('xb'),
    ...common,
    card: (line) => ({ ...card(line), tag: line.productTypeName }),
    fieldsOf: fieldsWith(),
  },
  list: { ...looseList, productTypes: bagProductTypes },
}
