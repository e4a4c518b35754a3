import type { Numeric } from '@/common/values'

export interface Figure {
  label: string
  /** Shown as the server sends it: neither rounded nor grouped. */
  value: Numeric
  sign?: '￥'
}
