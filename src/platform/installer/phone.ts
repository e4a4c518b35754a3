/*
 * Downloads a package to one fixed file in the cache directory and gives its address to the host
 * for installing. The outer promise covers the preparation, `finished` the transfer itself.
 */
import { FileTransfer } from '@capacitor/file-transfer'
import { Directory, Filesystem } from '@capacitor/filesystem'
import { host } from '../host'
import type { Installer } from './types'

export const installer: Installer = {
  async startDownload({ href }, onProgress) {
    const { uri } = await Filesystem.getUri({ directory: Directory.Cache, path: 'update.apk' })
    // Added before the transfer starts, so that no early progress is missed. Without a positive
    // length there is no total to report, only `connected`.
    const listener = await FileTransfer.addListener('progress', ({ bytes, contentLength }) =>
      onProgress(
        contentLength > 0
          ? { state: 'receiving', downloadedSize: bytes, totalSize: contentLength }
          : { state: 'connected' },
      ),
    )
    const finished = FileTransfer.downloadFile({ url: href, path: uri, progress: true })
      .then(() => ({ install: () => host.install({ uri }) }))
      .finally(() => listener.remove())
    // Wrapped in an object, because an async function that returned the bare promise would wait
    // for the whole download.
    return { finished }
  },
}
