import { expect, test } from 'vitest'
import { ref } from 'vue'
import { buyingRules } from './line'

test.each([
  ['the first goods', { typed: false, isFirst: true }, ['5', 'D-7']],
  ['other goods', { typed: false, isFirst: false }, ['', '']],
  ['a typed product in place of goods', { typed: true, isFirst: false }, ['5', '']],
])('%s leave of a typed price and number %j', (_goods, change, left) => {
  const line = ref({ unitPrice: '5', supplierProductNumber: 'D-7' })
  const rules = buyingRules(line)
  rules.onChange({ field: 'product', ...change })
  expect([line.value.unitPrice, line.value.supplierProductNumber]).toEqual(left)
})
