/** Renders a record with a layout. The `html` tag escapes every value put into it. */
import { html, raw } from 'hono/html'
import type { Company } from '../core/index.ts'
import { printableOf, type PrintChoices } from './printable.ts'
import type { Layout } from './templates.ts'

/** Heights in millimetres. The page states its own height, so every row has a known one. */
const HEIGHT = { frame: 72, facts: 7, row: 10, picture: 18, rolls: 8 }
/**
 * The stylesheet's grid and the height in `documentHtml` both rely on this: 7 facts take 3 rows,
 * or 21 mm.
 */
const FACTS_PER_ROW = 3
/**
 * The label takes a place of its own, so the stylesheet divides the width by 13, not 12.
 */
const ROLLS_PER_ROW = 12

const STYLE = `
body { margin: 0; color: #111; font: 4mm/1.2 sans-serif }
.sheet { box-sizing: border-box; height: 100%; padding: 8mm 10mm }
.orange { background: #fff1dc }
h1 { margin: 0; font-size: 7mm; line-height: 10mm; text-align: center }
h2 { margin: 0 0 2mm; font-size: 5mm; line-height: 8mm; letter-spacing: 2mm; text-align: center }
.facts { display: grid; grid-template-columns: repeat(${FACTS_PER_ROW}, 1fr); line-height: ${HEIGHT.facts}mm }
.facts span, p { overflow: hidden; white-space: nowrap; text-overflow: ellipsis }
table { width: 100%; margin: 2mm 0; border-collapse: collapse }
th, td { box-sizing: border-box; height: ${HEIGHT.row}mm; padding: 0 2mm; border: 0.3mm solid #333; text-align: center }
th, .total { background: rgb(0 0 0 / 6%); font-weight: 600 }
td.number { text-align: right }
td.rolls { height: ${HEIGHT.rolls}mm; font-size: 3.6mm; text-align: left }
.rolls span { display: inline-block; width: ${100 / (ROLLS_PER_ROW + 1)}% }
img { width: 14mm; height: 14mm; margin: 1.5mm 0; vertical-align: middle }
p { display: flex; gap: 7mm; margin: 0; line-height: 8mm }
.signatures span { flex: 1 }`

/**
 * The last chunk may be shorter, and an empty list gives no chunks: 25 rolls in twelves become 12,
 * 12 and 1.
 */
const chunks = <T>(items: T[], size: number) =>
  Array.from({ length: Math.ceil(items.length / size) }, (_, row) =>
    items.slice(row * size, (row + 1) * size),
  )

const spans = (texts: unknown[]) =>
  texts.map(
    (text) => html`
      <span>${text}</span>
    `,
  )

// prettier-ignore
export async function documentHtml(company: Company, layout: Layout, choices: PrintChoices) {
  // Wording, columns and totals are settled here; the rest of the function only lays them out and
  // works out how tall the page gets.
  const { title, facts, columns, lines, sums, remark, maker } = printableOf(company, choices)
  const pictures = Boolean(choices.isShowItemPics)
  // `cloth` is a list of rolls in some lines and a single object in others, hence the array check.
  // Without a list the line gets no roll rows.
  const rollsOf = ({ cloth }: (typeof lines)[number]) =>
    layout.listsRolls && Array.isArray(cloth) ? chunks(cloth.map((roll) => roll.count), ROLLS_PER_ROW) : []
  // Lines and the total row share this, so their cells keep the order and alignment of `columns`.
  const cells = (textOf: (column: (typeof columns)[number]) => string) =>
    columns.map((column) => html`<td class="${column.isNumber ? 'number' : ''}">${textOf(column)}</td>`)

  // `html` leaves out a `false`, so the picture cell vanishes when pictures are off. The wide
  // colspan lets a roll row cross the table whatever its number of columns.
  const rows = lines.map((line, index) => html`
    <tr>
      <td>${index + 1}</td>
      ${pictures && html`<td>${line.picture && html`<img src="${line.picture}">`}</td>`}
      ${cells((column) => column.textOf(line))}
    </tr>
    ${rollsOf(line).map((counts) => html`<tr><td class="rolls" colspan="99">${spans(['细码', ...counts])}</td></tr>`)}`)
  // The label spans the number column, and the picture column too if there is one, so that totals
  // stand under their own captions.
  const totalRow = html`<tr class="total"><td colspan="${pictures ? 2 : 1}">合计</td>${cells((column) => column.total)}</tr>`
  const notes = [html`<p>${spans(sums)}</p>`, html`<p>备注：${remark}</p>`]

  // Must follow the markup below: a row added there needs its height here. The two extra rows are
  // the captions and the total. With 5 facts and 10 plain lines it is 72 + 20 + 14 + 100 = 206 mm,
  // which beats a minimum of 140. Three rows of rolls would add 24.
  const height = Math.max(
    layout.minHeight,
    HEIGHT.frame + 2 * HEIGHT.row +
      chunks(facts, FACTS_PER_ROW).length * HEIGHT.facts +
      lines.length * (pictures ? HEIGHT.picture : HEIGHT.row) +
      lines.flatMap(rollsOf).length * HEIGHT.rolls,
  )
  // `raw` is for the stylesheet alone, which is built from constants. Values from the record go in
  // through `html` and are escaped.
  const page = await html`<!doctype html>
<html lang="zh-CN"><head><meta charset="utf-8"><style>${raw(STYLE)}</style></head><body>
<div id="htmltoca" style="width:${layout.width}mm;"><div class="tempBg" style="height:${height}mm;">
  <div class="sheet ${choices.isShowOrange ? 'orange' : ''}">
    <h1>${company.profile.name}</h1>
    <h2>${title}</h2>
    <div class="facts">${spans(facts)}</div>
    <table>
      <tr><th>序号</th>${pictures && html`<th>图片</th>`}${columns.map(({ caption }) => html`<th>${caption}</th>`)}</tr>
      ${rows}${totalRow}
    </table>
    ${choices.showTotalFinally ? notes.toReversed() : notes}
    <p class="signatures">${spans([`制单：${maker}`, '发货：', choices.signShow ? '电子签单：' : '签收：'])}</p>
    <p>地址：${company.profile.address}</p>
  </div>
</div></div>
</body></html>`
  return new Response(String(page), { headers: { 'content-type': 'text/html; charset=utf-8' } })
}
