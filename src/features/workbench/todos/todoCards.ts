import type { TodoItem } from '@/api/types/workbench'
import { defineContract } from '@/platform/navigation'

/** Offered by a list of to-dos to the page that it opens on one of its cards. */
export const todoCards = defineContract<{ update(todo: TodoItem): void }>('todoCards')
