export interface HttpRequest {
  method: 'GET' | 'POST' | 'PUT'
  /** The whole address, query included. */
  url: string
  headers: Record<string, string>
  body?: string
  /** How long the answer may take; `TIME_OUT_MS` unless given. */
  timeOutMs?: number
}

interface HttpUpload {
  url: string
  headers: Record<string, string>
  /** A local address of the file, as the photo chooser gives it. Sent as the part "file". */
  filePath: string
  fields: Record<string, string>
}

export interface HttpAnswer {
  status: number
  text: string
}

/** Every call resolves on any HTTP status and rejects with a TransportError otherwise. */
export interface Http {
  send(request: HttpRequest): Promise<HttpAnswer>
  upload(upload: HttpUpload): Promise<HttpAnswer>
  download(url: string): Promise<{ status: number; content: Blob }>
}

export class TransportError extends Error {
  /** The request cannot have reached the server. */
  readonly unsent: boolean

  /** A request without an answer in time fails as one on a dead line, so that the user is told. */
  constructor(message: 'request:fail' | 'uploadFile:fail', unsent = false) {
    super(message)
    this.unsent = unsent
  }
}

export const TIME_OUT_MS = 60_000
