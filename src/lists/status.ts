/** A row's state as a badge, decided by the first rule of a table that holds. */
import type { Code } from '@/api/types/common'
import type { DocumentRecord } from '@/api/types/document'
import { $globalData } from '@/common/globalData'
import { isOn, sameValue, type Numeric } from '@/common/values'
import type { Tone } from '@/components/tone'

const { orderStatusSaved, orderStatusEdit, orderStatusCancel } = $globalData.config

export interface Badge {
  text: string
  tone?: Tone
  /** Makes the badge a button; its tap does not open the row. */
  run?: () => unknown
}

export interface StatusRule<Row> {
  /** The codes that the row's fields must have (one, or any of a list), or a test. */
  when: { [Field in keyof Row]?: Code | Code[] } | ((row: Row) => unknown)
  text: string | ((row: Row) => string | undefined)
  tone: Tone
}

function holds<Row>({ when }: StatusRule<Row>, row: Row) {
  if (typeof when === 'function') return when(row)
  return Object.entries(when).every(([field, codes]) =>
    [codes].flat().some((code) => sameValue(code, row[field as keyof Row])),
  )
}

export function badgeOf<Row>(rules: readonly StatusRule<Row>[], row: Row): Badge | undefined {
  const rule = rules.find((candidate) => holds(candidate, row))
  const text = typeof rule?.text === 'function' ? rule.text(row) : rule?.text
  return text ? { text, tone: rule?.tone } : undefined
}

export type StatusFields = Pick<DocumentRecord, 'status' | 'approveStatus' | 'approveStatus$'>

const approvalCaption = (row: StatusFields) => row.approveStatus$

const voided: StatusRule<StatusFields> = {
  when: { status: 3 },
  text: orderStatusCancel,
  tone: 'muted',
}

export const documentRules: StatusRule<StatusFields>[] = [
  { when: { status: 1 }, text: orderStatusSaved, tone: 'success' },
  { when: { status: 2 }, text: orderStatusEdit, tone: 'warning' },
  voided,
]

/** For a kind of document that has an approval flow. */
export const approvalRules: StatusRule<StatusFields>[] = [
  { when: { status: 1 }, text: approvalCaption, tone: 'success' },
  voided,
  { when: { approveStatus: 3 }, text: approvalCaption, tone: 'danger' },
  { when: { approveStatus: [0, 2] }, text: approvalCaption, tone: 'primary' },
]

/** Some lists show a void document by its approval state alone. */
export const approvalRulesWithoutVoid = approvalRules.filter((rule) => rule !== voided)

/** What an `approveStatus` is called. */
export const approvalCaptions: Partial<Record<string, string>> = {
  0: '待提交',
  1: '审批通过',
  2: '审批中',
  3: '审批不通过',
}

const ownCaption = (row: StatusFields) => approvalCaptions[String(row.approveStatus)]

/** Like `approvalRules`, for rows that bring no `approveStatus$`. */
export const captionedApprovalRules: StatusRule<StatusFields>[] = [
  { when: { status: 1 }, text: '审批通过', tone: 'success' },
  voided,
  { when: { approveStatus: 3 }, text: ownCaption, tone: 'danger' },
  { when: { approveStatus: [0, 2] }, text: ownCaption, tone: 'primary' },
]

export const captionedApprovalRulesWithoutVoid = captionedApprovalRules.filter(
  (rule) => rule !== voided,
)

/** The choices of a status filter. */
export const statesWithoutVoid = { 不限: '', [orderStatusEdit]: '2', [orderStatusSaved]: '1' }

export const documentStates = { ...statesWithoutVoid, [orderStatusCancel]: '3' }

export const approvalChoices = { 待提交: '0', 审批中: '2', 审批通过: '1', 审批不通过: '3' }

export const approvalStates = { 不限: '', ...approvalChoices }

interface Printed {
  printNum?: Numeric
  shareNum?: Numeric
}

const printMarks: StatusRule<Printed>[] = [
  {
    when: (row) => isOn(row.shareNum) && isOn(row.printNum),
    text: '- 已打印/分享 -',
    tone: 'muted',
  },
  { when: (row) => isOn(row.shareNum), text: '- 已分享 -', tone: 'muted' },
  { when: (row) => isOn(row.printNum), text: '- 已打印 -', tone: 'muted' },
]

export const printMark = (row: Printed) => badgeOf(printMarks, row)
