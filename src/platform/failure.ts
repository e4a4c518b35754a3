/** The code and message of whatever a plugin or the browser rejected with. */
export function failureOf(error: unknown) {
  const { code, message } = Object(error) as { code?: string | number; message?: string }
  return { code: code ?? -1, message: message ?? String(error) }
}

/** Plugins and browsers reject when the user backs out; each has its own words for it. */
export function isCancellation(error: unknown) {
  return (
    (error as Error | undefined)?.name === 'AbortError' || /cancel/i.test(failureOf(error).message)
  )
}
