/** A titled table, which becomes a PDF file or a sheet of a workbook. */
import { utils, write } from '@e965/xlsx'

/**
 * The type decides the look in a PDF: a number is formatted as an amount and set right, a string
 * is set left as it is.
 */
export type Cell = string | number | null | undefined

export interface Report {
  title: string
  /** The name of its sheet. */
  name: string
  /** Lines above and below the table. */
  head: string[]
  foot: string[]
  /** Caption → width, in characters. */
  columns: Record<string, number>
  /**
   * Cells are matched to `columns` by position, so both need the same order.
   */
  rows: Cell[][]
}

/**
 * 1234.5 becomes 1,234.50 and 2.34567 becomes 2.3457.
 */
export const formatAmount = (value: number | string) =>
  Number(value).toLocaleString('en-US', { minimumFractionDigits: 2, maximumFractionDigits: 4 })

function sheetOf({ title, head, foot, columns, rows }: Report) {
  const lines = (texts: string[]) => texts.map((text) => [text])
  const above = lines([title, ...head])
  const all = [...above, Object.keys(columns), ...rows, ...lines(foot)]
  const sheet = utils.aoa_to_sheet(all)
  const widths = Object.values(columns)
  // Rows count from 0. With a title and two head lines the captions are row 3, five data rows are
  // 4 to 8, and the foot starts at 9.
  const isText = (r: number) => r < above.length || r > above.length + rows.length
  sheet['!cols'] = widths.map((wch) => ({ wch }))
  sheet['!merges'] = [...all.keys()]
    .filter(isText)
    .map((r) => ({ s: { r, c: 0 }, e: { r, c: widths.length - 1 } }))
  // The sheet's own entries, such as `!cols`, come by here too, but have no `t`.
  for (const cell of Object.values(sheet)) if (cell.t === 'n') cell.z = '#,##0.00'
  return sheet
}

export function workbookOf(reports: Report[]) {
  const book = utils.book_new()
  for (const report of reports) {
    // Excel forbids these signs and allows 31 characters. Stopping at 28 leaves room for the
    // number that the last argument below adds to a name already taken.
    const name = report.name.replace(/[\\/?*[\]:']/g, ' ').slice(0, 28)
    utils.book_append_sheet(book, sheetOf(report), name, true)
  }
  const type = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet'
  return new Response(write(book, { type: 'array' }), { headers: { 'content-type': type } })
}
