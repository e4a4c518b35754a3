/*
 * Checks that a failed upload both rejects and leaves a message, whether the line is dead, the
 * server sends an error page or it refuses. The photo choice, the HTTP upload and the toast are
 * replaced, while the request layer stays real.
 */
import { expect, it, vi } from 'vitest'
import { toast } from '@/platform/dialogs'
import { http, TransportError } from '@/platform/http'
import { askForPhotos } from './permissions'
import { chooseAndUpload } from './upload'

vi.mock('./permissions')
// Only toast is replaced; withLoading stays real because it runs the upload.
vi.mock('@/platform/dialogs', async (original) => ({ ...(await original()), toast: vi.fn() }))

it.each([
  ['a dead line', () => Promise.reject(new TransportError('request:fail')), '图片上传失败'],
  ['an error page', async () => ({ status: 502, text: '<html>' }), '图片上传失败'],
  ['a refusal', async () => ({ status: 200, text: '{"code":1,"message":"太大"}' }), '太大'],
])('%s is not passed over in silence', async (_, upload, message) => {
  vi.mocked(askForPhotos).mockResolvedValue(['blob:1'])
  vi.spyOn(http, 'upload').mockImplementation(upload)
  await expect(chooseAndUpload(40)).rejects.toThrow()
  expect(vi.mocked(toast).mock.lastCall?.[0]).toContain(message)
})
