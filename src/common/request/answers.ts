import { ref } from 'vue'
import { toast } from '@/platform/dialogs'
import { sameValue } from '../values'
import { NO_NETWORK, RequestError, type ApiResponse, type PageResult } from './types'

export const UNEXPLAINED_FAILURE = '操作失败，请稍后重试'

/**
 * Whether the server said code 0. The request layer also passes on answers without a code, such
 * as a gateway's error page, so a resolved request is not yet a success.
 */
export const isOk = <A extends ApiResponse>(
  answer: A | undefined,
): answer is A & { code: 0 | '0' } => sameValue(answer?.code, 0)

/** `isOk` for writes: when the answer is no success, the user is told so. */
export function succeeded<A extends ApiResponse>(
  answer: A | undefined,
): answer is A & { code: 0 | '0' } {
  const reason = answer?.data
  if (isOk(answer)) return true
  toast(typeof reason === 'string' && reason ? reason : UNEXPLAINED_FAILURE)
  return false
}

const reads = ref(0)

/** Whether the page is still being told something: a picker without options may yet get some. */
export const isReading = () => reads.value > 0

/** The `data` of a code 0 answer; any other outcome fails like a refused request. */
export async function dataOf<T>(request: Promise<ApiResponse<T> | undefined>): Promise<T> {
  reads.value += 1
  const answer = await request.finally(() => (reads.value -= 1))
  if (!isOk(answer)) throw new RequestError('unanswered', '', { isSilent: true })
  return answer.data
}

/** For what the user has set off: tells of a failure that was kept quiet so far. */
export function tellSilent(error: unknown) {
  if (!(error instanceof RequestError && error.isSilent)) return
  toast(error.kind === 'transport' ? NO_NETWORK : UNEXPLAINED_FAILURE, 5000)
}

/** The rows of an answer that is either a plain list or a page. */
export async function rowsOf<Row>(
  request: Promise<ApiResponse<PageResult<Row> | Row[]> | undefined>,
): Promise<Row[]> {
  const data = await dataOf(request)
  return Array.isArray(data) ? data : (data?.data ?? [])
}

/**
 * For lists that money must not be booked without. One that was lost on its way fails; who may not read
 * it, and so is refused, still has to be able to sell.
 */
export async function unlessRefused<Row>(rows: Promise<Row[]>): Promise<Row[]> {
  try {
    return await rows
  } catch (error) {
    if (error instanceof RequestError && error.kind === 'refused') return []
    throw error
  }
}
