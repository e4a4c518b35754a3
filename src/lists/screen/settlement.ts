/** The popup rows by which orders and their lines are found by warehouse and settlement. */
import type { Named } from '@/api/types/common'
import type { PayTypeEntry } from '@/api/types/finance'
import { choicesOf } from '../filter/menus'
import { byCode } from '../sources'
import { choiceField, type ChoiceField } from './fields'

/** `typeField` takes the pay type's code; `statusField` asks how much has been settled. */
export const settlementFieldsOf =
  (typeField: string, statusField: ChoiceField) =>
  (warehouses?: Named[], payTypes?: PayTypeEntry[]) => [
    choiceField('仓库', 'warehouseId', choicesOf(warehouses, '全部')),
    choiceField('结算方式', typeField, choicesOf(byCode(payTypes), '全部')),
    statusField,
  ]
