/**
 * Types the chunk groups for TypeScript; `minShareCount` is optional, as `launch` omits it.
 */
export const chunkGroups: { name: string; test(id: string): boolean; minShareCount?: number }[]
