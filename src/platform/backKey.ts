import { topPage } from './navigation/stack'

/** Lets "back" close something that covers the whole app. Call the result once it has closed. */
export function takeBackKey(close: () => void) {
  const handlers = topPage.value?.backHandlers ?? []
  const handler = () => {
    close()
    return true
  }
  handlers.push(handler)
  return () => {
    if (handlers.includes(handler)) handlers.splice(handlers.indexOf(handler), 1)
  }
}
