/** The home page's scanner: what was scanned decides where it leads. */
import { accessCode } from '@/api/accessCode'
import { askForCode } from '@/common/permissions'
import { dataOf } from '@/common/request'
import { session } from '@/common/session'
import { sameValue } from '@/common/values'
import { toast } from '@/platform/dialogs'
import { navigateTo } from '@/platform/navigation'
import type { ScannedCode } from '@/platform/scanner'

const MANDATE_MARK = '/pages/index/mandatelogin?'

export const announce = ({ type, text }: ScannedCode) =>
  toast(`条码类型：${type}，条码内容:${text}`)

/** The server wants the values as they were printed, so nothing is decoded. */
function rawValueOf(query: string, name: string) {
  const pair = query.split('&').findLast((one) => one.split('=')[0] === name)
  return pair?.slice(name.length + 1)
}

async function openMandate(query: string) {
  const code = rawValueOf(query, 'code')
  const access = await dataOf(accessCode.accessCodeScan.post({ code }))
  if (!access?.isBind) return navigateTo(`/sub-factory/mandate/bind?${query}`)
  if (!sameValue(access.companyId, session.companyId)) return toast('该码已绑定公司', 4000)

  const orderId = rawValueOf(query, 'orderId')
  return orderId
    ? navigateTo('/sub-factory/mandate/process', { orderId })
    : navigateTo('/sub-factory/mandate/processList', { keyword: access.factoryName })
}

export function toScanPage(code: ScannedCode) {
  const { text } = code
  if (text.startsWith('scanLogin')) {
    return navigateTo('/pages/tabbar/home/scanLogin', { randomNum: text })
  }
  const mark = text.indexOf(MANDATE_MARK)
  if (mark >= 0) return openMandate(text.slice(mark + MANDATE_MARK.length))

  announce(code)
  return navigateTo('/pages/tabbar/home/scanResult', { fromNumber: text })
}

export async function scanCode() {
  const code = await askForCode()
  if (code) await toScanPage(code)
}
