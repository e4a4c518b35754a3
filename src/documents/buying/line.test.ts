/*
 * Runs the real line editor, identity code and buying rules together and compares what is left on
 * the line. The rules clear only the supplier's number, so the emptied price shows the work of the
 * code that calls them.
 */
import { expect, test, vi } from 'vitest'
import type { PurchaseItem } from '@/api/types/purchase'
import { fakeServer, ok } from '@/common/testing'
import { useLineIdentity } from '../lines/identity/useLineIdentity'
import { useLineEditor } from '../lines/useLineEditor'
import { inPage } from '../testing'
import { blankBoughtLine, buyingRules } from './line'

vi.mock('../lines/contract', () => ({ useLineOwner: () => ({}) }))

const silk = { id: 1, name: '真丝' }
const linen = { id: 2, name: '亚麻' }

// In the third case the typed name alone would leave '5' and 'D-7', as the second shows, so it is
// the later choice of linen that clears both.
test.each([
  ['chosen goods', [silk], ['', '']],
  ['typed goods', ['手工布'], ['5', 'D-7']],
  ['goods in place of typed ones', ['手工布', linen], ['', '']],
])('%s: of a price and a number typed first stay %j', async (_, choices, left) => {
  // With an empty answer `onProduct` finds no number to put in place of a cleared one.
  fakeServer(() => ok({}))
  const { line, identity } = await inPage(() => {
    const blank = () => ({ ...blankBoughtLine(), unitPrice: '5', supplierProductNumber: 'D-7' })
    const editor = useLineEditor<PurchaseItem>({ blank, finish: (edited) => edited })
    return { line: editor.line, identity: useLineIdentity(editor, buyingRules(editor.line)) }
  })
  for (const choice of choices) {
    await (typeof choice === 'string'
      ? identity.typeProduct(choice)
      : identity.selectProduct(choice))
  }
  expect([line.value.unitPrice, line.value.supplierProductNumber]).toEqual(left)
})
