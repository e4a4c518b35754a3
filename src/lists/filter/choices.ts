/** Choices that the lists of many kinds of document offer. */

export const numberSorts = { '单号 ↑': 'number#1', '单号 ↓': 'number#2' }

export const clothProductTypes = { 不限: '', 成品: '1', 市场普货: '2', 胚布: '3' }

export const bagProductTypes = { 不限: '', 成品: '1', 市场普货: '2', 原材料: '4' }

/** By the document's date, then by its number: `dateSorts('退货日期', 'refundTime')`. */
export const dateSorts = (caption: string, field: string) => ({
  [`${caption} ↑`]: `${field}#1`,
  [`${caption} ↓`]: `${field}#2`,
  ...numberSorts,
})
