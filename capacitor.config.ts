/// <reference types="capacitor-plugin-jpush" />
import { existsSync } from 'node:fs'
import type { CapacitorConfig } from '@capacitor/cli'

if (existsSync('.env')) process.loadEnvFile('.env')
const { env } = process

const push = {
  appKey: env.MORAVEL_PUSH_APP_KEY ?? '',
  channel: 'default',
  isProduction: env.MORAVEL_PUSH_SANDBOX !== '1',
  cleanBadgeWhenActive: false,
  // Android logs unless told otherwise.
  debugMode: false,
}

const config: CapacitorConfig = {
  appId: 'com.moravel.app',
  appName: 'Moravel',
  webDir: 'dist',
  // The bridge would otherwise log every native call of a debug build, logins included.
  loggingBehavior: 'none',
  // The server may name pictures by "http:" addresses.
  android: { allowMixedContent: true },
  plugins: {
    // The entry page closes the splash screen once it knows where to go.
    SplashScreen: { launchAutoHide: false, backgroundColor: '#ffffff', androidScaleType: 'FIT_XY' },
    SystemBars: { insetsHandling: 'css', initialViewportFitValueHint: 'cover', style: 'LIGHT' },
    JPush: push,
    CapacitorWechat: {
      appId: env.MORAVEL_WECHAT_APP_ID || undefined,
      universalLink: env.MORAVEL_WECHAT_UNIVERSAL_LINK || undefined,
    },
  },
}

export default config
