/** The rows of the filter popup, and short ways to declare them. */
import { $api } from '@/api'
import { toChoices, type Choices } from '../filter/menus'
import type { Choice, ChoiceValue, Period } from '../filter/types'

export type ScreenValue = ChoiceValue | ChoiceValue[] | undefined

/** By query field. */
export type ScreenValues = Record<string, ScreenValue>

interface Row {
  name: string
  field: string
  /** In force at first, and what "重置" goes back to. */
  value?: ScreenValue
}

export interface PlainField extends Row {
  type: 'text' | 'date'
}

export interface ChoiceField extends Row {
  type: 'choice' | 'segments' | 'multiple'
  list: Choice[]
}

/** A type-ahead: `field` takes the chosen record's id, `field2` its name or whatever was typed. */
export interface LookupField extends Row {
  type: 'lookup'
  field2: string
  value2?: string
  /** The path that is posted to for candidates. */
  api: string
  /** The candidates' field that is shown, and the query field of the typed text. */
  itemKey: string
  defaultParams?: object
}

export type ScreenField = PlainField | ChoiceField | LookupField

export const textField = (name: string, field: string): PlainField => ({
  type: 'text',
  name,
  field,
})

export const dateField = (name: string, field: string, value?: string): PlainField => ({
  type: 'date',
  name,
  field,
  value,
})

export const periodFields = ([start, end]: Period = ['', '']) => [
  dateField('开始时间', 'startTime', start),
  dateField('结束时间', 'endTime', end),
]

export const choiceField = (
  name: string,
  field: string,
  choices: Choices,
  more: Partial<ChoiceField> = {},
): ChoiceField => ({ type: 'choice', name, field, list: toChoices(choices), ...more })

export const lookupField = (
  name: string,
  [field, field2]: [id: string, name: string],
  api: string,
  more: Partial<LookupField> = {},
): LookupField => ({ type: 'lookup', name, field, field2, api, itemKey: 'name', ...more })

type More = Partial<LookupField>

export const customerField = (more?: More) =>
  lookupField('客户', ['customerId', 'customerName'], $api.customer.dropdownList.url, more)

export const supplierField = (more?: More) =>
  lookupField('供应商', ['supplierId', 'supplierName'], $api.supplier.dropdownList.url, more)

export const productField = (more?: More) =>
  lookupField('品名编号', ['productId', 'productName'], '/product/simpleList', more)

export const colorField = (more?: More) =>
  lookupField('颜色', ['colorId', 'colorName'], $api.color.list.url, more)

export const specField = () => lookupField('规格', ['specId', 'specName'], $api.spec.list.url)

export const unitField = () => lookupField('单位', ['unitId', 'unitName'], $api.unit.list.url)
