import type { Routes } from '@/platform/navigation'

// prettier-ignore
export default {
  '/sub-user/pages/companyConfig': { component: () => import('./configuration/ConfigPage.vue') },
  '/sub-user/pages/companyInfo': { component: () => import('./profile/CompanyInfo.vue') },
  '/sub-user/pages/positionList': { component: () => import('./positions/PositionList.vue') },
  '/sub-user/pages/positionLimits': { component: () => import('./positions/PositionDetail.vue') },
  '/sub-user/pages/employees': { component: () => import('./employees/EmployeeList.vue') },
  '/sub-user/pages/employeeDetail': { component: () => import('./employees/EmployeeDetail.vue') },
  '/sub-user/pages/storeList': { component: () => import('./stores/StoreList.vue') },
  '/sub-user/pages/storeDetail': { component: () => import('./stores/StoreDetail.vue') },
  '/sub-user/pages/currencyList': { component: () => import('./currencies/CurrencyList.vue') },
  '/sub-user/pages/currencyDetail': { component: () => import('./currencies/CurrencyDetail.vue') },
  '/sub-user/pages/deliveryList': { component: () => import('./deliveryTypes/DeliveryList.vue') },
  '/sub-user/pages/customParams': { component: () => import('./customParams/CustomParams.vue') },
  '/sub-user/pages/userMsgList': { component: () => import('./messages/MessageList.vue') },
  '/sub-user/pages/userMsgDetail': { component: () => import('./messages/MessageDetail.vue') },
  '/sub-user/pages/userDetail': { component: () => import('./account/UserDetail.vue') },
  '/sub-user/pages/switchLogin': { component: () => import('./account/SwitchLogin.vue') },
  '/sub-user/pages/aboutUs': { component: () => import('./about/AboutUs.vue') },
} satisfies Routes
