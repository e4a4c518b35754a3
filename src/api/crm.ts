/** The groups of the customer relationship pages. Pick-up persons are in `customerAuth`. */
import type { ListQuery, PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import { get, post } from './entry'
import type { ById } from './types/common'
import type {
  AssignmentRule,
  CareEntry,
  CustomerAddress,
  CustomerContact,
  CustomerLevel,
  FieldRequirement,
  FollowUp,
  RatingCriterion,
} from './types/crm'
import type { CustomerTag } from './types/partner'

// prettier-ignore
export const customerContact = {
  insertOrUpdate: post<CustomerContact, CustomerContact>('/customerContact/insertOrUpdate', '', 'on'),
  detail: get<ById, CustomerContact>('/customerContact/detail', '', 'off'),
  del: post<ById>('/customerContact/del', '', 'on'),
  list: post<ListQuery, PageResult<CustomerContact>>('/customerContact/list', '', 'off'),
}

// prettier-ignore
export const customerLocation = {
  insertOrUpdate: post<CustomerAddress, CustomerAddress>('/customerLocation/insertOrUpdate', '', 'on'),
  detail: get<ById, CustomerAddress>('/customerLocation/detail', '', 'off'),
  del: post<ById>('/customerLocation/del', '', 'on'),
  list: post<ListQuery, PageResult<CustomerAddress>>('/customerLocation/list', '', 'off'),
}

// prettier-ignore
export const customerFollow = {
  insertOrUpdate: post<FollowUp, FollowUp>('/customerFollow/insertOrUpdate', '', 'on'),
  detail: get<ById, FollowUp>('/customerFollow/detail', '', 'off'),
  del: post<ById>('/customerFollow/del', '', 'on'),
  list: post<ListQuery, PageResult<FollowUp>>('/customerFollow/list', '', 'off'),
}

// prettier-ignore
export const customerCare = {
  insertOrUpdate: post<CareEntry, CareEntry>('/customerCare/insertOrUpdate', '', 'on'),
  detail: get<ById, CareEntry>('/customerCare/detail', '', 'off'),
  del: post<ById>('/customerCare/del', '', 'on'),
  list: post<ListQuery, PageResult<CareEntry>>('/customerCare/list', '', 'off'),
}

// prettier-ignore
export const customerTag = {
  insertOrUpdate: post<Partial<CustomerTag>, CustomerTag>('/customerTag/insertOrUpdate', '', 'on'),
  detail: get<ById, CustomerTag>('/customerTag/detail', '', 'off'),
  del: post<ById>('/customerTag/del', '', 'on'),
  list: post<ListQuery, PageResult<CustomerTag>>('/customerTag/list', '', 'off'),
}

// prettier-ignore
export const customerLevel = {
  insertOrUpdate: post<Partial<CustomerLevel>, CustomerLevel>('/customerLevel/insertOrUpdate', '', 'on'),
  detail: get<ById, CustomerLevel>('/customerLevel/detail', '', 'off'),
  del: post<ById>('/customerLevel/del', '', 'on'),
  list: post<ListQuery, PageResult<CustomerLevel>>('/customerLevel/list', '', 'off'),
}

// prettier-ignore
export const customerLevelStandard = {
  insertOrUpdate: post<RatingCriterion, RatingCriterion>('/customerLevelStandard/insertOrUpdate', '', 'on'),
  detail: get<ById, RatingCriterion>('/customerLevelStandard/detail', '', 'off'),
  del: post<ById>('/customerLevelStandard/del', '', 'on'),
  list: post<ListQuery, PageResult<RatingCriterion>>('/customerLevelStandard/list', '', 'off'),
  refresh: post<{ companyId: Id }>('/customerLevelStandard/refreshCustomerLevel', '', 'on'),
}

// prettier-ignore
export const customerRule = {
  insertOrUpdate: post<AssignmentRule, AssignmentRule>('/customerRule/insertOrUpdate', '', 'off'),
  del: post<ById>('/customerRule/del', '', 'off'),
  detail: get<{ companyId: Id }, AssignmentRule | null>('/customerRule/detail', '分配'),
}

// prettier-ignore
export const entryCustomization = {
  getFieldConfigByEntityName: get<{ entityName: string }, FieldRequirement[]>('/entryCustomization/getFieldConfigByEntityName', '', 'off'),
}
