import type { Id } from '@/common/values'

/** Where an option keeps its id and name, when not in `id` and `name`. */
export interface OptionKeys {
  idKey?: string
  nameKey?: string
}

/** An option that is no record is its own id and name. */
const read = (option: unknown, key: string) =>
  typeof option === 'object' && option ? (option as Record<string, unknown>)[key] : option

export const idOf = (option: unknown, { idKey = 'id' }: OptionKeys = {}) =>
  (read(option, idKey) ?? '') as Id

export const nameOf = (option: unknown, { nameKey = 'name' }: OptionKeys = {}) =>
  String(read(option, nameKey) ?? '')

export function childrenOf<Option>(option: Option) {
  const children = read(option, 'subList')
  return Array.isArray(children) ? (children as Option[]) : []
}

export const withDescendants = <Option>(options: readonly Option[]): Option[] =>
  options.flatMap((option) => [option, ...withDescendants(childrenOf(option))])

/** Unlike `sameValue`, this finds the option "全部" whose id is "". */
export const findOption = <Option>(options: readonly Option[], id: unknown, keys?: OptionKeys) =>
  options.find((option) => String(idOf(option, keys)) === String(id))

/** The options along a path of ids. An unknown id is passed over; a leaf ends the path. */
export function pathOf<Option>(options: readonly Option[], ids: readonly Id[], keys?: OptionKeys) {
  const path: Option[] = []
  let level = options
  for (const id of ids) {
    const option = findOption(level, id, keys)
    if (option === undefined) continue
    path.push(option)
    level = childrenOf(option)
  }
  return path
}
