import { FileOpener } from '@capacitor-community/file-opener'
import { Directory, Filesystem } from '@capacitor/filesystem'
import { base64Of } from '../base64'

/** Puts a file into the app's cache, from where other apps can be given it. */
export async function cacheFile(content: Blob, name: string) {
  // Names are made from customers' names and the like, so they must not act as paths.
  const path = `outbox/${name.replace(/[\\/:*?"<>|#%]|^\.+/g, '_')}`
  const data = await base64Of(content)
  const file = await Filesystem.writeFile({
    path,
    data,
    directory: Directory.Cache,
    recursive: true,
  })
  return file.uri
}

export async function openInViewer(content: Blob, name: string) {
  await FileOpener.open({ filePath: await cacheFile(content, name), openWithDefault: true })
}
