/*
 * Checks the settling sums and the faults of a receipt line, then pays through the mounted popup.
 */
import { DOMWrapper, flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import ReceivePopup from './ReceivePopup.vue'
import { receiptFault, settlingAmount, settlingDiscount } from './rules'

it('writes the settling amount as text and the settling discount as a number', () => {
  expect(settlingAmount(100, { discount: '2.5' })).toBe('97.50')
  expect(settlingDiscount(99.999, { receiveAmount: '' })).toBe(100)
})

// A negative discount is refused even though 120 and -20 add up to 100. A discount of 5 alone is
// enough, since only a line with both at 0 counts as empty.
it.each([
  [{ receiveAmount: '', discount: '' }, '请填写金额'],
  [{ receiveAmount: '120', discount: -20 }, '请填写正确的金额'],
  [{ receiveAmount: '0', discount: '5' }, undefined],
])('checks %o', (line, fault) => {
  expect(receiptFault(line)).toBe(fault)
})

it('hands over a copy of a payment once, however fast the taps', async () => {
  const line = { accountCode: 7, discount: 1 }
  const onConfirm = vi.fn()
  const orderData = { unpaidPrice: 80, unreceivePrice: 5, currencySign: '$' }
  mount(ReceivePopup, {
    props: {
      show: true,
      line,
      orderData,
      isPay: true,
      salesmanList: [],
      settleList: [],
      onConfirm,
    },
  })
  await flushPromises()
  // A payment shows the unpaid 80, not the 5 still to be received.
  expect(document.body.textContent).toContain('未付：$80.00')
  const buttons = new DOMWrapper(document.body).findAll('button')
  const taps = ['一键结清', '保存', '保存'].map((text) =>
    buttons.find((each) => each.text() === text),
  )
  // Native clicks with no await between them, so the second save arrives before the popup can
  // render again. Settling gives 80 - 1 = "79.00".
  for (const button of taps) button!.element.click()
  await flushPromises()

  expect(onConfirm.mock.calls).toEqual([[{ accountCode: 7, discount: 1, receiveAmount: '79.00' }]])
  // The amount went into the copy; the caller's line has none.
  expect(line).toEqual({ accountCode: 7, discount: 1 })
})
