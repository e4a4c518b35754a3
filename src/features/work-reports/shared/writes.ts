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

  const perform = guard(async (action: Action) => {
    try {
      await action()
    } catch (error) {
      reportError(error)
    }
  })

  const question = useQuestion(perform)

  async function send(write: Write) {
    if (!succeeded(await write())) throw new RequestError('refused')
  }

  return {
    busy,
    question,
    perform,
    send,

    /**
     * The write after which the page leaves. Workers are paid by these records and the server does
     * not recognise a repeat, so the caller awaits the leaving: until then nothing more is sent.
     */
    async sendLast(write: Write) {
      await send(write)
      question.show = false
    },
  }
}
