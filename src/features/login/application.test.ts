/*
 * Checks which message an incomplete application gets, and that the form of the phone number
 * matters to `numberProblem` alone.
 */
import { expect, it } from 'vitest'
import { applicationProblem, blankApplication, numberProblem } from './application'

/**
 * The number has ten digits, one too few for a mobile number, yet the application counts as
 * complete.
 */
const complete = { industry: 1, contactName: '王芳', telephone: '1380000000', validCode: '1' }

// Rows that lack two things pin the order of the checks: the earlier one is named.
it.each([
  [{ industry: '' as const, contactName: '' }, '请选择行业！'],
  [{ contactName: '  ', telephone: '' }, '请填写联系人！'],
  [{ telephone: ' ', validCode: '' }, '请填写联系电话！'],
  [{ validCode: '' }, '请填写验证码！'],
  [{}, undefined],
])('an application with %o: %s', (changes, problem) => {
  expect(applicationProblem({ ...blankApplication(), ...complete, ...changes })).toBe(problem)
})

it('only the code button minds the form of the number', () => {
  expect(['', complete.telephone, '13800000000'].map(numberProblem)).toEqual([
    '请填写手机号！',
    '请填写正确的手机号！',
    undefined,
  ])
})
