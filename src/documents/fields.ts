/** For forms and bodies of listed fields. */
import type { LineIdentity } from '@/api/types/document'
import type { ProductUnits } from '@/api/types/product'
import { hasId, pick, type Id } from '@/common/values'

export const emptyFields = <Name extends string>(names: readonly Name[]) =>
  Object.fromEntries(names.map((name) => [name, ''])) as Record<Name, ''>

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
