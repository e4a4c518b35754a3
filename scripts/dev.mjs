// The app with hot reload, in front of a demo server that restarts when its own files change.
import { spawn } from 'node:child_process'
import { createServer } from 'vite'

const port = Number(process.env.PORT ?? 5173)
process.env.DEMO_PORT = String(port + 1)

const demoServer = spawn(process.execPath, ['--watch', 'demo-server/main.ts'], {
  stdio: 'inherit',
  env: { ...process.env, PORT: process.env.DEMO_PORT },
})
process.on('exit', () => demoServer.kill())

const app = await createServer({ mode: 'demo', server: { port, strictPort: true } })
await app.listen()
app.printUrls()
