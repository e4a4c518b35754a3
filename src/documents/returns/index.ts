/** What the pages of returned goods put together. docs/documents.md shows how. */
export * from './commands'
export type * from './kind'
export * from './lines'
export { default as ReturnFrame } from './ReturnFrame.vue'
export * from './supplierSide'
export * from './useReturn'
