import { computed, shallowReactive, toValue, type MaybeRefOrGetter } from 'vue'
import { storage } from '@/platform/storage'
import { onByDefault, switchCaptions, type SwitchKey } from './switchTable'

export interface SwitchItem<Key extends string = string> {
  localKey: Key
  name: string
  /** The state while nothing is stored. */
  vmodel?: boolean
}

export interface Switches<Key extends string = string> {
  readonly list: SwitchItem<Key>[]
  /** A key that the page does not list reads as off. */
  readonly on: Record<Key, boolean>
  set(key: Key, on: boolean): void
}

/** Storage is not reactive: this tells every open page of a change. */
const changes = shallowReactive(new Map<string, number>())

/** The stored state of a switch, for a page that reads one without offering it. */
export function storedSwitch(key: string) {
  changes.get(key)
  const stored = storage.get(key)
  return typeof stored === 'boolean' ? stored : undefined
}

function set(key: string, on: boolean) {
  storage.set(key, on)
  changes.set(key, (changes.get(key) ?? 0) + 1)
}

const itemOf = <Key extends SwitchKey>(localKey: Key) => ({
  localKey,
  name: switchCaptions[localKey],
  vmodel: onByDefault.includes(localKey),
})

/** A page's optional fields, remembered on the phone. Give a key, or an item with its own caption. */
export function useSwitches<Known extends SwitchKey = never, Own extends string = never>(
  entries: MaybeRefOrGetter<readonly (Known | SwitchItem<Own>)[]>,
): Switches<Known | Own> {
  const list = computed(() =>
    toValue(entries).map((entry) => (typeof entry === 'string' ? itemOf(entry) : entry)),
  )
  const on = computed(() =>
    Object.fromEntries(
      list.value.map(({ localKey, vmodel }) => [
        localKey,
        storedSwitch(localKey) ?? vmodel ?? false,
      ]),
    ),
  )
  return {
    set,
    get list() {
      return list.value
    },
    get on() {
      return on.value as Record<Known | Own, boolean>
    },
  }
}
