import { rightsOf } from '@/common/rights'
import { toast } from '@/platform/dialogs'
import { navigateTo, type QueryInput } from '@/platform/navigation'

export type RightsGroup =
  | 'customerOrder'
  | 'contactOrder'
  | 'siteOrder'
  | 'authMerchantOrder'
  | 'judgCondition'
  | 'levelManage'
  | 'installOrder'
  | 'allotInstall'

export const crmRights = (group: RightsGroup) => rightsOf({ module: 'crmModule', group })

const editors = {
  customerOrder: '/sub-crm/pages/editCustomer',
  contactOrder: '/sub-crm/pages/editCustomerContact',
  siteOrder: '/sub-crm/pages/editCustomerAddr',
  authMerchantOrder: '/sub-crm/pages/editCustomerAuthMan',
  judgCondition: '/sub-crm/pages/editLevelCondition',
}

/** Opens the editor of a new record. The editors do not check the right to add: this does. */
export const openNew = (group: keyof typeof editors, query?: QueryInput) =>
  crmRights(group)('add') ? navigateTo(editors[group], query) : toast('暂无权限')
