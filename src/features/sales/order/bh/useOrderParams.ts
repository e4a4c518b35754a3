import { $api } from '@/api'
import type { CustomValue } from '@/api/types/common'
import { reportError } from '@/common/errors'
import { rowsOf } from '@/common/request'
import { sameValue } from '@/common/values'
import type { DocumentWith } from '@/documents'
import type { OrderForm } from '../edition'

const ORDER_PARAMS = 6

/**
 * Keeps the form's `customParamsObj` at the company's order parameters with the order's values.
 * Without that list a stored order's own go back as they came.
 */
export function useOrderParams(doc: DocumentWith<OrderForm>) {
  let paramOrderList: CustomValue[] | undefined

  function merge() {
    const own = doc.form.customParamsObj ?? []
    // The form edits these very rows, so a value that a record lacks stays as it was typed.
    paramOrderList = paramOrderList?.map((param) => ({
      ...param,
      value: (own.find(({ id }) => sameValue(id, param.id)) ?? param).value,
    }))
    doc.form.customParamsObj = paramOrderList ?? own
  }

  doc.onOpen(async () => {
    const asked = rowsOf($api.customParam.list.get({ groupType: ORDER_PARAMS }))
    paramOrderList = await asked.catch((error) => void reportError(error))
  })
  doc.onNew(merge)
  doc.onFill(merge)
}
