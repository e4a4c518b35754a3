/** What a document page and the line editor above it know of each other. */
import type { Ref } from 'vue'
import type { DocumentHeader } from '@/api/types/document'
import { copyOf } from '@/common/values'
import {
  defineContract,
  navigateTo,
  offer,
  requireOpener,
  usePage,
  type Contract,
  type QueryInput,
} from '@/platform/navigation'

export interface LineOwner<Line> {
  /** The document's lines. An editor reads the others and hands its own back with `putLines`. */
  items: Ref<Line[]>
  /** The header as it stands, for editors that read its warehouse or party. */
  header?: () => Omit<DocumentHeader, 'items'>
  /** Runs for each line handed back, once it is in `items`. A new line replaces none. */
  onLine?: (line: Line, replaced: Line | undefined) => void
  /** Document switches that are set in the editor's "更多功能". */
  setBatchInput?: (on: boolean) => void
  setCutIsntPieces?: (on: boolean) => void
}

const contracts = new Map<string, Contract<unknown>>()

function contractOf<Line>(list = '') {
  if (!contracts.has(list)) contracts.set(list, defineContract('lineOwner'))
  return contracts.get(list) as Contract<LineOwner<Line>>
}

/** Called by the document page, once for each list of lines. Of several, each has a name. */
export function offerLines<Line>(owner: LineOwner<Line>, list?: string) {
  offer(contractOf<Line>(list), owner)
}

/**
 * A list of the document page below the editor: the one that opened it, unless another is named.
 * Without such a page (a reload) the app goes home.
 */
export function useLineOwner<Line>(list = usePage().query.lineList) {
  const owner = requireOpener(contractOf<Line>(list))

  /** Appends the lines, or puts them in the place of the line at `index`. The editor stays open. */
  function putLines(lines: Line[], index?: number) {
    const items = [...owner.items.value]
    const start = index ?? items.length
    const [replaced] = items.splice(start, 1, ...copyOf(lines))
    owner.items.value = items
    owner.items.value
      .slice(start, start + lines.length)
      .forEach((line, position) => owner.onLine?.(line, position === 0 ? replaced : undefined))
  }

  return { ...owner, putLines }
}

/** `query` holds what the document adds of its own: `customerId`, `currencySign` … */
export function openNewLine(editor: string, query: QueryInput = {}) {
  return navigateTo(editor, { isNew: true, ...query })
}

export function openLine(
  editor: string,
  { line, index, isDisabled }: { line: object; index: number; isDisabled: boolean },
  query: QueryInput = {},
) {
  return navigateTo(editor, { index, isDisabled, p: line, ...query })
}
