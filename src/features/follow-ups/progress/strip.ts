/** The strip of follow items on a progress card, its pass rate and its scrolling. */
import type { FollowItem, FollowProgress } from '@/api/types/follow'
import { divide, multiply, round, toFixed } from '@/common/decimal'
import { sameValue } from '@/common/values'
import { FollowStatus } from '../follow'

export interface StripEntry extends FollowItem {
  followStatus: number
}

export interface ProgressRow extends FollowProgress {
  followList: StripEntry[]
  passRate: string
}

export const isDone = ({ followStatus }: StripEntry) => followStatus === FollowStatus.completed

/** In percent: two decimals when it has a fraction, otherwise none. */
export function passRate(done: number, all: number) {
  const percent = multiply(round(divide(done, all), 4), 100)
  return toFixed(percent, Number.isInteger(percent) ? 0 : 2)
}

export function withStrip(row: FollowProgress, followItems: readonly FollowItem[]): ProgressRow {
  const followList = followItems.map(({ id, name, note }) => {
    const state = row.procedureList?.find((entry) => sameValue(entry.id, id))
    return { id, name, note, followStatus: Number(state?.followStatus ?? 0) }
  })
  return {
    ...row,
    followList,
    passRate: passRate(followList.filter(isDone).length, followList.length),
  }
}

const TILE_PITCH = 74
export const SEGMENT_STEP = 70
export const ARROW_STEP = 140

/** Where a strip of `tiles` tiles stands when it is sent to `offset`. */
export function stripAt(offset: number, tiles: number) {
  const end = Math.max(0, TILE_PITCH * (tiles - 3))
  return { scrollLeft: Math.max(0, Math.min(offset, end)), isRight: offset > end }
}
