import { onScopeDispose, type Ref } from 'vue'
import { formatTime } from '@/common/util'
import { usePage } from '@/platform/navigation'
import { onAppShow } from '@/platform/system'

const DATE_FORMS = [2, 3] as const

/**
 * A new document that was left open overnight is dated on the day on which the user begins it, which is
 * the first tap on its page. From then on its dates may be meant.
 */
export function followDay(form: Ref<object>) {
  const { isTop } = usePage()
  let openedAt = Date.now()

  function startToday() {
    const now = Date.now()
    if (formatTime(openedAt, 3) === formatTime(now, 3)) return
    for (const [field, value] of Object.entries(form.value)) {
      const mode = DATE_FORMS.find((one) => value === formatTime(openedAt, one))
      if (mode) Object.assign(form.value, { [field]: formatTime(now, mode) })
    }
    openedAt = now
  }

  function begin() {
    if (!isTop.value) return
    startToday()
    stop()
  }

  function stop() {
    stopHearing()
    window.removeEventListener('click', begin, true)
  }

  const stopHearing = onAppShow(startToday)
  window.addEventListener('click', begin, true)
  onScopeDispose(stop)
}
