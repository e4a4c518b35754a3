/*
 * Mounts a line editor in a page with its goods, quantity and intake, and checks what scans, typed
 * barcodes, photos and choices leave on the line. The scanner is mocked to hand over a code, the
 * fake server picks its answer by that code or by the path, and the test then reads the editor's
 * line. Several tests change the line while a lookup is still pending, so the order of calls and
 * awaits is part of what they check. The later tests mount the goods without the intake.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import type { MerchandiseItem } from '@/api/types/document'
import { askForScan } from '@/common/permissions'
import { fakeServer, ok } from '@/common/testing'
import { holdSave } from '@/components/typeAhead/pendingWork'
import { inPage } from '@/documents/testing'
import { toast } from '@/platform/dialogs'
import { overlays } from '@/platform/dialogs/state'
import { TransportError } from '@/platform/http'
import { useLineEditor } from '../useLineEditor'
import { useGoods } from './useGoods'
import { useIntake } from './useIntake'
import { useQuantity } from './useQuantity'

/**
 * Vitest moves the mocks above the imports, so a plain constant would not exist yet when the
 * factory runs.
 */
const putLines = vi.hoisted(() => vi.fn())
vi.mock('../contract', () => ({ useLineOwner: () => ({ putLines }) }))
vi.mock('@/common/permissions', () => ({ askForScan: vi.fn() }))
// Only the toast is replaced. The loading wrapper that runs the barcode lookup has to stay real,
// or nothing would be looked up.
vi.mock('@/platform/dialogs', async (original) => ({
  ...(await original<object>()),
  toast: vi.fn(),
}))

const bowl = {
  id: 2,
  skuId: 2,
  productId: 8,
  productName: '碗',
  stockUnitId: 3,
  stockUnitName: '个',
}
/**
 * Without an id or a SKU these goods are taken by their names, from a label as from a barcode.
 */
const foreign = { productName: '盘', unitName: '箱', companyId: 9 }
const records: Record<string, object> = { bowl, foreign }
/**
 * Functions, so that the rejected promise is made when the barcode is asked for; one made up front
 * would count as an unhandled rejection.
 */
const faults: Record<string, () => unknown> = {
  lost: () => Promise.reject(new TransportError('request:fail')),
  broken: () => '<h1>502</h1>',
}

/**
 * Opens the page on a stored line, passed as JSON in the query at index 0. Paths other than the
 * barcode lookup answer null, so no product details or prices slip into the result.
 */
async function openLine(opened: MerchandiseItem) {
  fakeServer(({ path, data }) => {
    if (!path.endsWith('/productSku/detail')) return ok(null)
    // A barcode that is neither a fault nor a record answers without data, which the lookup turns
    // into an empty record.
    return faults[`${data.barCode}`]?.() ?? ok(records[`${data.barCode}`])
  })
  return inPage(
    () => {
      const editor = useLineEditor<MerchandiseItem>({ blank: () => ({}), finish: (line) => line })
      const quantity = useQuantity(editor.line, { switchCloth: false, switchBhSellBatch: false })
      return { editor, intake: useIntake(editor, { goods: useGoods(editor), quantity }) }
    },
    { p: JSON.stringify(opened), index: '0' },
  )
}

/**
 * Scans the codes one after another on the same line. The flush after each lets work that the
 * intake left running settle, so that the next scan meets the finished line.
 */
async function scanOver(opened: MerchandiseItem, ...codes: string[]) {
  const { editor, intake } = await openLine(opened)
  for (const code of codes) {
    vi.mocked(askForScan).mockResolvedValueOnce(code)
    await intake.scanCode()
    await flushPromises()
  }
  return editor.line.value
}

test('scanned goods without a price do not stand at that of the goods before them', async () => {
  const cup = { productId: 7, productName: '杯', skuId: 1, unitPrice: 32 }
  expect(await scanOver(cup, 'bowl')).toMatchObject({ productName: '碗', unitPrice: '' })
})

// The photo gives a colour and a SKU but no spec. The prefill is not awaited here, hence the wait
// for the price request.
test('photographed goods that come in colours only ask for their price', async () => {
  const getSkuPrice = vi.fn()
  fakeServer(({ path }) => ok(path.endsWith('/getSku') ? { id: 12 } : null))
  const glove = { productId: 9, productName: '手套', colorId: 2, skuId: 12 }
  await inPage(
    () => {
      const editor = useLineEditor<MerchandiseItem>({ blank: () => ({}), finish: (line) => line })
      const quantity = useQuantity(editor.line, { switchCloth: false, switchBhSellBatch: false })
      useIntake(editor, { goods: useGoods(editor, { getSkuPrice }), quantity }).prefill()
    },
    { productPhoto: JSON.stringify(glove) },
  )
  await vi.waitFor(() => expect(getSkuPrice).toHaveBeenCalled())
})

// The first label names other goods than the gift, so the gift is handed back at index 0 and the
// label's goods take the line with 12. The second label is the same lot and adds to it: 12 + 12 =
// 24, with no second hand-back.
test('a label hands back also goods that the catalogue lacks, or adds to them', async () => {
  const gift = { productName: '赠品杯', unitName: '个', num: 5 }
  expect(await scanOver(gift, 'B|foreign|12|', 'B|foreign|12|')).toMatchObject({ num: 24 })
  expect(putLines).toHaveBeenCalledExactlyOnceWith([expect.objectContaining(gift)], 0)
})

test('a scan that waits for the goods before it lets nobody confirm the line meanwhile', async () => {
  const { editor, intake } = await openLine({ productName: '杯' })
  // The promise's executor runs at once, so this already holds the real resolver when the test
  // calls it.
  let endLookup = () => {}
  holdSave(new Promise<void>((resolve) => (endLookup = resolve)))
  vi.mocked(askForScan).mockResolvedValueOnce('bowl')
  const scan = intake.scanCode()
  await flushPromises()
  // The scan is stuck behind the held work: the old goods still stand and one overlay covers the
  // page.
  expect(editor.line.value.productName).toBe('杯')
  expect(overlays).toHaveLength(1)
  endLookup()
  await scan
  await flushPromises()
  expect(editor.line.value.productName).toBe('碗')
  expect(overlays).toHaveLength(0)
})

// The trailing space is deliberate: the server knows "bowl" but not "bowl ", so the text has to be
// trimmed on its way.
test.each([
  ['goods that were on the line', {}, { productName: '碗' }],
  ['no goods chosen meanwhile', { productName: '盆' }, { productName: '盆' }],
])('a typed barcode replaces %s', async (_, chosen, result) => {
  const { editor, intake } = await openLine({ productName: '杯' })
  intake.typebarCode('bowl ')
  intake.blurbarCode()
  // Runs before the answer arrives. Writing nothing lets the bowl replace the cup; goods written
  // here are newer than the lookup and stay.
  editor.write(chosen)
  await flushPromises()
  expect(editor.line.value).toMatchObject(result)
})

// An unknown code finds no product name and so no goods, and the label's 12 must not be added to
// the 5 on the line either. Failed requests also leave the line alone but tell the user.
test.each([
  ['unknown', []],
  ['B|unknown|12|', []],
  ['lost', [['无网络，请检查网络连接', 5000]]],
  ['broken', [['操作失败，请稍后重试', 5000]]],
])('a barcode without goods changes nothing: %s', async (code, messages) => {
  const cup = { productId: 7, productName: '杯', skuId: 1, num: 5 }
  // The mock keeps its calls from one case to the next, and the messages are compared as a whole.
  vi.mocked(toast).mockClear()
  expect(await scanOver(cup, code)).toMatchObject(cup)
  expect(vi.mocked(toast).mock.calls).toEqual(messages)
})

const openGoods = (rules?: Parameters<typeof useGoods>[1], opened?: MerchandiseItem) =>
  inPage(
    () => {
      const editor = useLineEditor<MerchandiseItem>({ blank: () => ({}), finish: (line) => line })
      return { line: editor.line, identity: useGoods(editor, rules) }
    },
    opened && { p: JSON.stringify(opened) },
  )

// Two empty SKUs rule out an only SKU, so in the second case the colour can come from the list of
// colours alone.
test.each([
  ['the only SKU', { skus: [{ id: 5, colorName: '红', specName: '大' }] }],
  ['the only colour', { skus: [{}, {}], colors: '[{"id":2,"name":"红"}]' }],
])('%s of goods does not replace a colour entered while they were looked up', async (_, goods) => {
  fakeServer(({ path }) => ok(path.endsWith('/bhProduct/detail') ? goods : null))
  const { line, identity } = await openGoods()
  await identity.selectProduct({ id: 8, name: '碗' })
  expect(line.value.colorName).toBe('红')
  // The first choice showed that the colour is filled in. The second gets the same answer, so the
  // colour typed before it arrives is what makes the difference.
  const choice = identity.selectProduct({ id: 9, name: '杯' })
  identity.typeColor('蓝')
  await choice
  expect(line.value).toMatchObject({ colorName: '蓝', skuId: '' })
})

// Choosing the same unit again changes no id, so a price request that hung on a change of the unit
// would miss it.
test('the unit that the line has can be chosen again, for its price', async () => {
  const getSkuPrice = vi.fn()
  const { identity } = await openGoods({ getSkuPrice })
  identity.selectUnit({ id: 1, name: '箱' })
  identity.selectUnit({ id: 1, name: '箱' })
  expect(getSkuPrice.mock.calls).toEqual([['choice'], ['choice']])
})

// When the spec is chosen the line has no colour yet, so the SKU can be found only once the
// product's answer brings colour 2.
test('a spec entered before the only colour of the goods has arrived still brings their SKU', async () => {
  const goods = { skus: [{}, {}], colors: '[{"id":2,"name":"红"}]' }
  fakeServer(({ path }) => ok(path.endsWith('/bhProduct/detail') ? goods : { id: 5 }))
  const { line, identity } = await openGoods()
  const choice = identity.selectProduct({ id: 9, name: '杯' })
  await identity.selectSpec({ id: 3, name: '大' })
  await choice
  await vi.waitFor(() => expect(line.value).toMatchObject({ colorId: 2, specId: 3, skuId: 5 }))
})

// Colour 2 belongs to SKU 12 and colour 3 to SKU 13. The stored line starts at 12, so it also
// shows that an old SKU gives way. Whatever the order of the two choices, the price is asked for
// once.
test.each<[string, MerchandiseItem?]>([
  ['while they are looked up'],
  ['later'],
  ['on a stored line', { productId: 9, colorId: 2, skuId: 12 }],
])('goods that come in colours only have the SKU of a colour chosen %s', async (moment, opened) => {
  const skus = [2, 3].map((colorId) => ({ id: colorId + 10, colorId }))
  fakeServer(({ path }) => ok(path.endsWith('/bhProduct/detail') ? { skus } : null))
  const getSkuPrice = vi.fn()
  const { line, identity } = await openGoods({ getSkuPrice }, opened)
  const product = identity.selectProduct({ id: 9, name: '手套' })
  if (moment === 'later') await product
  await identity.selectColor({ id: 3, name: '蓝' })
  await product
  expect(line.value.skuId).toBe(13)
  expect(getSkuPrice).toHaveBeenCalledOnce()
})
