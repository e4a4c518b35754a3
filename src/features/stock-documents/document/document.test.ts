/*
 * Checks how stock documents of the textile edition are read, shown and sent, and which buttons
 * they offer. One record is read as an entry line, and that line serves the tests of both
 * directions, so a test has to copy it instead of changing it. Other tests put rolls through the
 * sheet to see what a line takes from stock.
 */
import { expect, test } from 'vitest'
import type { StockDocumentItem } from '@/api/types/stock-document'
import { withoutStockRolls } from '@/documents/lines/rolls/rollsByDyeLot'
import { takenRolls } from '@/documents/lines/rolls/takenRolls'
import { useRollSheet } from '@/documents/lines/rolls/useRollSheet'
import { stageOf, type DocumentState } from '@/documents'
import { stockActions } from './actions'
import { headerToSave } from '@/documents'
import { textile } from '../editions/textile'
import { hasParty } from './form'

const { entry, out } = textile
/**
 * The rolls agree with the stored sums: 12 + 10 + 2 × 10 is 42, in 1 + 1 + 2 = 4 pieces. The
 * second has an `enterCount` of 0, to show that its count is used instead.
 */
const record = {
  productId: 1,
  productName: '府绸',
  colorId: 2,
  colorName: '藏青',
  skuId: 3,
  unitId: 4,
  unitName: '米',
  unitPrice: 9,
  picture: 'a.png',
  count: 42,
  pieces: 4,
  cloth: [
    { vat: 'A', count: 12, enterCount: 12.5 },
    { count: 10, outCount: 9.144, enterCount: 0 },
    { vat: 'A', count: 10, orderPieces: 2 },
  ],
}
const [line] = entry.linesOf([record], { warehouseId: 7 }) as [StockDocumentItem]

// -1 and 3 are left out, as text or number, while 0 and the empty string stay; a plain test for
// truth would get these wrong.
test.each([
  ['-1', false],
  [3, false],
  [0, true],
  ['', true],
])('approval state %j stays in the body: %s', (approveStatus, stays) => {
  expect('approveStatus' in headerToSave({ approveStatus })).toBe(stays)
})

test('a new document goes without an id', () => {
  expect(headerToSave({ id: '', number: '' })).toEqual({ number: '' })
})

// The type may be a number or text, and a document without one still has a party.
test('transfers and stocktakings have no party', () => {
  const shown = [24, '7', 13, undefined].map((orderType) => hasParty({ orderType }))
  expect(shown).toEqual([false, false, true, true])
})

test('an entry line goes whole, in its own warehouse or that of the header', () => {
  const lines = [line, { ...line, warehouseId: 8 }]
  const [first, second] = entry.fieldsOf(lines, { warehouseId: 7 }, {}).items as typeof lines
  expect(first).toMatchObject({ warehouseId: 7, clothType: 1, picture: 'a.png', showBase: false })
  // The last row stood for two pieces and becomes two entries, neither with `orderPieces`.
  expect(first?.cloth?.slice(2)).toEqual([
    { vat: 'A', count: 10 },
    { vat: 'A', count: 10 },
  ])
  expect(second?.warehouseId).toBe(8)
})

test('a stock-out line sends nine fields, and its number only where name and number are split', () => {
  // `toEqual` fails on any further field that has a value, so price, unit name and picture must be
  // absent. Unlike an entry, a stock out keeps two pieces as one row.
  expect(out.fieldsOf([line], {}, {})).toEqual({
    items: [
      {
        productId: 1,
        productName: '府绸',
        colorId: 2,
        colorName: '藏青',
        skuId: 3,
        unitId: 4,
        count: 42,
        pieces: 4,
        cloth: [
          { vat: 'A', count: 12, outCount: 12.5 },
          { count: 10, outCount: 10 },
          { vat: 'A', count: 10, outCount: 10, orderPieces: 2 },
        ],
      },
    ],
  })
  const split = { productNameAndNumberSplit: 1 }
  // The record has no product number, so its name is sent as one.
  expect(out.fieldsOf([line], {}, split).items?.[0]?.productNumber).toBe('府绸')
})

test('a stored stock out takes of a roll what its line counts, in the unit of the roll', () => {
  const cloth = [{ count: 20, outCount: 20, coefficient: 0.9144, stockCountId: 5 }]
  // The stored 20 is replaced by 20 × 0.9144 = 18.288.
  expect(out.linesOf([{ cloth }], {})[0]?.cloth).toMatchObject([{ count: 20, outCount: 18.288 }])
})

test('a cut roll whose length is corrected leaves the rest of it to the other lines', () => {
  const sheet = useRollSheet(out.line.sheet)
  sheet.load([{ count: 20, outCount: 20, isSplit: true, stockCountId: 5 }])
  // The length arrives as typed text. `outCount` has to follow it from 20 to 30, or other lines
  // would be offered 10 too much of this roll.
  sheet.edit(sheet.rows.value[0]!, { count: '30' })
  const cloth = sheet.filledRolls()
  expect(takenRolls([{ skuId: 3, cloth }], 3)).toMatchObject([{ outCount: 30 }])
})

test('a line that moves keeps only the rolls that came from no stock', () => {
  // A line without stock rolls comes back as the same object, not a copy.
  expect(withoutStockRolls(line)).toBe(line)
  const cloth = [{ count: 60, stockCountId: 5 }, ...line.cloth!.slice(1)]
  // Without the roll of 60 there remain 10 + 2 × 10 = 30 in three pieces, and the dye lots are
  // listed anew.
  expect(withoutStockRolls({ ...line, cloth })).toMatchObject({
    cloth: cloth.slice(1),
    totalCount: 30,
    totalPieces: 3,
    vatList: [{}, { vat: 'A' }],
  })
})

test('a stored entry line follows the warehouse of its document, unless it has its own', () => {
  // '7' equals the header's 7 despite being text, so that line counts as having no warehouse of
  // its own and moves on to 9; 8 stays.
  const items = ['7', 8].map((warehouseId) => ({ warehouseId }))
  const lines = entry.linesOf(items, { warehouseId: 7 })
  const moved = entry.fieldsOf(lines, { warehouseId: 9 }, {})
  expect(moved.items?.map(({ warehouseId }) => warehouseId)).toEqual([9, 8])
})

test('cards list the rolls by dye lot, and prices only with the right', () => {
  // The stub has just the form and the answer to every question about rights.
  const state = (showsPrices: boolean) =>
    ({ form: {}, may: () => showsPrices }) as unknown as DocumentState
  expect(entry.card(line, state(false))).toMatchObject({
    details: ['缸号A：12.5、10', '10'],
    money: undefined,
  })
  expect(entry.card(line, state(true)).money).toMatchObject({
    unitPrice: 9,
    totalPrice: 0,
  })
  // An entry card shows the entered 12.5 for the first roll, a stock-out card its count of 12.
  expect(out.card(line, state(false)).details).toEqual(['数量A：12、10', '数量：10'])
})

// Without a flow, approval state 1 takes away 修改 but not 删除; with a flow it takes away both. The
// two cases in state 2 differ only in the task, which adds 撤销审批 and 审批.
test.each([
  [{ approveStatus: '-1' }, true, false, '保存'],
  [{ id: 1, status: 1, approveStatus: 0 }, false, false, '删除 修改'],
  [{ id: 1, status: 1, approveStatus: 1 }, false, false, '删除'],
  [{ id: 1, status: 2, approveStatus: 3 }, true, false, '提交审批 删除 审核记录 保存'],
  [{ id: 1, status: 2, approveStatus: 2 }, true, false, '删除 审核记录'],
  [{ id: 1, status: 2, approveStatus: 2 }, true, true, '撤销审批 审批 删除 审核记录'],
  [{ id: 1, status: 1, approveStatus: 1 }, true, false, '审核记录'],
])('buttons of %j, flow %s, task %s', (form, hasFlow, holdsTask, texts) => {
  // `stageOf` derives the flags the rules ask for, so this also covers how a form's status becomes
  // a state.
  const state = { ...stageOf(form, hasFlow), form, holdsTask } as DocumentState
  const shown = stockActions.filter(({ when }) => when(state))
  expect(shown.map(({ text }) => text).join(' ')).toBe(texts)
})
