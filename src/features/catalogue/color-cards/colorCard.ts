/** A colour card is a product of type 6, kept through the default paths in every edition. */
import type { ColorCard, Product, ProductHit } from '@/api/types/product'
import { ProductTypeCode } from '@/common/contracts/catalogue'
import { getListItem2 } from '@/common/operationUtils'
import { session } from '@/common/session'
import { isOn } from '@/common/values'
import { STANDARD_PRODUCT_TYPES } from '@/documents/lines/identity/productTypes'
import { followStockUnit, numberProblem, statusCaption } from '../product/productForm'

export const CARD_TYPES = [
  ...STANDARD_PRODUCT_TYPES,
  { id: ProductTypeCode.colorCard, name: '色卡' },
]

/** A disabled card has 2, where other products have 3. */
export const CARD_STATES = [
  { id: 1, name: '启用' },
  { id: 2, name: '停用' },
]

export const newCard = (): ColorCard => ({
  companyId: session.companyId,
  type: ProductTypeCode.colorCard,
  type$: '色卡',
  status: 1,
  status$: '启用',
  sort: 100,
  cateId: '',
  cateFullName: '',
  stockUnitId: '',
  isMultUnit: 0,
  specs: [],
  colors: [],
  skus: [],
})

export function readCard(record: Product): ColorCard {
  const card = {
    ...newCard(),
    ...record,
    type$: getListItem2(CARD_TYPES, record.type) || record.type$,
    status$: statusCaption(record.status),
  }
  followStockUnit(card)
  return card
}

export const cardProblem = (card: ColorCard) =>
  isOn(card.stockUnitId) ? numberProblem(card) : '单位不能为空！'

export const cardBody = (card: ColorCard): ColorCard => ({
  ...card,
  type: ProductTypeCode.colorCard,
  relProductId: card.relProductId || '0',
})

/** Links a card to a product, which also fills an empty name and number. */
export function linkProduct(card: ColorCard, { id, name, number }: ProductHit) {
  Object.assign(card, { relProductId: id, relProductName: name, relProductNumber: number })
  card.name ||= name
  card.number ||= number
}

export function linkName(card: ColorCard, relProductName: string) {
  Object.assign(card, { relProductId: '', relProductName, relProductNumber: '' })
}
