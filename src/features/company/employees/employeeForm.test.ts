/*
 * Checks the rules of the employee form, what is made of a stored employee, and which stored
 * values survive in the body. Each problem case lays a few fields over a new, enabled employee, so
 * those fields alone decide it.
 */
import { expect, it } from 'vitest'
import {
  employeeBody,
  employeeProblem,
  newEmployee,
  readEmployee,
  type EmployeeRecord,
} from './employeeForm'

// A new account is enabled, and shows it.
const account = { subAccount: true }

// The first row has two faults and reports the phone, which is checked first. Of the ID numbers,
// 17 characters fit neither pattern and a month of 13 fails. The password '12345 ' has six
// characters but only five once trimmed.
it.each<[Partial<EmployeeRecord>, string | false]>([
  [{ telephone: '12805751101', idCard: '1' }, '请输入正确的手机号码！'],
  [{ idCard: '33062119900307123x' }, false],
  [{ idCard: '330621900307123' }, false],
  [{ idCard: '33062119900307123' }, '请输入正确的身份证号码！'],
  [{ idCard: '330621199013071234' }, '请输入正确的身份证号码！'],
  [{ linkmanTelephone: '110' }, '请输入正确的联系方式！'],
  [{ ...account, stateOn: false }, false],
  [{ ...account, username: 'wangwu' }, '请填写子账号信息！'],
  [{ ...account, username: 'wangwu', password: '12345 ' }, '子账号用户名或密码太短！'],
  [{ ...account, username: 'wangwu', password: '123456' }, false],
])('checks %o', (fields, problem) => {
  expect(employeeProblem({ ...newEmployee('1'), ...fields }) || false).toBe(problem)
})

it('does not ask for the hidden sub-account of an employee who has none', () => {
  expect(
    employeeProblem(readEmployee({ id: '5', name: '王五', state: 1, userId: '0' })),
  ).toBeFalsy()
})

it('sends the password and picture that were read, unless new ones were given', () => {
  const stored = {
    id: '5',
    name: '王五',
    password: 'read',
    head: 'old',
    attachId: '4',
    isWebLoginAuth: 1,
    extra: 1,
  }
  const employee = readEmployee(stored)
  // Without a picture the old head stays but the attachId goes out empty, and the app switch that
  // was never stored becomes 0.
  expect(employeeBody(employee, { password: '', pictures: [] })).toMatchObject({
    ...stored,
    attachId: '',
    isAppLoginAuth: 0,
  })
  expect(
    employeeBody(employee, { password: 'typed', pictures: [{ url: 'new', attachId: '8' }] }),
  ).toMatchObject({ password: 'typed', head: 'new', attachId: '8' })
})
