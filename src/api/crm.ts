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
  insertOrUpdate: post<CustomerContact, CustomerContact>('save', '/customerContact/insertOrUpdate', '', 'on'),
  detail: get<ById, CustomerContact>('/customerContact/detail', '', 'off'),
  del: post<ById>('change', '/customerContact/del', '', 'on'),
  list: post<ListQuery, PageResult<CustomerContact>>('read', '/customerContact/list', '', 'off'),
}

// prettier-ignore
export const customerLocation = {
  insertOrUpdate: post<CustomerAddress, CustomerAddress>('save', '/customerLocation/insertOrUpdate', '', 'on'),
  detail: get<ById, CustomerAddress>('/customerLocation/detail', '', 'off'),
  del: post<ById>('change', '/customerLocation/del', '', 'on'),
  list: post<ListQuery, PageResult<CustomerAddress>>('read', '/customerLocation/list', '', 'off'),
}

// prettier-ignore
export const customerFollow = {
  insertOrUpdate: post<FollowUp, FollowUp>('save', '/customerFollow/insertOrUpdate', '', 'on'),
  detail: get<ById, FollowUp>('/customerFollow/detail', '', 'off'),
  del: post<ById>('change', '/customerFollow/del', '', 'on'),
  list: post<ListQuery, PageResult<FollowUp>>('read', '/customerFollow/list', '', 'off'),
}

// prettier-ignore
export const customerCare = {
  insertOrUpdate: post<CareEntry, CareEntry>('save', '/customerCare/insertOrUpdate', '', 'on'),
  detail: get<ById, CareEntry>('/customerCare/detail', '', 'off'),
  del: post<ById>('change', '/customerCare/del', '', 'on'),
  list: post<ListQuery, PageResult<CareEntry>>('read', '/customerCare/list', '', 'off'),
}

// prettier-ignore
export const customerTag = {
  insertOrUpdate: post<Partial<CustomerTag>, CustomerTag>('save', '/customerTag/insertOrUpdate', '', 'on'),
  detail: get<ById, CustomerTag>('/customerTag/detail', '', 'off'),
  del: post<ById>('change', '/customerTag/del', '', 'on'),
  list: post<ListQuery, PageResult<CustomerTag>>('read', '/customerTag/list', '', 'off'),
}

// prettier-ignore
export const customerLevel = {
  insertOrUpdate: post<Partial<CustomerLevel>, CustomerLevel>('save', '/customerLevel/insertOrUpdate', '', 'on'),
  detail: get<ById, CustomerLevel>('/customerLevel/detail', '', 'off'),
  del: post<ById>('change', '/customerLevel/del', '', 'on'),
  list: post<ListQuery, PageResult<CustomerLevel>>('read', '/customerLevel/list', '', 'off'),
}

// prettier-ignore
export const customerLevelStandard = {
  insertOrUpdate: post<RatingCriterion, RatingCriterion>('save', '/customerLevelStandard/insertOrUpdate', '', 'on'),
  detail: get<ById, RatingCriterion>('/customerLevelStandard/detail', '', 'off'),
  del: post<ById>('change', '/customerLevelStandard/del', '', 'on'),
  list: post<ListQuery, PageResult<RatingCriterion>>('read', '/customerLevelStandard/list', '', 'off'),
  refresh: post<{ companyId: Id }>('change', '/customerLevelStandard/refreshCustomerLevel', '', 'on'),
}

// prettier-ignore
export const customerRule = {
  insertOrUpdate: post<AssignmentRule, AssignmentRule>('change', '/customerRule/insertOrUpdate', '', 'off'),
  del: post<ById>('change', '/customerRule/del', '', 'off'),
  detail: get<{ companyId: Id }, AssignmentRule | null>('/customerRule/detail', '分配'),
}

// prettier-ignore
export const entryCustomization = {
  getFieldConfigByEntityName: get<{ entityName: string }, FieldRequirement[]>('/entryCustomization/getFieldConfigByEntityName', '', 'off'),
}
