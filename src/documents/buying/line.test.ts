import { expect, test, vi } from 'vitest'
import type { PurchaseItem } from '@/api/types/purchase'
import { fakeServer, ok } from '@/common/testing'
import { useLineIdentity } from '../lines/identity/useLineIdentity'
import { useLineEditor } from '../lines/useLineEditor'
import { inPage } from '../testing'
import { blankBoughtLine, buyingRules } from './line'
import { usePairLine } from './usePairLine'

vi.mock('../lines/contract', () => ({ useLineOwner: () => ({}) }))

const silk = { id: 1, name: '真丝' }
const linen = { id: 2, name: '亚麻' }

test.each([
  ['chosen goods', [silk], ['', '']],
  ['typed goods', ['手工布'], ['5', 'D-7']],
  ['goods in place of typed ones', ['手工布', linen], ['', '']],
])('%s: of a price and a number typed first stay %j', async (_, choices, left) => {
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

test.each([
  ['chosen', '米', '7'],
  ['chosen', '米', ''],
  ['chosen', '卷', ''],
  ['typed', '米', '7'],
  ['typed', '米', ''],
  ['typed', '卷', ''],
])(
  'a product that is %s on a slow line in %s has the second quantity "%s" typed for it',
  async (by, unitName, typed) => {
    fakeServer(() => ok({ stockUnitName: '条', otherUnitName: '箱' }))
    const cloth = { unitName: '米', num: 100, otherUnitName: '卷', otherUnitNum: 5 }
    const p = JSON.stringify({ productId: 2, unitName, totalCount: 100, cloth })
    const open = () => usePairLine({ more: [], numberLabel: '' })
    const { editor, identity, pair } = await inPage(open, { p, index: '0' })
    const choice = by === 'typed' ? identity.typeProduct(silk.name) : identity.selectProduct(silk)
    if (typed) editor.line.value.cloth!.otherUnitNum = typed
    pair.changeTotalCount('30')
    await choice
    await identity.selectProduct(silk)
    expect(editor.line.value.cloth).toMatchObject({ unitName: '条', num: '', otherUnitNum: typed })
  },
)
