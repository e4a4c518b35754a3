import { $api } from '@/api'
import { dataOf, RequestError } from '@/common/request'
import type { Id } from '@/common/values'

/** One stored line with its rolls. Fails for a line that the server does not know. */
export async function readLine(id: Id, loading = false) {
  const line = await dataOf($api.saleDistribution.remote('itemDetail', { id }, loading))
  if (!line) throw new RequestError('unanswered')
  return line
}
