/*
 * Holds shared app facts in one reactive record and pairs each field with a function that replaces
 * it. Callers pass a complete new value, the assignment notifies whatever reads that field, and
 * the record itself is never swapped out.
 */
import { shallowReactive } from 'vue'
import type { Named } from '@/api/types/common'
import type { Id } from '@/common/values'
import type { SystemInfo } from '@/platform/system'

/** The device, the company, and the last lists that the administration pages loaded. */
export function globalInfoModule() {
  // Reactivity stops at the fields: assigning a new array to `stores` notifies readers, while
  // pushing into the present one does not.
  const globalInfo = shallowReactive({
    deviceType: 'az' as 'az' | 'ios',
    statusBar: 0,
    customBar: 0,
    sysInfo: {} as Partial<SystemInfo>,
    companyId: '' as Id,
    companyName: '',
    stores: [] as Partial<Named>[],
    warehouses: [] as Partial<Named>[],
    units: [] as Partial<Named>[],
    roles: [] as Partial<Named>[],
  })

  const setter =
    <Field extends keyof typeof globalInfo>(field: Field) =>
    (value: (typeof globalInfo)[Field]) => {
      globalInfo[field] = value
    }

  return {
    globalInfo,
    SET_DeviceType: setter('deviceType'),
    SET_STATUS_BAR: setter('statusBar'),
    SET_CUSTOM_BAR: setter('customBar'),
    SET_SYSTEM_INFO: setter('sysInfo'),
    setCompanyId: setter('companyId'),
    setCompanyName: setter('companyName'),
    setStores: setter('stores'),
    setWarehouses: setter('warehouses'),
    setUnits: setter('units'),
    setRoles: setter('roles'),
  }
}
