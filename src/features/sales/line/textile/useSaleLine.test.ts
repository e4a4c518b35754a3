import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '@/documents/testing'
import { useSaleLine } from './useSaleLine'

vi.mock('@/documents/lines/contract', () => ({ useLineOwner: () => ({}) }))

async function open(line: object) {
  fakeServer(({ path }) => ok(/\/(detail|get)/.test(path) ? {} : []))
  const page = await inPage(() => useSaleLine({ onSkuFound() {} }), { p: JSON.stringify(line) })
  await flushPromises()
  return { ...page, line: page.editor.line }
}

const satin = { productId: 1, productNumber: '醋酸缎面', colorId: 2, skuId: 3, costPrice: 26 }

test.each([
  ['other goods', satin, { id: 7, name: '高捻雪纺' }, ''],
  ['the same goods', satin, { id: 1, name: '醋酸缎面' }, 26],
  ['the first goods', { costPrice: '8.2' }, { id: 7, name: '高捻雪纺' }, '8.2'],
])('the cost of a line when %s are chosen', async (_goods, opened, product, costPrice) => {
  const { line, identity } = await open(opened)
  await identity.selectProduct(product)
  expect(line.value.costPrice).toBe(costPrice)
})

test('goods from the catalogue that are typed over take their cost with them, typed ones do not', async () => {
  const { line, identity } = await open(satin)
  await identity.typeProduct('新品')
  expect(line.value.costPrice).toBe('')
  line.value.costPrice = '9'
  await identity.typeProduct('新品二号')
  expect(line.value.costPrice).toBe('9')
})
