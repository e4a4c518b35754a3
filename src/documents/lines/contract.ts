/** What a document page and the line editor above it know of each other. */
import type { Ref } from 'vue'
import type { DocumentHeader } from '@/api/types/document'
import { copyOf } from '@/common/values'
import {
  defineContract,
  navigateTo,
  offer,
  requireOpener,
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

const lineOwner = defineContract<unknown>('lineOwner')

/** Called once by the document page. */
export function offerLines<Line>(owner: LineOwner<Line>) {
  offer(lineOwner, owner)
}

/** The document page below the editor. Without one (a reload) the app goes home. */
export function useLineOwner<Line>() {
  const owner = requireOpener(lineOwner as Contract<LineOwner<Line>>)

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
