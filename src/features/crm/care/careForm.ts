/*
 * Makes, reads and checks the care entries of a customer, and turns a lunar festival into dates. A
 * new entry starts as yearly and in the solar calendar; `festivalDates` returns the fields that
 * make it lunar, with the lunar date beside its solar day. A stored entry goes through
 * `readCareEntry` before the form shows it, and `careProblem` gives the first problem or false.
 */
import type { CareEntry } from '@/api/types/crm'
import { dayOf } from '@/common/dates'
import { session } from '@/common/session'
import { isBlank, sameValue } from '@/common/values'
import type { Query } from '@/platform/navigation'
import { newOfCustomer } from '../shared/customerScope'

export const timeTypes = { 固定时间: 1, 每年: 2 }
export const calendarTypes = { 公历: 1, 农历: 2 }

type LunarDay = readonly [month: number, day: number]

export const festivals = {
  // The last month has 29 or 30 days; the 29th is the one that every year has.
  除夕: [12, 29],
  元宵节: [1, 15],
  龙抬头: [2, 2],
  端午节: [5, 5],
  中秋节: [8, 15],
  重阳节: [9, 9],
} as const satisfies Record<string, LunarDay>

/**
 * Pads each part to two digits: 2024, 8, 15 becomes 2024-08-15.
 */
const dateText = (...parts: number[]) =>
  parts.map((part) => String(part).padStart(2, '0')).join('-')

/** What a festival of that lunar year writes into an entry. */
export async function festivalDates([month, day]: LunarDay, year = new Date().getFullYear()) {
  // Imported on demand, so the calendar's data loads only when a festival is chosen.
  const { default: calendar } = await import('solarlunar')
  // `year` is the lunar year, which ends in the next solar one: 除夕 of 2024 falls on 2025-01-28.
  const solar = calendar.lunar2solar(year, month, day)
  // Without this check the fields of -1 would be undefined and end up as words in `planTime`.
  if (solar === -1) throw new RangeError(`No lunar date ${dateText(year, month, day)}`)
  return {
    calendarType: calendarTypes.农历,
    serviceTime: dateText(year, month, day),
    planTime: dateText(solar.cYear, solar.cMonth, solar.cDay),
  }
}

/** A yearly entry shows no year. */
export const serviceTimeName = ({ serviceTime, timeType }: CareEntry) =>
  dayOf(serviceTime).slice(sameValue(timeType, timeTypes.每年) ? 5 : 0)

export const newCareEntry = (query: Query): CareEntry => ({
  ...newOfCustomer(query),
  serviceSummary: '',
  content: '',
  followId: session.companyObj.employeeId,
  followName: session.companyObj.employeeName,
  isSend: 0,
  timeType: timeTypes.每年,
  timeType$: '每年',
  calendarType: calendarTypes.公历,
  calendarType$: '公历',
  serviceTime: '',
  planTime: '',
  remindDays: '',
  contactId: '',
  contactName: '',
  locationId: '',
  locationName: '',
  remark: '',
  isConfirm: 0,
  status: 1,
})

/**
 * Brings the codes into the form's terms: `isSend` becomes 1 or 0, and a type that came as '2'
 * becomes 2, while an empty type stays empty.
 */
export const readCareEntry = (care: CareEntry): CareEntry => ({
  ...care,
  isSend: sameValue(care.isSend, 1) ? 1 : 0,
  // The radio buttons compare strictly.
  timeType: care.timeType && Number(care.timeType),
  calendarType: care.calendarType && Number(care.calendarType),
})

/**
 * The order sets which message comes first. `isBlank` is used for the reminder because 0 days, a
 * reminder on the day itself, is a valid answer that a plain falsy test would refuse.
 */
export function careProblem({ serviceSummary, serviceTime, remindDays }: CareEntry) {
  if (!serviceSummary) return '请填写概要'
  if (!serviceTime) return '请选择计划时间'
  return isBlank(remindDays) && '请填写提醒时间'
}
