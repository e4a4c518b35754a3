/** What the bh editor reads from, or creates in, the company's catalogues. */
import { $api } from '@/api'
import type { Named } from '@/api/types/common'
import { dataOf, rowsOf, type ListQuery } from '@/common/request'
import { session } from '@/common/session'
import type { Axis } from '../useAxisPickers'
import { PLACEHOLDER } from './rebuildSkus'

const PRICE_GROUP = 15

export const loadPriceGroups = (): Promise<Named[]> =>
  rowsOf(
    $api.customGroup.list.post({
      type: PRICE_GROUP,
      pageNo: 1,
      pageSize: 1000,
      companyId: session.companyId,
    }),
  )

export const loadCustomParams = () => rowsOf($api.customParam.list.get())

export async function addUnit(name: string, fields?: { status: 1 }): Promise<Named> {
  const unit = { companyId: session.companyId, sort: 100, name, ...fields }
  return { id: await dataOf($api.unit.add.post(unit)), name }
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
    (await dataOf($api[axis].add.post({ companyId, name, groupId: '0', ...more.fields })))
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
