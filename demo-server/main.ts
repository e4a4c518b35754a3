/** Serves the built app and, under /api, a stand-in for the hosted service. */
import { existsSync } from 'node:fs'
import { join } from 'node:path'
import { setTimeout as pause } from 'node:timers/promises'
import { serve } from '@hono/node-server'
import { serveStatic } from '@hono/node-server/serve-static'
import { Hono } from 'hono'
import { createApi } from './core/api.ts'
import { companyProfiles, PASSWORD } from './core/companies.ts'

const dist = process.env.DIST ?? join(import.meta.dirname, '../dist')
const port = Number(process.env.PORT ?? 5173)
const latency = Number(process.env.LATENCY ?? 0)

const app = new Hono()
if (latency > 0) {
  app.use('/api/*', async (_http, next) => {
    await next()
    await pause(latency * (0.5 + Math.random()))
  })
}
app.route('/api', await createApi({ withControls: process.env.DEMO_CONTROLS === '1' }))
if (existsSync(dist)) {
  app.use(async (http, next) => {
    await next()
    // Built assets have a hash in their names; the page that names them must stay fresh.
    const lasting = http.res.ok && http.req.path.startsWith('/assets/')
    http.header('cache-control', lasting ? 'max-age=31536000, immutable' : 'no-cache')
  })
  app.use(serveStatic({ root: dist }))
}

serve({ fetch: app.fetch, hostname: '127.0.0.1', port }, (address) => {
  // Under `npm run dev` the app is served on another port, in front of this one.
  console.log(`\nMoravel demo: http://127.0.0.1:${process.env.APP_PORT ?? address.port}\n`)
  console.log(`Accounts (password ${PASSWORD}):`)
  for (const { name, edition, accounts, hasApprovalFlows } of companyProfiles) {
    for (const [role, username] of Object.entries(accounts)) {
      const about = `${edition} edition, ${role}${hasApprovalFlows ? ', approval flows' : ''}`
      console.log(`  ${username.padEnd(10)}${about.padEnd(40)}${name}`)
    }
  }
})
