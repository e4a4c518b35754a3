import type { Numeric } from '@/common/values'
import type { Tone } from '@/components/tone'
import type { Optional } from '../present'

/** A caption and its value. The label is shown as written, colon included. */
export interface Fact {
  label?: string
  value: Numeric
  /** Shows a number as money: true for the usual sign, or the sign itself ("" for none). */
  money?: boolean | string
  tone?: Tone
  /** Long text runs on instead of being cut. */
  wrap?: boolean
  /** Makes the value a link; its tap does not open the row. */
  run?: () => unknown
}

/** One fact, or several side by side. */
export type FactLine = Optional<Fact> | Optional<Fact>[]

export interface Amount {
  value: Numeric
  label?: string
  sign?: string
  tone?: Tone
  /** A remark under the amount, such as what is still owed. */
  note?: Optional<string>
}

/** A caption over its value, in a `FigureGrid`. */
export interface Figure {
  label: string
  value: Numeric
  /** Shown as an amount, after this currency sign. */
  money?: string
  /** Takes a whole line. */
  wide?: boolean
  run?: () => unknown
  /** The Vant icon that marks a figure with `run`; an arrow unless said otherwise. */
  icon?: string
}

export interface RowAction {
  text: string
  run: () => unknown
  tone?: 'primary' | 'danger' | 'warning' | 'success' | 'default'
}
