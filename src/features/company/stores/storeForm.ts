/*
 * Builds the store record the page edits, either blank or from a stored store, and checks it
 * before saving.
 */
import type { Store } from '@/api/store'
import { isMobileNumber } from '@/common/formats'
import { sameValue, type Id } from '@/common/values'
import { namesOf } from '../shared/companyLists'

/** The page's own two fields are saved with the rest. */
export interface StoreRecord extends Store {
  warehouseIds: Id[]
  warehouseName: string
  statusOn: boolean
}

/**
 * status, its caption and statusOn all say enabled and have to be changed together.
 */
export const newStore = (): StoreRecord => ({
  id: '',
  name: '',
  address: '',
  phone: '',
  sort: '100',
  status: 1,
  status$: '启用',
  statusOn: true,
  warehouseIds: [],
  warehouseNames: [],
  warehouseName: '',
})

/**
 * Only a status of 1 switches the store on. The caption is made from the names, not from the ids.
 */
export const readStore = (store: Store): StoreRecord => ({
  ...store,
  statusOn: sameValue(store.status, 1),
  warehouseIds: store.warehouseIds ?? [],
  warehouseName: namesOf(store.warehouseNames),
})

export function storeProblem({ phone, name }: StoreRecord) {
  // The phone may stay empty and is checked before the name, which is required.
  if (phone && !isMobileNumber(phone)) return '请输入正确的电话号码！'
  if (!name?.trim()) return '请输入名称！'
  return name.length > 60 && '输入名称过长！'
}
