import type { WebViewRequest } from '@/common/contracts/webView'
import type { ApiResponse } from '@/common/request'
import { parseJson } from '@/common/values'
import { readFile } from '@/platform/files'
import type { Rom } from '@/platform/system'
import { exportLink, type Credentials } from './exportLink'

const EXTENSIONS = ['pdf', 'xls', 'xlsx']
const LAST_ROM_WITHOUT_VIEWER = [4, 0, 0]
/** File systems allow 255 bytes, and a Chinese character takes three. */
const MAX_NAME_LENGTH = 80

function isWebAddress(address: string) {
  try {
    return /^https?:$/.test(new URL(address, location.href).protocol)
  } catch {
    return false
  }
}

/** What a request shows. An empty `fileType` is a web page. */
export function targetOf(request: WebViewRequest, user: Credentials) {
  if (!request.url) return exportLink(request, user)
  if (!isWebAddress(request.url)) return undefined
  return { src: request.url, fileType: request.isContractAttach ? 'pdf' : '' }
}

/** Names hold what people typed for a company or a customer, which must not act as a path. */
export function downloadName({ fileName, formatType }: WebViewRequest, fileType: string) {
  const extension = [formatType, fileType].find((type) => EXTENSIONS.includes(type ?? '')) ?? 'xlsx'
  const name = `${fileName ?? ''}`.trim().replace(/[\\/\p{Cc}]|\.{2,}|^\./gu, '_')
  return `${[...name].slice(0, MAX_NAME_LENGTH).join('') || '文件'}.${extension}`
}

/** HarmonyOS up to 4.0.0 also hands a PDF to the system's own viewer. */
export function opensInSystemViewer({ romName, romVersion }: Rom, fileType: string) {
  if (fileType !== 'pdf' || romName !== 'HarmonyOS') return false
  const parts = romVersion.split('.').map((part) => Number.parseInt(part))
  const difference = LAST_ROM_WITHOUT_VIEWER.map((part, index) => Number(parts[index]) - part)
  return !(Number(difference.find((step) => step !== 0)) > 0)
}

/** The server's words, when it answered a link with a refusal in place of the file. */
export class RefusedDownload extends Error {}

export async function download(address: string) {
  const content = await readFile(address)
  if ((await content.slice(0, 1).text()) !== '{') return content
  throw new RefusedDownload(parseJson<ApiResponse>(await content.text())?.message || '加载失败')
}
