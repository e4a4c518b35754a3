import { $store } from '@/store'

/** Whether the user holds the action, or any (or all) of the actions. The store's own test takes the action last. */
export function getFunction(
  action: string | readonly string[],
  module: string,
  group: string,
  all = false,
) {
  const holds = (one: string) => $store.getFunction(module, group, one)
  if (typeof action === 'string') return holds(action)
  return all ? action.every(holds) : action.some(holds)
}

export interface Rights {
  module: string
  group: string
}

/** The permission test of one page: `const may = rightsOf(…)`, then `may('add')`. Reactive. */
export const rightsOf =
  ({ module, group }: Rights) =>
  (action: string | readonly string[]) =>
    getFunction(action, module, group)
