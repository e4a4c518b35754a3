import type { Id } from '@/common/values'
import { get, post } from './entry'

/**
 * What an upload belongs to: 4 company, 15 customer, 17 collection QR code, 22 search, 23 model and
 * 24 colour-card images of a product, 29 document or line, 34 processing order, 40 picture to
 * search by, 45 employee, 47 receipt or payment, 50 category, 51 partner's head or licence.
 */
export type UploadSourceType = 4 | 15 | 17 | 22 | 23 | 24 | 29 | 34 | 40 | 45 | 47 | 50 | 51

interface Attachment {
  id: Id
  url: string
  path: string
}

// prettier-ignore
export const attach = {
  attachUpload: post<{ filePath: string; sourceType: UploadSourceType }, Attachment>('note', '/attach/upload'),
  get: get<{ id: Id }, string>('/attach/url'),
}
