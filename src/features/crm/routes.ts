/*
 * Maps the page paths of this area to their Vue components. Each entry holds a function around
 * `import()`, so a page's code is fetched when that function is called, not when this table is
 * read. The paths are the names that navigation uses, and they often differ from the component's
 * file name: `customerHighSea` opens `PublicPool.vue`. `openNew` in `shared/rights.ts` repeats
 * five of the editor paths as plain strings, so renaming one of those here must be matched there.
 */
import type { Routes } from '@/platform/navigation'

/**
 * Two routes share this loader: editing opens the component without extra props, while
 * `addCustomerFollow` passes `standAlone: true`. A change to the editor therefore affects both
 * pages.
 */
const followEditor = () => import('./follows/FollowEditor.vue')

// prettier-ignore
export default {
  '/sub-crm/pages/customerList': { component: () => import('./customers/CustomerList.vue') },
  '/sub-crm/pages/customerHighSea': { component: () => import('./customers/PublicPool.vue') },
  '/sub-crm/pages/customerDetail': { component: () => import('./profile/CustomerProfile.vue') },
  '/sub-crm/pages/editCustomer': { component: () => import('./editor/CustomerEditor.vue') },
  '/sub-crm/pages/setCustomerContact': { component: () => import('./editor/ContactSubForm.vue') },
  '/sub-crm/pages/setCustomerLocation': { component: () => import('./editor/AddressSubForm.vue') },
  '/sub-crm/pages/customerContactList': { component: () => import('./contacts/ContactList.vue') },
  '/sub-crm/pages/editCustomerContact': { component: () => import('./contacts/ContactEditor.vue') },
  '/sub-crm/pages/customerAddressList': { component: () => import('./addresses/AddressList.vue') },
  '/sub-crm/pages/editCustomerAddr': { component: () => import('./addresses/AddressEditor.vue') },
  '/sub-crm/pages/customerAuthList': { component: () => import('./pickup/PickupList.vue') },
  '/sub-crm/pages/editCustomerAuthMan': { component: () => import('./pickup/PickupEditor.vue') },
  '/sub-crm/pages/selProductList': { component: () => import('./pickup/GoodsPicker.vue') },
  '/sub-crm/pages/customerFollowList': { component: () => import('./follows/FollowList.vue') },
  '/sub-crm/pages/editCustomerFollow': { component: followEditor },
  '/sub-crm/pages/addCustomerFollow': { component: followEditor, props: { standAlone: true } },
  '/sub-crm/pages/customerCareList': { component: () => import('./care/CareList.vue') },
  '/sub-crm/pages/editCustomerCare': { component: () => import('./care/CareEditor.vue') },
  '/sub-crm/pages/levelList': { component: () => import('./ratings/LevelList.vue') },
  '/sub-crm/pages/levelConditionList': { component: () => import('./ratings/CriterionList.vue') },
  '/sub-crm/pages/editLevelCondition': { component: () => import('./ratings/CriterionEditor.vue') },
  '/sub-crm/pages/levelHistory': { component: () => import('./ratings/RatingHistory.vue') },
  '/sub-crm/pages/customerSetting': { component: () => import('./settings/GroupSettings.vue') },
  '/sub-crm/pages/assignmentSetting': { component: () => import('./settings/AssignmentRules.vue') },
} satisfies Routes
