/** The rules of the grouped picker: its sections, and what a tap does to the choice. */
import type { Named } from '@/api/types/common'
import { isBlank, sameValue } from '@/common/values'
import type { Axis, Tag } from './axes'

type IdKey = Axis['idKey']

export interface Section {
  group: Named
  tags: Tag[]
}

const UNGROUPED: Named = { id: '0', name: '' }

/** The groups in the server's order, then the ungrouped. A search hides those without a match. */
export function sectionsOf(groups: Named[], tags: Tag[], isSearch: boolean): Section[] {
  return [...groups, UNGROUPED]
    .map((group) => ({ group, tags: tags.filter((tag) => sameValue(tag.groupId, group.id)) }))
    .filter((section) => !isSearch || section.tags.length > 0)
}

const findTag = (tags: Tag[], tag: Tag, idKey: IdKey) =>
  tags.find((other) => sameValue(other[idKey], tag[idKey]))

/** A listed row takes over what the opener knows of the same record, such as its colour number. */
export const overChoice = (row: Tag, choice: Tag[], idKey: IdKey): Tag => ({
  ...row,
  ...findTag(choice, row, idKey),
})

/**
 * The choice after `changed` were ticked or unticked, in the order of the page. What was chosen but
 * is not listed (outside the search, not loaded yet, disabled) stays, ahead of the rest.
 */
export function rebuildChoice(
  choice: Tag[],
  listed: Tag[],
  change: { tags: Tag[]; checked: boolean },
  idKey: IdKey,
): Tag[] {
  const idOf = (tag: Tag) => String(tag[idKey])
  const wanted = new Set(choice.map(idOf))
  for (const tag of change.tags) wanted[change.checked ? 'add' : 'delete'](idOf(tag))

  const listedIds = new Set(listed.map(idOf))
  const unlisted = choice.filter((tag) => !isBlank(tag[idKey]) && !listedIds.has(idOf(tag)))
  // Deleting as it goes takes a record that is listed twice only once.
  const ticked = listed.filter((tag) => wanted.delete(idOf(tag)))
  return [...unlisted, ...ticked.map((tag) => ({ ...tag, checked: true }))]
}
