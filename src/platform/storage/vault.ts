/** Where the device keeps one secret text. */
export interface Vault {
  read(): Promise<string | undefined>
  write(text: string): Promise<void>
}
