import { getFunction } from '@/common/rights'

/** Action, module and group, as the opener names a right. */
type Triple = readonly string[] | undefined

/** Undefined for a right that the opener has not named: it is neither held nor refused. */
function holds(triple: Triple) {
  if (triple?.length !== 3) return undefined
  const [action = '', module = '', group = ''] = triple
  return getFunction(action, module, group)
}

export function groupRights(funcAdd: Triple, funcEdit: Triple, funcDel: Triple) {
  const [add, edit, del] = [funcAdd, funcEdit, funcDel].map(holds)
  return {
    may: { add: !!add, edit: !!edit, del: !!del },
    // Saving an edit needs the right to add as well.
    noSave: add === false || edit === false,
    noDelete: del === false,
    hint: edit || del ? undefined : '',
  }
}
