/*
 * Runs the bh editor's product against a fake server and switches its specs on and off with the
 * prompts mocked to refuse. Each stored SKU is tried in both directions: the prompt count shows
 * whether data was at stake, and the spec flag and SKUs show that a refusal changed nothing.
 */
import { expect, test, vi } from 'vitest'
import { ref, shallowRef } from 'vue'
import type { Sku } from '@/api/types/product'
import { fakeServer, ok } from '@/common/testing'
import { isOn } from '@/common/values'
import { inPage } from '@/documents/testing'
import { showModal } from '@/platform/dialogs'
import { useBhProduct } from './useBhProduct'

vi.mock('@/platform/dialogs', async (original) => {
  // One mock replaces both prompts, so the count covers either and both give the refusal set
  // below.
  const showModal = vi.fn()
  return { ...(await original<object>()), showModal, mayClear: showModal }
})

const sku = (fields: object, row: object = {}): Sku => ({ ...fields, barCodes: [row] })

test.each([
  ['a stored SKU', sku({ id: '7' }), true],
  ['a barcode', sku({}, { barCode: '690' }), true],
  ['a price', sku({}, { retailPrice: '5' }), true],
  ["a group's price", sku({}, { otherPriceList: [{ priceGroupId: 1, unitPrice: 5 }] }), true],
  ['a chosen spec', sku({ specId: 5, specName: '大' }), true],
  ['nothing yet', sku({}, { retailPrice: 0 }), false],
  ['a SKU that stays', sku({ id: '7', specId: 9, specName: '无' }, { barCode: '690' }), false],
])('turning specs on or off with %s asks only before it is lost', async (_, stored, asks) => {
  fakeServer(() => ok([{ id: 9, name: '无' }]))
  for (const on of [true, false]) {
    vi.mocked(showModal).mockReset().mockResolvedValue(false)
    const specs = stored.specId ? [{ id: stored.specId, name: stored.specName }] : []
    // The product starts in the opposite state, so that the call is a real change.
    const opened = { id: '1', useSpec: on ? 0 : 1, specs: JSON.stringify(specs), skus: [stored] }
    const settings = {
      opened,
      unitList: ref([]),
      config: { configObj: shallowRef({}), showForm: shallowRef({}) },
      priceGroups: [{ id: 1, name: '一级' }],
      customParams: [],
    }
    const { product, turnAxis } = await inPage(() => useBhProduct(settings as never), { id: '1' })
    const { skus } = product.value
    await turnAxis('spec', on)
    expect(showModal).toHaveBeenCalledTimes(asks ? 1 : 0)
    // A refused switch leaves the flag at !on. Placeholder 9 matches the last row's spec, so that
    // SKU needs no prompt and survives its rebuild with its barcode.
    expect(isOn(product.value.useSpec)).toBe(asks ? !on : on)
    if (stored.id) expect(product.value.skus).toEqual(skus)
  }
})
