/** The ticks of a position in the company's catalogue of modules, groups and functions. */
import { reactive } from 'vue'
import type { GrantableGroup, GrantableType } from '@/api/func'
import type { Id } from '@/common/values'

interface Grant {
  functionId: Id
}

/** A module without groups, or a group without functions, may arrive without its list. */
export const readCatalogue = (modules: GrantableType[]): GrantableType[] =>
  modules.map((module) => ({
    ...module,
    groups: (module.groups ?? []).map((group) => ({ ...group, funcs: group.funcs ?? [] })),
  }))

export const functionsOf = ({ groups }: GrantableType) => groups.flatMap(({ funcs }) => funcs)

export type Grants = ReturnType<typeof createGrants>

export function createGrants(granted?: Grant[] | null) {
  const ticked = reactive(new Set(granted?.map(({ functionId }) => `${functionId}`)))
  const has = ({ functionId }: Grant) => ticked.has(`${functionId}`)

  return {
    has,
    hasAll: (functions: Grant[]) => functions.every(has),
    countIn: (module: GrantableType) => functionsOf(module).filter(has).length,

    /** Ticks them all, or none of them when all were ticked. */
    toggle(functions: Grant[]) {
      const change = functions.every(has) ? 'delete' : 'add'
      for (const { functionId } of functions) ticked[change](`${functionId}`)
    },

    /** Always complete, the last group first. Grants that the catalogue lacks are dropped. */
    roleFunctionList: (catalogue: GrantableType[]): Grant[] =>
      catalogue
        .flatMap(({ groups }) => groups)
        .reverse()
        .flatMap(({ funcs }) => funcs.filter(has).map(({ functionId }) => ({ functionId }))),
  }
}

/** How many of the groups are whole once this many functions have been staged. */
export function wholeGroups(groups: GrantableGroup[], staged: number) {
  let needed = 0
  return groups.filter(({ funcs }) => (needed += funcs.length) <= staged).length
}
