/**
 * A new record whose save got no answer may be stored all the same. The server drops a repeat only by
 * its `requestId`, so before any other repeat the user is asked to look first.
 */
import { hideToast, showModal } from '@/platform/dialogs'
import { TransportError } from '@/platform/http'
import { topPageKey } from '@/platform/navigation'
import { emitEvent } from '../events'
import { copyOf, isBlank } from '../values'
import { RequestError, type ApiResponse } from './types'

const question = {
  content: '上次操作没有收到回复，可能已经成功。请先到列表核对，以免重复。',
  confirmText: '仍要继续',
}

/** The saves without an answer, each by its page and path, and the record that it is for. */
const unanswered = new Set<string>()

interface Body {
  id?: unknown
  requestId?: unknown
}

const isLost = ({ cause }: Error) => cause instanceof TransportError && !cause.unsent

/** Sends what adds a record, but asks before it may do so for the second time. */
export async function sendOnce<Answer extends ApiResponse>(
  path: string,
  body: Body,
  send: (body: object) => Promise<Answer>,
) {
  if (!isBlank(body.requestId)) return send(body)

  const save = [topPageKey(), path, body.id].join(' ')
  if (unanswered.has(save)) {
    const asked = copyOf(body)
    // It may still tell of the save before.
    hideToast()
    if (!(await showModal(question))) {
      emitEvent('unansweredSave')
      throw new RequestError('withheld')
    }
    unanswered.delete(save)
    return sendOnce(path, asked, send)
  }

  function note() {
    unanswered.add(save)
    emitEvent('unansweredSave')
  }

  try {
    const answer = await send(body)
    // A gateway's error page does not tell what the server did.
    if (isBlank(answer?.code)) note()
    return answer
  } catch (error) {
    if (error instanceof RequestError && isLost(error)) note()
    throw error
  }
}
