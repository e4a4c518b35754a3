/** The count of one SKU of general merchandise: a quantity and pieces, without rolls. */
import type { CountItem, CountLine } from '@/api/stockTaking'
import type { Unit } from '@/api/types/catalogue'
import { divide, multiply, round, sumBy, toNumber } from '@/common/decimal'
import { hasId, isBlank, isOn, type Numeric } from '@/common/values'
import { holdSave } from '@/components/typeAhead/pendingWork'
import { emptyFields } from '@/documents/fields'
import { goodsProblem } from '@/documents/lines/booking/rules'
import { useProductTypes } from '@/documents/lines/identity/productTypes'
import { unitSizeOf } from '@/documents/lines/merchandise/candidates'
import { sellingPrice, useSkuPrice } from '@/documents/lines/merchandise/skuPrice'
import { useSkuStock } from '@/documents/lines/merchandise/skuStock'
import { useGoods } from '@/documents/lines/merchandise/useGoods'
import { tickedParams } from '@/documents/lines/params'
import { useLineEditor } from '@/documents/lines/useLineEditor'
import { differenceOf, LINE_PLACES } from '../../model/sheet'
import { useBookStock } from '../useBookStock'

// prettier-ignore
const blankLine = (): CountLine => ({
  ...emptyFields([
    'warehouseName', 'unitPrice', 'totalCount', 'totalPieces', 'realCount', 'realPieces', 'remark',
  ]),
  productType: '1',
  productTypeName: '成品',
  sign: '￥',
  stockObj: {},
  productCustomParamsObj: [],
  customParamsObj: [],
})

/**
 * Written over a count that merely repeated the books, once the goods change.
 */
const NOTHING_COUNTED = { realCount: '', realPieces: '' }

function countProblem({ realCount, warehouseId }: CountLine) {
  if (isBlank(realCount)) return '请输入数量'
  return hasId(warehouseId) ? undefined : '请选择仓库'
}

export function useGoodsCount() {
  const types = useProductTypes()
  const editor = useLineEditor<CountLine>({
    blank: blankLine,
    load: types.load,
    ready,
    // The goods are checked before the count, and the count before the warehouse, so the user
    // reads one message at a time.
    problem: (edited): string | undefined => goodsProblem(edited) ?? countProblem(edited),
    finish: (edited) => ({
      ...edited,
      ...tickedParams(edited),
      productType$: edited.productTypeName,
    }),
  })
  const { line, write, customerId } = editor

  function ready() {
    const { productType, productTypeName, productType$ } = line.value
    // The name from the type list is looked up for an opened line alone; a new one keeps the name
    // of the blank line. `productType$` is the last resort, and it is where `finish` stores the
    // name.
    const listed = editor.wasOpened ? types.find(productType)?.name : undefined
    write({ productTypeName: listed ?? productTypeName ?? productType$ })
    if (editor.query.sign) write({ sign: editor.query.sign })
  }

  // The count and its difference are written together, because `isRecounted` judges by the stored
  // difference. Example: 7 counted against 10 in the books gives -3.
  const countQuantity = (realCount: Numeric) =>
    write({ realCount, totalDiffNum: differenceOf(realCount, line.value.totalCount) })

  const countPieces = (realPieces: Numeric) =>
    write({ realPieces, totalDiffPieces: differenceOf(realPieces, line.value.totalPieces) })

  // A count equal to the books has differences of 0 and can be replaced without asking.
  const isRecounted = () =>
    [line.value.totalDiffNum, line.value.totalDiffPieces].some((figure) => toNumber(figure) !== 0)

  /** The books have the stock unit, and the line shows them in its own. A count starts equal to them. */
  async function takeBooks(rows: CountItem[], keepsCount: boolean, isLatest: () => boolean) {
    // A copy from before the wait. A count that differs from it afterwards was changed while the
    // units were on their way and is kept, even when `keepsCount` is false.
    const before = { ...line.value }
    // The unit size below is looked up in these rows, so they have to be there first.
    await goods.units.search('')
    // The wait for the units leaves time for another warehouse or other goods to be chosen, so
    // being the latest is tested again here.
    if (!isLatest()) return
    const keeps = (count: 'realCount' | 'realPieces') =>
      keepsCount || line.value[count] !== before[count]
    // Quantities are divided by this size and the price is multiplied by it. With 10 to a box, 100
    // in stock at 2 each become 10 boxes at 20.
    const size = unitSizeOf(goods.units.rows, line.value.unitId)
    const quantity = sumBy(rows, (row) => row.totalCount)
    write({
      totalCount: round(divide(quantity, size), LINE_PLACES),
      clothObj: null,
      realClothObj: null,
    })
    // Runs after the write above, since the difference is taken from the new `totalCount`. An
    // untouched count becomes that figure, with a difference of 0.
    countQuantity(keeps('realCount') ? line.value.realCount : line.value.totalCount)
    const price = rows[0]?.purchasePrice
    if (!isBlank(price)) write({ costPrice: round(multiply(price, size), LINE_PLACES) })
    // Without this setting the pieces of the line stay as they are.
    if (!isOn(editor.configObj.value.isBhTotalPieces)) return
    write({ totalPieces: sumBy(rows, (row) => row.totalPieces) })
    countPieces(keeps('realPieces') ? line.value.realPieces : line.value.totalPieces)
  }

  const books = useBookStock(editor, {
    variant: 'url_bh',
    by: ['productId', 'colorId', 'specId', 'warehouseId'],
    take: takeBooks,
    isRecounted,
  })

  const getSkuPrice = useSkuPrice(line, {
    query: () => ({ customerId }),
    priceOf: (row) => sellingPrice(row, line.value.totalCount),
  })

  const getstockObj = useSkuStock(line)

  const goods = useGoods(editor, {
    isBooking: true,
    types,
    names: 'name',
    getSkuPrice: () => getSkuPrice('choice'),
    // The books are read whenever the SKU's stock is, and the caller can wait for both.
    getstockObj: () => Promise.all([getstockObj(), books.readBooks()]),
    onGoods({ field }) {
      // What nobody has counted was taken from the books of the goods before.
      const { realCount, realPieces } = isRecounted() ? line.value : NOTHING_COUNTED
      books.forget()
      // The cost belongs to the product, so another colour or specification keeps it.
      if (field === 'product') write({ costPrice: '' })
      // Has to follow `forget`, which blanks the book figures; otherwise the difference would
      // still be measured against the former goods.
      countQuantity(realCount)
      countPieces(realPieces)
    },
  })

  // The book figures are shown in the line's unit, so another unit needs them read again. The unit
  // is set first, because `takeBooks` reads `unitId` from the line. A count that differs from the
  // books is kept without a question.
  function selectUnit(unit?: Unit) {
    const chosen = goods.selectUnit(unit)
    holdSave(books.load(isRecounted()))
    return chosen
  }

  return {
    editor,
    goods: { ...goods, selectUnit },
    tree: books.tree,
    countQuantity,
    countPieces,
    chooseWarehouse: books.chooseWarehouse,
  }
}
