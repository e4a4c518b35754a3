/** The layouts that every company has for every type of template. */
import { refuse } from '../core/index.ts'

export interface Layout {
  name: string
  /** Of the paper, in millimetres. It grows in length with the document. */
  width: number
  /**
   * A lower limit: `documentHtml` takes the larger of this and the height of the content.
   */
  minHeight: number
  /**
   * Prints the counts of the rolls under their line, for lines that have a list of rolls.
   */
  listsRolls?: boolean
}

/**
 * A template's id ends in its position here, so reordering the list changes which layout an
 * existing id means.
 */
const LAYOUTS: Layout[] = [
  { name: '标准模板', width: 241, minHeight: 140 },
  { name: '明细码单', width: 241, minHeight: 140, listsRolls: true },
  { name: 'A4 竖版', width: 210, minHeight: 297, listsRolls: true },
]

/**
 * `Number` in `printTemplates` lets a type given as text match as well.
 */
const STATEMENT_TYPES = [35, 36, 64, 65]
const STATEMENT_NAMES = ['月结对账单', '往来对账函']

/**
 * Type 35 at index 1 gives 19, then 35 padded to 16 digits, then 1. The index must stay a single
 * digit, since `among` reads back just the last one.
 */
const idOf = (type: unknown, index: number) => `19${String(type).padStart(16, '0')}${index}`

export function printTemplates(type: unknown) {
  const isStatement = STATEMENT_TYPES.includes(Number(type))
  const names = isStatement ? STATEMENT_NAMES : LAYOUTS.map(({ name }) => name)
  return names.map((name, index) => ({
    id: idOf(type, index),
    name,
    thumbnail: `/api/template/thumbnail/${index}`,
  }))
}

export const excelTemplates = (type: unknown) =>
  STATEMENT_NAMES.map((name, index) => ({
    id: idOf(type, index),
    name,
    templateUrl: `templates/${idOf(type, index)}.xlsx`,
  }))

/**
 * The type within the id plays no part. A last character that is no digit, or a digit beyond the
 * list, finds nothing and ends in the refusal.
 */
const among = <T>(choices: T[], templateId: unknown) =>
  choices[Number(String(templateId).at(-1))] ?? refuse('模板不存在')

export const layoutOf = (templateId: unknown) => among(LAYOUTS, templateId)

export const statementName = (templateId: unknown) => among(STATEMENT_NAMES, templateId)

/** A sketch of the layout: title, facts and a ruled table. */
export function thumbnailOf({ width, minHeight: height, listsRolls }: Layout) {
  // Leaves a margin of 16 on either side.
  const inner = width - 32
  const bar = (x: number, y: number, length: number, colour = '#c5ccd8', thickness = 4) =>
    `<rect x="${x}" y="${y}" width="${length}" height="${thickness}" rx="2" fill="${colour}"/>`
  // A height of 140 gives 5 rows, from 48 down to 118, which keeps clear of the bars at 126.
  const rows = Array.from({ length: Math.floor((height - 66) / 14) }, (_, row) => {
    // Narrow cells in every second row hint at the rolls. Row 0 is the caption row and keeps its 5
    // cells.
    const cells = listsRolls && row % 2 === 0 && row > 0 ? 10 : 5
    return Array.from({ length: cells }, (__, cell) => {
      const box = `x="${16 + (cell * inner) / cells}" y="${48 + row * 14}" width="${inner / cells}"`
      return `<rect ${box} height="14" fill="${row ? '#fff' : '#e8f2ff'}" stroke="#aab3c2"/>`
    })
  })
  // The drawing is measured in millimetres and shown at three pixels for each, so 241 becomes 723.
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width * 3}" height="${height * 3}">
<rect width="${width}" height="${height}" fill="#fff"/>
${bar(width / 2 - 40, 14, 80, '#525b6b', 8)}${bar(16, 35, 56)}${bar(width - 72, 35, 56)}
${rows.flat().join('')}${bar(16, height - 14, 40)}${bar(width - 56, height - 14, 40)}
</svg>`
  return new Response(svg, { headers: { 'content-type': 'image/svg+xml' } })
}
