/*
 * Keeps one document's form, title and phase, and gives them out with the operations on them as a
 * single reactive object, `doc`. Before the page mounts, `load` reads the record, the
 * configuration and the opening steps side by side, then runs `fill` or the hook for new
 * documents, and only then sets "ready", from which point `perform` lets actions through. `write`
 * judges their answers and makes reloads still under way stale. Stage flags and `readOnly` are
 * computed from the form and the flow flag, so a change to either updates them.
 */
import { computed, onBeforeMount, proxyRefs, ref, shallowRef, type Ref } from 'vue'
import type { CompanyConfig, ShowStatus } from '@/api/types/companyConfig'
import type { DocumentRecord } from '@/api/types/document'
import { createTurns, useWriteGuard } from '@/common/async'
import { $cConfig } from '@/common/companyConfig'
import { reportError } from '@/common/errors'
import { dataOf, RequestError, succeeded } from '@/common/request'
import { rightsOf } from '@/common/rights'
import { createRequestId } from '@/common/session'
import { usePage } from '@/platform/navigation'
import { lowerFlag, raiseFlags } from '@/store/flags'
import { createHook } from './hook'
import { isLocked, stageOf, USUAL_CAPTIONS, usualCaption, type Stage } from './state'
import type { Answer, DocumentOptions, DocumentPage } from './types'
import { useQuestion, type Action } from './useQuestion'

/** Opens the document that the page's `id` names, or a new one, and guards its writes. */
export function useDocument<Form extends DocumentRecord, Stored = Form>(
  options: DocumentOptions<Form, Stored>,
): DocumentPage<Form, Stored> {
  const { name, listFlag, captions = USUAL_CAPTIONS } = options
  const page = usePage()
  // An empty `id` in the query counts as none, so such a page opens a new document.
  const openedId = page.query.id || undefined

  const form = ref(options.form) as Ref<Form>
  const title = ref(name)
  const phase = ref<DocumentPage['phase']>('opening')
  const isNew = ref(!openedId)
  const requestId = ref(createRequestId())
  const hasApproveFlow = ref(false)
  const configObj = shallowRef<CompanyConfig>({})
  const showForm = shallowRef<ShowStatus>({})

  const opening = createHook()
  const starting = createHook()
  const filling = createHook<[Stored]>()
  const copying = createHook()
  const reads = createTurns()
  const { busy, guard } = useWriteGuard()
  let hasBegun = false

  // The phase is checked when the action is about to run; in any other phase the result is false
  // and the action is not called.
  const perform = guard(async (action: Action) => phase.value === 'ready' && action())
  const question = useQuestion(perform)

  async function loadConfiguration() {
    const answer = await $cConfig.getConfigInfo(options.moduleType)
    configObj.value = answer.configObj
    showForm.value = answer.showForm
  }

  // A step that fails stops the opening: without the decimals or the flow, a save would be wrong.
  async function load() {
    hasBegun = true
    phase.value = 'opening'
    try {
      const [record] = await Promise.all([
        openedId ? read(openedId, false) : undefined,
        loadConfiguration(),
        opening.run(),
      ])
      // Filling waits for the opening steps because the caption depends on `hasApproveFlow`, which
      // one of them may set. A record with status 2 and approveStatus 2 is titled "修改中" without a
      // flow, but "审批中" with one.
      if (record) fill(record)
      else await starting.run()
      phase.value = 'ready'
    } catch (error) {
      phase.value = 'failed'
      reportError(error)
    }
  }

  // An answer without data is thrown as an error, so callers can rely on having a record to fill
  // from.
  async function read(id: DocumentPage['id'], loading: boolean) {
    const record = await dataOf(options.read(id, loading))
    if (!record) throw new RequestError('unanswered')
    return record
  }

  // Does nothing for an unsaved document. The record is dropped if its turn is no longer the
  // latest when it arrives.
  async function reload({ quiet = false, take = fill as (record: Stored) => unknown } = {}) {
    if (!doc.saved) return
    const isLatest = reads.take()
    const record = await read(doc.id, !quiet)
    if (isLatest()) take(record)
  }

  // The form is replaced before the caption is worked out, since the stage is computed from it.
  // The listeners are not awaited: the phase can turn "ready" while they still work, and their
  // failure is reported without undoing the fill.
  function fill(record: Stored) {
    isNew.value = false
    form.value = options.toForm ? options.toForm(record, form.value) : (record as unknown as Form)
    const usual = usualCaption(doc, captions)
    setCaption(options.caption ? options.caption(usual, doc) : usual)
    filling.run(record).catch(reportError)
  }

  function setCaption(caption: string | undefined) {
    if (caption !== undefined) title.value = caption ? `${doc.name}-${caption}` : name
  }

  async function write<Data>(request: Answer<Data>, signal?: () => void) {
    const answer = await request
    if (!succeeded(answer)) throw new RequestError('unanswered')
    // A read that is still on its way shows the document as it was before.
    reads.cancel()
    if (signal) signal()
    else if (listFlag) raiseFlags(listFlag)
    return answer.data
  }

  // The copy is open again (status 2), and without an id it no longer counts as saved, so `reload`
  // does nothing for it. `isNew` is left alone and stays false for a copied record.
  function setShowNewOrder() {
    reads.cancel()
    const cleared = { id: '', number: '', approveStatus: '', approveInstanceId: '', status: '2' }
    Object.assign(form.value, cleared)
    // With the old key the server could drop the copy's save as a repeat.
    requestId.value = createRequestId()
    title.value = name
    copying.run().catch(reportError)
  }

  // The phase changes before the delay starts, so `perform` refuses actions while the page is
  // still visible.
  function leave(afterMilliseconds: number) {
    phase.value = 'gone'
    page.closeAfter(afterMilliseconds)
  }

  const stage = computed(() => stageOf(form.value, hasApproveFlow.value))
  // The keys are taken once, so `stageOf` must return the same ones for every form. With a
  // computed for each, a reader of one flag is not rerun when another changes.
  const stageFields = Object.keys(stage.value).map((key) => [
    key,
    computed(() => stage.value[key as keyof Stage]),
  ])

  // Only a missing rule falls back to the usual one; a rule that answers false unlocks even a
  // confirmed document.
  const readOnly = computed((): boolean => {
    const usual = isLocked(stage.value)
    return options.readOnly?.(usual, doc) ?? usual
  })

  // The order matters: the stage also has a `hasApproveFlow`, as a computed that cannot be
  // written. The plain ref below must replace it, because the flow check assigns to
  // `doc.hasApproveFlow`.
  const members = {
    ...(Object.fromEntries(stageFields) as Record<keyof Stage, Ref<boolean>>),
    name: computed(() => (hasApproveFlow.value && options.approvalName) || name),
    form,
    title,
    phase,
    isNew,
    readOnly,
    busy,
    requestId,
    configObj,
    showForm,
    hasApproveFlow,
    holdsTask: ref(false),
    id: computed(() => form.value.id ?? ''),
    may: options.rights ? rightsOf(options.rights) : () => true,
    question,
    ask: question.ask,
    load,
    reload,
    fill,
    setCaption,
    setShowNewOrder,
    leave,
    perform,
    write,
    onNew: starting.on,
    onFill: filling.on,
    onCopy: copying.on,
    onOpen(step: () => unknown) {
      opening.on(step)
      // A field that appears later still needs its list.
      if (hasBegun) Promise.resolve().then(step).catch(reportError)
    },
  }
  // The functions above close over `doc`, so none that uses it may run before this line.
  const doc = proxyRefs(members) as DocumentPage<Form, Stored>

  if (listFlag && !options.keepsFlag) lowerFlag(listFlag)
  // Loading starts after setup, so the parts that a page sets up after this call can still add
  // their opening steps and listeners in time.
  onBeforeMount(load)
  return doc
}
