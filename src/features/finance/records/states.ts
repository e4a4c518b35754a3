/** The badges and the state menu of the money lists, whose rows bring no captions of their own. */
import { $globalData } from '@/common/globalData'
import {
  documentRules,
  statusMenu,
  type Choices,
  type StatusFields,
  type StatusRule,
} from '@/lists'

type Rules = StatusRule<StatusFields>[]

const { orderStatusCancel } = $globalData.config

export const confirmedRules: Rules = [
  { when: { status: 1 }, text: '已确认', tone: 'success' },
  ...documentRules,
]

export const moneyStates = { 不限: '', 已确认: '1', 修改中: '2', [orderStatusCancel]: '3' }

/** A preset applies to the approval states only. */
export const stateMenu = (hasApproveFlow: boolean, preset?: string, states?: Choices) => ({
  ...statusMenu(hasApproveFlow, states),
  ...(hasApproveFlow && preset && { preset: [preset] }),
})
