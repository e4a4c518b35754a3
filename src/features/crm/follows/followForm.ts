/*
 * Makes a new follow-up, checks it before it is sent and finds the address that a visit needs. The
 * customer comes from the query and the person from the session.
 */
import type { DictEntry } from '@/api/dict'
import type { FollowUp } from '@/api/types/crm'
import { ensurePermission } from '@/common/permissions'
import { session } from '@/common/session'
import { formatTime } from '@/common/util'
import { toast } from '@/platform/dialogs'
import { describeLocation } from '@/platform/location'
import type { Query } from '@/platform/navigation'
import { newOfCustomer } from '../shared/customerScope'

/** On offer until the server's dictionary has arrived. */
export const builtInTypes: DictEntry[] = [
  { name: '微信沟通', code: '1' },
  { name: '电话沟通', code: '2' },
  { name: '线下拜访', code: '3' },
]

/**
 * `Number` lets the text '3' and the number 3 both match, while the empty type of a new follow-up
 * becomes 0 and does not.
 */
export const isVisit = ({ followType }: FollowUp) => Number(followType) === 3

export function newFollowUp(query: Query): FollowUp {
  const { employeeId, employeeName } = session.companyObj
  return {
    ...newOfCustomer(query),
    careId: query.careId ?? '',
    followType: '',
    followType$: '',
    followId: employeeId,
    followName: employeeName,
    followTime: formatTime(null, 2),
    content: '',
    address: '',
    addressImg: '',
    creatorName: employeeName,
  }
}

/**
 * The first rule that fails gives the message, and false means that all passed. Content made only
 * of spaces counts as empty.
 */
export function followProblem(follow: FollowUp) {
  if (!follow.followType$) return '请选择跟进方式'
  if (isVisit(follow) && !follow.address) return '请获取当前定位'
  if (isVisit(follow) && !follow.addressImg) return '请上传跟进图片'
  if (!follow.followId) return '请选择跟进人'
  if (!follow.followTime) return '请选择跟进时间'
  return !follow.content?.trim() && '请填写跟进内容'
}

/** Where the phone is, as one line; nothing when it cannot or may not tell. */
export async function currentAddress() {
  // A refusal ends here without a toast of its own.
  if (!(await ensurePermission('position'))) return undefined
  // Only an empty string is reported, and it then becomes undefined, so callers have a single "no
  // address" value to test.
  const address = await describeLocation()
  if (address === '') toast('未能获取当前位置，请重试')
  return address || undefined
}
