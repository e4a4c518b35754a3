/**
 * Carries one measured figure beside its target and lays such rows out as a Markdown table, with
 * cells that are already formatted as text.
 */
export interface Row {
  measure: string
  target: string
  measured: string
  met: boolean
}

export const ms = (milliseconds: number) => `${Math.round(milliseconds)} ms`
export const times = (ratio: number) => `${ratio.toFixed(2)}×`

/** Whether the targets are met can be told only where the machine stands for the phone. */
export function markdownOf(rows: Row[], hasVerdict: boolean) {
  const verdictOn = ({ met }: Row) => (!hasVerdict ? '?' : met ? 'yes' : 'NO')
  const head = ['measure', 'target', 'measured', 'met']
  const body = rows.map((row) => [row.measure, row.target, row.measured, verdictOn(row)])
  // The header counts too, so a column is never narrower than its title, and padEnd can line up
  // every cell.
  const widths = head.map((_, column) =>
    Math.max(...[head, ...body].map((cells) => cells[column]!.length)),
  )
  const rule = widths.map((width) => '-'.repeat(width))
  return [head, rule, ...body]
    .map((cells) => cells.map((cell, column) => cell.padEnd(widths[column]!)))
    .map((cells) => `| ${cells.join(' | ')} |`)
    .join('\n')
}
