/*
 * Opens the warehouse list for choosing and defines how the choice returns to the opener.
 */
import type { Warehouse } from '@/api/types/warehouse'
import { defineContract, navigateTo } from '@/platform/navigation'
import type { Id } from '../values'

export const warehousePicker = defineContract<{ selectWarehouse(warehouse: Warehouse): unknown }>(
  'warehousePicker',
)

/**
 * A null or undefined id is sent as empty text.
 */
export const openWarehousePicker = (currentId?: Id | null) =>
  navigateTo('/sub-warehouse/pages/warehouse', { isChoose: 'true', warehouseId: currentId ?? '' })
