/*
 * Tests picking notes from the pure rules up to mounted pages. The plain functions are given
 * values directly, while the composables run inside a test page against a fake server that answers
 * by path and records the requests. Several tests keep an answer open or fail it on purpose, to
 * fix the order of scanning, lookups and confirmation. Quantities are traced through unit
 * conversions, since the length booked and the length leaving stock may be in different units.
 */
import { flushPromises } from '@vue/test-utils'
import { describe, expect, it, vi } from 'vitest'
import { ref } from 'vue'
import type { PickingNote } from '@/api/saleDistribution'
import { stockRollPicker } from '@/common/contracts/stockRolls'
import { speak } from '@/common/speech'
import { fakeServer, ok } from '@/common/testing'
import type { DocumentState } from '@/documents'
import { adjustRoll } from '@/documents/lines/rolls/rewrite'
import { inPage, mountPage } from '@/documents/testing'
import { TransportError } from '@/platform/http'
import { finishNoteQuery } from './lists/noteFilters'
import { useNoteLine } from './line/useNoteLine'
import { noteActions, noteBody, noteFault } from './note/rules'
import { useNote } from './note/useNote'
import { useLinePicking } from './picking/useLinePicking'
import { toItemCloth } from './pickingNote'
import { noteNumberOf, rollIdOf } from './scan/labels'
import { pickOf, rowOfPicked, rowOfScan, spokenSize, takenTotal } from './scan/pickedRolls'
import { watchQuantityKeys } from './scan/quantityKeys'
import { useRollScan } from './scan/useRollScan'

// With speech mocked nothing is spoken, and the calls to speak can be read back as the list of
// announcements.
vi.mock('@/common/speech')
vi.mock('@/common/rights', () => ({ rightsOf: () => () => true }))
// The rest of the navigation module stays real. Only requireOpener is replaced, because a page
// mounted alone has no opener to lend it lines or a warehouse tree.
vi.mock(import('@/platform/navigation'), async (original) => ({
  ...(await original()),
  requireOpener: () => ({ items: ref([]), warehouseTree: ref([]) }) as never,
}))

describe('the note', () => {
  // The checks run in order: phone, then missing lines, then quantity. A missing phone passes, and
  // a line with quantity 0 is refused for status 1 but accepted for status 2.
  it.each([
    [{ receiverPhone: '12805751101' }, [], 2, '请输入正确的联系电话！'],
    [{ receiverPhone: '13805751101' }, [], 2, '请填写单项数据！'],
    [{}, [{ totalCount: 0 }], 1, '请完善配货明细'],
    [{}, [{ totalCount: 0 }], 2, undefined],
  ] as const)('checks %j with %j for status %s', (form, lines, status, fault) => {
    expect(noteFault(form, [...lines], status)).toBe(fault)
  })

  it('is sent as a manual note without a warehouse, and a new line without an id', () => {
    const body = noteBody(
      { warehouseId: 5 },
      [{ id: '', totalCount: 0.1 }, { totalCount: '0.2' }],
      2,
    )
    // The warehouse 5 of the form is replaced by '0'. The total mixes a number and a string and
    // must be exactly 0.3, where floating-point addition gives 0.30000000000000004.
    expect(body).toMatchObject({ sourceType: 1, warehouseId: '0', totalCount: 0.3 })
    // Looks at the serialized text because a key holding undefined disappears there, as it does
    // from a JSON request.
    expect(JSON.stringify(body.items)).not.toContain('id')
  })

  it.each<[PickingNote, object, string]>([
    [{ status: 2 }, {}, '删除 暂存 确认配货 打印/分享'],
    [{ status: 2, sourceId: 9 }, { hasDistributionFlow: 1, printAfterConfirm: 1 }, ''],
    [
      { status: 2, sourceId: 9, materialStatus: 3 },
      { hasDistributionFlow: 1 },
      '转销售单 打印/分享',
    ],
    [{ status: 1, sourceType: 14 }, {}, '打印/分享'],
    [{ status: 1, saleOrderId: '7' }, {}, '查看销售单 打印/分享'],
  ])('%j under %j offers %s', (fields, configObj, texts) => {
    // The fields of a row override these defaults. Rights and saved are true throughout, so the
    // actions offered differ only through the form and the configuration.
    const form = { saleOrderId: '0', sourceType: 37, ...fields }
    const state = { form, configObj, saved: true, confirmed: form.status === 1, may: () => true }
    const shown = noteActions.filter(({ when }) => when(state as unknown as DocumentState))
    expect(shown.map(({ text }) => text).join(' ')).toBe(texts)
  })

  // It takes both a source and the picking flow to lock the note; either one alone leaves it
  // editable.
  it.each([
    [{ sourceId: 9 }, 1, true],
    [{ sourceId: 9 }, 0, false],
    [{}, 1, false],
  ])(
    '%j with the picking flow at %d is locked: %s',
    async (source, hasDistributionFlow, locked) => {
      fakeServer(({ path }) => {
        if (path === '/saleDistribution/detail') return ok({ id: 5, status: 2, ...source })
        return ok(path === '/companyConfig/getDetail' ? { hasDistributionFlow } : [])
      })
      // The phase is compared too, so that readOnly is judged on a note that has finished loading.
      const { doc } = await inPage(useNote, { id: '5' })
      expect([doc.phase, doc.readOnly]).toEqual(['ready', locked])
    },
  )

  // A start day begins at 00:00:00 and an end day runs to 23:59:59, so the last day is included.
  // The sort "number#2" is split at the # into field and rule.
  it("is listed by the popup's moments and sort", () => {
    expect(
      finishNoteQuery({ startTime: '2024-03-01', printEndTime: '2024-03-05', sort: 'number#2' }),
    ).toEqual({
      startTime: '2024-03-01 00:00:00',
      printEndTime: '2024-03-05 23:59:59',
      orderBy: [{ field: 'number', rule: '2' }],
    })
  })
})

// The part after the last $ is decoded from base64. A roll label is also read in plain form,
// whereas a DH label counts only when encoded behind a $. In the last row "%%" is not base64: the
// label names nothing, not even roll 1, and nothing is thrown.
it.each([
  ['T|123', '123', undefined],
  [`a$b$${btoa('T|123')}`, '123', undefined],
  [`x$${btoa('DH|PH1|9')}`, undefined, 'PH1'],
  ['DH|PH1', undefined, undefined],
  [btoa('DH|PH1'), undefined, undefined],
  ['t|123', undefined, undefined],
  ['T|', undefined, undefined],
  ['T|1$%%', undefined, undefined],
])('the label %s names the roll %s and the note %s', (text, roll, note) => {
  expect([rollIdOf(text), noteNumberOf(text)]).toEqual([roll, note])
})

// The number 30 and the string '30' fall into one group, and a length that occurs once gets no
// multiplier.
it('sums up rolls by their length', () => {
  const cloth = [{ count: 30 }, { count: 25 }, { count: '30' }]
  expect(toItemCloth({ unitName: '米', cloth })).toBe('30米×2、25米')
})

describe('a scanned roll', () => {
  // A roll of 109.36 yards. With isDivision 0 the stock length is divided by the coefficient, so
  // it measures 109.36 / 1.0936 = 100 metres.
  const yards = { stockCountId: '1', skuId: 5, num: 109.36, unitName: '码' }
  const conversions = [{ toUnitName: '码', coefficient: 1.0936, isDivision: 0 }]

  // The pack size, whether on the roll or on the line, goes before the measured num: 60 is spoken,
  // not 59. Unit spellings such as m, Mi and Y become Chinese words, and a roll without a size
  // gives no speech.
  it.each([
    [{}, { num: 25.5, unitName: 'm' }, '25点5米'],
    [{}, { num: 59, packSize: '60', unitName: 'Y' }, '60码'],
    [{ packSize: '50', unitName: 'Mi' }, { num: 1 }, '50米'],
    [{}, { unitName: '米' }, ''],
  ])('on %j, %j is spoken as "%s"', (line, roll, text) => {
    expect(spokenSize(line, { stockCountId: 1, ...roll })).toBe(text)
  })

  it('is booked at the ordered length, and leaves stock in its own unit', () => {
    const row = { ...rowOfScan(yards, conversions), outSwitchCount: '50' }
    // The 50 metres typed are 50 × 1.0936 = 54.68 yards, less than the 109.36 in stock, so the
    // roll is split.
    expect(pickOf([row], [])?.cloth).toMatchObject([{ count: 50, outCount: 54.68, isSplit: true }])
    // The ordered roll's 60.005 is booked instead of the 50 typed, and the total is rounded to
    // 60.01.
    expect(pickOf([row], [{ count: 60.005 }])).toMatchObject({ totalCount: 60.01 })
    // One scanned roll cannot fill two ordered ones, so there is no pick.
    expect(pickOf([row], [{}, {}])).toBeUndefined()
    // With isDivision 1 the length is multiplied: 109.36 × 0.9144 = 99.998784, kept to four
    // decimals as 99.9988. The whole roll still leaves stock as 109.36 and is not split.
    const multiplied = rowOfScan(yards, [{ toUnitName: '码', coefficient: 0.9144, isDivision: 1 }])
    expect(pickOf([multiplied], [])?.cloth).toMatchObject([
      { count: 99.9988, outCount: 109.36, isSplit: false },
    ])
    // 199.96 / 1.0936 is rounded to 182.8456, and converting that back gives 199.95994816. A whole
    // roll must leave with the 199.96 that stock holds, or a sliver would remain.
    const whole = pickOf([rowOfScan({ ...yards, num: 199.96 }, conversions)], [])
    expect(whole?.cloth).toMatchObject([{ count: 182.8456, outCount: 199.96 }])
  })

  it('shows once picked what left stock, or was typed', () => {
    const picked = [
      { stockCountId: '1', count: 60, outCount: 54.68, coefficient: 1.0936 },
      { count: '30' },
    ]
    // The first roll counts by what left stock, 54.68 / 1.0936 = 50, not by its count of 60. With
    // the typed 30 that makes 80.
    expect(takenTotal(picked.map(rowOfPicked))).toBe(80)
  })

  it('waits for the conversions, joins once, and is not missed by a quick confirmation', async () => {
    let answerConversions!: (answer: unknown) => void
    const requests = fakeServer(({ path }) => {
      if (path === '/unitConvert/detail') return new Promise((done) => (answerConversions = done))
      return ok(path === '/stock/scan' ? yards : { id: 3, skuId: 5, unitName: '米' })
    })
    const page = await inPage(() => useRollScan('3'))
    // Started together without awaiting, so the second scan and the confirmation arrive while the
    // first scan still waits for its conversions.
    const work = [page.scan('T|1'), page.scan('T|1'), page.save()]
    // Lets the work reach the conversion request; before that, answerConversions has not been
    // assigned and could not be called.
    await flushPromises()
    answerConversions(ok(conversions))
    await Promise.all(work)
    // 109.36 yards are confirmed as 100 metres in one piece, so the repeated scan added nothing.
    expect(requests.at(-1)?.data).toMatchObject({ totalCount: 100, totalPieces: 1 })
    expect(vi.mocked(speak).mock.calls.flat()).toEqual(['109点36码', '重复扫码'])
    expect(page.readonly.value).toBe(true)
  })

  // While the conversions are lost the roll must not join with 109.36 as its metres. The failed
  // scan leaves no trace: the same label is accepted again later instead of being called a repeat,
  // and joins with 100.
  it('is never taken for as many metres as it has yards: lost conversions are asked for again', async () => {
    let isLost = true
    fakeServer(({ path }) => {
      if (path === '/stock/scan') return ok(yards)
      if (path !== '/unitConvert/detail') return ok({ id: 3, skuId: 5, unitName: '米' })
      if (isLost) throw new TransportError('request:fail')
      return ok(conversions)
    })
    const page = await inPage(() => useRollScan('3'))
    await page.scan('T|1')
    expect(page.stockList.value).toEqual([])
    isLost = false
    await page.scan('T|1')
    expect(page.stockList.value).toMatchObject([{ outSwitchCount: 100 }])
  })

  // Two obstacles in one run: first the stock lookup fails while the confirmation waits for it,
  // then the roll joins but its quantity is emptied. The request log covers both attempts and must
  // not contain a pick.
  it('holds a confirmation back when its lookup is lost, or its quantity cleared', async () => {
    let isLost = true
    const requests = fakeServer(({ path }) => {
      if (path === '/unitConvert/detail') return ok([])
      if (path !== '/stock/scan') return ok({ id: 3, skuId: 5 })
      if (isLost) throw new TransportError('request:fail')
      return ok(yards)
    })
    const page = await inPage(() => useRollScan('3'))
    await Promise.all([page.scan('T|1'), page.save()])
    isLost = false
    await page.scan('T|1')
    page.stockList.value[0]!.outSwitchCount = ''
    await page.save()
    expect(requests.map(({ path }) => path)).not.toContain('/saleDistributionItem/distribution')
  })

  // A scan made during a confirmation waits for its outcome, hence the empty list while the answer
  // is open. Once the server refuses, the roll joins. allSettled is used because the refused
  // confirmation may reject.
  it('joins after a confirmation that fails', async () => {
    let answerPick!: (answer: unknown) => void
    fakeServer(({ path }) => {
      if (path.endsWith('/distribution')) return new Promise((done) => (answerPick = done))
      if (path === '/unitConvert/detail') return ok([])
      return ok(path === '/stock/scan' ? yards : { id: 3, skuId: 5 })
    })
    const page = await inPage(() => useRollScan('3'))
    const saving = page.save()
    await flushPromises()
    const scanning = page.scan('T|1')
    await flushPromises()
    expect(page.stockList.value).toHaveLength(0)
    answerPick({ code: 500, message: '库存不足' })
    await Promise.allSettled([saving, scanning])
    expect(page.stockList.value).toHaveLength(1)
  })

  it("leaves a typed quantity without its label's first digits", () => {
    const input = document.createElement('input')
    const endsQuantity = watchQuantityKeys()
    // The keys are times in milliseconds, and integer-like keys are iterated in ascending order.
    // The 2 and 0 come at typing speed, while 7, 7 and $ follow 10 ms apart like a scanner's.
    const keys = { 0: '2', 200: '0', 900: '7', 910: '7', 920: '$' }
    for (const [at, key] of Object.entries(keys)) {
      // Stands in for the browser, which puts a key into the input unless the watcher claims it.
      if (!endsQuantity({ key, timeStamp: Number(at) }, input)) input.value += key
    }
    expect(input.value).toBe('20')
  })
})

// The two rolls are alike except for stockCountId and must still come out as two, in batch input
// too. Taking 100 of 104 marks each as split; count stays the string typed, while outCount is a
// number.
it.each([true, false])('rolls typed shorter leave the rest in stock (batch: %s)', async (batch) => {
  fakeServer(() => ok([]))
  const { switches, sheet } = await inPage(useNoteLine)
  switches.set('phd_sdIndex_pl', batch)
  const roll = { count: 104, initCount: 104, outCount: 104 }
  sheet.load(['a', 'b'].map((stockCountId) => ({ ...roll, stockCountId })))
  for (const row of sheet.rows.value) sheet.edit(row, { count: '100' })
  const taken = { count: '100', outCount: 100, isSplit: true }
  const ids = ['a', 'b'].map((stockCountId) => ({ ...taken, stockCountId }))
  expect(sheet.filledRolls()).toMatchObject(ids)
})

it('rolls from stock are priced by the tiers, as typed ones are', async () => {
  fakeServer(() => ok([]))
  const bulkPrices = [
    { startNum: 0, unitPrice: 20 },
    { startNum: 100, unitPrice: 17 },
  ]
  const goods = { sku: { bulkPrices }, stockUnitName: '米', unitName: '米' }
  let model!: ReturnType<typeof useNoteLine>
  // Keeps the composable's result for the test and returns a render function that draws nothing.
  const setup = () => (model = useNoteLine()) && (() => null)
  const { page } = await mountPage({ setup }, { p: JSON.stringify(goods) })
  const picker = page.offers.get(stockRollPicker) as NonNullable<(typeof stockRollPicker)['offer']>
  // Plays the part of the stock picker handing back its choice. 120 metres reach the tier that
  // starts at 100, so the price becomes 17 and not 20.
  picker.saveInventoryConversion([{ count: 120, outCount: 120, unitName: '米', stockCountId: 'a' }])
  await flushPromises()
  expect(model.editor.line.value.unitPrice).toBe(17)
})

it('picks by hand: each stock roll once and as it was, and totals only what is sent', async () => {
  const stock = (id: string) => ({ count: 50, stockCountId: id, batch: `P${id}` })
  const line = { id: 3, distributionState: 1, cloth: [stock('a'), stock('b'), { count: 2 }] }
  const requests = fakeServer(({ path }) => ok(path.includes('companyConfig') ? {} : line))
  const { switches, sheet, save } = await inPage(useLinePicking, { id: '3' })
  const sent = async () => {
    await save()
    return requests.findLast(({ path }) => path.endsWith('/distribution'))?.data
  }

  switches.set('switchSellBatch', true)
  sheet.edit(sheet.rows.value[0]!, { orderPieces: '3' })
  // The two stock rolls of 50 share a row. Raising it to 3 pieces adds a bare roll of 50, without
  // a stock id or batch, since each stock roll may be sent only once.
  expect((await sent())?.cloth).toEqual([stock('a'), stock('b'), { count: 50 }, { count: 2 }])

  sheet.rewrite((roll) => adjustRoll(roll, { type: '2', coefficient: 5, digit: 0 }))
  // Two rolls of 50 less 5 make 90. The roll of 2 would fall below zero and counts neither in the
  // length nor in the pieces.
  expect(await sent()).toMatchObject({ totalCount: 90, totalPieces: 2 })
})

it('takes a roll from stock as it is there, whatever it measures when it is picked', async () => {
  fakeServer(() => ok({}))
  const { sheet } = await inPage(useLinePicking, { id: '3' })
  sheet.load([{ count: 100, outCount: 100, stockCountId: 'a' }])
  sheet.edit(sheet.rows.value[0]!, { count: '100.5' })
  // Unlike in the note's line editor, a changed measure does not alter what leaves stock: outCount
  // stays 100 although 100.5 was typed.
  expect(sheet.filledRolls()).toMatchObject([{ count: '100.5', outCount: 100 }])
})

it('picks in the unit of the line, whichever unit its total is shown in', async () => {
  const line = { id: 3, distributionState: 1, unitName: '米', cloth: [{ count: 100 }] }
  const requests = fakeServer(({ path }) => ok(path.includes('companyConfig') ? {} : line))
  const picking = await inPage(useLinePicking, { id: '3' })
  const { convertLine, convertPicked, sheet, unitText, save } = picking
  const convert = (coefficient: number, unitId: number | '', unitName: string) => {
    const rest = { odlNum: '', newNum: coefficient, digit: 2, price: false }
    const conversion = { ...rest, coefficient, unitId, unitName }
    convertLine(conversion)
    sheet.rewrite((roll) => convertPicked(roll, conversion))
    return [sheet.entries()[0]?.count, unitText.value]
  }
  // Only the text shows 100 × 1.0936 = 109.36 yards; the roll itself stays at 100 metres, and that
  // is what is sent below.
  expect(convert(1.0936, 2, '码')).toEqual([100, '米（109.36码）'])
  expect(convert(0.9144, 1, '米')).toEqual([100, '米'])
  convert(1.0936, 2, '码')
  await save()
  const sent = requests.find(({ path }) => path.endsWith('/distribution'))?.data
  expect(sent).toMatchObject({ totalCount: 100, cloth: [{ count: 100 }] })

  // This call just leaves the display in yards, with M taken as the line's own 米. The same
  // conversion again finds nothing to undo and changes the roll: 100 × 0.9144 = 91.44. One without
  // a unit then doubles it to 182.88.
  convert(0.9144, 1, 'M')
  expect(convert(0.9144, 1, 'M')).toEqual([91.44, '米'])
  expect(convert(2, '', '')).toEqual([182.88, '米'])

  // A line without a unit has nothing to show beside a converted total, so the rolls themselves
  // change: 182.88 × 0.5 = 91.44.
  picking.line.value.unitName = ''
  expect(convert(0.5, 2, '码')).toEqual([91.44, ''])
})
