/*
 * Follows a server answer through readConfig into the record the page holds, and through
 * configBody into the body sent back. The entries come from the real formConfig, so a change to
 * the form can change the results here. The case table feeds a read record to changeItem, which
 * edits it in place, and the last test calls the visibility rules with hand-made flags and values.
 */
import { describe, expect, it } from 'vitest'
import type { CompanyConfig } from '@/api/types/companyConfig'
import { changeItem, isShown } from './configEntry'
import { configBody, readConfig, tabsOf } from './configRecord'
import { formConfig } from './formConfig'

/**
 * The assertion hides an undefined: a key that formConfig lacks would only fail inside the
 * function under test.
 */
const entryOf = (key: string) =>
  Object.values(formConfig)
    .flat()
    .find(({ field }) => field === key)!

/**
 * Codes follow position, so 现金 is 1, 月结 2 and 微信 3.
 */
const dictionary = ['现金', '月结', '微信'].map((name, index) => ({ code: index + 1, name }))

describe('a configuration record', () => {
  it('goes back with the listed keys only, switches as 1 and 0, and the assumed values', () => {
    // Both the number 2 and the string '1' count as on, the absent discountIsRatio counts as off,
    // and a saleUnitPriceType of 0 is replaced by 1.
    const answer = {
      id: 7,
      unknown: 1,
      useSalesman: 2,
      isQuickOrder: '1',
      itemLine: 'x',
      saleUnitPriceType: 0,
    }
    const body = configBody(readConfig(answer), dictionary, dictionary)
    expect(body).toMatchObject({
      useSalesman: 1,
      isQuickOrder: 1,
      discountIsRatio: 0,
      itemLine: 'x',
      saleUnitPriceType: 1,
      financeStartTime: '',
      rollupLimitObj: { lowerLimit: '', upperLimit: '', calType: 1 },
      purchaseLimitObj: {
        calType: -1,
        minTriggerCount: '',
        upperLimitIsSave: 0,
        lowerLimitIsSave: 0,
      },
    })
    expect(Object.keys(body).filter((key) => ['id', 'unknown'].includes(key))).toEqual([])
    // An empty answer turns every switch off, so the zeros count the switch keys. The two inside
    // purchaseLimitObj are nested and not counted. A plain switch added to formConfig changes this
    // number.
    expect(
      Object.values(configBody(readConfig({}), [])).filter((value) => value === 0),
    ).toHaveLength(37)
  })

  it('sends its marks in dictionary order, or as loaded without the dictionary', () => {
    const payTypeInfoObj = ['3', '1', '9'].map((key) => ({ key, name: '' }))
    // Key '9' is not in the dictionary and drops out, while '3' and '1' come back as numeric codes
    // with the names filled in.
    const config = readConfig({ payTypeInfoObj, accStmtDiys: [9, 2, 1] })
    expect(configBody(config, dictionary, dictionary)).toMatchObject({
      payTypeInfoObj: [
        { key: 1, name: '现金' },
        { key: 3, name: '微信' },
      ],
      accStmtDiys: [1, 2],
    })
    expect(configBody(config, dictionary).accStmtDiys).toEqual([9, 2, 1])
  })

  // Each row sets one entry and looks at what the record holds afterwards, often in another field:
  // from a loaded outStockType of 2, switching useOutStock on gives 1, and switching it off ends
  // at 2.
  it.each<[string, boolean | number, CompanyConfig]>([
    ['quickOrderProduct', true, { quickOrderSku: true }],
    ['useOutStock', true, { outStockType: 1 }],
    ['useOutStock', false, { outStockType: 2 }],
    ['useEnterStock', true, { inStockType: 1 }],
    ['printAfterConfirm', true, { isPrintedNoEdit: false }],
    ['saleUnitPriceType', 2, { saleUnitPriceLimitInfoObj: { calType: -1, upperLimit: '' } }],
    ['saleUnitPriceType', 1, { saleUnitPriceLimitInfoObj: { calType: 2, upperLimit: 5 } }],
  ])('follows %s set to %s', (key, value, expected) => {
    const config = readConfig({
      outStockType: 2,
      inStockType: 2,
      isPrintedNoEdit: 1,
      saleUnitPriceLimitInfoObj: { calType: 2, upperLimit: 5 },
    })
    changeItem(config, entryOf(key), value)
    expect(config).toMatchObject(expected)
  })
})

// The first call is shown, and each of the next three changes one argument, the tab, the flag or
// the value, which alone hides the entry.
it('shows an entry on its tabs, with its flag and its switch', () => {
  const entry = entryOf('outStockType')
  expect(isShown(entry, 2, { useOutStock: true }, { outStockType: 1 })).toBe(true)
  expect(isShown(entry, 4, { useOutStock: true }, { outStockType: 1 })).toBe(false)
  expect(isShown(entry, 2, { useOutStock: false }, { outStockType: 1 })).toBe(false)
  expect(isShown(entry, 2, { useOutStock: true }, { outStockType: 0 })).toBe(false)
  // Module codes and tab codes are separate numberings: the 3 in this list does not bring tab 3,
  // which needs module 2.
  expect(tabsOf([1, 3]).map(({ code }) => code)).toEqual([1, 2, 4])
})
