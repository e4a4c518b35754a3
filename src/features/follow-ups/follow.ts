/** What the follow pages share: the states, and what they tell one another. */
import type { Code } from '@/api/types/common'
import type { FollowKey, FollowProgress } from '@/api/types/follow'
import type { Id } from '@/common/values'
import type { Tone } from '@/components/tone'

export const OrderType = { development: 0, production: 1, quality: 2 } as const

export const FollowStatus = { notStarted: 0, inProgress: 1, completed: 2, abnormal: 3 } as const

/** A development item is followed only in this state. */
export const IN_DEVELOPMENT = 1

/** For a filter: the number 0 would send nothing. */
export const statusChoices = { 不限: '', 未开始: '0', 进行中: 1, 已完成: 2, 异常: 3 }

const TONES: Tone[] = ['muted', 'primary', 'success', 'danger']

export const toneOf = (followStatus: Code | undefined) => TONES[Number(followStatus)] ?? 'muted'

/** The page parameter `item`: which follow item of which order item a page shows or writes. */
export interface FollowContext
  extends
    FollowKey,
    Pick<FollowProgress, 'developerName' | 'orderNumber' | 'picture' | 'productNumber' | 'state'>,
    Pick<FollowProgress, 'creatorName' | 'createTime'> {
  /** The follow item's name. */
  title?: string
  note?: string
  followStatus?: Code
  productionOrderId?: Id
  expectedStartTime?: string
  completionTime?: string
}

export const styleAndColor = ({ productNumber, colorName }: Partial<FollowProgress>) =>
  `${productNumber ?? ''}-${colorName ?? ''}`

export const orderAndFactory = ({ orderNumber, factoryName }: Partial<FollowProgress>) => [
  { label: '订单号：', value: orderNumber },
  { label: '工厂：', value: factoryName },
]
