/** The newest installation package, and the voice of spoken prompts. */
import manifest from '../../package.json' with { type: 'json' }
import { defineArea } from '../core/index.ts'

const SAMPLE_RATE = 8000
const BEEP_SAMPLES = 1600

/** The demo cannot speak: every prompt is a short beep, as an 8-bit WAV file. */
function beep() {
  const file = Buffer.alloc(44 + BEEP_SAMPLES)
  file.write('RIFF\0\0\0\0WAVEfmt \x10\0\0\0\x01\0\x01\0\0\0\0\0\0\0\0\0\x01\0\x08\0data', 'latin1')
  file.writeUInt32LE(file.length - 8, 4)
  file.writeUInt32LE(SAMPLE_RATE, 24)
  file.writeUInt32LE(SAMPLE_RATE, 28)
  file.writeUInt32LE(BEEP_SAMPLES, 40)
  for (let at = 0; at < BEEP_SAMPLES; at++) file[44 + at] = 128 + 60 * Math.sin(at * 0.7)
  return new Response(file, { headers: { 'content-type': 'audio/wav' } })
}

export default defineArea({
  openRoutes: {
    'POST /bsm/installPack/getList': () => ({
      data: [{ version: manifest.version, forceUpgrade: false, filename: '', isReviewing: false }],
      total: 1,
    }),
  },

  publicRoutes: { 'GET /speech': beep },
})
