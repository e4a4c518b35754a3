import { computed, proxyRefs, ref, type Ref } from 'vue'
import type { OrderItem } from '@/api/types/document'
import { round } from '@/common/decimal'
import { chooseAndUpload } from '@/common/upload'
import { settleNames } from '@/components/typeAhead'
import { mayClear, showModal, toast } from '@/platform/dialogs'
import { preload, type QueryInput } from '@/platform/navigation'
import { createHook } from '../lifecycle/hook'
import type { DocumentWith } from '../lifecycle/types'
import { offerLines, openLine, openNewLine, type LineOwner } from '../lines/contract'
import { lineTotals, placesOf } from '../money/totals'
import type { LineCardView } from './card'

export type AnyLine = OrderItem<unknown>

export interface LineOptions<Line> extends Omit<LineOwner<Line>, 'items' | 'header' | 'onLine'> {
  /** Tells this list from the page's others. */
  name?: string
  /** Whether the list is locked, where that is not just when the document is. */
  readOnly?(): boolean
  /** The route of the line editor. */
  editor: string
  /** What the editor is told besides the line itself. `line` is absent for a new one. */
  query?(line?: Line): QueryInput
  card(line: Line): LineCardView
  /** Where a line keeps its picture, if not in `picture` and `attachId`. */
  pictureFields?: { url: keyof Line; attachId: keyof Line }
  /** A message when no line can be added yet. */
  refusesNew?(): string | false | undefined
  /** A message when this line must not be deleted. */
  keeps?(line: Line): string | false | undefined
  /** A line is deleted without a question. */
  removesAtOnce?: boolean
  /** Runs once the user has deleted the line at this position. */
  onRemoved?(index: number): void
}

export interface Lines<Line extends AnyLine = AnyLine> {
  items: Line[]
  readonly readOnly: boolean
  readonly totals: ReturnType<typeof lineTotals>
  card(line: Line): LineCardView
  add(query?: QueryInput): unknown
  open(line: Line): unknown
  delItem(line: Line): Promise<void>
  /** Asks before a choice costs the lines that are there. */
  mayClear(): Promise<boolean>
  pictureOf(line: Line): string | undefined
  changePicture(line: Line): Promise<void>
  /** For each line that the editor hands back. */
  onLine(listener: (line: Line, replaced: Line | undefined) => unknown): void
}

/** A document's lines and the road to their editor. The page fills `items` from its record. */
export function useLines<Line extends AnyLine>(
  doc: DocumentWith,
  {
    name,
    editor,
    query,
    card,
    keeps,
    removesAtOnce,
    refusesNew,
    onRemoved,
    pictureFields,
    readOnly: isLocked,
    ...switches
  }: LineOptions<Line>,
): Lines<Line> {
  const items = ref([]) as Ref<Line[]>
  const handedBack = createHook<[Line, Line | undefined]>()
  offerLines({ ...switches, items, header: () => doc.form, onLine: handedBack.run }, name)
  preload(editor)
  const readOnly = computed(() => isLocked?.() ?? doc.readOnly)
  const queryOf = (line?: Line) => ({ ...(name && { lineList: name }), ...query?.(line) })

  async function delItem(line: Line) {
    if (readOnly.value) return
    const refusal = keeps?.(line)
    if (refusal) return toast(refusal)
    const content = '是否要删除该单项，删除后无法恢复！'
    if (removesAtOnce || (await showModal({ title: '删除提示', content }))) {
      const index = items.value.indexOf(line)
      if (index < 0) return
      items.value = items.value.toSpliced(index, 1)
      onRemoved?.(index)
    }
  }

  const { url, attachId } = pictureFields ?? { url: 'picture', attachId: 'attachId' }

  async function changePicture(line: Line) {
    const picture = await chooseAndUpload(29)
    if (picture) Object.assign(line, { [url]: picture.url, [attachId]: picture.attachId })
  }

  async function add(own?: QueryInput) {
    if (readOnly.value) return undefined
    await settleNames()
    const refusal = refusesNew?.()
    return refusal ? toast(refusal) : openNewLine(editor, { ...queryOf(), ...own })
  }

  async function open(tapped: Line) {
    const index = items.value.indexOf(tapped)
    await settleNames()
    const line = items.value[index]
    return line && openLine(editor, { line, index, isDisabled: readOnly.value }, queryOf(line))
  }

  /** The lines of a grid hold their exact amounts. As money they show the company's decimals. */
  function roundedCard(line: Line): LineCardView {
    const view = card(line)
    if (!view.money) return view
    const places = Math.max(placesOf(doc.configObj, 'itemPriceAccuracy'), 2)
    const totalPrice = round(view.money.totalPrice, places)
    return { ...view, money: { ...view.money, totalPrice } }
  }

  doc.onCopy(() => items.value.forEach((line) => delete line.id))

  return proxyRefs({
    items,
    readOnly,
    totals: computed(() => lineTotals(items.value, doc.configObj)),
    card: roundedCard,
    add,
    open,
    delItem,
    mayClear: async () => items.value.length === 0 || mayClear('单项'),
    pictureOf: (line: Line) => line[url] as string | undefined,
    changePicture,
    onLine: handedBack.on,
  })
}
