/** The life of a line editor: what it was opened with, loading, and handing lines back. */
import { computed, nextTick, onBeforeMount, ref, shallowRef, watch, type Ref } from 'vue'
import type { CompanyConfig, ModuleType, ShowStatus } from '@/api/types/companyConfig'
import type { LineIdentity, OrderItem } from '@/api/types/document'
import { useWriteGuard } from '@/common/async'
import { loadConfig, loadShowForm } from '@/common/companyConfig'
import { isZero, toNumber } from '@/common/decimal'
import { reportError } from '@/common/errors'
import { signOf } from '@/common/texts'
import { copyOf, hasId, isBlank } from '@/common/values'
import { settleTypeAheads } from '@/components/typeAhead'
import { showModal, toast, withLoading } from '@/platform/dialogs'
import { usePage } from '@/platform/navigation'
import { placesOf } from '../money/totals'
import { useLineOwner } from './contract'

export interface LineEditorRules<Line> {
  /** A new line. */
  blank: () => Line
  /** Whose configuration is loaded: 2 (sales) unless given. */
  moduleType?: ModuleType
  /** More that the form waits for. It is asked for together with the configuration. */
  load?: () => Promise<unknown>
  /** Runs once all has arrived, before the form shows. */
  ready?: () => void
  /** Why the line cannot be handed back; `identityProblem` unless given. */
  problem?: (line: Line) => string | undefined
  /** What is handed back: one line or several. */
  finish: (line: Line) => Line | Line[]
  /** Of several lines only the first takes the edited one's place; the rest go to the end. */
  appendsRest?: boolean
  /** Offers "继续添加": what the next line takes over. */
  carryOver?: (line: Line) => Partial<Line>
  /** Runs once the next line is in place. */
  restarted?: () => void
  /** The line has no quantity. A next line that the user then leaves as it came is not added. */
  isEmpty?: (line: Line) => boolean
}

export function identityProblem(line: LineIdentity) {
  if (!line.productName) return '请输入正确商品名称'
  return line.unitName ? undefined : '请输入正确单位名称'
}

/** Where a number alone names a product too. */
export const nameOf = ({ productName, productNumber }: LineIdentity) => ({
  productName: productName || productNumber,
})

export const namedProblem = (line: LineIdentity) => identityProblem({ ...line, ...nameOf(line) })

/**
 * What stands on a line, apart from what is always looked up for it. A figure that was typed and
 * cleared again can leave a blank or a 0 where there was nothing.
 */
function entriesOf({
  costPrice: _cost,
  priceTyped: _typed,
  stockObj: _stock,
  ...line
}: OrderItem<unknown>) {
  const isNothing = (value: unknown) => isBlank(value) || value === 0
  return JSON.stringify(line, (_, value: unknown) => (isNothing(value) ? undefined : value))
}

export function useLineEditor<Line extends LineIdentity>(rules: LineEditorRules<Line>) {
  const page = usePage()
  const { query } = page
  const owner = useLineOwner<Line>()
  const flag = (name: string) => query[name] === 'true'

  const opened = page.json<Line>('p')
  const line = ref(opened ?? rules.blank()) as Ref<Line>
  /** Where the line stands in the document; nowhere while it is new. */
  const index = ref(flag('isNew') || !query.index ? undefined : Number(query.index))
  const round = ref(0)
  const state = ref<'loading' | 'ready' | 'failed'>('loading')
  const configObj = shallowRef<CompanyConfig>({})
  const showForm = shallowRef<ShowStatus>({})

  async function load() {
    state.value = 'loading'
    loadShowForm().then((flags) => (showForm.value = flags), reportError)
    try {
      const [, config] = await Promise.all([rules.load?.(), loadConfig(rules.moduleType ?? 2)])
      configObj.value = config ?? {}
      rules.ready?.()
      state.value = 'ready'
    } catch (error) {
      state.value = 'failed'
      reportError(error)
    }
  }
  onBeforeMount(load)

  /** Gives the line to the document and stays open. False when the line is refused. */
  function handBack() {
    const problem = (rules.problem ?? identityProblem)(line.value)
    if (problem) toast(problem)
    else put([rules.finish(line.value)].flat() as Line[])
    return !problem
  }

  function put(lines: Line[]) {
    const rest = rules.appendsRest ? lines.splice(1) : []
    owner.putLines(lines, index.value)
    if (rest.length > 0) owner.putLines(rest)
  }

  /** The line as "继续添加" has started it. */
  let untouched: OrderItem<unknown> | undefined

  // The company's parameters come a little later, and can have values of their own.
  for (const field of ['customParamsObj', 'productCustomParamsObj'] as const) {
    watch(
      () => (line.value as OrderItem<unknown>)[field],
      (params, before) => {
        if (untouched && !before?.length) untouched[field] = copyOf(params)
      },
      { flush: 'sync' },
    )
  }

  function isUntouched() {
    if (!untouched || !rules.isEmpty?.(line.value)) return false
    const { unitPrice } = untouched
    // A price that was not taken over is looked up.
    const present = { ...line.value, ...(isBlank(unitPrice) && { unitPrice }) }
    return entriesOf(present) === entriesOf(untouched)
  }

  async function continueAdding() {
    startNext(rules.carryOver?.(line.value))
    // The only SKU of the goods comes onto the line by itself.
    await nextTick()
    untouched = copyOf(line.value)
  }

  /** Goes on with a new line, also in an editor that was opened on an existing one. */
  function startNext(carried: Partial<Line> = {}) {
    toast('添加成功！')
    untouched = undefined
    const { unitPrice }: OrderItem<unknown> = carried
    const { priceTyped }: OrderItem<unknown> = line.value
    // The goods after a gift are none.
    const price = { priceTyped, ...(isZero(unitPrice) && { unitPrice: '' }) }
    line.value = { ...rules.blank(), ...carried, ...price }
    index.value = undefined
    round.value++
    rules.restarted?.()
  }

  // The page still takes taps while it slides away.
  let closed = false
  const save = useWriteGuard().guard(async (andContinue: boolean = false) => {
    // What is tapped meanwhile, as the next colour after "继续添加", would still change this line.
    await withLoading('加载中...', settleTypeAheads)
    if (closed) return
    const isSkipped = isUntouched()
    if (!isSkipped && !handBack()) return
    if (andContinue) return isSkipped ? undefined : continueAdding()
    closed = true
    page.close()
  })

  async function remove() {
    if (!(await showModal({ content: '是否确定删除单项？' })) || closed) return
    closed = true
    put([])
    page.close()
  }

  return {
    line,
    /** Sets these fields of the line. */
    write: (fields?: Partial<Line>) => void Object.assign(line.value, fields),
    owner,
    query,
    flag,
    index,
    /** Counts the lines started here. As the key of `LineNotes` it lists their parameters afresh. */
    round,
    /** Whether the editor was opened on a line of the document. */
    wasOpened: opened !== undefined,
    readonly: flag('isDisabled'),
    customerId: hasId(query.customerId) ? query.customerId : '',
    currencySign: signOf(query),
    exchangeRate: toNumber(query.exchangeRate) || 1,
    configObj,
    showForm,
    /** The company's decimals. */
    places: computed(() => ({
      count: placesOf(configObj.value, 'totalCountAccuracy'),
      price: placesOf(configObj.value, 'unitPriceAccuracy'),
      amount: placesOf(configObj.value, 'itemPriceAccuracy'),
    })),
    state,
    load,
    canContinue: computed(() => rules.carryOver !== undefined && index.value === undefined),
    otherLines: () => owner.items.value.filter((_, position) => position !== index.value),
    handBack,
    startNext,
    save,
    remove,
  }
}

export type LineEditor<Line extends LineIdentity> = ReturnType<typeof useLineEditor<Line>>
