import type { Ref } from 'vue'
import type { ClothRoll } from '@/api/types/document'
import type { PreOrderItem } from '@/api/types/pre-order'
import { BULK } from './pricing'
import { withoutEmpty } from './rolls/roll'
import type { RollTally } from './rolls/totals'

/** A line of a pre-order as a textile order takes it over: a new one, whose rolls nobody knows yet. */
export const lineOfPreOrder = ({ id: _id, ...line }: PreOrderItem) => ({
  ...line,
  productTypeName: line.productType$,
  clothType: BULK,
  cloth: [],
})

interface Editor {
  wasOpened: boolean
  line: Ref<{ cloth?: ClothRoll[] | null }>
}

/** What was ordered stands until the first roll is typed. */
export const awaitsRolls = ({ wasOpened, line }: Editor, tally: RollTally) =>
  wasOpened && tally.sum.eq(0) && withoutEmpty(line.value.cloth).length === 0
