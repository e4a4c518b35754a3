import { toast } from './dialogs'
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

/**
 * Keeps the page in front, and its popup, until the server has answered a write. It may refuse, and what
 * was typed has to be there still.
 */
export function stayUntilAnswered<Answer>(write: Promise<Answer>) {
  return write.finally(takeBackKey(() => toast('正在提交，请稍候')))
}
