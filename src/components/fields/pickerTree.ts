/** The marks of a searchable list: flat or a tree, single or multiple choice. */
import { sameValue, type Id } from '@/common/values'
import { childrenOf, idOf, nameOf, type OptionKeys } from './options'

/**
 * An option with its place in the tree and its state on screen. The nodes are built once per tree;
 * ticking, unfolding and searching change them in place.
 */
interface PickerNode<Option> {
  option: Option
  name: string
  depth: number
  parent?: PickerNode<Option>
  children: PickerNode<Option>[]
  /**
   * In multiple choice a parent's mark sums up its children: 'some' when they differ. In single
   * choice a chosen parent is 'all' while its children stay 'none'.
   */
  mark: 'none' | 'some' | 'all'
  expanded: boolean
  /**
   * Set by the search alone; it leaves the mark as it is.
   */
  hidden: boolean
}

interface TreeShape extends OptionKeys {
  tree?: boolean
  multiple?: boolean
}

const visible = <Option>(nodes: PickerNode<Option>[]) => nodes.filter((node) => !node.hidden)

const flatten = <Option>(nodes: PickerNode<Option>[]): PickerNode<Option>[] =>
  nodes.flatMap((node) => [node, ...flatten(node.children)])

const ancestorsOf = <Option>({ parent }: PickerNode<Option>): PickerNode<Option>[] =>
  parent ? [parent, ...ancestorsOf(parent)] : []

export function createPickerTree<Option>(
  options: readonly Option[],
  chosenIds: readonly Id[],
  shape: TreeShape = {},
) {
  type Node = PickerNode<Option>

  function nodeOf(option: Option, parent?: Node) {
    const node: Node = {
      option,
      name: nameOf(option, shape),
      depth: parent ? parent.depth + 1 : 0,
      parent,
      children: [],
      mark: 'none',
      expanded: false,
      hidden: false,
    }
    // Without `tree` the children of an option are ignored and the list stays flat.
    if (shape.tree) node.children = childrenOf(option).map((child) => nodeOf(child, node))
    return node
  }

  const roots = options.map((option) => nodeOf(option))
  const nodes = flatten(roots)

  function markAll(mark: Node['mark'], among = nodes) {
    for (const node of among) node.mark = mark
  }

  function chooseOnly(node: Node) {
    markAll('none')
    node.mark = 'all'
    for (const ancestor of ancestorsOf(node))
      Object.assign(ancestor, { mark: 'some', expanded: true })
  }

  function setMark(node: Node, mark: Node['mark']) {
    // Marks downwards first, hidden nodes included, then upwards from the nearest parent, so each
    // ancestor reads children that are already up to date. If 2 holds 3 and 4, and 3 holds 5 and
    // 6, ticking 5 makes 3 and 2 'some'; ticking 6 then makes 3 'all' and leaves 2 at 'some'.
    markAll(mark, flatten([node]))
    for (const ancestor of ancestorsOf(node)) {
      const marks = new Set(ancestor.children.map((child) => child.mark))
      ancestor.mark = marks.size === 1 ? [...marks][0]! : 'some'
      if (ancestor.mark === 'some') ancestor.expanded = true
    }
  }

  // A parent whose children are all hidden by the search counts as childless, so `tapTitle` passes
  // it to `tap` instead of unfolding it.
  const hasChildren = (node: Node) => visible(node.children).length > 0

  function tap(node: Node) {
    // An option with a truthy `disp` only folds and unfolds; a tap never marks it.
    if ((node.option as { disp?: unknown }).disp) node.expanded = !node.expanded
    else if (shape.multiple) setMark(node, node.mark === 'all' ? 'none' : 'all')
    else chooseOnly(node)
  }

  /** Of several choices each stands for itself, a parent as its leaves. */
  const isChosen = ({ mark, hidden, children }: Node) =>
    mark === 'all' && (shape.multiple ? children.length === 0 : !hidden)

  const drawn = (level: Node[]): Node[] =>
    visible(level).flatMap((node) => [node, ...(node.expanded ? drawn(node.children) : [])])

  const shown = () => visible(nodes).filter((node) => !hasChildren(node))
  // `every` holds for an empty list, so the length is checked to keep an empty result from
  // counting as fully ticked.
  const allMarked = () => shown().length > 0 && shown().every((node) => node.mark === 'all')

  function toggleAll() {
    // Decided before the loop, because `allMarked` can change with each node that is marked.
    const mark = allMarked() ? 'none' : 'all'
    for (const node of shown()) setMark(node, mark)
  }

  // Unknown ids are skipped; in single choice the last known one wins.
  for (const id of chosenIds) {
    const node = nodes.find(({ option }) => sameValue(idOf(option, shape), id))
    if (node && shape.multiple) setMark(node, 'all')
    else if (node) chooseOnly(node)
  }

  return {
    tap,
    hasChildren,
    allMarked,
    rows: () => drawn(roots),
    chosen: () => nodes.filter(isChosen).map(({ option }) => option),
    toggleAll,

    tapTitle(node: Node) {
      if (hasChildren(node)) node.expanded = !node.expanded
      else tap(node)
    },

    search(text: string) {
      // Hides everything, then brings back each match and its ancestors, unfolded; children of a
      // match stay hidden unless they match too. Blank text occurs in every name, so it shows the
      // whole tree.
      for (const node of nodes) node.hidden = true
      for (const match of nodes.filter(({ name }) => name.includes(text.trim()))) {
        for (const node of [match, ...ancestorsOf(match)]) {
          Object.assign(node, { hidden: false, expanded: true })
        }
      }
    },
  }
}

/** The name before, at and after the first occurrence of the text. */
export function splitAtMatch(name: string, text: string) {
  // For 尼龙拉链 and 拉 the parts are 尼龙, 拉 and 链; without a match the whole name comes first.
  const start = name.indexOf(text)
  return start < 0 ? [name, '', ''] : [name.slice(0, start), text, name.slice(start + text.length)]
}
