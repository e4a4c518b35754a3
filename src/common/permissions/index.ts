/** Android's runtime permissions, and the one way in which pages ask for them. */
import { showModal, toast } from '@/platform/dialogs'
import { failureOf } from '@/platform/failure'
import { dial } from '@/platform/launcher'
import { logDebug, logError } from '@/platform/log'
import { androidPermissions } from '@/platform/permissions'
import { choosePhotos, type PhotoChoice } from '@/platform/photos'
import { platformName } from '@/platform/runtime'
import { readCode } from '@/platform/scanner'
import { PURPOSES, ROLES, type PermissionRequest, type Purpose, type Role } from './purposes'

export type { Purpose, Role }

const REFUSED = -1
const GRANTED = 1

export const isAndroid = platformName === 'android'

export const getPermissionList = (role: Role) => [...ROLES[role]]

/** Succeeds with code 1 and the result; rejects with code 2 and a description of the fault. */
async function asResult(call: () => Promise<number>) {
  try {
    return { code: 1, data: await call() }
  } catch (error) {
    const { code, message } = failureOf(error)
    throw { code: 2, data: `code:${code},msg:${message}!` }
  }
}

/** -1 when the role's (first) permission is not granted. */
export const checkPermission = (role: Role) =>
  asResult(() => androidPermissions.check(ROLES[role][0]))

/** 1 granted, 0 refused this time, -1 refused for good. */
export function requestPermissions(role: Role) {
  return asResult(async () => {
    const answers = await androidPermissions.request(getPermissionList(role))
    for (const name of answers.granted) logDebug(`已获取的权限：${name}`)
    for (const name of answers.deniedPresent) logDebug(`本次已拒绝的权限：${name}`)
    for (const name of answers.deniedAlways) logDebug(`永久拒绝的权限：${name}`)

    if (answers.deniedAlways.length > 0) return REFUSED
    return answers.deniedPresent.length === 0 && answers.granted.length > 0 ? GRANTED : 0
  })
}

export async function openPermissionSetting() {
  if (isAndroid) await androidPermissions.openSettings()
}

async function holdsAll(roles: readonly Role[]) {
  const checks = await Promise.allSettled(roles.map(checkPermission))
  return checks.every((check) => check.status === 'fulfilled' && check.value.data !== REFUSED)
}

/** Checks, explains, requests and points to the settings. True when the action may go ahead. */
export async function ensurePermission(purpose: Purpose) {
  const { roles, explanation, refusal, declinable }: PermissionRequest = PURPOSES[purpose]
  if (!isAndroid || (await holdsAll(roles))) return true

  const buttons = declinable ? {} : { confirmText: '知道了', showCancel: false }
  if (!(await showModal({ title: '提示', content: explanation, ...buttons }))) return false

  try {
    const results: number[] = []
    for (const role of roles) results.push((await requestPermissions(role)).data)

    if (results.includes(REFUSED) && (await showModal({ title: '提示', content: refusal }))) {
      await openPermissionSetting()
    }
    return results.every((result) => result === GRANTED)
  } catch (failure) {
    logError('Could not request permissions', failure)
    return false
  }
}

/** Local addresses of the pictures chosen; none when the user refuses or backs out. */
export async function askForPhotos(
  choice: PhotoChoice = {},
  purpose: Purpose | 'none' = 'picture',
) {
  if (purpose !== 'none' && !(await ensurePermission(purpose))) return []
  return choosePhotos(choice).catch((error) => {
    logError('Could not choose pictures', error)
    toast('无法获取图片，请检查相机和相册权限')
    return []
  })
}

/** The scanned code; nothing when the user refuses or backs out, or after "扫码失败". */
export async function askForCode() {
  if (!(await ensurePermission('scan'))) return undefined
  return readCode().catch((error) => {
    logError('Could not scan', error)
    toast('扫码失败')
    return undefined
  })
}

/** `askForCode` for callers that need the text only. */
export const askForScan = async () => (await askForCode())?.text

/** `askForScan` for a product's barcode. A QR code on the same packaging is no barcode. */
export async function askForBarcode() {
  const code = await askForCode()
  if (code?.type !== 'QR_CODE') return code?.text
  toast('扫码失败')
  return undefined
}

export async function askToDial(phoneNumber: string) {
  if (await ensurePermission('call')) await dial(phoneNumber)
}
