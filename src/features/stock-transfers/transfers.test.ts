/*
 * Checks the transfer rules as plain functions first, and then the form by running `useTransfer`
 * in a page against a fake server. The form tests change `doc.form` and `lines.items` directly and
 * read the outcome from the same objects.
 */
import { expect, it, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { withoutStockRolls } from '@/documents/lines/rolls/rollsByDyeLot'
import { inPage } from '@/documents/testing'
import { modals } from '@/platform/dialogs/state'
import { lineProblem } from './line/rules'
import { planOfRolls, routeProblem, saveBody, withoutTypedRolls } from './order/rules'
import { useTransfer } from './order/useTransfer'

// The rest of the contract module stays real; only the owner of the lines is replaced, by an empty
// object.
vi.mock('@/documents/lines/contract', async (original) => ({
  ...(await original<object>()),
  useLineOwner: () => ({}),
}))

it('refuses what a flow needs, in order', () => {
  // One line serves both flows. With `false` the quantity '0' is refused; with `true` the missing
  // target warehouse is, and once that is given the same '0' passes.
  const line = { productName: '府绸', unitName: '米', fromWarehouseId: 1, transferCount: '0' }
  expect(lineProblem(line, false)).toBe('请输入预计调拨数量')
  expect(lineProblem(line, true)).toBe('请选择调出/入仓库')
  expect(lineProblem({ ...line, toWarehouseId: 2 }, true)).toBeUndefined()
  expect(routeProblem({})).toBe('请选择出库仓库')
  expect(routeProblem({ fromWarehouseId: 1 })).toBe('请选择入库仓库')
})

it('empties lines with typed rolls without deduction, and drops stock rolls for another source', () => {
  const picked = { cloth: [{ count: 5, stockCountId: 1 }], totalCount: 5 }
  // `toBe` compares identity on purpose: `switchDeduction` takes a new object as a sign that rolls
  // are lost.
  expect(withoutTypedRolls(picked)).toBe(picked)
  // A stock roll of 5 beside a typed roll of 2. The one typed roll empties the whole line, while
  // the plan of 7 survives until `planOfRolls` sets it to 0.
  const mixed = { ...picked, cloth: [...picked.cloth, { count: 2 }], transferCount: 7 }
  const emptied = withoutTypedRolls(mixed)
  expect(emptied).toMatchObject({ cloth: [], totalCount: 0, totalPieces: 0, transferCount: 7 })
  expect(planOfRolls(emptied).transferCount).toBe(0)

  const typed = { cloth: [{ count: 2 }], totalCount: 2 }
  expect(withoutStockRolls(typed)).toBe(typed)
  expect(withoutStockRolls(picked)).toMatchObject({ cloth: [], vatList: [], totalCount: 0 })
  // Here the rolls are judged one by one: the 5 from stock goes, and the typed 2 stays as one
  // piece.
  expect(withoutStockRolls(mixed)).toMatchObject({ ...typed, totalPieces: 1 })
})

it('gives up typed rolls only with the consent of the user', async () => {
  fakeServer(() => ok([]))
  const { doc, lines, switchDeduction } = await inPage(useTransfer)
  doc.form.isAutoCutStock = true
  lines.items = [{ cloth: [{ count: 2 }], totalCount: 2 }]
  // The refusal has to come first, because consent empties the line that both rounds share.
  // `undefined` is the refusal and leaves 2; an empty string is consent and leaves 0.
  for (const [answer, totalCount] of [
    [undefined, 2],
    ['', 0],
  ] as const) {
    // Not awaited yet: the promise stays open until the dialog is settled on the next line.
    const switched = switchDeduction(false)
    modals[0]!.settle(answer)
    await switched
    expect(doc.form.isAutoCutStock).toBe(totalCount > 0)
    expect(lines.items).toMatchObject([{ totalCount }])
  }
})

it.each([0, 1])('offers no save while it is in approval (simple flow: %i)', async (simple) => {
  fakeServer(({ path }) => ok(path.startsWith('/companyConfig') && { simpleTransferFlow: simple }))
  const { doc, actions } = await inPage(useTransfer)
  const offersSave = () => actions.value.some(({ text }) => text === '保存')
  Object.assign(doc.form, { id: '5', status: 2, approveStatus: 0 })
  expect(offersSave()).toBe(true)
  doc.form.approveStatus = 2
  expect(offersSave()).toBe(false)
})

it("saves lines with the header's warehouse and their rolls without pieces", () => {
  // The quantity '1.005' shows decimal rounding: as a binary number it lies just under 1.005, and
  // `toFixed(2)` would give 1.00 instead of 1.01. The line's warehouse 7 has to give way to the
  // header's, which is not set.
  const line = {
    warehouseId: 7,
    transferCount: '1.005',
    totalPieces: 1,
    cloth: [{ count: 5, orderPieces: '' }],
  }
  const body = saveBody({ approveStatus: 3, isAutoCutStock: true }, [line], {})
  expect(body).toMatchObject({
    isAutoCutStock: 1,
    totalTransferCount: 1.01,
    items: [{ pieces: 1, warehouseId: undefined }],
  })
  expect(body).not.toHaveProperty('approveStatus')
  expect(body.items[0]?.cloth).toEqual([{ count: 5 }])
})
