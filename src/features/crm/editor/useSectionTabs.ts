import { ref, type Ref } from 'vue'

/** A section that starts further below the tabs than this is not yet the one being read. */
const READING_LINE_PX = 60
const GAP_PX = 12

/** Tabs over one scrolling form, whose sections are the children of `form`. */
export function useSectionTabs(form: Readonly<Ref<HTMLElement | null>>) {
  const current = ref(0)
  const scroller = () => form.value?.closest('main')

  function tops() {
    const edge = scroller()?.getBoundingClientRect().top ?? 0
    return Array.from(form.value?.children ?? [], (one) => one.getBoundingClientRect().top - edge)
  }

  return {
    current,

    sectionChange(index: number) {
      current.value = index
      scroller()?.scrollBy({ top: (tops()[index] ?? 0) - GAP_PX })
    },

    scrollMove() {
      current.value = Math.max(
        0,
        tops().findLastIndex((top) => top <= READING_LINE_PX),
      )
    },
  }
}
