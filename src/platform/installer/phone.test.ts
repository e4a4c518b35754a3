/*
 * Drives the phone installer through the shared entry point, with the host and both Capacitor
 * plugins mocked so that no device is needed.
 */
import { FileTransfer } from '@capacitor/file-transfer'
import { expect, it, vi } from 'vitest'
import { host } from '../host'
import { startDownload } from '.'

vi.mock('../runtime', () => ({ isPhone: true }))
vi.mock('../host', () => ({ host: { install: vi.fn() } }))
vi.mock('@capacitor/filesystem', () => ({
  Directory: { Cache: 'CACHE' },
  Filesystem: { getUri: async ({ path }: { path: string }) => ({ uri: `file:///cache/${path}` }) },
}))
vi.mock('@capacitor/file-transfer', () => ({
  FileTransfer: {
    addListener: async () => ({ remove() {} }),
    downloadFile: vi.fn(async () => ({})),
  },
}))

it('fetches web addresses only, into a file of our own name, for the system installer', async () => {
  // The scheme is checked before an installer is even imported, so the transfer plugin stays
  // untouched.
  await expect(startDownload('file:///sdcard/other.apk', () => {})).rejects.toThrow()
  expect(FileTransfer.downloadFile).not.toHaveBeenCalled()

  // The last part of the address decodes to "../pages.zip", yet plays no part in the target path.
  const { finished } = await startDownload('https://example.com/..%2Fpages.zip', () => {})
  await (await finished).install()
  expect(host.install).toHaveBeenCalledExactlyOnceWith({ uri: 'file:///cache/update.apk' })
})
