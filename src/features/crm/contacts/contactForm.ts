import { computed } from 'vue'
import { $api } from '@/api'
import type { CustomerContact, FieldRequirement } from '@/api/types/crm'
import { session } from '@/common/session'
import { isOn } from '@/common/values'
import { useSource } from '@/lists'
import { mobileProblem } from '../shared/values'

export const rebateModes = [
  { name: '无', value: 0 },
  { name: '按销售金额', value: 1 },
  { name: '按销售数量', value: 2 },
]

export const newContact = (): CustomerContact => ({
  id: '',
  companyId: session.companyId,
  companyName: '',
  customerId: '',
  customerName: '',
  contactName: '',
  department: '',
  position: '',
  contactPhone: '',
  telephone: '',
  email: '',
  wechatNumber: '',
  sex: '男',
  birthday: '',
  isMain: 0,
  isMain$: '',
  discountCalculation: 0,
  discountCalculation$: '无回扣',
  discountRate: 0,
  salesman: '',
  salesmanName: '',
  location: '',
  remark: '',
  status: 1,
  status$: '启用',
  createTime: '',
  creatorName: '',
})

export const contactBody = (contact: CustomerContact): CustomerContact => ({
  ...contact,
  isMain: isOn(contact.isMain) ? 1 : 0,
  headUrl: contact.headUrl || '',
  headAttachId: (contact.headUrl && contact.headAttachId) || '',
  cardUrl: contact.cardUrl || '',
  cardAttachId: (contact.cardUrl && contact.cardAttachId) || '',
})

/** The fields that the company requires of a contact; none until they have arrived. */
export function useRequiredFields() {
  const fields = useSource(() =>
    $api.entryCustomization.getFieldConfigByEntityName.get({ entityName: 'customer_contact' }),
  )
  return computed(() => fields.value?.filter(({ needPerfect }) => isOn(needPerfect)) ?? [])
}

/** 0 and "off" count as empty. The customer has a check of its own, or none. */
function missingField(contact: CustomerContact, required: FieldRequirement[]) {
  const missing = required.find(
    ({ fieldName }) => fieldName !== 'customerId' && !contact[fieldName as keyof CustomerContact],
  )
  return missing && `请填写${missing.fieldRemark ?? ''}`
}

export function contactProblem(contact: CustomerContact, required: FieldRequirement[]) {
  if (!contact.contactName) return '请填写姓名'
  if (!contact.customerId) return '请选择客户'
  return missingField(contact, required) || mobileProblem(contact.contactPhone)
}

/** A contact that is saved with its customer has no customer yet, and its phone is not checked. */
export const subFormProblem = (contact: CustomerContact, required: FieldRequirement[]) =>
  missingField(contact, required) || (!contact.contactName?.trim() && '请填写姓名')
