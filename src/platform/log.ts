/** Writes a fault to the debug log. Never hand it a request, an account or a token. */
export function logError(context: string, error: unknown) {
  console.error(`${context}:`, error)
}

/** Writes a line to the debug log, which only development builds keep. */
export function logDebug(message: string) {
  if (import.meta.env.MODE === 'development') console.warn(message)
}
