export interface ScannedCode {
  text: string
  /** The kind of code, such as "QR_CODE" or "EAN_13". */
  type: string
}
