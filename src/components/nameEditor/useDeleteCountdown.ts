import { computed, onScopeDispose, ref } from 'vue'

const SECONDS = 3

/** Makes a delete button wait three seconds between a first tap and the one that counts. */
export function useDeleteCountdown() {
  const left = ref<number>()
  let timer: ReturnType<typeof setTimeout> | undefined

  function countFrom(seconds: number) {
    left.value = seconds
    if (seconds > 0) timer = setTimeout(() => countFrom(seconds - 1), 1000)
  }

  function reset() {
    clearTimeout(timer)
    left.value = undefined
  }
  onScopeDispose(reset)

  return {
    reset,
    waiting: computed(() => Boolean(left.value)),
    text: computed(() => {
      if (left.value === undefined) return '删除'
      return left.value > 0 ? `确认删除（${left.value}）` : '确认删除'
    }),
    /** Whether this tap is the one that deletes. */
    tap() {
      if (left.value === undefined) countFrom(SECONDS)
      return left.value === 0
    },
  }
}
