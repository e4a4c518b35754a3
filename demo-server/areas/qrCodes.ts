/** QR pictures of links, such as the one that a customer signs an order with. */
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { defineArea } from '../core/index.ts'
import { addressOf } from './files.ts'

async function drawQrCode(text: string) {
  const { prepareZXingModule, writeBarcode } = await import('zxing-wasm/writer')
  const wasm = createRequire(import.meta.url).resolve('zxing-wasm/writer/zxing_writer.wasm')
  // The binary is handed over directly, so the library need not fetch it. Copying into a new
  // `Uint8Array` matters because a Node buffer may be a view into a larger pool, whose `.buffer`
  // would hold foreign bytes as well.
  prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(readFileSync(wasm)).buffer } })
  const { image } = await writeBarcode(text, { format: 'QRCode', scale: 8 })
  // Without an image the result is an empty file, not an error.
  return new File(image ? [image] : [], 'qr.png', { type: 'image/png' })
}

export default defineArea({
  routes: {
    'GET /attach/getQRCode': async ({ url }: { url: string }, { company, world }) => {
      // Each request stores its picture under a new id, even for a link drawn before.
      const id = company.nextId()
      world.files.set(id, await drawQrCode(url))
      return addressOf(id)
    },
  },
})
