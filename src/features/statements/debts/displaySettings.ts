/*
 * Keeps which parts of a debt list are switched on and the format of its export. The side's
 * totals, contact switches and figures supply the keys and captions; stored values are read once,
 * when the composable is called. `saveSettings` changes the ref and writes both records back.
 */
import { ref } from 'vue'
import type { SpreadsheetFormat } from '@/common/contracts/webView'
import { parseJson } from '@/common/values'
import { storage } from '@/platform/storage'
import type { DebtSide } from './sides'

export type Switches = Partial<Record<string, boolean>>

/** Both lists share it. */
const FORMAT_KEY = 'settingformatType'

/** Key → caption, in the popup's order. */
const captionsOf = ({ totals, contactSwitches, figures }: DebtSide): Record<string, string> => ({
  ...Object.fromEntries(totals.map(([key, setting]) => [key, setting])),
  ...contactSwitches,
  ...Object.fromEntries(figures.map(([key, label]) => [key, label.replace('：', '')])),
})

export function useDisplaySettings(side: DebtSide) {
  const captions = captionsOf(side)
  const allOn = Object.fromEntries(Object.keys(captions).map((key) => [key, true]))
  const stored = parseJson<Switches>(storage.get<string>(side.storageKeys.switches))
  // Stored switches replace the defaults as a whole: a key they lack reads as undefined, not as
  // true.
  const shown = ref<Switches>(stored ?? allOn)
  const formatType = ref(storage.get<SpreadsheetFormat>(FORMAT_KEY) ?? 'xls')

  function saveSettings(switches: Switches) {
    shown.value = switches
    storage.set(side.storageKeys.switches, JSON.stringify(switches))
    // A change to `formatType` alone is not stored until the settings are saved.
    storage.set(FORMAT_KEY, formatType.value)
  }

  return { captions, shown, formatType, saveSettings }
}
