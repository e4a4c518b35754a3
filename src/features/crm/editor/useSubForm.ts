import { ref, type Ref } from 'vue'
import type { RecordForm } from '@/common/useStoredRecord'
import { copyOf } from '@/common/values'
import { toast } from '@/platform/dialogs'
import { requireOpener, usePage } from '@/platform/navigation'
import { customerDraft } from '../customers/contracts'
import type { CustomerForm } from '../customers/customerForm'

interface SubFormRules<Entry> {
  entriesOf: (customer: CustomerForm) => Entry[]
  blank: () => Entry
  problem: (entry: Entry) => string | false | undefined
  finish?: (entry: Entry) => Entry
}

/** Edits a copy of the customer editor's entry at `index`, or a new one for -1. Nothing is sent. */
export function useSubForm<Entry>({ entriesOf, blank, problem, finish }: SubFormRules<Entry>) {
  const page = usePage()
  const entries = entriesOf(requireOpener(customerDraft).curModel)
  const index = Number(page.query.index)
  const stored = entries[index]
  const entry = ref(copyOf(stored) ?? blank()) as Ref<Entry>

  function save() {
    // A second tap, or the user has left while a picture was going up.
    if (!page.isTop.value) return
    const fault = problem(entry.value)
    if (fault) return toast(fault)
    entries[stored ? index : entries.length] = copyOf(finish?.(entry.value) ?? entry.value)
    page.close()
  }

  const form: RecordForm = { status: 'ready', editing: true, saving: false, reload() {}, save }
  return { entry, form }
}
