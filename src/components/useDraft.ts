import { ref, watch, type Ref } from 'vue'

/** A popup's working record: made afresh at each opening, so that a cancelled edit leaves no trace. */
export function useDraft<Draft>(show: Ref<boolean>, fresh: () => Draft) {
  const draft = ref(fresh()) as Ref<Draft>
  watch(show, (shown) => shown && (draft.value = fresh()))
  return draft
}
