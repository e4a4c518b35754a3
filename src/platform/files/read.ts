import { http } from '../http'

/** The content at an address. Rejects unless it came with status 200. */
export async function readFile(address: string): Promise<Blob> {
  const { status, content } = await http.download(address)
  if (status !== 200) throw new Error(`下载失败(${status})`)
  return content
}

/** A name for a picture that has none: the time in milliseconds. */
export function pictureName(content: Blob) {
  return `${Date.now()}.${/^image\/(\w+)/.exec(content.type)?.[1] ?? 'png'}`
}
