/** For forms and bodies of listed fields. */
import type { Flag } from '@/api/types/common'
import type { LineIdentity } from '@/api/types/document'
import type { ProductUnits } from '@/api/types/product'
import { hasId, isOn, pick, type Id, type Numeric } from '@/common/values'

export const emptyFields = <Name extends string>(names: readonly Name[]) =>
  Object.fromEntries(names.map((name) => [name, ''])) as Record<Name, ''>

/** A new line of goods, before its document adds its own fields. */
export const blankGoods = () => ({
  ...emptyFields(['productId', 'productName', 'productNumber', 'skuId', 'specId', 'specName']),
  ...emptyFields(['colorId', 'colorName', 'unitId', 'unitName', 'unitPrice', 'totalCount']),
  ...emptyFields(['picture', 'attachId', 'remark']),
  productType: 1,
  productTypeName: '成品',
})

/** What was picked goes by its id and what was typed by its name, never both. */
export function idOrName<Source extends object, Key extends keyof Source>(
  record: Source,
  id: Key,
  name: Key,
): Partial<Pick<Source, Key>> {
  return pick(record, [hasId(record[id] as Id | undefined) ? id : name])
}

/** The product's units, which the server writes on each line and the editor wants in one record. */
export const productOf = (line: LineIdentity & ProductUnits) => ({
  id: line.productId,
  name: line.productName,
  number: line.productNumber,
  ...pick(line, ['bigRatio', 'bigUnitId', 'bigUnitName', 'cutRatio', 'cutUnitId', 'cutUnitName']),
  ...pick(line, ['stockUnitName', 'stockUnitId']),
})

/** A typed product goes by its name, and by its number too where the company keeps the two apart. */
export function productBody(line: LineIdentity, config: { productNameAndNumberSplit?: Flag }) {
  const product = idOrName(line, 'productId', 'productName')
  const sendsNumber = !product.productId && isOn(config.productNameAndNumberSplit)
  return { ...product, productNumber: (sendsNumber && line.productNumber) || undefined }
}

/** Product, colour, spec and unit of a line, each by its id or its name. */
const identityBody = (line: LineIdentity) => ({
  ...idOrName(line, 'colorId', 'colorName'),
  ...idOrName(line, 'specId', 'specName'),
  ...idOrName(line, 'productId', 'productName'),
  ...idOrName(line, 'unitId', 'unitName'),
})

/** A line of listed fields: its id once it has one, what it is of, and `fields` as they are. */
export const lineBody = <Line extends LineIdentity & { id?: Id }, Key extends keyof Line>(
  line: Line,
  fields: readonly Key[],
) => ({ id: line.id || undefined, ...pick(line, fields), ...identityBody(line) })

/** These switches of a header, each as the 1 or 0 that the server wants. */
export const switchFields = <Name extends string>(
  header: Partial<Record<NoInfer<Name>, Numeric | boolean>>,
  names: readonly Name[],
) => Object.fromEntries(names.map((name) => [name, isOn(header[name]) ? 1 : 0]))
