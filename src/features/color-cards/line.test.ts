import { expect, it, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '@/documents/testing'
import { useColorCardLine } from './useColorCardLine'

vi.mock('@/documents/lines/contract', () => ({ useLineOwner: () => ({}) }))

it('takes the price of the colour, but not over one that is typed while it is on its way', async () => {
  fakeServer(({ path }) => ok(path.endsWith('/getSku') ? { id: '6', costPrice: 12 } : []))
  const { editor, identity } = await inPage(useColorCardLine)
  const { line } = editor
  Object.assign(line.value, { productId: '7', costPrice: '' })
  await identity.selectColor({ id: '8' })
  expect(line.value.costPrice).toBe(12)

  const choice = identity.selectColor({ id: '9' })
  line.value.costPrice = '15'
  await choice
  expect(line.value.costPrice).toBe('15')
})

it('gives up the cost of the former product, but not one typed before there was any', async () => {
  fakeServer(({ path }) => ok(path.endsWith('/getSku') ? { id: '6', costPrice: 12 } : []))
  const { editor, identity } = await inPage(useColorCardLine)
  const { line } = editor
  line.value.costPrice = '5'
  await identity.selectProduct({ id: '7', name: '府绸' })
  await identity.selectColor({ id: '8' })
  expect(line.value.costPrice).toBe('5')
  await identity.selectProduct({ id: '9', name: '亚麻' })
  await identity.selectColor({ id: '8' })
  expect(line.value.costPrice).toBe(12)
  await identity.selectProduct({ id: '7', name: '府绸' })
  expect(line.value.costPrice).toBe('')
})
