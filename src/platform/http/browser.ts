/*
 * Makes HTTP requests with the browser's fetch. Sending, uploading and downloading share one
 * exchange, which sets the time limit and turns a failure into a TransportError. An error status
 * is not a failure here: it is handed on with the body for the caller to judge.
 */
import { TIME_OUT_MS, TransportError, type Http } from './types'

async function exchange<T>(
  url: string,
  init: RequestInit,
  read: (answer: Response) => Promise<T>,
  timeOutMs = TIME_OUT_MS,
) {
  const isOffline = !navigator.onLine
  const timeOut = new AbortController()
  const timer = setTimeout(() => timeOut.abort(), timeOutMs)
  try {
    // Reading the body is awaited inside the try, so the time limit covers it and an answer that
    // breaks off halfway fails alike.
    return await read(await fetch(url, { ...init, signal: timeOut.signal }))
  } catch {
    throw new TransportError('request:fail', isOffline)
  } finally {
    clearTimeout(timer)
  }
}

const asText = async (answer: Response) => ({ status: answer.status, text: await answer.text() })
const asBlob = async (answer: Response) => ({ status: answer.status, content: await answer.blob() })

/** The local file of an upload. */
export async function readUpload(filePath: string) {
  const { content } = await exchange(filePath, {}, asBlob).catch(() => {
    throw new TransportError('uploadFile:fail')
  })
  // The type image/png gives "upload.png"; content without a type gives "upload.bin".
  return { content, fileName: `upload.${content.type.split('/')[1] ?? 'bin'}` }
}

export const browserHttp: Http = {
  send: ({ url, timeOutMs, ...init }) => exchange(url, init, asText, timeOutMs),

  async upload({ url, headers, filePath, fields }) {
    const { content, fileName } = await readUpload(filePath)
    const body = new FormData()
    for (const [name, value] of Object.entries(fields)) body.append(name, value)
    body.append('file', content, fileName)
    return exchange(url, { method: 'POST', headers, body }, asText)
  },

  download: (url) => exchange(url, {}, asBlob),
}
