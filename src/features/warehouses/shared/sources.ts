import { $api } from '@/api'
import { session } from '@/common/session'
import { useSource } from '@/lists'

/** The overviews name the top level with the number 0, the stock list with its text. */
export const useTopCategories = (pid: 0 | '0') =>
  useSource(() => $api.proCategory.list.post({ companyId: session.companyId, pid, pageSize: 1000 }))
