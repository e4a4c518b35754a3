import type { Named } from '@/api/types/common'
import type { Product } from '@/api/types/product'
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

type Categories = Pick<Product, 'prCateIdsList' | 'cateFullName'>

/** What a product keeps of the chosen categories, behind those of its own that the tree has no more. */
export function categoryFields(
  paths: readonly TreeNode[][],
  tree: readonly TreeNode[],
  { prCateIdsList, cateFullName }: Categories,
) {
  const offered = new Set(pathsOf(tree).map((path) => `${path.at(-1)!.id}`))
  const names = cateFullName?.split('，') ?? []
  const former = (prCateIdsList ?? [])
    .map((ids, index) => ({ ids, name: names[index] }))
    .filter(({ ids }) => ids.length > 0 && !offered.has(`${ids.at(-1)}`))
  const chosen = paths.map((path) => ({
    ids: path.map(({ id }) => id),
    name: path.map(({ name }) => name).join('/'),
  }))
  const all = [...former, ...chosen]
  return {
    prCateIds: all.map(({ ids }) => ids.at(-1)!),
    prCateIdsList: all.map(({ ids }) => ids),
    cateFullName: all.map(({ name }) => name).join('，'),
  }
}
