import { logError } from '@/platform/log'
import { RequestError } from './request/types'

/** The end of the road for an error that nobody caught. A failed request is no fault of ours. */
export function reportError(error: unknown) {
  if (!(error instanceof RequestError)) logError('Uncaught', error)
}
