/**
 * A new record whose save got no answer may be stored all the same. The server drops what repeats both
 * `requestId` and content, so before any other repeat the user is asked to look first.
 */
import { hideToast, showModal } from '@/platform/dialogs'
import { TransportError } from '@/platform/http'
import { topPageKey } from '@/platform/navigation'
import { copyOf, isBlank } from '../values'
import { RequestError, type ApiResponse } from './types'

const question = {
  content: '上次操作没有收到回复，可能已经成功。请先到列表核对，以免重复。',
  confirmText: '仍要继续',
}

/**
 * The saves without an answer, each by its page and path, and the record that it is for; with the
 * content whose repeat the server drops.
 */
const unanswered = new Map<string, string | undefined>()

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
  const save = [topPageKey(), path, body.id].join(' ')
  const droppable = isBlank(body.requestId) ? undefined : JSON.stringify(body)
  if (unanswered.has(save) && (!droppable || droppable !== unanswered.get(save))) {
    const asked = copyOf(body)
    // It may still tell of the save before.
    hideToast()
    if (!(await showModal(question))) throw new RequestError('withheld')
    unanswered.delete(save)
    return sendOnce(path, asked, send)
  }

  const note = () => unanswered.set(save, droppable)

  try {
    const answer = await send(body)
    // A gateway's error page does not tell what the server did.
    if (isBlank(answer?.code)) note()
    else unanswered.delete(save)
    return answer
  } catch (error) {
    if (error instanceof RequestError && isLost(error)) note()
    throw error
  }
}
