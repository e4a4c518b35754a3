/*
 * Drives useCustomerGroup with a hand-made document and a server whose answers are released by
 * hand, so that the state between a choice and its answer can be checked.
 */
import { expect, test, vi } from 'vitest'
import type { ProcessingOrder } from '@/api/types/processing'
import { fakeServer, ok } from '@/common/testing'
import type { DocumentPage } from '@/documents'
import { useCustomerGroup } from './customerGroup'

vi.mock('@/platform/dialogs')

test('the former customer’s group goes at once, and one that is picked meanwhile stays', async () => {
  const answers: ((answer: unknown) => void)[] = []
  fakeServer(() => new Promise((resolve) => answers.push(resolve)))
  const form: ProcessingOrder = { customerId: '1', customerGroupId: '10', customerGroupName: '甲' }
  // Runs take at once, so followCustomer starts out with customer 1 as the one whose group is
  // held.
  const onFill = (take: (order: ProcessingOrder) => unknown) => take(form)
  const doc = { form, onFill } as unknown as DocumentPage<ProcessingOrder, ProcessingOrder>
  const followCustomer = useCustomerGroup(doc)
  const choose = (id: string) => {
    form.customerId = id
    return followCustomer({ id, name: '' })
  }

  const second = choose('2')
  expect(form.customerGroupId).toBe('')
  // Until the request has reached the server, answers[0] is undefined and calling it throws, which
  // makes waitFor try again.
  await vi.waitFor(() => answers[0]!(ok({ groupId: '20', groupName: '乙' })))
  await second
  expect(form.customerGroupName).toBe('乙')

  const third = choose('3')
  form.customerGroupId = '40'
  await vi.waitFor(() => answers[1]!(ok({ groupId: '30' })))
  await third
  expect(form.customerGroupId).toBe('40')
})
