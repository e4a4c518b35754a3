/** The permission catalogue and the menu of a company, gathered from all areas. */
import { createHash } from 'node:crypto'
import type { Right } from './area.ts'
import { editions } from './companies.ts'
import type { Company } from './company.ts'
import { actionNames, moduleNames, type ModuleCode } from './modules.ts'
import { areas } from './registry.ts'
import { groupBy } from './values.ts'

/** Made from the codes, so that it stays the same when areas are added. */
function stableId(...codes: string[]) {
  // Thirteen hex digits stay below 2^52, at most 16 decimal digits, so padding to 17 after the
  // prefix gives 19 characters every time. Changing a code, or the order of the codes, changes the
  // id.
  const hash = createHash('md5').update(codes.join('/')).digest('hex')
  return `17${String(BigInt(`0x${hash.slice(0, 13)}`)).padStart(17, '0')}`
}

/** One record for each action of each group that the company's edition has. */
export function functionsOf({ edition }: Company) {
  const declared = [...areas.values()].flatMap((area) => area.rights ?? [])
  // A right that lists no editions belongs to all of them. The suffixed group goes into the id, so
  // editions with different suffixes get different ids for the same action.
  const actions = declared
    .filter((right) => right.editions?.includes(edition) ?? true)
    .flatMap((right) => {
      const group = right.group + (right.suffixed ? editions[edition].suffix : '')
      return right.actions.map((code) => ({
        functionId: stableId(right.module, group, code),
        code,
        group,
        right,
      }))
    })
  // Declarations with the same module, group and code share an id and become one record. The first
  // supplies `right`, but `startsWith` asks them all, so a role listed in a later one still
  // counts.
  return groupBy(actions, (action) => action.functionId).map((alike) => ({
    ...alike[0],
    startsWith: (role: keyof Pick<Right, 'sales' | 'workshop'>) =>
      alike.some(({ right, code }) => right[role]?.includes(code)),
  }))
}

type GrantedFunction = ReturnType<typeof functionsOf>[number]

const modules = Object.entries(moduleNames) as [ModuleCode, string][]

export function permissionTree(functions: GrantedFunction[]) {
  const tree = modules.map(([code, name]) => {
    const own = functions.filter(({ right }) => right.module === code)
    const groups = groupBy(own, ({ group }) => group).map((actions) => ({
      groupId: stableId(code, actions[0].group),
      code: actions[0].group,
      name: actions[0].right.name,
      funcs: actions.map(({ functionId, code }) => ({
        functionId,
        code,
        name: actionNames[code] ?? code,
      })),
    }))
    return { typeId: stableId(code), code, name, groups }
  })
  return tree.filter(({ groups }) => groups.length > 0)
}

export function menuTree({ edition }: Company, held: GrantedFunction[], isBoss: boolean) {
  // A menu entry may need a whole group or one action, as `group.code`. The group is taken without
  // its suffix, so `needs` reads the same in every edition.
  const met = new Set(held.flatMap(({ right, code }) => [right.group, `${right.group}.${code}`]))
  // Sorting before the split by module keeps the order within each; equal orders stay in area
  // order.
  const entries = [...areas.values()]
    .flatMap((area) => area.menus ?? [])
    .filter(({ needs = '' }) => isBoss || needs === 'nothing' || met.has(needs))
    .toSorted((a, b) => (a.order ?? 50) - (b.order ?? 50))

  const tree = modules.map(([code, name]) => {
    const funcs = entries.flatMap(({ module, name, icon, route, needs }) => {
      // A route given per edition hides the entry where the company's edition has none.
      const appRoute = typeof route === 'string' ? route : route[edition]
      if (module !== code || !appRoute) return []
      return { id: stableId(name, appRoute), code: needs ?? 'list', remark: name, appRoute, icon }
    })
    return { code, name, funcs }
  })
  return tree.filter(({ funcs }) => funcs.length > 0)
}
