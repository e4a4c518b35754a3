import type { SaleOrderRow } from '@/api/types/sales'
import { formatMoney } from '@/common/decimal'
import { signOf } from '@/common/texts'
import { isOn, type Numeric } from '@/common/values'
import type { Amount } from '@/lists'

type Priced = Pick<SaleOrderRow, 'currencySign' | 'unreceivePrice'>

/** An amount, with what is still owed on the row's order. */
export const amountOf = (row: Priced, value: Numeric, label?: string): Amount => ({
  label,
  value,
  sign: signOf(row),
  note: isOn(row.unreceivePrice) && `(未收${signOf(row)}${formatMoney(row.unreceivePrice)})`,
})
