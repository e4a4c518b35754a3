import type { CustomValue } from '@/api/types/common'
import { parseJson, sameValue, type Id } from '@/common/values'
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

/** The company's parameters with a record's values. All are ticked until the user has chosen. */
export function withValues(
  group: ParamGroup,
  params: CustomValue[],
  values: readonly CustomValue[],
) {
  const ticked = parseJson<Id[]>(storage.get<string>(STORAGE_KEYS[group]))
  return params.map((param) => ({
    ...param,
    value: (values.find(({ id }) => sameValue(id, param.id)) ?? param).value ?? '',
    checked: ticked?.some((id) => sameValue(id, param.id)) ?? true,
  }))
}

export function rememberTicked(group: ParamGroup, params: CustomValue[]) {
  const ids = params.filter((param) => param.checked).map((param) => param.id)
  storage.set(STORAGE_KEYS[group], JSON.stringify(ids))
}
