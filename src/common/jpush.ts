/** Push notifications. Without a push service, as in a browser, all of it silently does nothing. */
import { flow } from '@/api/flow'
import { showModal } from '@/platform/dialogs'
import { logError } from '@/platform/log'
import { navigateTo } from '@/platform/navigation'
import { loadPush, type PushNotification, type PushService } from '@/platform/push'
import { platformName } from '@/platform/runtime'
import { storage } from '@/platform/storage'
import { reportError } from './errors'
import { dataOf } from './request'
import { getFunction } from './rights'
import { session } from './session'
import { speak } from './speech'
import { isBlank, sameValue, type Id } from './values'

const APPROVAL_TASK = 9
const PICKING_NOTE = 19

/** Lets the notification's own sound end first. */
const PROMPT_DELAY_MS = 1500

let started: Promise<PushService | undefined> | undefined

/** Invites a user who has notifications switched off to the settings. */
async function getNotificationEnabled(push: PushService) {
  const isIos = platformName === 'ios'
  const allowed = isIos
    ? (await push.requestNotificationAuthorization()).status >= 2
    : (await push.isNotificationEnabled()).code !== 0
  if (allowed) return

  const content = isIos
    ? '您还没有开启通知权限， 无法接受到消息通知， 请前往设置!'
    : '您还没有开启通知权限，无法接受到消息通知，请前往设置!'
  if (await showModal({ title: '通知权限开启提醒', content, confirmText: '去设置' })) {
    await push.openNotificationSettings()
  }
}

async function refreshBadge(push: PushService) {
  const query = { tenantId: session.companyId, assignee: session.companyObj.employeeId ?? '' }
  await push.setBadge(Number(await dataOf(flow.getCount.get(query))) || 0)
}

function handle(push: PushService, { notificationEventType, extras }: PushNotification) {
  if (notificationEventType === 'notificationOpened') {
    const toTasks =
      sameValue(extras.msgType, APPROVAL_TASK) &&
      getFunction('taskList', 'flowModule', 'taskManager')
    void navigateTo(toTasks ? '/sub-approve/pages/taskList' : '/sub-user/pages/userMsgList')
    return
  }
  refreshBadge(push).catch(reportError)
  if (sameValue(extras.msgType, PICKING_NOTE)) {
    setTimeout(() => speak('您有新的配货单'), PROMPT_DELAY_MS)
  }
}

async function keepRegistrationId(push: PushService) {
  const { registerID } = await push.getRegistrationID()
  if (registerID) storage.set('register_id', registerID)
}

async function start() {
  const push = await loadPush()
  if (!push) return undefined

  getNotificationEnabled(push).catch((error) => logError('Notification check failed', error))
  // Listen first: the service reports a waiting tap as it starts, and keeps none for later.
  await push.addNotificationListener((notification) => handle(push, notification))
  await push.initJPushService()
  await keepRegistrationId(push).catch((error) => logError('No registration id', error))
  return push
}

/** Starts push handling, once however often it is called. */
export function init() {
  started ??= start().catch((error) => void logError('Push did not start', error))
  return started
}

/**
 * Lets the server address this phone by the user's id. The first call also starts the service,
 * which thus learns nothing of the phone before the user has accepted the privacy policy.
 */
export async function setJPushAlias(alias: Id | null | undefined) {
  const push = await init()
  if (isBlank(alias)) return
  await push
    ?.setAlias({ alias: String(alias), sequence: Date.now() })
    .catch((error) => logError('Could not set the push alias', error))
}
