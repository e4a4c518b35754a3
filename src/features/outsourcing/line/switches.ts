import { computed } from 'vue'
import { useSwitches } from '@/components/settings'
import type { Kind } from '../kinds'

/** An editor's switches, by key and caption. Each kind of order remembers its own. */
export function useKindSwitches<Key extends string>(kind: Kind, captions: Record<Key, string>) {
  const keys = Object.keys(captions) as Key[]
  const storedAs = (key: Key) => key + kind.switchSuffix
  const switches = useSwitches(
    keys.map((key) => ({ localKey: storedAs(key), name: captions[key] })),
  )
  const on = computed(
    () =>
      Object.fromEntries(keys.map((key) => [key, switches.on[storedAs(key)]])) as Record<
        Key,
        boolean
      >,
  )
  return { switches, on }
}
