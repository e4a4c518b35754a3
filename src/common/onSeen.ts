import { onScopeDispose } from 'vue'
import { onShow, usePage } from '@/platform/navigation'
import { onAppShow } from '@/platform/system'

/** `onShow`, and also the app's return to the foreground: "today" may be another day by then. */
export function onSeen(callback: () => unknown) {
  const { isTop } = usePage()
  onShow(callback)
  onScopeDispose(onAppShow(() => isTop.value && callback()))
}
