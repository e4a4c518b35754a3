/** Native plugins take and give file contents as Base64. */

export function dataUrlOf(content: Blob) {
  return new Promise<string>((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(reader.result as string)
    reader.onerror = () => reject(reader.error)
    reader.readAsDataURL(content)
  })
}

export async function base64Of(content: Blob) {
  const dataUrl = await dataUrlOf(content)
  // Base64 holds no comma, so cutting after the last one leaves the data alone:
  // "data:image/png;base64,QUJD" gives "QUJD".
  return dataUrl.slice(dataUrl.lastIndexOf(',') + 1)
}

/**
 * atob gives one character per byte, with codes 0 to 255, so each code is the byte itself.
 */
export const bytesOf = (base64: string) =>
  Uint8Array.from(atob(base64), (byte) => byte.charCodeAt(0))

export const blobOf = (base64: string, type: string) => new Blob([bytesOf(base64)], { type })
