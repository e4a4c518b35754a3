import { platformName } from './runtime'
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

export async function getDeviceId(): Promise<string> {
  const id = storage.get<string>('deviceId') ?? crypto.getRandomValues(new Uint32Array(3)).join('')
  storage.set('deviceId', id)
  return id
}

/** Calls back each time the app comes back to the foreground. */
export function onAppShow(callback: () => void) {
  document.addEventListener('visibilitychange', () => {
    if (!document.hidden) callback()
  })
}

export async function closeSplashScreen() {
  document.getElementById('splash')?.remove()
}
