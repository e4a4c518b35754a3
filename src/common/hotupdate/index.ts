/** The version check of every launch. */
import { user, type InstallPack } from '@/api/user'
import { showModal, toast } from '@/platform/dialogs'
import { failureOf } from '@/platform/failure'
import { openInBrowser } from '@/platform/launcher'
import { quitApp } from '@/platform/lifecycle'
import { logDebug } from '@/platform/log'
import { platformName } from '@/platform/runtime'
import { storage } from '@/platform/storage'
import { isOk } from '../request'
import { settings } from '../settings'
import { isBlank } from '../values'

const isIos = platformName === 'ios'

/** Compares major, minor and patch number. A missing or non-numeric part never counts as newer. */
export function isNewer(offered: string, installed: string) {
  const [theirs, ours] = [offered.split('.'), installed.split('.')]
  for (const position of [0, 1, 2]) {
    const lead = Number(theirs[position] || NaN) - Number(ours[position] || NaN)
    if (lead !== 0) return lead > 0
  }
  return false
}

async function newestPackage() {
  const answer = await user.getPackList.post({ type: isIos ? 2 : 1 })
  if (!isOk(answer) || !answer.data) {
    // The gateway in front of the server reports its own faults in other fields.
    const { status, msg } = answer as { status?: number | string; msg?: string }
    if (!isBlank(status) && Number(status) !== 0) toast(msg, 3000)
    return undefined
  }
  const rows = answer.data.data
  if (rows) storage.set('isReviewing', rows[0]?.isReviewing ?? '')
  return rows?.[0]
}

async function openStorePage() {
  await openInBrowser(settings.appStoreUrl).catch((error) =>
    logDebug(`Open system default browser failed: ${failureOf(error).message}`),
  )
}

async function offer({ version, forceUpgrade, filename }: InstallPack) {
  const question = isIos
    ? { title: '提示', content: `有新版本建议更新至:${version}`, confirmText: '立即前往' }
    : { title: '系统提示', content: `有新版本建议立即更新:${version}`, confirmText: '立即更新' }

  if (await showModal({ ...question, cancelText: forceUpgrade ? '退出' : '取消' })) {
    if (isIos) await openStorePage()
    else await (await import('./install')).downloadAndInstall(filename ?? '')
  } else if (forceUpgrade) {
    await quitApp()
  } else {
    // Never read: every launch asks again.
    storage.set('skip_version', version)
  }
}

export async function getAppByVersion(installed: string) {
  try {
    const newest = await newestPackage()
    if (newest && isNewer(String(newest.version), installed)) await offer(newest)
  } catch (error) {
    logDebug(`Version check failed: ${failureOf(error).message}`)
  }
}
