import { shallowRef } from 'vue'
import { user, type Industry } from '@/api/user'
import { reportError } from '@/common/errors'
import { dataOf } from '@/common/request'

/** Gives a dictionary row a numeric code, which is also its id, and a label. */
export function asCoded<Row extends Industry>(row: Row) {
  return { ...row, code: Number(row.code), id: Number(row.code), label: row.name }
}

export const industryList = shallowRef<ReturnType<typeof asCoded<Industry>>[]>([])

export function initRemoteData() {
  dataOf(user.getindustry.post()).then(
    (rows) => (industryList.value = rows.map(asCoded)),
    reportError,
  )
}
