/** What the bh editor reads from, or creates in, the company's catalogues. */
import { $api } from '@/api'
import type { Named } from '@/api/types/common'
import { RequestError, rowsOf, succeeded, type ApiResponse, type ListQuery } from '@/common/request'
import { session } from '@/common/session'
import type { Id } from '@/common/values'
import type { Axis } from '../useAxisPickers'
import { PLACEHOLDER } from './rebuildSkus'

export const loadCustomParams = () => rowsOf($api.customParam.list.get())

/** The new record's id. A failure is told, and ends whatever the record was for. */
async function idOfNew(request: Promise<ApiResponse<Id>>) {
  const answer = await request
  if (!succeeded(answer)) throw new RequestError('unanswered')
  return answer.data
}

export async function addUnit(name: string, fields?: { status: 1 }): Promise<Named> {
  const unit = { companyId: session.companyId, sort: 100, name, ...fields }
  return { id: await idOfNew($api.unit.add.post(unit)), name }
}

/** The colour or spec of exactly this name, created when the company has none. */
export async function findOrAdd(
  axis: Axis,
  name: string,
  more: { query?: ListQuery; fields?: { sort: number; status: number } },
): Promise<Named> {
  const { companyId } = session
  const rows = await rowsOf($api[axis].list.post({ companyId, name, ...more.query }))
  const id =
    rows.find((row) => row.name === name)?.id ??
    (await idOfNew($api[axis].add.post({ companyId, name, groupId: '0', ...more.fields })))
  return { id, name }
}

/** Gives the colour or spec named "无". Each is looked up once, and again only after a failure. */
export function createPlaceholders() {
  const known: Partial<Record<Axis, Promise<Named>>> = {}
  return (axis: Axis) =>
    (known[axis] ??= findOrAdd(axis, PLACEHOLDER, { fields: { sort: 100, status: 1 } }).catch(
      (error) => {
        delete known[axis]
        throw error
      },
    ))
}
