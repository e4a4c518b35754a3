/** The printer layer: one connection, one job at a time. No call rejects; code 0 means success. */
import { logError } from '../log'
import type { PictureLayout } from './pictureData'
import { loadRadio } from './radio'
import { PRINTER_SERVICES, type Characteristic, type Connection } from './types'

export interface PrinterAnswer {
  code: number
}

interface PictureJob extends PictureLayout {
  mac: string
  path: string
}

/** Gives a printer that confirms nothing the time to empty its buffer. */
const PAUSE_MS = 12

/** Every device has these. Its name can be written there, but nothing prints. */
const HOUSEKEEPING = /^0000180[01a]-/

let printer: (Connection & { deviceId: string }) | undefined
let queue: Promise<unknown> = Promise.resolve()

/** The bytes of two jobs must not mix on the wire. */
function inTurn(job: () => Promise<unknown>): Promise<PrinterAnswer> {
  const answer = queue.then(job).then(
    () => ({ code: 0 }),
    (error) => {
      logError('Bluetooth printer', error)
      return { code: -1 }
    },
  )
  queue = answer
  return answer
}

function printTarget({ writable }: Connection) {
  const ranked: (Characteristic | undefined)[] = [
    ...PRINTER_SERVICES.map((known) => writable.find((target) => target.serviceId === known)),
    writable.find((target) => !HOUSEKEEPING.test(target.serviceId)),
  ]
  return ranked.find(Boolean)
}

async function disconnect() {
  const deviceId = printer?.deviceId
  printer = undefined
  if (deviceId) await (await loadRadio()).disconnect(deviceId)
}

async function connect(deviceId: string) {
  if (printer?.deviceId === deviceId) return
  if (!deviceId) throw new Error('No printer is chosen')
  await disconnect().catch(() => {})

  const connection = await (
    await loadRadio()
  ).connect(deviceId, () => {
    if (printer?.deviceId === deviceId) printer = undefined
  })
  printer = { ...connection, deviceId }
  if (printTarget(connection)) return
  await disconnect()
  throw new Error('The device takes no print data')
}

async function send(bytes: Uint8Array) {
  const target = printer && printTarget(printer)
  if (!printer || !target) throw new Error('No printer is connected')

  const { chunkSize } = printer
  for (let start = 0; start < bytes.length; start += chunkSize) {
    await target.write(Uint8Array.from(bytes.subarray(start, start + chunkSize)))
    if (!target.acknowledged) await new Promise((resolve) => setTimeout(resolve, PAUSE_MS))
  }
}

export const bt_printer = {
  connectBle: (deviceId: string) => inTurn(() => connect(deviceId)),

  /** Prints the picture at `path` on the printer `mac`, connecting again if need be. */
  writeData: ({ mac, path, ...layout }: PictureJob) =>
    inTurn(async () => {
      await connect(mac)
      const { pictureData } = await import('./pictureData')
      await send(await pictureData(path, layout))
    }),

  /** Sends a text as it stands; labels carry their own printer commands. */
  writeStringJson: ({ charset, data }: { charset: 'GB18030'; data: string }) =>
    inTurn(async () => {
      const { default: iconv } = await import('iconv-lite')
      await send(iconv.encode(data, charset))
    }),

  /** Waits for the job under way, so that leaving a page does not cut a document in half. */
  disconnect: () => inTurn(disconnect),
}
