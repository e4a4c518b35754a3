/** The switches of "更多功能". They are fields of the return; the phone remembers them for the next. */
import type { CompanyConfig } from '@/api/types/companyConfig'
import { isOn, pick } from '@/common/values'
import type { Switches } from '@/components/settings'
import type { MetreYardSwitches } from '@/documents/lines/metreYard'
import type { ReturnPage } from '@/documents/returns'
import { storage } from '@/platform/storage'
import type { RollLine } from '../lines'
import { KEYS } from './editions'

interface Rules {
  conversionKey: string
  /** `before` is the rule that the line's figures follow so far. */
  figuresOf(
    line: RollLine,
    rule: MetreYardSwitches,
    config: CompanyConfig,
    before: MetreYardSwitches,
  ): Partial<RollLine>
  onPricing?(on: boolean): unknown
  /** The edition's own switches, which follow the first. */
  own: Switches
}

export function useReturnSwitches({ doc, lines }: ReturnPage<RollLine>, rules: Rules) {
  const { own } = rules

  function convert(rule: MetreYardSwitches) {
    const before = pick(doc.form, ['useMiaConver', 'priceForAfterConver'])
    Object.assign(doc.form, rule)
    for (const line of lines.items)
      Object.assign(line, rules.figuresOf(line, doc.form, doc.configObj, before))
  }

  function changetransformSwitch(on: boolean) {
    storage.set(rules.conversionKey, on)
    convert({ useMiaConver: on, ...(!on && { priceForAfterConver: false }) })
  }

  function changepriceForAfterConver(on: boolean) {
    convert({ priceForAfterConver: on, ...(on && { useMiaConver: true }) })
    rules.onPricing?.(on)
  }

  function setInStock(on: boolean) {
    doc.form.isAutoEnterStock = on
    storage.set(KEYS.inStock, on)
  }

  const switches: Switches = {
    list: [
      { localKey: 'inStock', name: '自动入库' },
      ...own.list,
      { localKey: 'conversion', name: '米码转换' },
      { localKey: 'pricing', name: '按转换后单位计价' },
    ],
    get on() {
      return {
        ...own.on,
        inStock: isOn(doc.form.isAutoEnterStock),
        conversion: isOn(doc.form.useMiaConver),
        pricing: isOn(doc.form.priceForAfterConver),
      }
    },
    set(key, on) {
      if (key === 'inStock') setInStock(on)
      else if (key === 'conversion') changetransformSwitch(on)
      else if (key === 'pricing') changepriceForAfterConver(on)
      else own.set(key, on)
    },
  }

  /** Whether a line in such a unit has yet to turn the conversion on. */
  const needsConversion = (converts: (unitName?: string) => boolean) =>
    !isOn(doc.form.useMiaConver) && lines.items.some(({ unitName }) => converts(unitName))

  return { switches, needsConversion, changetransformSwitch }
}
