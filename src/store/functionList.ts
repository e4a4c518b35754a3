import { computed, shallowReactive } from 'vue'
import type { MenuModule, ParentFunctionGroup, PermissionModule } from '@/api/func'
import { session } from '@/common/session'
import { sameValue } from '@/common/values'

/** The user's permission tree and menu tree, and the head company's function groups. */
export function functionListModule() {
  const functionList = shallowReactive({
    feList: [] as PermissionModule[],
    fList: [] as MenuModule[],
    parentFunctionGroupList: [] as ParentFunctionGroup[],
  })

  const withCode = <T extends { code: string }>(list: T[] | undefined, code: string) =>
    list?.find((item) => item.code === code)

  return {
    functionList,

    // A tree that arrives after the logout must not come back.
    setFEList(tree: PermissionModule[]) {
      if (session.token) functionList.feList = tree ?? []
    },
    setFuncList(tree: MenuModule[]) {
      if (session.token) functionList.fList = tree ?? []
    },
    setParentFunctionGroupList(groups: ParentFunctionGroup[]) {
      functionList.parentFunctionGroupList = groups ?? []
    },
    clearFunctionList() {
      Object.assign(functionList, { feList: [], fList: [], parentFunctionGroupList: [] })
    },

    getFunction: computed(() => (module: string, group: string, action: string) => {
      const groups = withCode(functionList.feList, module)?.groups
      return withCode(withCode(groups, group)?.funcs, action) !== undefined
    }),

    /** The menu entry that leads to a route; pages take their title from it. */
    getFuncModel: computed(
      () => (route: string) =>
        functionList.fList
          .flatMap(({ funcs }) => funcs ?? [])
          .find(({ appRoute }) => appRoute?.includes(route)),
    ),

    getParentFunction: computed(
      () => (module: string, group?: string) =>
        functionList.parentFunctionGroupList.some(
          ({ func1, func2 }) => sameValue(func1, module) && (!group || sameValue(func2, group)),
        ),
    ),
  }
}
