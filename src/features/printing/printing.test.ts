/*
 * Checks the helpers behind the print pages: request defaults, offered and remembered options,
 * paper sizes, roll tallies and label text. They are called directly, without mounting a page. The
 * switch cases go through the shared storage, so a value written by one case would be seen by the
 * next unless it is removed.
 */
import { describe, expect, it } from 'vitest'
import { storage } from '@/platform/storage'
import { documentFields, readPrintRequest } from './printRequest'
import { labelText, stockUpNote } from './stock-up/stockUpNote'
import { FIRST_PAPER, imagePrinterSize, paperOf } from './template/paper'
import {
  offeredOptions,
  previewBody,
  rememberOption,
  restoreOptions,
} from './template/printOptions'

describe('a print request', () => {
  it('defaults to the text "1", and prints bags with the zd templates', () => {
    expect(documentFields(readPrintRequest({}))).toEqual({
      orderId: '',
      orderType: '1',
      moduleType: '1',
      styleType: '1',
    })
    // The text "3" matches the xb style through sameValue, so the request carries zd's style, the
    // number 2.
    expect(readPrintRequest({ styleType: '3' }).styleType).toBe(2)
  })

  it("sends a payment's own type in the preview only", () => {
    const payment = readPrintRequest({ orderType: 5, lsType: 13, batchInput: false })
    // An lsType above 0 replaces order type 5 in the preview body.
    expect(previewBody(payment, restoreOptions()).orderType).toBe(13)
    // The false survives because batchInput is defaulted with ??, which replaces null and
    // undefined only.
    expect(documentFields(payment)).toMatchObject({ orderType: 5, batchInput: false })
  })

  it.each([
    [{ orderType: 1, signBtnShow: true }, true, ['setTotalDebt', 'signTypeShow']],
    [{ orderType: 1, signBtnShow: true }, false, ['setTotalDebt']],
    [{ orderType: 14 }, true, []],
  ])('%o with signing %s offers %o', (params, signs, extra) => {
    const names = offeredOptions(readPrintRequest(params), signs).map(({ name }) => name)
    expect(names.filter((name) => /Debt|sign/.test(name))).toEqual(extra)
  })

  it('remembers a switch that was turned off, but never the signature', () => {
    rememberOption('showMoney', false)
    rememberOption('signTypeShow', true)
    expect(restoreOptions()).toMatchObject({ showMoney: false, signTypeShow: false })
    // Clears the key for later cases; with nothing stored, the default of true applies again.
    storage.remove('showMoney')
    expect(restoreOptions().showMoney).toBe(true)
  })
})

it('reads the paper from the page, and keeps a size that is not stated', () => {
  const html =
    '<div id="htmltoca" style="width:241.5mm;"><div class="tempBg" style="height: 140mm;">'
  expect(paperOf(html, FIRST_PAPER)).toEqual({ width: 241.5, height: 140 })
  // No size is stated, so the first paper stays: 386 / 1.81 = 213.26 and 262 / 1.81 = 144.75, both
  // rounded.
  expect(imagePrinterSize(paperOf('<p>', FIRST_PAPER))).toEqual({
    paperWidth: 213,
    imageHeight: 145,
  })
})

describe('the stock-up note', () => {
  const note = stockUpNote({
    customerName: '华美\x1b@',
    items: [
      {
        productName: '府绸',
        cloth: [
          { count: 10, batch: '9' },
          { count: 20 },
          { count: 12.5, batch: '9' },
          { count: '10.0', batch: '9' },
          { count: 8, batch: '' },
        ],
      },
      { productName: '无卷' },
    ],
  })

  it('tallies equal rolls by batch, in order of appearance', () => {
    // "10.0" counts as 10, so batch 9 has two equal rolls. The roll without a batch joins the one
    // whose batch is empty, and the item without rolls gives no row.
    expect(note.rows).toMatchObject([
      { productColor: '府绸-', batch: '9', clothamount: '2支×10，12.5' },
      { batch: '', clothamount: '20，8' },
    ])
  })

  it('makes a label without printer commands', () => {
    expect(labelText(note)).toContain('客户：华美 @\n')
  })
})
