/** Conversions between texts, Base64, data URLs and files. Texts are UTF-8. */
import { bytesOf } from '@/platform/base64'
import { http } from '@/platform/http'
import { parseJson } from './values'

const base64Of = (bytes: Uint8Array) =>
  btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''))

export const enBase64 = (text: string) => base64Of(new TextEncoder().encode(text))

/** Gives "" for a text that is not Base64. */
export function deBase64(base64: string) {
  try {
    return new TextDecoder().decode(bytesOf(base64))
  } catch {
    return ''
  }
}

export const base64ToUrl = (base64: string) => base64.replaceAll('+', '-').replaceAll('/', '_')

export const urlToBase64 = (urlSafe: string) => urlSafe.replaceAll('-', '+').replaceAll('_', '/')

export function base64ToFile(dataUrl: string, name: string) {
  const [, type, subtype, payload] = /^data:([^/;]+\/([^;]+));base64,(.*)$/s.exec(dataUrl) ?? []
  if (payload === undefined) throw new Error('Not a Base64 data URL')
  return new File([bytesOf(payload)], `${name}.${subtype}`, { type })
}

export async function fileToBase64(file: Blob, type = file.type) {
  return `data:${type};base64,${base64Of(new Uint8Array(await file.arrayBuffer()))}`
}

/** A picture as a data URL. The file server reports a missing one as JSON with status 500. */
export async function getBase64(url: string) {
  const { status, content } = await http.download(url)
  const missing = parseJson<{ status?: number }>(await content.text())?.status === 500
  return status === 200 && !missing ? fileToBase64(content, 'image/png') : undefined
}

const UNWANTED = [
  /[\uD83C-\uD83E][\uDC00-\uDFFF](?:\u200D|\uFE0F)?/,
  /[0-9*#]\uFE0F\u20E3|[0-9#]\u20E3/,
  /[\u203C-\u3299]\uFE0F\u200D?/,
  /[\u2122-\u2B55\u303D\u3030\u00A9\u00AE]/,
  /[\^@#&* ]/,
]

/** Matches what the remark inputs of the workshop pages strip: pictographs and a few symbols. */
export const emoji = () => new RegExp(UNWANTED.map(({ source }) => source).join('|'), 'g')
