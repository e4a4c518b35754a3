import { computed, shallowReactive } from 'vue'
import { copyOf } from '@/common/values'
import type { LookupField, ScreenField, ScreenValues } from './fields'

export type Screen = ReturnType<typeof useScreen>

/** The values that the page declared with its fields. */
function presetsOf(fields: readonly ScreenField[]): ScreenValues {
  const values: ScreenValues = {}
  for (const row of fields) {
    values[row.field] = copyOf(row.value)
    if (row.type === 'lookup') values[row.field2] = row.value2
  }
  return values
}

/** Of the fields now offered, those that hold something. "0" and an empty list do. */
function filterObject(fields: readonly ScreenField[], values: ScreenValues): ScreenValues {
  const names = fields.flatMap((row) =>
    row.type === 'lookup' ? [row.field, row.field2] : row.field,
  )
  return Object.fromEntries(
    names.filter((name) => values[name]).map((name) => [name, values[name]]),
  )
}

/** The state of the filter popup. `onConfirm` runs when the user applies it. */
export function useScreen(declared: () => readonly ScreenField[], onConfirm: () => unknown) {
  const fields = computed(declared)
  const state = shallowReactive({
    open: false,
    working: shallowReactive<ScreenValues>({}),
    applied: undefined as ScreenValues | undefined,
  })
  const inForce = computed(() => ({ ...presetsOf(fields.value), ...state.applied }))

  function edit(values: ScreenValues) {
    state.working = shallowReactive({ ...values })
    for (const { type, field } of fields.value) if (type === 'multiple') state.working[field] ||= []
  }

  return {
    state,
    get fields() {
      return fields.value
    },

    /** The query fields of the filters in force. */
    get values() {
      return filterObject(fields.value, inForce.value)
    },

    open() {
      edit(inForce.value)
      state.open = true
    },

    close() {
      state.open = false
    },

    setWorking(values: ScreenValues) {
      Object.assign(state.working, values)
    },

    resetWorking: () => edit(presetsOf(fields.value)),

    confirm() {
      state.applied = { ...state.working }
      state.open = false
      onConfirm()
    },

    /** Goes back to the page's own values, as after a change of tab. Nothing reloads. */
    reset() {
      state.applied = undefined
    },

    /** What a type-ahead row adds to its search: colours and specs are those of the chosen product. */
    searchParams({ field, defaultParams }: LookupField) {
      const followsProduct =
        ['colorId', 'specId'].includes(field) &&
        fields.value.some((row) => row.field === 'productId')
      return {
        ...defaultParams,
        ...(followsProduct && { productId: state.working.productId ?? '' }),
      }
    },
  }
}
