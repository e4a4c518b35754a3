/*
 * Mounts the app with /devices as its one route; protected storage is loaded before anything else,
 * and the jump to the page comes last.
 */
import '@/styles/tokens.css'
import '@/styles/base.css'
import { createApp } from 'vue'
import App from '@/App.vue'
import { reLaunch } from '@/platform/navigation'
import { setRoutes } from '@/platform/navigation/stack'
import { protectedStorage } from '@/platform/storage'

await protectedStorage.load()
setRoutes({ '/devices': { component: () => import('./DevicesPage.vue') } }, () => '/devices')
createApp(App).mount('#app')
await reLaunch('/devices')
