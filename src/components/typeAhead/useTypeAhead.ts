import { computed, onScopeDispose, ref } from 'vue'
import { createTurns, wait } from '@/common/async'
import { reportError } from '@/common/errors'
import { withLoading } from '@/platform/dialogs'
import { findNamed, type ItemKey } from './itemKey'
import { track, trackName } from './pendingWork'
import type { Candidates } from './useCandidates'

const TYPING_PAUSE_MS = 60

interface Field<Row> {
  candidates(): Candidates<Row>
  itemKey(): ItemKey
  /** The name that the record holds. */
  name(): string
  match?(): ((rows: Row[], text: string) => Row | undefined) | undefined
  choose(row: Row): unknown
  /** Takes a name that no candidate has, or "". */
  keepTyped(text: string): unknown
}

/** The tap that left the field: an overlay would take the button from under the finger. */
async function endOfTap() {
  while (document.querySelector(':active')) await wait(20)
}

/** Typing, searching and leaving. The record is written on a choice or on leaving, never per key. */
export function useTypeAhead<Row>(field: Field<Row>) {
  const draft = ref<string>()
  const open = ref(false)
  const text = computed(() => draft.value ?? field.name())
  const edits = createTurns()
  let timer: ReturnType<typeof setTimeout> | undefined
  let searching: Promise<void> | undefined

  function cancelTimer() {
    clearTimeout(timer)
    timer = undefined
  }

  function search(keyword: string) {
    cancelTimer()
    const current = field
      .candidates()
      .search(keyword.trim())
      .catch(reportError)
      .finally(() => {
        if (searching === current) searching = undefined
      })
    searching = current
  }

  /** The field may be tapped into again meanwhile, which searches anew. */
  async function endOfSearch() {
    while (searching) await searching
  }

  function offer(keyword = text.value) {
    open.value = true
    cancelTimer()
    timer = setTimeout(() => search(keyword), TYPING_PAUSE_MS)
  }

  function type(typed: string) {
    if (typed === text.value) return
    edits.cancel()
    draft.value = typed
    offer()
  }

  function close() {
    cancelTimer()
    open.value = false
    draft.value = undefined
  }

  function choose(row: Row) {
    edits.cancel()
    close()
    return track(Promise.resolve(field.choose(row)))
  }

  function candidateNamed(name: string) {
    const { own, rows } = field.candidates()
    const all = [...own, ...rows]
    const match = field.match?.()
    return match ? match(all, name) : findNamed(all, field.itemKey(), name)
  }

  async function takeName(typed: string) {
    const listed = candidateNamed(typed)
    return listed ? field.choose(listed) : trackName(takeUnlisted(typed))
  }

  /** Someone who types fast leaves before the answer; a known name must not become a new record. */
  async function takeUnlisted(typed: string) {
    const isLatest = edits.take()
    const isSearched = typed && searching
    await Promise.all([field.keepTyped(typed), isSearched && endOfSearch()])
    const late = isSearched && isLatest() && field.name() === typed && candidateNamed(typed)
    if (late) await field.choose(late)
  }

  /** Only articles are listed by number and name. */
  const holdsArticle = () => field.name() !== '' && field.itemKey() === 'number_name'

  /** Until it is known whether the catalogue has the new one, nothing can be entered for it. */
  async function replaceArticle(typed: string) {
    open.value = false
    await Promise.race([endOfSearch(), endOfTap()])
    if (searching) await withLoading('加载中...', endOfSearch)
    close()
    await takeName(typed)
  }

  /** Keyboards put a blank after a word that they complete, and a pasted name often brings one. */
  function leave() {
    const typed = text.value.trim()
    const changed = typed !== field.name().trim()
    if (changed && typed) {
      if (timer) search(typed)
      if (searching && holdsArticle()) return track(trackName(replaceArticle(typed)))
    }
    close()
    return changed ? track(takeName(typed)) : undefined
  }

  onScopeDispose(cancelTimer)
  return { text, open, offer, type, choose, leave }
}
