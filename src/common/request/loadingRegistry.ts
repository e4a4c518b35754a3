import { showLoading } from '@/platform/dialogs'

/** The paths of the requests that hold the loading overlay up. */
const paths: string[] = []
let overlay: ReturnType<typeof showLoading> | undefined

export function register(path: string) {
  if (!paths.includes(path)) paths.push(path)
  overlay ??= showLoading()
}

/** Takes out the request's own path or, when that is not registered, the first one inside it. */
export function release(path: string) {
  const own = paths.indexOf(path)
  const index = own >= 0 ? own : paths.findIndex((registered) => path.includes(registered))
  if (index >= 0) paths.splice(index, 1)
  if (paths.length === 0) {
    overlay?.hide()
    overlay = undefined
  }
}
