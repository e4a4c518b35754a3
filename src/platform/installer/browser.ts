/*
 * A browser obtains the package through `readFile` but cannot install it, so `install` rejects
 * with the code UNAVAILABLE.
 */
import { readFile } from '../files/read'
import type { Installer } from './types'

const install = () =>
  Promise.reject(Object.assign(new Error('浏览器不能安装应用'), { code: 'UNAVAILABLE' }))

export const installer: Installer = {
  startDownload: async (url) => ({ finished: readFile(url.href).then(() => ({ install })) }),
}
