export const SESSION_EXPIRED = 10001

/** Becomes an answer with a non-zero code, whose message the client shows. */
export class Refusal extends Error {
  readonly code: number

  constructor(message: string, code = 1) {
    super(message)
    this.code = code
  }
}

export function refuse(message: string, code?: number): never {
  throw new Refusal(message, code)
}
