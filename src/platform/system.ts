import { isPhone, platformName } from './runtime'
import { storage } from './storage'

export interface SystemInfo {
  platform: typeof platformName
  statusBarHeight: number
  windowWidth: number
  windowHeight: number
}

function measureStatusBar() {
  const probe = document.createElement('div')
  probe.style.cssText = 'position:fixed;height:var(--safe-top)'
  document.body.append(probe)
  const height = probe.offsetHeight
  probe.remove()
  return height
}

export function getSystemInfo(): SystemInfo {
  return {
    platform: platformName,
    statusBarHeight: measureStatusBar(),
    windowWidth: document.body.clientWidth,
    windowHeight: window.innerHeight,
  }
}

/** The body's font size in base.css. */
const BASE_FONT_SIZE = 14

/** How much larger Android draws all text, by the user's own font size. At least 1. */
export function textScale() {
  const size = parseFloat(getComputedStyle(document.body).fontSize)
  return Math.max(1, size / BASE_FONT_SIZE || 1)
}

export interface Rom {
  romName: string
  romVersion: string
}

/** HarmonyOS passes for Android and names itself only in the user agent; others give empty texts. */
export function getRom(): Rom {
  const match = /(?:HarmonyOS|OpenHarmony)[ /]?([\d.]*)/.exec(navigator.userAgent)
  return { romName: match ? 'HarmonyOS' : '', romVersion: match?.[1] ?? '' }
}

export async function getDeviceId(): Promise<string> {
  if (isPhone) return (await (await import('@capacitor/device')).Device.getId()).identifier

  const id = storage.get<string>('deviceId') ?? crypto.getRandomValues(new Uint32Array(3)).join('')
  storage.set('deviceId', id)
  return id
}

/** The version of the pages inside the package. */
export const resourceVersion: string = import.meta.env.APP_VERSION

/** The version of the installed package. */
export async function getAppVersion() {
  return isPhone ? (await (await import('@capacitor/app')).App.getInfo()).version : resourceVersion
}

/** Takes over Android's back key. When `handle` answers false, the app goes to the background. */
export async function onBackKey(handle: () => boolean | Promise<boolean>) {
  if (platformName !== 'android') return
  const { App } = await import('@capacitor/app')
  await App.addListener('backButton', async () => {
    if (!(await handle())) await App.minimizeApp()
  })
}

/** Calls back each time the app comes back to the foreground. Gives the way to stop that. */
export function onAppShow(callback: () => unknown) {
  const hear = () => document.hidden || callback()
  document.addEventListener('visibilitychange', hear)
  return () => document.removeEventListener('visibilitychange', hear)
}

export async function closeSplashScreen() {
  document.getElementById('splash')?.remove()
  if (isPhone) await (await import('@capacitor/splash-screen')).SplashScreen.hide()
}
