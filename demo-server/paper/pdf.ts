/**
 * Writes a report as a PDF file. Its font is the standard Chinese one that readers supply
 * themselves, so the server needs no font file.
 */
import { formatAmount, type Cell, type Report } from './report.ts'

/**
 * In points, which makes an A4 sheet. PDF measures y from the bottom edge, so rows move down as y
 * falls.
 */
const PAGE = { width: 595, height: 842, margin: 32 }
const LINE = 20
const TEXT_SIZE = 9
const PADDING = 3

/**
 * The encoding takes two-byte codes, high byte first, as `write` supplies them. The width of 540
 * thousandths for the Latin signs must agree with the 0.54 in `widthOf`.
 */
const FONT = `<< /Type /Font /Subtype /Type0 /BaseFont /STSong-Light /Encoding /UniGB-UCS2-H
/DescendantFonts [<< /Type /Font /Subtype /CIDFontType0 /BaseFont /STSong-Light /W [1 95 540]
/CIDSystemInfo << /Registry (Adobe) /Ordering (GB1) /Supplement 2 >>
/FontDescriptor << /Type /FontDescriptor /FontName /STSong-Light /Flags 4 /ItalicAngle 0
/FontBBox [-25 -254 1000 880] /Ascent 880 /Descent -120 /CapHeight 880 /StemV 93 >> >>] >>`

/**
 * Signs below 0x80 count 0.54 of the size and others a full one: two letters and one Chinese sign
 * at size 9 are 2.08 × 9 = 18.72 points.
 */
const widthOf = (text: string, size = TEXT_SIZE) =>
  [...text].reduce((width, sign) => width + (sign < '\x80' ? 0.54 : 1), 0) * size

/**
 * Hex digits spare the text any escaping and keep the file ASCII, which the offsets in `pdfOf`
 * depend on. The letter A becomes 0041.
 */
function write(text: string, x: number, y: number, size = TEXT_SIZE) {
  const hex = Buffer.from(text, 'utf16le').swap16().toString('hex')
  return `BT /F ${size} Tf ${x.toFixed(1)} ${y} Td <${hex}> Tj ET`
}

const centred = (text: string, y: number, size: number) =>
  write(text, (PAGE.width - widthOf(text, size)) / 2, y, size)

/** Amounts stand at the right; a text too long for its cell is set smaller. */
function tableRow(cells: Cell[], widths: number[], y: number, shaded = false) {
  let left = PAGE.margin
  return widths.flatMap((width, index) => {
    const cell = cells[index]
    const text = typeof cell === 'number' ? formatAmount(cell) : (cell ?? '')
    // A cell 60 points wide has 54 inside, so ten Chinese signs shrink to 5.4. An empty text has
    // no width; the division gives Infinity and the normal size wins.
    const size = Math.min(TEXT_SIZE, (width - 2 * PADDING) / widthOf(text, 1))
    const indent = typeof cell === 'number' ? width - PADDING - widthOf(text, size) : PADDING
    // `g` sets the grey for the fill, and `0 g` goes back to black, or the text would take the
    // colour of its box.
    const box = `${shaded ? 0.93 : 1} g ${left} ${y} ${width} ${LINE} re B 0 g`
    const drawn = [box, write(text, left + indent, y + 7, size)]
    left += width
    return drawn
  })
}

function pagesOf({ title, head, foot, columns, rows }: Report) {
  const shares = Object.values(columns)
  // Shares the 531 points between the margins in proportion to the column widths. `reduce` has no
  // start value, so a report needs at least one column.
  const unit = (PAGE.width - 2 * PAGE.margin) / shares.reduce((a, b) => a + b)
  const widths = shares.map((share) => Math.round(share * unit))
  const captions = (y: number) => tableRow(Object.keys(columns), widths, y, true)
  const note = (text: string) => (y: number) => [write(text, PAGE.margin, y + 6, 10)]

  let y = PAGE.height - 3 * LINE
  let page = [centred(title, y + 12, 16)]
  const pages = [page]
  // `y` is the lower edge of the last row drawn. A new page begins below 60, so the lowest row
  // stands at 40 and clears the page number at 20. Table rows repeat the captions on a new page;
  // lines of text do not.
  function add(draw: (y: number) => string[], repeatsCaptions = false) {
    if (y < 3 * LINE) {
      y = PAGE.height - PAGE.margin
      pages.push((page = repeatsCaptions ? captions((y -= LINE)) : []))
    }
    page.push(...draw((y -= LINE)))
  }

  for (const text of head) add(note(text))
  add(captions)
  for (const row of rows) add((at) => tableRow(row, widths, at), true)
  for (const text of foot) add(note(text))
  // Page numbers wait until here because the count is known only once everything is placed.
  return pages.map((drawn, index) =>
    ['0.5 w 0.6 G', ...drawn, centred(`第 ${index + 1} / ${pages.length} 页`, LINE, 8)].join('\n'),
  )
}

export function pdfOf(report: Report) {
  const pages = pagesOf(report)
  // Objects 1 to 3 are the catalog, the page list and the font. A page and its content then take
  // two numbers: 4 and 5, 6 and 7. The order of `objects` must match.
  const pageNumber = (index: number) => 4 + 2 * index
  const kids = pages.map((_, index) => `${pageNumber(index)} 0 R`).join(' ')
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    `<< /Type /Pages /Kids [${kids}] /Count ${pages.length} >>`,
    FONT,
    ...pages.flatMap((content, index) => [
      `<< /Type /Page /Parent 2 0 R /MediaBox [0 0 ${PAGE.width} ${PAGE.height}]
/Resources << /Font << /F 3 0 R >> >> /Contents ${pageNumber(index) + 1} 0 R >>`,
      `<< /Length ${content.length} >>\nstream\n${content}\nendstream`,
    ]),
  ]

  // Everything is ASCII, so the length of the text is its offset in bytes.
  let file = '%PDF-1.4\n'
  // An entry of this table must be exactly 20 bytes, which is why there is a space before the line
  // break.
  let offsets = '0000000000 65535 f \n'
  objects.forEach((object, index) => {
    offsets += `${String(file.length).padStart(10, '0')} 00000 n \n`
    file += `${index + 1} 0 obj\n${object}\nendobj\n`
  })
  const size = objects.length + 1
  // `file` does not hold the table yet, so its length is where the table starts.
  const trailer = `trailer\n<< /Size ${size} /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF\n`
  const headers = { 'content-type': 'application/pdf' }
  return new Response(`${file}xref\n0 ${size}\n${offsets}${trailer}`, { headers })
}
