/*
 * Reads a workbook into rows of formatted text for a table to draw, with merged ranges turned into
 * spans.
 */
import { read, utils, type CellObject, type WorkSheet } from '@e965/xlsx'

interface Cell {
  text: string
  isNumber: boolean
  colspan?: number
  rowspan?: number
}

export interface Sheet {
  name: string
  rows: Cell[][]
}

/** As a table wants them: a merged range is its first cell with spans, and the rest is left out. */
function rowsOf(sheet: WorkSheet): Cell[][] {
  const spans = new Map<string, Partial<Cell> | 'covered'>()
  for (const { s, e } of sheet['!merges'] ?? []) {
    for (let r = s.r; r <= e.r; r++) {
      for (let c = s.c; c <= e.c; c++) spans.set(`${r}:${c}`, 'covered')
    }
    // Has to follow the loops, which covered this cell too. A1 to B3 gives a rowspan of 3 and a
    // colspan of 2.
    spans.set(`${s.r}:${s.c}`, { rowspan: e.r - s.r + 1, colspan: e.c - s.c + 1 })
  }

  const data: (CellObject[] | undefined)[] = sheet['!data'] ?? []
  // The width comes from the sheet's range, so short rows are filled up with empty cells.
  const columns = Array.from({ length: utils.decode_range(sheet['!ref'] ?? 'A1').e.c + 1 })
  // `Array.from` also visits missing rows, which `map` would skip.
  return Array.from(data, (row, r) =>
    columns.flatMap((_, c) => {
      const span = spans.get(`${r}:${c}`)
      if (span === 'covered') return []
      const cell = row?.[c]
      return { text: cell ? utils.format_cell(cell) : '', isNumber: cell?.t === 'n', ...span }
    }),
  )
}

export function readSheets(content: ArrayBuffer): Sheet[] {
  // Dense mode keeps the cells in `!data`, where `rowsOf` looks for them.
  const book = read(content, { dense: true })
  return book.SheetNames.map((name) => ({ name, rows: rowsOf(book.Sheets[name] ?? {}) }))
}
