/*
 * Declares the contract by which a picked template is handed back, and the default template.
 */
import type { Template } from '@/api/template'
import { defineContract } from '@/platform/navigation'

export const templatePicker = defineContract<{ selectTemplate(template: Template): void }>(
  'templatePicker',
)

/** The server's own layout. */
export const BUILT_IN_TEMPLATE: Template = { id: '', name: '默认模板' }
