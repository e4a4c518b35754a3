export interface PushNotification {
  notificationEventType: 'notificationArrived' | 'notificationOpened'
  /** The server's own record. */
  extras: { msgType?: number | string }
}

export interface PushService {
  /** iOS: a status below 2 means that notifications are not allowed. */
  requestNotificationAuthorization(): Promise<{ status: number }>
  /** Android: code 0 means that notifications are switched off. */
  isNotificationEnabled(): Promise<{ code: number }>
  openNotificationSettings(): Promise<void>
  initJPushService(): Promise<void>
  addNotificationListener(listener: (notification: PushNotification) => void): Promise<void>
  getRegistrationID(): Promise<{ registerID: string }>
  setAlias(options: { alias: string; sequence: number }): Promise<void>
  setBadge(count: number): Promise<void>
}
