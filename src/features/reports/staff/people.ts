/*
 * Builds a lookup field over the employee list for one pair of keys, an id and a name, and
 * prefills both from the same keys of the opening query.
 */
import { $api } from '@/api'
import { lookupField } from '@/lists'
import type { Query } from '@/platform/navigation'

/** The two ways to credit a document to a person. */
export const salesman = { caption: '业务员', id: 'salesman', name: 'salesmanName' } as const
export const creator = { caption: '制单员', id: 'creatorId', name: 'creatorName' } as const

export const personField = (
  { caption, id, name }: typeof salesman | typeof creator,
  opener: Query = {},
) =>
  lookupField(caption, [id, name], $api.employee.list.url, {
    value: opener[id],
    value2: opener[name],
  })
