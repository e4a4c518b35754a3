import type { Ref } from 'vue'
import type { Named } from '@/api/types/common'
import type { LaminationConfig } from '@/api/types/processing'
import { defineContract } from '@/platform/navigation'
import type { LaminationItem } from './item'

/** What the item editor offers the recipe page, which writes one base fabric's `formulas`. */
export const recipeOwner = defineContract<{
  itemObj: Ref<LaminationItem>
  productTypeList: Readonly<Ref<Named[]>>
  thConfig: Ref<LaminationConfig | undefined>
  isDisabled: boolean
}>('recipeOwner')
