/*
 * Starts the app: stored state is loaded, the request layer and the page stack get their handlers,
 * the root component is mounted and the login page is opened. Protected storage is awaited before
 * the handlers are set and anything is mounted. Listening for the back key and checking the
 * version are started without waiting, so neither holds up the first page.
 */
import '@/platform/polyfills'
import './styles/tokens.css'
import './styles/base.css'
import { createApp } from 'vue'
import { reportError } from '@/common/errors'
import { $loginUnit } from '@/common/login_unit'
import { setRelogin } from '@/common/request'
import { session } from '@/common/session'
import { homePage } from '@/common/tabs'
import { openAddress } from '@/features/login/openAddress'
import loginRoutes from '@/features/login/routes'
import { handleBackKey, reLaunch } from '@/platform/navigation'
import { connectAddressBar } from '@/platform/navigation/addressBar'
import { setRoutes } from '@/platform/navigation/stack'
import { protectedStorage, storage } from '@/platform/storage'
import { getAppVersion, onAppShow, onBackKey } from '@/platform/system'
import { $store } from '@/store'
import App from './App.vue'

function restoreCompanyId() {
  // A company id already in the store wins; the session's copy only fills an empty one, at launch
  // and again when the app is shown.
  if (!$store.globalInfo.companyId) $store.setCompanyId(session.companyId)
}

async function checkVersion() {
  const installed = await getAppVersion()
  storage.set('curversion', installed)
  await (await import('@/common/hotupdate')).getAppByVersion(installed)
}

async function launch() {
  window.addEventListener('unhandledrejection', (event) => {
    event.preventDefault()
    reportError(event.reason)
  })
  await protectedStorage.load()
  setRelogin($loginUnit.relogin)
  setRoutes(loginRoutes, homePage, async () => (await import('./routes')).routes)

  const app = createApp(App)
  app.config.errorHandler = reportError
  app.mount('#app')

  $loginUnit.getSysInfo()
  restoreCompanyId()
  onAppShow(restoreCompanyId)
  void onBackKey(handleBackKey)
  void checkVersion()

  const startedAt = connectAddressBar(openAddress)
  await reLaunch('/pages/login/JudeLoginPage', { startedAt })
}

void launch()
