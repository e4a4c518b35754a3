/** The entry modes of the luggage edition: the values of `specColorModel`. */
import type { Code } from '@/api/types/common'
import type { LineIdentity } from '@/api/types/document'
import { sameValue, type Id } from '@/common/values'
import type { Query } from '@/platform/navigation'

export const GridMode = { general: -1, specFirst: 0, colorFirst: 1 } as const
export type GridMode = (typeof GridMode)[keyof typeof GridMode]

export const gridModeOf = (value: Code | null | undefined, otherwise: GridMode = 0) =>
  Object.values(GridMode).find((mode) => sameValue(mode, value)) ?? otherwise

/** What a document tells its line editor. */
export const gridQuery = (mode: GridMode) => ({
  specColorModel: mode,
  specColorModelShow: mode === GridMode.colorFirst,
})

export function gridModeOfQuery(query: Query): GridMode {
  if (sameValue(query.specColorModel, GridMode.general)) return GridMode.general
  return query.specColorModelShow === 'true' ? GridMode.colorFirst : GridMode.specFirst
}

export interface Axis {
  word: '规格' | '颜色'
  pickText: string
  id: 'specId' | 'colorId'
  name: 'specName' | 'colorName'
}

export const SPEC: Axis = { word: '规格', pickText: '选择规格', id: 'specId', name: 'specName' }
export const COLOR: Axis = { word: '颜色', pickText: '选择颜色', id: 'colorId', name: 'colorName' }

/** A grid line is of one value of the `lead` axis, and has a cell for each value of the other. */
export const axesOf = (mode: GridMode) =>
  mode === GridMode.colorFirst ? { lead: COLOR, cell: SPEC } : { lead: SPEC, cell: COLOR }

/** A spec or a colour. */
export interface AxisValue {
  id?: Id
  name?: string
}

export const valueOn = (axis: Axis, record: LineIdentity): AxisValue => ({
  id: record[axis.id],
  name: record[axis.name],
})

export const fieldsOn = (axis: Axis, { id, name }: AxisValue): LineIdentity => ({
  [axis.id]: id,
  [axis.name]: name,
})
