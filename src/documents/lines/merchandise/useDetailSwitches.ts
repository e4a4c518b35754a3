/** The switches "数量明细" and "批量输入" of a document's header. */
import type { MerchandiseItem } from '@/api/types/document'
import { isOn } from '@/common/values'
import { storage } from '@/platform/storage'
import { inDetailMode, type DetailMode } from './detailRows'

const DETAIL_SWITCHES = [
  { localKey: 'switchCloth', name: '数量明细' },
  { localKey: 'switchBhSellBatch', name: '批量输入' },
] as const

export type DetailSwitch = (typeof DETAIL_SWITCHES)[number]['localKey']

/** Where the phone remembers the two; under their own names unless a document says otherwise. */
interface DetailKeys extends Record<DetailSwitch, string> {
  /** "批量输入" comes back with "数量明细" in the next document. */
  remembersBatch?: boolean
}
const OWN_KEYS: DetailKeys = { switchCloth: 'switchCloth', switchBhSellBatch: 'switchBhSellBatch' }

/** For a new form. */
export function storedDetailMode(keys = OWN_KEYS) {
  const isBatchInput = isOn(storage.get<boolean>(keys.switchBhSellBatch))
  return { isBatchInput, switchCloth: isBatchInput || isOn(storage.get<boolean>(keys.switchCloth)) }
}

/** The two switches by their storage keys, which are also their names in the editor's query. */
export const detailQuery = (form: DetailMode) => ({
  switchCloth: Boolean(form.switchCloth),
  switchBhSellBatch: isOn(form.isBatchInput),
})

/** The result is the `switches` of a `SwitchSettings`. */
export function useDetailSwitches(
  doc: { form: DetailMode },
  lines: { items: MerchandiseItem[] },
  keys = OWN_KEYS,
) {
  function set(key: DetailSwitch, on: boolean) {
    const { form } = doc
    if (key === 'switchCloth') {
      Object.assign(form, { switchCloth: on, isBatchInput: on && isOn(form.isBatchInput) })
    } else {
      Object.assign(form, { isBatchInput: on, switchCloth: on || form.switchCloth })
    }
    const { switchCloth, switchBhSellBatch } = detailQuery(form)
    storage.set(keys.switchCloth, switchCloth)
    if (key !== 'switchCloth' || !keys.remembersBatch)
      storage.set(keys.switchBhSellBatch, switchBhSellBatch)
    for (const line of lines.items) Object.assign(line, inDetailMode(line, form))
  }

  return {
    list: [...DETAIL_SWITCHES],
    get on() {
      return detailQuery(doc.form)
    },
    set,
  }
}
