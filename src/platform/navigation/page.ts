/** What a page, or a component inside it, knows of its place on the stack. */
import {
  computed,
  inject,
  onMounted,
  onScopeDispose,
  watch,
  type InjectionKey,
  type Ref,
} from 'vue'
import { closePage, noteClosing, stack, topPage, type StackEntry } from './stack'

export const pageKey: InjectionKey<StackEntry> = Symbol('page')

function currentPage() {
  const page = inject(pageKey)
  if (!page) throw new Error('Only for use in the setup of a page or of a component inside one')
  return page
}

export function usePage() {
  const page = currentPage()
  return {
    path: page.path,
    query: page.query,
    isTop: computed(() => topPage.value === page),

    /** A structured parameter; nothing when it is absent or malformed. */
    json<T extends object>(name: string): T | undefined {
      try {
        const value: unknown = JSON.parse(page.query[name] ?? '')
        return typeof value === 'object' && value !== null ? (value as T) : undefined
      } catch {
        return undefined
      }
    },

    /** Closes this page and no other, however late it is called. */
    close: () => closePage(page),

    /** A guarded write awaits it: the page stays busy until it has gone. */
    closeAfter: (milliseconds: number) =>
      new Promise<void>((resolve) => {
        setTimeout(() => resolve(closePage(page)), milliseconds)
      }),
  }
}

/** Runs when the page first appears and each time it is uncovered. */
export function onShow(callback: () => unknown) {
  const { isTop } = usePage()
  onMounted(callback)
  watch(isTop, (shown) => shown && callback())
}

/** Asked before the user's "back" closes the page, the latest first. Return true to keep it open. */
export function onBackPress(handler: () => boolean | void) {
  const handlers = inject(pageKey, undefined)?.backHandlers ?? []
  handlers.push(handler)
  onScopeDispose(() => handlers.splice(handlers.indexOf(handler), 1))
}

/** Lets "back" close a popup instead of its page. */
export function closeOnBack(open: Ref<boolean>) {
  let byBack = false
  watch(open, (isOpen) => {
    if (!isOpen && !byBack) noteClosing()
    byBack = false
  })
  onBackPress(() => {
    if (!open.value) return false
    byBack = true
    open.value = false
    return true
  })
}

/** Names what one page offers to the page it opens: callbacks, and state to read or write. */
export type Contract<Offer> = symbol & { readonly offer?: Offer }

export const defineContract = <Offer>(name: string) => Symbol(name) as Contract<Offer>

export function offer<Offer>(contract: Contract<Offer>, implementation: NoInfer<Offer>) {
  currentPage().offers.set(contract, implementation)
}

/** What the page directly below offers under the contract, if anything. */
export function useOpener<Offer>(contract: Contract<Offer>) {
  const below = stack.value[stack.value.indexOf(currentPage()) - 1]
  return below?.offers.get(contract) as Offer | undefined
}

export class MissingOpenerError extends Error {}

/** For a page that is nothing without its opener: opened alone (a reload), it closes again. */
export function requireOpener<Offer>(contract: Contract<Offer>) {
  const opener = useOpener(contract)
  if (opener === undefined) throw new MissingOpenerError(contract.description)
  return opener
}
