import type { Named } from '@/api/types/common'
import { sameValue, type Id } from '@/common/values'

export interface TreeNode extends Named {
  subList?: TreeNode[]
}

/** The path from the top level down to each node, a parent before its children. */
export const pathsOf = (nodes: readonly TreeNode[], parents: TreeNode[] = []): TreeNode[][] =>
  nodes.flatMap((node) => [[...parents, node], ...pathsOf(node.subList ?? [], [...parents, node])])

/** The deepest category of each stored path. A path that the tree lacks marks nothing. */
export function markedIds(tree: readonly TreeNode[], stored?: readonly Id[][] | null) {
  const isStored = (path: TreeNode[]) =>
    stored?.some(
      (ids) =>
        ids.length === path.length && path.every(({ id }, level) => sameValue(id, ids[level])),
    )
  return pathsOf(tree)
    .filter(isStored)
    .map((path) => path.at(-1)!.id)
}

/** What a product keeps of the chosen categories. */
export const categoryFields = (paths: readonly TreeNode[][]) => ({
  prCateIds: paths.map((path) => path.at(-1)!.id),
  prCateIdsList: paths.map((path) => path.map(({ id }) => id)),
  cateFullName: paths.map((path) => path.map(({ name }) => name).join('/')).join('，'),
})
