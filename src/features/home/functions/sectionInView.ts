const NEAR_THE_TOP = 70

/** The first section whose heading is not yet scrolled past; nothing when all of them are. */
export function sectionInView(tops: number[], scrollTop: number) {
  const index = tops.findIndex((top) => top >= scrollTop)
  if (index < 0) return undefined
  return scrollTop <= NEAR_THE_TOP ? 0 : index
}
