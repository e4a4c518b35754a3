import type { Code } from '@/api/types/common'
import { isMobileNumber } from '@/common/formats'
import { enabledOrDisabled } from '@/common/values'

/** What a card shows in place of a missing phone, source or group. */
export const orDashes = (text?: string | null) => text || ' --'

/** Anything but 1 is saved as disabled. */
export const statusOf = ({ status }: { status?: Code }) => enabledOrDisabled(status)

export const mobileProblem = (phone?: string | null) =>
  !!phone && !isMobileNumber(phone) && '请输入正确的手机号码！'
