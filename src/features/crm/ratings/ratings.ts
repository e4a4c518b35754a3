/*
 * Holds the choices, texts and form rules for customer levels and their scoring criteria. A
 * criterion passes through `readCriterion` into the form, `criterionProblem` checks it, and
 * `criterionBody` strips the rows left empty.
 */
import type { CustomerLevel, RatingCriterion, ScoreRange } from '@/api/types/crm'
import { toNumber } from '@/common/decimal'
import { session } from '@/common/session'
import { joined } from '@/common/texts'
import { isBlank } from '@/common/values'

// The server takes both codes as text.
export const factors = [
  { name: '销售额', value: '1' },
  { name: '样品转化率', value: '2' },
  { name: '应收账款逾期率', value: '3' },
  { name: '逾期应收回款率', value: '4' },
]

export const methods = [
  { name: '阶梯', value: '1' },
  { name: '实际值', value: '2' },
]

/** The scores that a level covers. A bound of 0 is no bound. */
export function levelRange({ minValue, maxValue }: Partial<CustomerLevel>) {
  // The upper bound is tested first, so two zeros read as "at least". Bounds 60 and 0 give "分数 ≥
  // 60", 0 and 59 give "分数 ≤ 59", and 60 and 80 name both.
  if (!toNumber(maxValue)) return joined('分数 ≥ ', minValue)
  if (!toNumber(minValue)) return joined('分数 ≤ ', maxValue)
  return joined(minValue, ' ≤ 分数 ≤ ', maxValue)
}

/** A criterion's ranges in one line. The number 0 prints as nothing. */
export const valueRange = ({ value }: RatingCriterion) =>
  (value ?? []).map(({ minValue, score }) => `≥${minValue || ''}: ${score || ''}`).join('、')

/**
 * A new object on each call, so that no two rows or forms share one.
 */
export const emptyRange = (): ScoreRange => ({ minValue: '', score: '' })

export const newCriterion = (): RatingCriterion => ({
  id: '',
  companyId: session.companyId,
  companyName: '',
  groupId: '',
  typeName: '',
  type: 0,
  type$: '',
  method: '',
  method$: '',
  percentage: '',
  value: [emptyRange()],
  sort: '',
  status: 1,
  updateTime: '',
})

/** The form always has a row to type into. */
export const readCriterion = (criterion: RatingCriterion): RatingCriterion => ({
  ...criterion,
  value: criterion.value?.length ? criterion.value : [emptyRange()],
})

/**
 * A row counts as soon as one of its two fields is filled, which keeps half-filled rows in for
 * `criterionProblem` to find.
 */
const filledRanges = ({ value = [] }: RatingCriterion) =>
  value.filter(({ minValue, score }) => !isBlank(minValue) || !isBlank(score))

export function criterionProblem(criterion: RatingCriterion) {
  // Rows that are wholly empty are passed over. A row with score 10 and no minimum gets the range
  // message, and nothing is returned when no row is half filled.
  const half = filledRanges(criterion).find(
    ({ minValue, score }) => isBlank(minValue) || isBlank(score),
  )
  return half && (isBlank(half.minValue) ? '请输入正确范围值' : '请输入正确分数')
}

export const criterionBody = (criterion: RatingCriterion): RatingCriterion => ({
  ...criterion,
  value: filledRanges(criterion),
})
