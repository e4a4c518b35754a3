import type { CustomValue } from '@/api/types/common'
import { session } from '@/common/session'
import { isBlank, parseJson, sameValue, type Id } from '@/common/values'
import { storage } from '@/platform/storage'

const STORAGE_KEYS = {
  '1': 'switchProParamsChecked',
  '2': 'switchPreParamsChecked',
  '3': 'switchSaleParamsChecked',
  '4': 'switchPrePurchaseParamsChecked',
  '5': 'switchPurchaseParamsChecked',
}

/** Product, sales pre-order, sales, pre-purchase and purchase parameters. */
export type ParamGroup = keyof typeof STORAGE_KEYS

const remembered = (group: ParamGroup) =>
  parseJson<Id[]>(storage.get<string>(STORAGE_KEYS[group])) ?? []

const withId = (params: readonly CustomValue[], id?: Id) =>
  params.find((param) => sameValue(param.id, id))

const holdsValue = (own?: CustomValue) => own?.checked !== false && !isBlank(own?.value)

/** In the list, the company's own id says that the user has unticked all of its parameters. */
const isOwnCompany = (id: Id) => sameValue(id, session.companyId)

/**
 * The company's parameters with a record's values. All are ticked until the user has chosen among
 * them: the device's list also holds other companies' choices. What the record has a value for
 * stays ticked, even a parameter that the company has given up.
 */
export function withValues(
  group: ParamGroup,
  params: CustomValue[],
  values: readonly CustomValue[],
) {
  const stored = remembered(group)
  const ticked = stored.flatMap((id) => withId(params, id) ?? [])
  const hasChosen = ticked.length > 0 || stored.some(isOwnCompany)
  const listed = params.map((param) => {
    const own = withId(values, param.id)
    const checked = !hasChosen || ticked.includes(param) || holdsValue(own)
    return { ...param, value: (own ?? param).value ?? '', checked }
  })
  const givenUp = values.filter((own) => holdsValue(own) && !withId(params, own.id))
  return [...listed, ...givenUp.map((own) => ({ ...own, checked: true }))]
}

export function rememberTicked(group: ParamGroup, params: CustomValue[]) {
  const others = remembered(group).filter((id) => !withId(params, id) && !isOwnCompany(id))
  const ids = params.filter((param) => param.checked).map((param) => param.id)
  const choice = ids.length > 0 ? ids : [session.companyId]
  storage.set(STORAGE_KEYS[group], JSON.stringify([...others, ...choice]))
}
