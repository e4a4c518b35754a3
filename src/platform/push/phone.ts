/*
 * Fits the JPush plugin and the app's own native `host` to `PushService`, turning permissions into
 * the status numbers that callers compare. Both kinds of notification event go through
 * `notificationOf`, so a listener gets one shape and tells them apart by the event type.
 */
import { JPush, type ReceiveNotificationData } from 'capacitor-plugin-jpush'
import { setBadge } from '../badge'
import { host } from '../host'
import { openIosSettings } from '../launcher'
import { platformName } from '../runtime'
import type { PushNotification, PushService } from './types'

/**
 * Callers take a status below 2 as not allowed, so this must not drop under 2 and `DENIED` must
 * stay below it.
 */
const AUTHORIZED = 2
const DENIED = 1

function notificationOf(
  notificationEventType: PushNotification['notificationEventType'],
  { rawData }: ReceiveNotificationData,
): PushNotification {
  // A notification without extras gives an empty record, so listeners can read `extras.msgType`
  // without checking first.
  return { notificationEventType, extras: rawData?.extra ?? {} }
}

export const phonePush: PushService = {
  async requestNotificationAuthorization() {
    const { permission } = await JPush.requestPermissions()
    return { status: permission === 'granted' ? AUTHORIZED : DENIED }
  },

  async isNotificationEnabled() {
    // From Android 13 they are off until the app has asked once.
    if ((await JPush.checkPermissions()).permission === 'prompt') await JPush.requestPermissions()
    // `true` becomes 1 and `false` becomes 0, the code for switched off.
    return { code: Number((await host.notificationsEnabled()).enabled) }
  },

  openNotificationSettings: () =>
    platformName === 'ios' ? openIosSettings() : host.openNotificationSettings(),

  initJPushService: () => JPush.startJPush(),

  async addNotificationListener(listener) {
    await JPush.addListener('notificationReceived', (data) =>
      listener(notificationOf('notificationArrived', data)),
    )
    await JPush.addListener('notificationOpened', (data) =>
      listener(notificationOf('notificationOpened', data)),
    )
  },

  getRegistrationID: async () => ({ registerID: (await JPush.getRegistrationID()).registrationId }),
  setAlias: (options) => JPush.setAlias(options),
  setBadge,
}
