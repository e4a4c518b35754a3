/*
 * Pins down the rules of the CRM forms: which problem is reported first, what is sent, and how
 * dates, ages and ranges are written. Most cases call a form's functions directly with small
 * records. A visit also needs a mocked location, and the editor runs inside a test page against a
 * fake server that records its requests.
 */
import dayjs from 'dayjs'
import { describe, expect, it, vi } from 'vitest'
import { $api } from '@/api'
import type { FollowUp } from '@/api/types/crm'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '@/documents/testing'
import { describeLocation } from '@/platform/location'
import { addressProblem } from './addresses/addressForm'
import { careProblem, festivalDates, festivals, serviceTimeName } from './care/careForm'
import { contactProblem, subFormProblem } from './contacts/contactForm'
import { customerBody, customerProblem, readCustomer } from './customers/customerForm'
import { currentAddress, followProblem } from './follows/followForm'
import { relativeAge } from './follows/relativeAge'
import { criterionBody, criterionProblem, levelRange, valueRange } from './ratings/ratings'
import { useRecordEditor } from './shared/useRecordEditor'

// Vitest hoists these calls above the imports, so the forms under test load the mocked modules.
vi.mock('@/platform/location')
vi.mock('@/platform/dialogs')

describe('a customer', () => {
  it('keeps the pictures that it was loaded with, and sends its addresses as locations', () => {
    const pictures = { businessLicensePicture: '/licence.png', head: '/head.png' }
    const locationsList = [{ location: '柯桥' }]
    // Goes through reading and sending in one pass, since the pictures could be lost in either
    // step.
    const body = customerBody(
      readCustomer({ id: '1', name: '华美', status: 1, locationsList, ...pictures }),
    )
    expect(body).toMatchObject({
      ...pictures,
      cardUrl: '',
      otherPictures: [],
      locations: locationsList,
    })
    // `toMatchObject` ignores extra keys, so the absence of the old name needs a check of its own.
    expect(body).not.toHaveProperty('locationsList')
  })

  // The first row lacks both values and must ask for the name, which is checked before the phone.
  // The second number has eleven digits but a wrong start, the third has only ten digits, and an
  // empty phone is accepted.
  it.each([
    ['', '', '请填写客户姓名'],
    ['华美', '12805750001', '请输入正确的手机号码！'],
    ['华美', '1380575000', '请输入正确的手机号码！'],
    ['华美', '', false],
  ])('checks name "%s" and phone "%s"', (name, mobilePhone, problem) => {
    expect(customerProblem(readCustomer({ id: '', name, mobilePhone }))).toBe(problem)
  })
})

describe('a contact', () => {
  // `customerId` is listed as required to show that the general check passes over it: inside the
  // customer editor its absence is not reported.
  const required = [
    { fieldName: 'customerId', fieldRemark: '客户' },
    { fieldName: 'discountRate', fieldRemark: '回扣提点' },
  ]

  // The first text is expected from `contactProblem`, the second from `subFormProblem`. A rate of
  // 0 counts as missing in both, but only the second looks at it before the name. A name of one
  // space passes the first and fails the second, and the bad phone matters only to the first.
  it.each([
    [{ discountRate: 0 }, '请填写姓名', '请填写回扣提点'],
    [{ contactName: ' ', discountRate: 2 }, '请选择客户', '请填写姓名'],
    [{ contactName: '张', customerId: '1', discountRate: 0 }, '请填写回扣提点', '请填写回扣提点'],
    [
      { contactName: '张', customerId: '1', discountRate: 2, contactPhone: '12' },
      '请输入正确的手机号码！',
      false,
    ],
  ])('is checked in another order inside the customer editor: %j', (contact, alone, inside) => {
    expect(contactProblem(contact, required)).toBe(alone)
    expect(subFormProblem(contact, required)).toBe(inside)
  })
})

it('an address needs its type and a text, but no customer', () => {
  expect(addressProblem({ location: '柯桥' })).toBe('请选择地址类型')
  // The type is filled in here so that the check gets as far as the text.
  expect(addressProblem({ groupId: '1', location: '  ' })).toBe('请输入详细地址')
  expect(addressProblem({ groupId: '1', location: '柯桥' })).toBe(false)
})

describe('a follow-up', () => {
  // Part of a unit counts as a whole one: 90 seconds read as 2 minutes, 23 hours 40 minutes as 24
  // hours, and 370 days as 2 years. A time slightly ahead of now gives 0 seconds, and a missing
  // one gives an empty text.
  it.each([
    ['2025-01-04 11:59:15', '45秒前'],
    ['2025-01-04 11:58:30', '2分钟前'],
    ['2025-01-03 12:20:00', '24小时前'],
    ['2024-12-05 12:00:00', '30天前'],
    ['2024-11-20 12:00:00', '2月前'],
    ['2023-12-31 12:00:00', '2年前'],
    ['2025-01-04 12:00:09', '0秒前'],
    [undefined, ''],
  ])('changed at %s is "%s" old', (time, age) => {
    // The present is passed in, so the result does not depend on the clock.
    expect(relativeAge(time, dayjs('2025-01-04 12:00:00'))).toBe(age)
  })

  it('that is a visit takes its place from the phone, and then needs a picture', async () => {
    const visit = {
      followType: '3',
      followType$: '线下拜访',
      followId: '1',
      followTime: '2025-01-04 12:00',
      content: '看样',
    }
    // The answers are used in order: the first call finds no place, the second finds one.
    vi.mocked(describeLocation).mockResolvedValueOnce('').mockResolvedValueOnce('柯桥区群贤路8号')
    expect(followProblem({ ...visit, address: await currentAddress() })).toBe('请获取当前定位')
    const placed = { ...visit, address: await currentAddress() }
    expect(placed.address).toBe('柯桥区群贤路8号')
    expect(followProblem(placed)).toBe('请上传跟进图片')
    // Each step adds one thing to the visit, so the problems appear in their order: place,
    // picture, none.
    expect(followProblem({ ...placed, addressImg: '/a.png' })).toBe(false)
  })
})

it('an editor that closes after its save sends it once', async () => {
  vi.useFakeTimers()
  // Answers with the data it was sent plus an id, as for a record that was just created.
  const requests = fakeServer(({ data }) => ok({ ...data, id: '7' }))
  const { form } = await inPage(() =>
    useRecordEditor<FollowUp>({
      api: $api.customerFollow,
      blank: () => ({ content: '看样' }),
      problem: () => false,
      closeDelay: 1500,
    }),
  )
  // Not awaited, because time stands still until the next line moves it. Of the 1500 ms before
  // closing 1000 pass, so the second save falls between the first one and the closing.
  void form.save()
  await vi.advanceTimersByTimeAsync(1000)
  await form.save()
  // Puts the real clock back for the tests that follow.
  vi.useRealTimers()
  expect(requests.map(({ path }) => path)).toEqual(['/customerFollow/insertOrUpdate'])
})

describe('a care entry', () => {
  // The first date is the lunar one as it is stored, the second the solar day it falls on. 除夕
  // shows that the two can lie in different years.
  it.each([
    ['中秋节', 2024, '2024-08-15', '2024-09-17'],
    ['龙抬头', 2023, '2023-02-02', '2023-02-21'],
    ['端午节', 2023, '2023-05-05', '2023-06-22'],
    ['除夕', 2024, '2024-12-29', '2025-01-28'],
  ] as const)('for %s of %i', async (name, year, serviceTime, planTime) => {
    expect(await festivalDates(festivals[name], year)).toEqual({
      calendarType: 2,
      serviceTime,
      planTime,
    })
  })

  it('shows no year when it is yearly, and may remind on the day itself', () => {
    const care = { serviceSummary: '月饼', serviceTime: '2024-05-05 00:00:00' }
    // Type 1 is a fixed date and keeps its year; type 2 is yearly and loses the first five
    // characters.
    expect([1, 2].map((timeType) => serviceTimeName({ ...care, timeType }))).toEqual([
      '2024-05-05',
      '05-05',
    ])
    expect(careProblem(care)).toBe('请填写提醒时间')
    // 0 must not be taken for an empty field.
    expect(careProblem({ ...care, remindDays: 0 })).toBe(false)
  })
})

describe('ratings', () => {
  // A lower bound of 0 is left out when there is an upper one, and null and '' both count as no
  // bound.
  it.each([
    [60, undefined, '分数 ≥ 60'],
    [0, 59, '分数 ≤ 59'],
    [60, 80, '60 ≤ 分数 ≤ 80'],
    [null, '', '分数 ≥ '],
  ])('a level from %s to %s', (minValue, maxValue, text) => {
    expect(levelRange({ minValue, maxValue })).toBe(text)
  })

  it('a criterion drops empty ranges, refuses half ones and keeps one that starts at 0', () => {
    const ranges = [
      { minValue: 0, score: 1 },
      { minValue: 20, score: 3 },
    ]
    // The added row is blank in both fields, which makes it one to drop and not an error.
    const criterion = { value: [...ranges, { minValue: '', score: '' }] }
    expect(criterionProblem(criterion)).toBeUndefined()
    // Compared with the original ranges, so the one that starts at 0 must survive while the blank
    // row goes.
    expect(criterionBody(criterion).value).toEqual(ranges)
    expect(valueRange({ value: ranges })).toBe('≥: 1、≥20: 3')
    // The first range has a value but no score and the second the reverse; the first range's
    // problem is the one reported.
    expect(criterionProblem({ value: [{ minValue: '5' }, { score: '1' }] })).toBe('请输入正确分数')
    expect(criterionProblem({ value: [{ score: '1' }] })).toBe('请输入正确范围值')
  })
})
