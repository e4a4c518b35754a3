/** Captions put together from a record's fields, any of which may be absent. */
import { jargon } from './jargon'
import type { Numeric } from './values'

/** Values written together; absent ones show nothing. */
export const joined = (...parts: Numeric[]) => parts.map((part) => part ?? '').join('')

/** What there is of the parts, with the separator in between. */
export const joinWith = (separator: string, ...parts: (Numeric | false)[]) =>
  parts.filter(Boolean).join(separator)

/** "3米"; an absent quantity counts as 0. */
export const quantityText = (quantity: Numeric, unitName?: string | null) =>
  joined(quantity ?? 0, unitName)

/** "first/second", or the first alone where the second says nothing new. */
export const joinDistinct = (first?: string | null, second?: string | null) =>
  joinWith('/', ...new Set([first, second]))

/** "3匹", in the trade's own word. */
export const piecesText = (pieces: Numeric) => `${pieces ?? 0}${jargon('xima-pi')}`

/** A record that names no currency is in yuan. */
export const signOf = (record?: { currencySign?: string | null }) => record?.currencySign || '￥'

const PAGES_TO_ADD = { 仓库: '仓库管理', 门店: '门店管理', 账户: '结算账户', 单位: '单位管理' }

/** The title of the page where a new company adds what a field such as "收款账户" offers. */
export const pageToAdd = (caption = '') =>
  Object.entries(PAGES_TO_ADD).find(([offered]) => caption.endsWith(offered))?.[1]
