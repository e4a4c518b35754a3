/** The customer's electronic signature of an order, as a filter and as a badge. */
import type { SaleOrderRow } from '@/api/types/sales'
import type { ListQuery } from '@/common/request'
import { isOn } from '@/common/values'
import { badgeOf, choiceField, type Badge, type ListContext, type StatusRule } from '@/lists'
import { navigateTo } from '@/platform/navigation'

type Signed = Pick<SaleOrderRow, 'number' | 'signatureStatus'>

const signs = ({ showForm }: ListContext) => isOn(showForm.value.hasElectronicSignature)

export const signingField = (context: ListContext) =>
  (signs(context) || !context.configured.value) &&
  choiceField('签单状态', 'signatureStatus', {
    不限: '',
    无需签单: '0',
    待签单: '1',
    '已签单-待收货': '21',
    '已签单-已收货': '22',
  })

const consignStatusOf: Partial<Record<string, number>> = { 21: 1, 22: 2 }

/** The choices "21" and "22" stand for two fields: signed, and whether the goods were received. */
export function splitSigning(query: ListQuery, field = 'signatureStatus'): ListQuery {
  const consignStatus = consignStatusOf[String(query[field])]
  return consignStatus ? { ...query, [field]: 2, consignStatus } : query
}

const rules: StatusRule<Signed>[] = [
  { when: { signatureStatus: 0 }, text: '无需签单', tone: 'muted' },
  { when: { signatureStatus: 1 }, text: '待签单', tone: 'primary' },
  { when: { signatureStatus: 2 }, text: '已签单', tone: 'success' },
  { when: { signatureStatus: 3 }, text: '已撤销', tone: 'warning' },
]

const toSign = (row: Signed) =>
  navigateTo('/sub-order/pages/eContractList', { saleOrderNo: row.number })

/** Once a contract exists, signed or withdrawn, the badge leads to it. */
export function signingBadge(row: Signed, context: ListContext): Badge | undefined {
  const badge = signs(context) ? badgeOf(rules, row) : undefined
  const hasContract = Number(row.signatureStatus) > 1
  return badge && hasContract ? { ...badge, run: () => toSign(row) } : badge
}
