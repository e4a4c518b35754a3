import { Capacitor } from '@capacitor/core'

export const platformName = Capacitor.getPlatform() as 'android' | 'ios' | 'web'

/** True inside the Android or iOS shell, false in a browser. */
export const isPhone = platformName !== 'web'
