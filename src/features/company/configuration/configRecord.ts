/** A tab's configuration record: as it arrives, as the page holds it, and as it is sent back. */
import type { DictEntry } from '@/api/dict'
import type { Code } from '@/api/types/common'
import type { CompanyConfig, ConfigSwitch, ModuleType } from '@/api/types/companyConfig'
import { isOn, pick, sameValue } from '@/common/values'
import { formConfig } from './formConfig'

/**
 * The codes are the module types under which a record is loaded and saved, and the tabs keep this
 * order.
 */
const defaultTitles: { code: ModuleType; name: string }[] = [
  { code: 1, name: '综合配置' },
  { code: 2, name: '销售配置' },
  { code: 3, name: '采购配置' },
  { code: 4, name: '财务配置' },
]

/** The purchase tab comes with the function module 2. */
export const tabsOf = (modules: Code[]) =>
  defaultTitles.filter(({ code }) => code !== 3 || modules.some((module) => sameValue(module, 2)))

/**
 * Flattened over all tabs, so readConfig and configBody need not know which tab a record belongs
 * to.
 */
const entries = Object.values(formConfig).flat()

/**
 * An entry with a second field is left out, so its value is not forced into a boolean. The last
 * two are named outright, so they are converted and kept whatever the form lists.
 */
const switches: ConfigSwitch[] = [
  ...entries
    .filter(({ type, field2 }) => type === 'switch' && !field2)
    .map(({ field }) => field as ConfigSwitch),
  'isQuickOrder',
  'discountIsRatio',
]

/** Whatever else the server sends is neither kept nor sent back. */
const keptKeys = [...entries.map(({ field }) => field), ...switches, 'itemLine' as const]

/**
 * Writes the switches as booleans for the page or as 1 and 0 for the server. isOn has to accept
 * both forms, since the body is built from a record that already holds booleans. The result is a
 * new object with a new purchaseLimitObj, whose other members are carried over.
 */
function withSwitchesAs(config: CompanyConfig, on: true | 1, off: false | 0): CompanyConfig {
  const convert = (flag: CompanyConfig[ConfigSwitch]) => (isOn(flag) ? on : off)
  const limits = config.purchaseLimitObj
  return {
    ...config,
    ...Object.fromEntries(switches.map((key) => [key, convert(config[key])])),
    purchaseLimitObj: {
      ...limits,
      upperLimitIsSave: convert(limits?.upperLimitIsSave),
      lowerLimitIsSave: convert(limits?.lowerLimitIsSave),
    },
  }
}

const noLimits = (calType: number) => ({ lowerLimit: '', upperLimit: '', calType })

/**
 * Keeps the listed keys, fills the gaps, then converts the switches. The purchase limits get their
 * default before the conversion, which adds its two flags to them. An object that did arrive is
 * kept as it is, even if some of its members are missing.
 */
export function readConfig(answer: CompanyConfig) {
  const config = pick(answer, keptKeys)
  // Number gives 0 or NaN for 0, an empty string or a missing value, and each of these becomes 1;
  // a '2' stays the string it was.
  if (!Number(config.saleUnitPriceType)) config.saleUnitPriceType = 1
  config.evalPeriodInfoObj ||= { months: '', day: '' }
  config.newProductRule ||= { minCountForNewProduct: '', maxDayForNewProduct: '' }
  config.rollupLimitObj ||= noLimits(1)
  config.saleUnitPriceLimitInfoObj ||= noLimits(-1)
  config.purchaseLimitObj ||= { ...noLimits(-1), minTriggerCount: '' }
  config.accStmtDiys ||= []
  return withSwitchesAs(config, true, false)
}

/**
 * Filtering the dictionary rather than the codes gives dictionary order and drops unknown codes:
 * 9, 2, 1 against a dictionary of 1 to 3 gives 1, 2.
 */
const among = (dictionary: DictEntry[], codes: Code[]) =>
  dictionary.filter(({ code }) => codes.some((marked) => sameValue(marked, code)))

export const markedPayTypes = (config: CompanyConfig, payTypes: DictEntry[]) =>
  among(payTypes, config.payTypeInfoObj?.map(({ key }) => key) ?? [])

export const markedStatementFields = (config: CompanyConfig, fields: DictEntry[]) =>
  among(fields, config.accStmtDiys ?? [])

export const toPayTypeInfo = (payTypes: DictEntry[]) =>
  payTypes.map(({ code, name }) => ({ key: code, name }))

export const toCodes = (dictionary: DictEntry[]) => dictionary.map(({ code }) => code)

/** Without the dictionary of statement fields, the record's own list goes back as it came. */
export function configBody(
  config: CompanyConfig,
  payTypes: DictEntry[],
  statementFields?: DictEntry[],
): CompanyConfig {
  // The members after the spread replace the record's own. An empty list of pay types would send
  // no marks at all, so the dictionary must be loaded before a body is built.
  return {
    ...withSwitchesAs(config, 1, 0),
    financeStartTime: config.financeStartTime || '',
    payTypeInfoObj: toPayTypeInfo(markedPayTypes(config, payTypes)),
    accStmtDiys: statementFields
      ? toCodes(markedStatementFields(config, statementFields))
      : config.accStmtDiys,
  }
}
