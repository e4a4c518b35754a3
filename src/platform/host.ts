import { registerPlugin } from '@capacitor/core'

interface PermissionAnswers {
  granted: string[]
  deniedPresent: string[]
  deniedAlways: string[]
}

/** Our own native code: HostPlugin.java, and HostPlugin.swift, which has `quit` only. */
interface HostPlugin {
  /** 0 when the permission is granted, else -1. */
  check(options: { permission: string }): Promise<{ result: number }>
  request(options: { permissions: string[] }): Promise<PermissionAnswers>
  openAppSettings(): Promise<void>
  notificationsEnabled(): Promise<{ enabled: boolean }>
  openNotificationSettings(): Promise<void>
  /** Hands a newer package of this app to the system installer, which checks its signature. */
  install(options: { uri: string }): Promise<void>
  quit(): Promise<void>
}

export const host = registerPlugin<HostPlugin>('Host')
