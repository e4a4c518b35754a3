/** Writes a fault to the debug log. Never hand it a request, an account or a token. */
export function logError(context: string, error: unknown) {
  console.error(`${context}:`, error)
}
