import type { Id } from '@/common/values'
import type { Code } from './common'

/** What a to-do and a memo have in common. */
export interface Note {
  id?: Id
  companyId?: Id
  title: string
  content: string
  /** The creator. */
  employeeId?: Id
  employeeName?: string
  updateTime?: string
}

export interface TodoItem extends Note {
  /** 1 unclaimed, 3 in progress, 4 done, 7 not needed. */
  status: Code
  status$?: string
  priority: Code
  priority$?: string
  responsibleEmployeeId?: Id | null
  responsibleEmployeeName?: string | null
  estimatedCompletionDate?: string | null
  /** Empty when there are no follow-up records. */
  followUpContent?: string | null
}

export interface TodoFollowRecord {
  id: Id
  todoId?: Id
  content: string
  changedByName?: string
  changeTime?: string
}

export interface MemoItem extends Note {
  /** 1 private, 2 for the employees in `empIds`, 3 public. */
  visibility: Code
  visibility$?: string
  empIds?: Id[] | null
  empNames?: string
}

export interface ModelPicture {
  modelUrl: string
  /** 1 male, 2 female. */
  modelSex?: Code
  modelSex$?: string
  /** 1 adult, 2 child. */
  modelType?: Code
  modelType$?: string
}
