/** Stand-ins for the phone's facilities in a browser journey. */
import { expect } from '@playwright/test'
import type { App } from './app'

const PICTURE = 'public/static/logo.svg'

/** Does something that opens the photo chooser, and picks `count` pictures in it. */
export async function choosePicture(
  app: App,
  open: () => Promise<unknown>,
  count = 1,
  { waits = true } = {},
) {
  const [chooser] = await Promise.all([app.page.waitForEvent('filechooser'), open()])
  await chooser.setFiles(Array.from({ length: count }, () => PICTURE))
  if (waits) await app.settled()
}

/** Answers an open scanner. The test browser has no camera, so the code is typed. */
export async function typeScan(app: App, code: string) {
  await app.page.getByRole('textbox', { name: '输入条码' }).fill(code)
  await app.answer('输入条码')
}

interface PrinterState {
  bytes: number[]
  connected: boolean
  jammed: boolean
}

declare global {
  interface Window {
    fakePrinter: PrinterState
  }
}

/** Runs in the page. */
function plugIn(name: string) {
  const state: PrinterState = (window.fakePrinter = { bytes: [], connected: false, jammed: false })
  const characteristic = {
    uuid: '00002af1-0000-1000-8000-00805f9b34fb',
    properties: { write: true },
    async writeValueWithResponse(chunk: Uint8Array) {
      if (state.jammed || !state.connected) throw new DOMException('GATT operation failed')
      state.bytes.push(...chunk)
    },
  }
  const service = {
    uuid: '000018f0-0000-1000-8000-00805f9b34fb',
    getCharacteristics: async () => [characteristic],
  }
  const gatt = {
    async connect() {
      state.connected = true
      return { getPrimaryServices: async () => [service] }
    },
    disconnect: () => void (state.connected = false),
  }
  const device = Object.assign(new EventTarget(), { id: 'printer-1', name, gatt })
  const bluetooth = { getAvailability: async () => true, requestDevice: async () => device }
  Object.defineProperty(navigator, 'bluetooth', { value: bluetooth, configurable: true })
}

/** Puts a Web Bluetooth printer within reach. Call it before the print page opens. */
export async function fakePrinter({ page, problems }: App, name = '便携打印机') {
  await page.addInitScript(plugIn, name)
  await page.evaluate(plugIn, name)

  const received = async () => Uint8Array.from(await page.evaluate(() => window.fakePrinter.bytes))
  return {
    name,
    received,
    isConnected: () => page.evaluate(() => window.fakePrinter.connected),
    text: async () => new TextDecoder('gb18030').decode(await received()),
    picture: async () => decodeRaster(await received()),

    /** Lets every write fail during `action`, and takes the app's log line about it as expected. */
    async whileJammed(action: () => Promise<unknown>) {
      await page.evaluate(() => (window.fakePrinter.jammed = true))
      await action()
      await expect.poll(() => problems.at(-1)).toContain('Bluetooth printer')
      problems.pop()
      await page.evaluate(() => (window.fakePrinter.jammed = false))
    },
  }
}

const RASTER = Buffer.from([0x1d, 0x76, 0x30, 0x00])

/** The rows of dots in ESC/POS raster commands, "#" for black and "." for white. */
function decodeRaster(data: Uint8Array) {
  const bytes = Buffer.from(data)
  const dotsOf = (byte: number) =>
    byte.toString(2).padStart(8, '0').replaceAll('1', '#').replaceAll('0', '.')
  const rows: string[] = []
  for (let at = bytes.indexOf(RASTER); at >= 0; at = bytes.indexOf(RASTER, at)) {
    const [rowLength, rowCount] = [bytes.readUInt16LE(at + 4), bytes.readUInt16LE(at + 6)]
    at += 8
    for (let row = 0; row < rowCount; row++, at += rowLength) {
      rows.push([...bytes.subarray(at, at + rowLength)].map(dotsOf).join(''))
    }
  }
  return rows
}
