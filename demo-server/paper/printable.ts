/** What goes on paper of any stored record. Whatever a kind of document lacks is left out. */
import type { ClothRoll } from '@/api/types/document'
import type { Numeric } from '@/common/values'
import { customers, suppliers } from '../areas/partners.ts'
import { products } from '../areas/products.ts'
import { debtOf, findDocument, isBlank, sum, type Company } from '../core/index.ts'
import { formatAmount } from './report.ts'

export interface PrintChoices {
  /**
   * The id of a document or, if no document has it, of a product.
   */
  orderId: string
  hideMoney?: boolean
  setTotalDebt?: boolean
  showTotalFinally?: boolean
  isShowItemPics?: boolean
  isShowOrange?: boolean
  signShow?: boolean
}

/**
 * Records of all kinds are read by field name, so a field may be missing whatever this type says.
 */
type Fields = Record<string, Numeric>
type Line = Fields & { cloth?: ClothRoll[] }

/** Caption → the names that kinds of document have for the field. */
type Captions = Record<string, string[]>

const FACTS: Captions = {
  客户: ['customerName'],
  供应商: ['supplierName'],
  加工厂: ['factoryName'],
  仓库: ['warehouseName'],
  业务员: ['salesmanName'],
  结算方式: ['receiveTypeName', 'payTypeName'],
  配送方式: ['deliveryTypeName'],
  收货人: ['receiverName'],
  收货地址: ['receiverAddress'],
}

const TEXTS: Captions = {
  编号: ['productNumber'],
  品名: ['productName'],
  颜色: ['colorName'],
  规格: ['specName'],
  科目: ['accountName'],
  账户: ['settleName', 'settleAccountName'],
  单位: ['unitName'],
}

const QUANTITIES: Captions = {
  件数: ['totalPieces', 'pieces', 'takePieces', 'refundPieces', 'placePieces'],
  数量: ['totalCount', 'count', 'takeCount', 'refundCount', 'placeCount'],
}

/**
 * Kept apart from the quantities so that `columnsOf` can drop the money columns together.
 */
const PRICES: Captions = {
  单价: ['unitPrice'],
  金额: ['totalPrice', 'receiveAmount', 'payAmount', 'incomePrice', 'payPrice'],
}

const SUMS: Captions = {
  其他费用: ['otherCost'],
  优惠: ['discount'],
  本单应收: ['receivablePrice'],
  本单应付: ['payablePrice'],
  已收: ['receivePrice'],
  已付: ['payPrice'],
  上次欠款: ['beforeDebt'],
}

/**
 * Takes the first name with something in it. Zero counts as nothing: with `totalPieces` 0 and
 * `pieces` 3 the result is 3, and with zeros alone it is undefined.
 */
const valueOf = (record: Fields, names: string[]) =>
  names.map((name) => record[name]).find((value) => !isBlank(value) && value !== 0)

const captioned = (record: Fields, captions: Captions, format = (value: string) => value) =>
  Object.entries(captions).flatMap(([caption, names]) => {
    // A caption without a value disappears altogether, so no label is printed with nothing behind
    // it.
    const value = valueOf(record, names)
    return value ? `${caption}：${format(`${value}`)}` : []
  })

/** A document, whose lines are its items or else itself; or a product, whose lines are its SKUs. */
function recordOf(company: Company, id: string) {
  const found = findDocument(company, id)
  if (found) {
    const record: object = found.kind.view(company, found.document)
    const { sourceType$: title, orderTime: time } = found.kind.source(found.document)
    // A document without items is its own single line. Its remark is emptied there because the
    // record's remark is printed below the table anyway. An empty list of items stays empty.
    const { items = [{ ...record, remark: '' }] } = record as { items?: object[] }
    return { title, time, record: record as Fields, lines: items as Line[] }
  }
  // Reached when no document has the id.
  const { name, number, skus = [], createTime } = products.view(company, products.get(company, id))
  const lines: object[] = skus.map((sku) => ({ ...sku, productName: name }))
  return {
    title: '产品资料',
    time: createTime,
    record: { number } as Fields,
    lines: lines as Line[],
  }
}

function columnsOf(lines: Line[], hideMoney?: boolean) {
  // The order of the spreads is the order of the columns on paper. Spreading `false` adds nothing,
  // which is how `hideMoney` removes the prices.
  const all = { ...TEXTS, ...QUANTITIES, ...(!hideMoney && PRICES), 备注: ['remark'] }
  // A column stays if at least one line has a value for it, so columns of blanks or zeros are not
  // printed.
  return Object.entries(all)
    .filter(([, names]) => lines.some((line) => valueOf(line, names)))
    .map(([caption, names]) => {
      // Prices get two to four decimals; quantities are printed as they are.
      const text = (value: Numeric) =>
        caption in PRICES && !isBlank(value) ? formatAmount(value) : `${value ?? ''}`
      // Adding up unit prices would mean nothing, so their total stays blank, as it does for
      // texts.
      const isSummed = caption in QUANTITIES || caption === '金额'
      return {
        caption,
        isNumber: caption in QUANTITIES || caption in PRICES,
        textOf: (line: Line) => text(valueOf(line, names)),
        total: isSummed ? text(sum(lines, (line) => valueOf(line, names))) : '',
      }
    })
}

export function printableOf(company: Company, choices: PrintChoices) {
  const { title, time, record, lines } = recordOf(company, choices.orderId)
  // The same id is tried among customers and suppliers, as the record alone does not tell which it
  // is.
  const customer = customers.find(company, record.customerId)
  // Some purchase documents keep their supplier in the customer's fields.
  const supplier = suppliers.find(company, record.customerId)
  // Emptying the customer's name makes `captioned` skip that caption, so the partner appears once,
  // as a supplier.
  const named = supplier ? { ...record, customerName: '', supplierName: supplier.name } : record
  // Stays falsy unless it was asked for and the partner is a customer; it is then left out of the
  // sums.
  const debt =
    choices.setTotalDebt && customer && `最新欠款：${formatAmount(debtOf(company, customer))}`
  // Hiding money empties all the sums, the latest debt included, even when that was asked for.
  return {
    title,
    facts: [
      `单号：${record.number ?? ''}`,
      `日期：${time.slice(0, 10)}`,
      ...captioned(named, FACTS),
    ],
    columns: columnsOf(lines, choices.hideMoney),
    lines,
    sums: choices.hideMoney
      ? []
      : [...captioned(record, SUMS, formatAmount), ...(debt ? [debt] : [])],
    remark: `${record.remark ?? ''}`,
    maker: `${record.creatorName ?? ''}`,
  }
}
