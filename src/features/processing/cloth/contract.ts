import type { Ref } from 'vue'
import { defineContract } from '@/platform/navigation'

/** The device switches that a page starts from. */
export const BATCH_INPUT = 'pubIsBatchInput'
export const SHOW_CLOTHS = 'pubShowCloths'

/** How the order's lines are entered. An editor starts from these, and sets them with its line. */
export const entryModes = defineContract<{ isBatchInput: Ref<boolean>; showCloths: Ref<boolean> }>(
  'entryModes',
)
