import { watch } from 'vue'
import type { DocumentRecord } from '@/api/types/document'
import { hasId, isBlank, pick, sameValue, type Id } from '@/common/values'
import { emptyFields } from '../fields'
import type { DocumentPage } from '../lifecycle/types'

type PartyFields = { [Key in 'customerId' | 'supplierId']?: Id | null } & {
  [Key in 'customerName' | 'supplierName']?: string | null
}

interface Party {
  id?: Id | null
  name?: string | null
}

/** One who was only typed is known by the name. */
const isSame = (one: Party, other: Party) =>
  hasId(one.id) && hasId(other.id) ? sameValue(one.id, other.id) : one.name === other.name

const isNobody = ({ id, name }: Party) => !hasId(id) && isBlank(name)

/**
 * Keeps the form's link to another document with the party that it belongs to: once somebody else is
 * chosen the link is gone, and when the choice is taken back it is there again.
 */
export function usePartyLink<Form extends DocumentRecord & PartyFields>(
  doc: DocumentPage<Form, unknown>,
  party: 'customer' | 'supplier',
  /** The linked document's id comes first. */
  fields: readonly (keyof Form & string)[],
  /** Whether the link is one to a document of the party. */
  isPartys = () => true,
) {
  const partyOf = (): Party => ({ id: doc.form[`${party}Id`], name: doc.form[`${party}Name`] })
  let owner = partyOf()
  let released: Pick<Form, keyof Form & string> | undefined

  /** The link, if any, is the present party's. */
  function keep() {
    owner = partyOf()
    released = undefined
  }

  /** Also while another party is chosen. */
  const leadsTo = (id: Id | undefined) => sameValue(id, (released ?? doc.form)[fields[0]!])

  const isOthers = () => !isNobody(owner) && !isNobody(partyOf()) && !isSame(owner, partyOf())

  function follow() {
    // A locked document can correct its party, but could not be linked again.
    if (doc.readOnly) return
    if (isOthers()) {
      if (!hasId(doc.form[fields[0]!] as Id) || !isPartys()) return
      released = pick(doc.form, fields)
      Object.assign(doc.form, emptyFields(fields))
    } else if (released && !isNobody(partyOf())) {
      Object.assign(doc.form, released)
      released = undefined
    }
  }

  doc.onFill(keep)
  doc.onCopy(keep)
  watch(() => Object.values(partyOf()), follow)
  return { keep, leadsTo, isOthers }
}
