import type { Code, Flag } from '@/api/types/common'
import type { CompanyConfig, ConfigSwitch, ModuleType, ShowStatus } from '@/api/types/companyConfig'
import { isBlank, isOn, sameValue, type Numeric } from '@/common/values'

interface Option {
  name: string
  value: Code
}

type Control =
  | { type: 'switch'; disField?: ConfigSwitch }
  | { type: 'numberBox'; min: number; max: number; integer: boolean; hideButtons: boolean }
  /** Without options of its own it offers the pay types in use. */
  | { type: 'selRadio'; options?: Option[] }
  | { type: 'percentInput'; typefield: ConfigSwitch }
  | { type: 'date' | 'input' | 'payTypeInfoObj' | 'accStmtDiys' }

export type ConfigEntry = Control & {
  label: string
  /** The tabs that show the entry. Each tab's record holds a value of its own. */
  module: ModuleType[]
  field: keyof CompanyConfig
  /** The key inside a composite `field`. */
  field2?: string
  /** A show-status flag that the company must have. */
  showField?: keyof ShowStatus
  /** A switch of the record that must be on. */
  showFormField?: ConfigSwitch
}

export type EntryValue = Numeric | Flag

export const whole = (min: number, max: number) =>
  ({ type: 'numberBox', min, max, integer: true, hideButtons: false }) as const

export const typed = (min: number, max: number) =>
  ({ type: 'numberBox', min, max, integer: false, hideButtons: true }) as const

export const choice = (values: Record<string, number>) => ({
  type: 'selRadio' as const,
  options: Object.entries(values).map(([name, value]) => ({ name, value })),
})

export const isShown = (
  entry: ConfigEntry,
  tab: ModuleType,
  config: CompanyConfig,
  showForm: ShowStatus,
) =>
  entry.module.includes(tab) &&
  (!entry.showField || !!showForm[entry.showField]) &&
  (!entry.showFormField || isOn(config[entry.showFormField]))

/** The record that holds the entry's value, and the value's key in it. */
function placeOf(config: CompanyConfig, { field, field2 }: ConfigEntry) {
  return [(field2 ? config[field] : config) as Record<string, EntryValue>, field2 ?? field] as const
}

export function valueOf(config: CompanyConfig, entry: ConfigEntry) {
  const [holder, key] = placeOf(config, entry)
  return holder[key]
}

/** What else changes when an entry is given a value. */
function consequences(field: keyof CompanyConfig, value: EntryValue): CompanyConfig {
  if (field === 'saleUnitPriceType' && value === 2) {
    return { saleUnitPriceLimitInfoObj: { calType: -1, upperLimit: '', lowerLimit: '' } }
  }
  const whenSwitchedOn: Partial<Record<typeof field, CompanyConfig>> = {
    quickOrderProduct: { quickOrderSku: true },
    useOutStock: { outStockType: 1 },
    useEnterStock: { inStockType: 1 },
    printAfterConfirm: { isPrintedNoEdit: false },
  }
  return (value === true && whenSwitchedOn[field]) || {}
}

export function changeItem(config: CompanyConfig, entry: ConfigEntry, value: EntryValue) {
  const [holder, key] = placeOf(config, entry)
  holder[key] = value
  Object.assign(config, consequences(entry.field, value))
}

/** A value that matches no option shows as it is. */
export const captionOf = (options: Option[], value: EntryValue) =>
  options.find((option) => sameValue(option.value, value))?.name ??
  (isBlank(value) ? '' : `${value}`)
