/** An entry of a declaration that a condition may leave out: `may('add') && entry`. */
export type Optional<Entry> = Entry | false | null | undefined | '' | 0

export const present = <Entry>(entries: readonly Optional<Entry>[] = []) =>
  entries.filter((entry): entry is Entry => !!entry)
