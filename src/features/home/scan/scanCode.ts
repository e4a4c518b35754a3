/** The home page's scanner: what was scanned decides where it leads. */
import { accessCode } from '@/api/accessCode'
import { askForCode } from '@/common/permissions'
import { dataOf } from '@/common/request'
import { session } from '@/common/session'
import { sameValue } from '@/common/values'
import { toast } from '@/platform/dialogs'
import { navigateTo, type Query } from '@/platform/navigation'
import type { ScannedCode } from '@/platform/scanner'

/**
 * The question mark belongs to the mark: a link without a query is no mandate and is shown as an
 * ordinary scan result.
 */
const MANDATE_MARK = '/pages/index/mandatelogin?'

export const toastCode = ({ type, text }: ScannedCode) =>
  toast(`条码类型：${type}，条码内容:${text}`)

/** The server wants the values as they were printed, so nothing is decoded. */
function rawValuesOf(query: string): Query {
  const pairs = query
    .split('&')
    .filter(Boolean)
    .map((pair) => pair.split('='))
  // Only the first equals sign parts name from value: `code=a%41=#` gives `a%41=#`. A name without
  // one gets an empty text, and of a repeated name the last value stays.
  return Object.fromEntries(pairs.map(([name, ...value]) => [name, value.join('=')]))
}

async function openMandate(query: string) {
  const values = rawValuesOf(query)
  const { code, orderId } = values
  const access = await dataOf(accessCode.accessCodeScan.post({ code }))
  // No answer counts as unbound too. All values go along, so an `orderId` in the link reaches the
  // binding page.
  if (!access?.isBind) return navigateTo('/sub-factory/mandate/bind', values)
  if (!sameValue(access.companyId, session.companyId)) return toast('该码已绑定公司', 4000)

  return orderId
    ? navigateTo('/sub-factory/mandate/process', { orderId })
    : navigateTo('/sub-factory/mandate/processList', { keyword: access.factoryName })
}

/**
 * The login prefix is tested first and must open the text, while the mandate mark may stand
 * anywhere in it, whatever the host before it.
 */
export function toScanPage(code: ScannedCode) {
  const { text } = code
  if (text.startsWith('scanLogin')) {
    return navigateTo('/pages/tabbar/home/scanLogin', { randomNum: text })
  }
  const mark = text.indexOf(MANDATE_MARK)
  if (mark >= 0) return openMandate(text.slice(mark + MANDATE_MARK.length))

  toastCode(code)
  return navigateTo('/pages/tabbar/home/scanResult', { fromNumber: text })
}

export async function scanCode() {
  // Without a code nothing opens.
  const code = await askForCode()
  if (code) await toScanPage(code)
}
