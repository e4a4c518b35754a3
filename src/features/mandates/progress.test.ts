/*
 * Checks how a shared order becomes progress lines, headed chains and the lines of a sales order.
 * One sample order serves throughout, and the cases spread it with changes, above all `byArtId:
 * 2`, which moves the figures from the lines to the art item.
 */
import { expect, it } from 'vitest'
import type { SharedOrder } from '@/api/accessCode'
import { chainsOf, linesOf, salesLinesOf } from './progress'

const rolls = [{ count: 90 }]
/**
 * The art item (90 rolled up) and the first line (55) differ on purpose, so a result tells which
 * of them it was read from.
 */
const order: SharedOrder = {
  artItems: [
    { artwareName: '压花', unitName: '码', produceCount: 100, rollupCount: 90, rollUpCloth: rolls },
  ],
  skuItems: [
    {
      skuId: '1',
      unitName: '米',
      totalCount: 60,
      rollUpCount: 55,
      rollUpCloth: [{ count: 27.5, orderPieces: 2 }],
    },
    { skuId: '2', unitName: '公斤', totalCount: 40 },
  ],
}

it('every line of a face-layer order shows the whole art item, which is sold once in its own unit', () => {
  const faceLayer = { ...order, byArtId: 2 }
  const shown = { displayUnit: '码', totalCount: 100 }
  expect(linesOf(faceLayer)).toMatchObject([shown, shown])
  expect(salesLinesOf(faceLayer)).toEqual([
    { productName: '压花', unitName: '码', totalCount: 90, cloth: rolls },
  ])

  // What the art item lacks is told by its lines, also where the one without rolls comes first.
  const artItems = [{ artwareName: '压花', rollupCount: 55 }]
  // Puts the line without rolls first. The sale must still take its unit and rolls from the other
  // line, whose entry of 2 pieces at 27.5 unfolds into two rolls.
  const skuItems = order.skuItems!.toReversed()
  expect(salesLinesOf({ ...faceLayer, artItems, skuItems })).toEqual([
    {
      productName: '压花',
      unitName: '米',
      totalCount: 55,
      cloth: [{ count: 27.5 }, { count: 27.5 }],
    },
  ])
})

// In the last row the art item has a name but no `rollupCount`, so nothing is sold once and each
// line gives its own 55 or blank.
it.each([
  ['a general order', order, '压花'],
  ['a face-layer order without art items', { ...order, byArtId: 2, artItems: [] }, ''],
  [
    'a face-layer order rolled up by line',
    { ...order, byArtId: 2, artItems: [{ artwareName: '压花', unitName: '码' }] },
    '压花',
  ],
])('the lines of %s keep their own figures', (_, shared, productName) => {
  expect(salesLinesOf(shared)).toEqual([
    { productName, unitName: '米', totalCount: 55, cloth: [{ count: 27.5 }, { count: 27.5 }] },
    { productName, unitName: '公斤', totalCount: '', cloth: [] },
  ])
})

it('only one of several chains is headed, and only by the line of its SKU', () => {
  const headings = (...processProcedureCurrentList: { skuId: string }[][]) =>
    chainsOf({ ...order, processProcedureCurrentList }).map(({ line }) => line?.skuId)
  expect(headings([{ skuId: '2' }])).toEqual([undefined])
  // The empty chain is dropped from the result but still counts towards there being several. No
  // line has SKU 9, so that chain stays without a heading.
  expect(headings([{ skuId: '2' }], [], [{ skuId: '9' }])).toEqual(['2', undefined])
})
