import { reportError } from '@/common/errors'
import { pick, type Numeric } from '@/common/values'
import { watchFlag, type FlagName } from '@/store/flags'
import type { DocumentWith } from './types'

interface Returnable {
  /** What has been returned of the order already. */
  refundPrice?: Numeric
}

/** Once a return has been made from an order's page, the page must not offer it again. */
export function followReturns(doc: DocumentWith<Returnable>, returnList: FlagName) {
  const take = (record: unknown) =>
    void Object.assign(doc.form, pick(record as Returnable, ['refundPrice']))
  watchFlag(returnList, () => doc.reload({ quiet: true, take }).catch(reportError))
}
