/** The form of a follow record and of a quality record: what it starts with, checks and sends. */
import type { FollowRecord } from '@/api/types/follow'
import { dayOf } from '@/common/dates'
import { emoji } from '@/common/getrsa'
import { session } from '@/common/session'
import type { Picture } from '@/common/upload'
import { formatTime } from '@/common/util'
import { hasId, pick, type Id } from '@/common/values'
import { FollowStatus, OrderType, type FollowContext } from '../follow'

/**
 * Derived from startForm, so a field added there reaches the checks and the bodies below without a
 * second declaration.
 */
type FollowForm = ReturnType<typeof startForm>

/**
 * Serves new and edited records alike. For a new one the state comes from the context, where 0,
 * missing or unreadable turns into in progress; an edited record keeps its own state, even 0.
 */
export function startForm(context: FollowContext, edited?: FollowRecord) {
  // A record without an id counts as new, and none of its other values are taken over.
  const record = hasId(edited?.id) ? edited : undefined
  const copies = record?.ccList ?? []
  return {
    id: record?.id,
    followStatus: record
      ? Number(record.followStatus)
      : Number(context.followStatus) || FollowStatus.inProgress,
    followTime: record?.followTime || formatTime(undefined, 2),
    followDescription: record?.followDescription ?? '',
    pictures: (record?.pictureList ?? []) as Picture[],
    ccIds: copies.map(({ employeeId }): Id => employeeId),
    ccNames: copies.map(({ employeeName }) => employeeName).join('、'),
    followItemName: record?.followItemName ?? '',
    followQuantity: record?.followQuantity ?? '',
    unqualifiedQuantity: record?.unqualifiedQuantity ?? '',
  }
}

/**
 * Returns only the first problem, in the order description, copies, pictures; undefined means the
 * form may be sent.
 */
export function problemOf({ followDescription, ccIds, pictures }: FollowForm) {
  if (!followDescription) return '跟进说明不能为空！'
  if (ccIds.length === 0) return '抄送人不能为空！'
  return pictures.length === 0 ? '图片不能为空！' : undefined
}

/**
 * Brings a time given to the minute up to full seconds: "08:30" has 5 characters and gets ":00",
 * while "08:30:15" has 8 and stays. The moment must contain a time after the space.
 */
const withSeconds = (moment: string) =>
  (moment.split(' ')[1] ?? '').length < 8 ? `${moment}:00` : moment

/**
 * Pictures and copied employees are reduced to url and employeeId; names and other display data
 * stay behind in the form.
 */
export const followBody = (context: FollowContext, form: FollowForm): FollowRecord => ({
  ...pick(context, ['orderId', 'orderItemId', 'followItemId']),
  ...pick(form, ['id', 'followStatus', 'followDescription']),
  orderType: context.orderType ?? OrderType.development,
  companyId: session.companyId,
  followTime: withSeconds(form.followTime),
  pictureList: form.pictures.map(({ url }) => ({ url })),
  ccList: form.ccIds.map((employeeId) => ({ employeeId })),
})

/**
 * followItemId must come after the spread, because followBody has already copied the one from the
 * context. A quality record carries 0 there and names its item by the text in followItemName.
 */
export const qualityBody = (context: FollowContext, form: FollowForm): FollowRecord => ({
  ...followBody(context, form),
  ...pick(form, ['followItemName', 'followQuantity', 'unqualifiedQuantity']),
  followItemId: 0,
})

/**
 * Parts without a value turn falsy and are filtered out, so a context without a plan or a note
 * gives an empty list.
 */
export const noticesOf = ({ expectedStartTime, completionTime, note }: FollowContext) =>
  [
    expectedStartTime && `跟进开始时间：${dayOf(expectedStartTime)}`,
    completionTime && `跟进结束时间：${dayOf(completionTime)}`,
    note && `注意事项：${note}`,
  ].filter(Boolean)

/** A field's formatter. A text that was written elsewhere stays as it is until it is edited. */
export const withoutEmoji = (held: () => string) => (text: string) =>
  text === held() ? text : text.replace(emoji(), '')
