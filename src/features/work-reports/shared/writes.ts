import { useWriteGuard } from '@/common/async'
import { reportError } from '@/common/errors'
import { RequestError, succeeded, type ApiResponse } from '@/common/request'
import { useQuestion, type Action } from '@/documents/lifecycle/useQuestion'

export type Write = () => Promise<ApiResponse | undefined>

/**
 * A page's writes and the question before them: `<QuestionDialog :question :busy />`. One write
 * runs at a time, and a failed one leaves its question open.
 */
export function useWrites() {
  const { busy, guard } = useWriteGuard()
  let isOver = false

  const perform = guard(async (action: Action) => {
    try {
      if (!isOver) await action()
    } catch (error) {
      reportError(error)
    }
  })

  async function send(write: Write) {
    if (!succeeded(await write())) throw new RequestError('refused')
  }

  return {
    busy,
    question: useQuestion(perform),
    perform,
    send,

    /**
     * The write after which the page leaves. Workers are paid by these records and the server does
     * not recognise a repeat, so nothing more is sent while the page is still in view.
     */
    async sendLast(write: Write) {
      await send(write)
      isOver = true
    },
  }
}
