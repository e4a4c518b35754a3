// The app with hot reload, in front of a demo server that restarts when its own files change.
import { spawn } from 'node:child_process'
import { globSync } from 'node:fs'
import { createServer } from 'vite'

const port = Number(process.env.PORT ?? 5173)
process.env.DEMO_PORT = String(port + 1)

const demoServer = spawn(process.execPath, ['--watch', 'demo-server/main.ts'], {
  stdio: 'inherit',
  env: { ...process.env, PORT: process.env.DEMO_PORT, APP_PORT: String(port) },
})
process.on('exit', () => demoServer.kill())

// Vant's imports are added while compiling, so Vite would find them page by page, each with a pause.
const vantStyles = globSync('vant/es/*/style/index.mjs', { cwd: 'node_modules' }).map((file) =>
  file.replaceAll('\\', '/').replace('.mjs', ''),
)

const app = await createServer({
  mode: 'demo',
  server: { port, strictPort: true },
  optimizeDeps: { entries: 'index.html', include: ['vant/es', ...vantStyles] },
})
await app.listen()
