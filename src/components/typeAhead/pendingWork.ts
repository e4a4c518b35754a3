import { nextTick } from 'vue'
import { reportError } from '@/common/errors'
import { tellSilent } from '@/common/request/answers'
import { UploadError } from '@/common/upload'
import { toast, withLoading } from '@/platform/dialogs'
import { topPageKey } from '@/platform/navigation'

const pageInFront = () => topPageKey() ?? 0

/** What a page waits for, of the work begun on it or on the pages opened from it, such as a picker. */
function pendingWork() {
  const pages = new Map<Promise<unknown>, number>()
  return {
    async add(work: Promise<unknown>) {
      pages.set(work, pageInFront())
      await work.finally(() => pages.delete(work))
    },
    ofPage: () => [...pages.keys()].filter((work) => pages.get(work)! >= pageInFront()),
  }
}

const underWay = pendingWork()
/** Typed names that may turn out to be known ones. */
const searchedNames = pendingWork()

/**
 * Notes a choice whose consequences (a lookup, the page's handler) are not over yet. One that got lost
 * is told: the line may still hold the goods or the price before it.
 */
export async function track(work: Promise<unknown>) {
  try {
    await underWay.add(work)
  } catch (error) {
    tellSilent(error)
    throw error
  }
}

/** Lets a save wait for other lookups too: those that a picker, a scan or a quantity sets off. */
export const holdSave = (work: unknown) => void track(Promise.resolve(work)).catch(reportError)

/** Notes that a typed name is being looked for. */
export const trackName = searchedNames.add

/** Hands over the text being typed. A tap on a button does not take the focus on every phone. */
function leaveField() {
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
}

/** Awaited before something opens that is told of a customer or goods, whose name may just have been typed. */
export async function settleNames() {
  leaveField()
  while (searchedNames.ofPage().length > 0)
    await withLoading('加载中...', () => Promise.allSettled(searchedNames.ofPage()))
}

/**
 * Awaited first by a save: the type-ahead being typed in hands over its text, and what that sets
 * off comes to an end.
 *
 * Rejects, and so ends the save, when a picture that it waited for could not be uploaded: the record
 * would be stored without it.
 */
export async function settleTypeAheads() {
  leaveField()
  while (underWay.ofPage().length > 0) {
    for (const outcome of await Promise.allSettled(underWay.ofPage())) {
      if (outcome.status === 'fulfilled' || !(outcome.reason instanceof UploadError)) continue
      toast(outcome.reason.message)
      throw outcome.reason
    }
  }
  await nextTick()
}
