/*
 * Checks the partner rules as plain functions, without mounting a page: how a stored record
 * becomes a form and goes back, which phones are refused, where a currency comes from and what the
 * groups page may do. The rights lookup is mocked, so a right is held exactly when its action is
 * `held`.
 */
import { describe, expect, it, vi } from 'vitest'
import { copyOf } from '@/common/values'
import {
  customerBody,
  newPartner,
  readPartner,
  supplierBody,
  supplierProblem,
} from './form/partnerForm'
import { groupRights } from './groups/groupRights'
import { withCurrency } from './list/currency'

vi.mock('@/common/rights', () => ({ getFunction: (action: string) => action === 'held' }))

describe('the partner form', () => {
  it.each([
    [undefined, ['']],
    ['[]', ['']],
    ['["柯桥",""]', ['柯桥', '']],
    ['柯桥轻纺城 3 号', ['柯桥轻纺城 3 号']],
    ['108', ['108']],
  ])('reads the address %j', (location, lines) => {
    expect(readPartner({ location }).location).toEqual(lines)
  })

  it('keeps what only the row has, except its stand-in for a phone', () => {
    const form = readPartner(
      { id: '7', name: '新名', status: 1 },
      { name: '旧名', alias: '华', telephone: ' --' },
    )
    expect(form).toMatchObject({ name: '新名', alias: '华' })
    // Sending the row's ' --' would store it as if it were a phone number.
    expect(supplierBody(form)).not.toHaveProperty('telephone')
    expect(supplierProblem(form)).toBe(false)
  })

  // Numeric text passes through without conversion: '1500' stays a string and 5000 a number.
  it.each([
    ['不限', 0],
    ['', 0],
    ['1500', '1500'],
    [5000, 5000],
  ])('sends the credit limit %j as %j', (credit, sent) => {
    expect(supplierBody({ ...newPartner(), credit }).credit).toBe(sent)
  })

  it('returns structured addresses as `locations`, and never the plain ones', () => {
    // `customerBody` always sets the key `locations`, possibly to undefined, and `toHaveProperty`
    // counts such a key as present. The absence checks therefore depend on the copy dropping it.
    const sent = (detail: object) =>
      copyOf(customerBody(readPartner({ locations: ['柯桥'], ...detail })))
    expect(sent({})).not.toHaveProperty('locations')
    expect(sent({ locationsList: null })).not.toHaveProperty('locations')
    const body = sent({ locationsList: [{ city: '绍兴' }], levelId: 4 })
    // No plain address was stored, so the form holds one blank line, which is sent as the text
    // `[""]`.
    expect(body).toMatchObject({ locations: [{ city: '绍兴' }], levelId: 4, location: '[""]' })
    expect(body).not.toHaveProperty('locationsList')
  })

  // In the first case both numbers are wrong and the message for `mobilePhone` wins; the other two
  // show that a blank phone passes.
  it.each([
    ['85551234', '12000000000', '请输入正确的电话！'],
    ['', '12000000000', '请输入正确的手机号！'],
    ['13900000000', '', false],
  ])('checks the phones %j and %j of a supplier', (mobilePhone, telephone, problem) => {
    expect(supplierProblem({ ...newPartner(), mobilePhone, telephone })).toBe(problem)
  })
})

it('takes the currency from the dropdown alone', () => {
  const customer = { id: '9007199254740993', name: '华美' }
  // The ids differ by one above 2^53, where both would round to the same number. Comparing them as
  // numbers would wrongly find a match.
  expect(withCurrency(customer, [{ id: '9007199254740992', name: '' }])).toEqual(customer)
  expect(withCurrency(customer, [{ ...customer, currencyId: 0 }])).toEqual({
    ...customer,
    currencyName: '元',
    currencySign: '￥',
    currencyId: '',
    exchangeRate: 1,
  })
})

it('lets the groups page do only what its opener names and the user holds', () => {
  const [held, refused] = [
    ['held', 'm', 'g'],
    ['refused', 'm', 'g'],
  ]
  // `['held']` has one part instead of three, so it counts as not named even though its action is
  // held.
  expect(groupRights(undefined, ['held'], undefined)).toMatchObject({
    may: { add: false, edit: false, del: false },
    hint: '',
  })
  // Editing is held, yet the refused right to add is enough to block saving.
  expect(groupRights(refused, held, refused)).toMatchObject({
    may: { edit: true },
    noSave: true,
    noDelete: true,
  })
  // An unnamed right to add is undefined, not false, so it does not block saving.
  expect(groupRights(undefined, held, held)).toMatchObject({ noSave: false, noDelete: false })
})
