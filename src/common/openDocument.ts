import { navigateTo } from '@/platform/navigation'
import { documentPage, type DocumentKey } from './documentRouter'
import { session } from './session'
import type { Id } from './values'

/** For records that do not say in which edition their document was made: it is the company's. */
export function openDocument(key: DocumentKey, id: Id | undefined) {
  const page = documentPage(key, session.edition)
  return page && navigateTo(page, { id })
}
