/** The count of one SKU of general merchandise: a quantity and pieces, without rolls. */
import type { CountItem, CountLine } from '@/api/stockTaking'
import type { Unit } from '@/api/types/catalogue'
import { divide, multiply, round, sumBy, toNumber } from '@/common/decimal'
import { hasId, isBlank, isOn, type Numeric } from '@/common/values'
import { emptyFields } from '@/documents/fields'
import { bookingIdentity, goodsProblem } from '@/documents/lines/booking/rules'
import { useProductTypes } from '@/documents/lines/identity/productTypes'
import { unitSizeOf } from '@/documents/lines/merchandise/candidates'
import { sellingPrice, useSkuPrice } from '@/documents/lines/merchandise/skuPrice'
import { useSkuStock } from '@/documents/lines/merchandise/skuStock'
import { useGoods } from '@/documents/lines/merchandise/useGoods'
import { lookedUp } from '@/documents/lines/lookedUp'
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
    problem: (edited): string | undefined =>
      goodsProblem(edited) ??
      countProblem(edited) ??
      books.unreadProblem() ??
      books.repeatProblem(),
    finish: (edited) => ({
      ...edited,
      ...tickedParams(edited),
      priceTyped: undefined,
      productType$: edited.productTypeName,
    }),
  })
  const { line, write, customerId } = editor

  function ready() {
    const { productType, productTypeName, productType$ } = line.value
    const listed = editor.wasOpened ? types.find(productType)?.name : undefined
    write({ productTypeName: listed ?? productTypeName ?? productType$ })
    if (editor.query.sign) write({ sign: editor.query.sign })
  }

  const countQuantity = (realCount: Numeric) =>
    write({ realCount, totalDiffNum: differenceOf(realCount, line.value.totalCount) })

  const countPieces = (realPieces: Numeric) =>
    write({ realPieces, totalDiffPieces: differenceOf(realPieces, line.value.totalPieces) })

  /** What the books hold in the stock unit, and what one of it costs. The line shows both in its own. */
  let booked: Numeric
  let price: Numeric
  const unitSize = (): number => unitSizeOf(goods.units.rows, line.value.unitId)
  const showBooked = () => write({ totalCount: round(divide(booked, unitSize()), LINE_PLACES) })
  const bookedPrice = () => round(multiply(price, unitSize()), LINE_PLACES)

  const cost = lookedUp(line, 'costPrice', line.value.costPrice)

  const differs = () =>
    [line.value.totalDiffNum, line.value.totalDiffPieces].some((figure) => toNumber(figure) !== 0)

  /** Somebody counted, on this page or before: a count that equals the books came from them. */
  let isCounted = editor.wasOpened && differs()
  const byHand = (count: (figure: Numeric) => void) => (figure: Numeric) => {
    isCounted = true
    count(figure)
  }

  /** A count that nobody has typed starts equal to the books. */
  function takeBooks(rows: CountItem[]) {
    const { realCount, realPieces } = line.value
    const isTyped = isCounted && !(isBlank(realCount) && isBlank(realPieces))
    booked = sumBy(rows, (row) => row.totalCount)
    showBooked()
    write({ clothObj: null, realClothObj: null })
    countQuantity(isTyped ? realCount : line.value.totalCount)
    if (rows[0]) {
      price = rows[0].purchasePrice
      if (!cost.isUsers()) cost.take(isBlank(price) ? price : bookedPrice())
    }
    if (!isOn(editor.configObj.value.isBhTotalPieces)) return
    write({ totalPieces: sumBy(rows, (row) => row.totalPieces) })
    countPieces(isTyped ? realPieces : line.value.totalPieces)
  }

  const books = useBookStock(editor, {
    variant: 'url_bh',
    by: ['productId', 'colorId', 'specId', 'warehouseId'],
    take: takeBooks,
    isRecounted: () => isCounted && differs(),
    // Another warehouse is counted afresh.
    onMoved: () => (isCounted = false),
    lacksSku: (): boolean => goods.lacksSku(),
    repeated: '该商品在此仓库已有盘点单项，请在原单项中修改',
    alongside: () => goods.units.search(''),
  })

  const getSkuPrice = useSkuPrice(line, {
    query: () => ({ customerId }),
    priceOf: (row) => sellingPrice(row, line.value.totalCount),
  })

  const getstockObj = useSkuStock(line)

  const goods = useGoods(editor, {
    ...bookingIdentity(customerId),
    types,
    byName: true,
    oneName: true,
    onlyType: true,
    keepsPicture: false,
    keepsUnpicked: true,
    choosesAgain: ['type'],
    getSkuPrice: () => getSkuPrice('choice'),
    getstockObj: () => Promise.all([getstockObj(), books.read()]),
    onChange({ field, isFirst }) {
      books.forget()
      booked = undefined
      price = undefined
      if (field === 'product' && !isFirst) write({ costPrice: undefined })
      // What nobody has counted was taken from the books of the goods before.
      countQuantity(isCounted ? line.value.realCount : '')
      countPieces(isCounted ? line.value.realPieces : '')
    },
  })

  /** The books follow the unit, and so do a count and a price that are still theirs. Typed ones stay. */
  function selectUnit(unit?: Unit) {
    const { totalCount, realCount, costPrice } = line.value
    const isBookedPrice = !isBlank(costPrice) && !cost.isUsers()
    if (!isBlank(totalCount)) {
      booked ??= multiply(totalCount, unitSize())
      price ??= divide(costPrice, unitSize())
    }
    const chosen = goods.selectUnit(unit)
    if (isBlank(totalCount)) return chosen
    showBooked()
    if (isBookedPrice) cost.take(bookedPrice())
    countQuantity(toNumber(realCount) === toNumber(totalCount) ? line.value.totalCount : realCount)
    return chosen
  }

  return {
    editor,
    goods: { ...goods, selectUnit },
    tree: books.tree,
    countQuantity: byHand(countQuantity),
    countPieces: byHand(countPieces),
    chooseWarehouse: books.chooseWarehouse,
  }
}
