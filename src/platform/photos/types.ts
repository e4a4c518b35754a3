/**
 * Describes what the browser and phone versions of picture handling must offer.
 */
export type PhotoSource = 'camera' | 'album'

export interface Photos {
  choose(count: number, source?: PhotoSource): Promise<string[]>
  save(content: Blob, name: string): Promise<void>
}
