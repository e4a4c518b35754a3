import type { Ref } from 'vue'
import type { Warehouse } from '@/api/types/warehouse'
import { defineContract } from '@/platform/navigation'

/** What the note page lends its line editor besides the lines. */
export const noteOwner = defineContract<{ warehouseTree: Ref<Warehouse[]> }>('noteOwner')
