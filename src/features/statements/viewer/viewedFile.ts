import type { WebViewRequest } from '@/common/contracts/webView'
import { $loginUnit } from '@/common/login_unit'
import { SESSION_EXPIRED, type ApiResponse } from '@/common/request'
import { session } from '@/common/session'
import { settings } from '@/common/settings'
import { parseJson, sameValue } from '@/common/values'
import { readFile } from '@/platform/files'
import type { Rom } from '@/platform/system'
import { exportLink, type Credentials } from './exportLink'

const EXTENSIONS = ['pdf', 'xls', 'xlsx']
const LAST_ROM_WITHOUT_VIEWER = [4, 0, 0]
/** File systems allow 255 bytes, and a Chinese character takes three. */
const MAX_NAME_LENGTH = 80

function webOriginOf(address: string) {
  try {
    const { protocol, origin } = new URL(address, location.href)
    return /^https?:$/.test(protocol) ? origin : undefined
  } catch {
    return undefined
  }
}

/** Whether the address is on a host of our own settings. */
function isOwn(address: string) {
  const { production, test, contractUrl, testContractUrl, userAgreementUrl, privacyPolicyUrl } =
    settings
  const own = [
    production.baseUrl,
    test.baseUrl,
    contractUrl,
    testContractUrl,
    userAgreementUrl,
    privacyPolicyUrl,
  ]
  const origin = webOriginOf(address)
  return !!origin && own.some((setting) => setting && webOriginOf(setting) === origin)
}

/** On iOS the native bridge answers any frame, so only our own pages run scripts. */
export const sandboxOf = (address: string) =>
  isOwn(address) ? 'allow-scripts allow-forms' : 'allow-forms'

/** A link can choose the title of any site, so another's page bears the name of its host. */
export const titleOf = ({ title, url, isContractAttach }: WebViewRequest) =>
  !url || isContractAttach || isOwn(url) ? title : webOriginOf(url)?.split('//')[1]

/** What a request shows. An empty `fileType` is a web page. */
export function targetOf(request: WebViewRequest, user: Credentials) {
  if (!request.url) return exportLink(request, user)
  if (!webOriginOf(request.url)) return undefined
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

async function fetchFile(request: WebViewRequest) {
  const content = await readFile(targetOf(request, session)?.src ?? '')
  if ((await content.slice(0, 1).text()) !== '{') return { content }
  return { refusal: parseJson<ApiResponse>(await content.text()) }
}

/** An export's link holds the token, so it is built anew for each try. */
export async function download(request: WebViewRequest) {
  let answer = await fetchFile(request)
  const hasExpired = !request.url && sameValue(answer.refusal?.code, SESSION_EXPIRED)
  if (hasExpired && (await $loginUnit.relogin())) answer = await fetchFile(request)
  if (answer.content) return answer.content
  throw new RefusedDownload(answer.refusal?.message || '加载失败')
}
