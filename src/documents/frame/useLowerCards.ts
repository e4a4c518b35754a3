import { computed } from 'vue'
import { useAfterPaint } from '@/components/useAfterPaint'
import type { DocumentWith } from '../lifecycle/types'

/** Whether to draw the cards below the first screen: those of a stored document wait one frame. */
export function useLowerCards(doc: Pick<DocumentWith, 'phase' | 'isNew'>) {
  const painted = useAfterPaint(() => doc.phase === 'ready')
  return computed<boolean>((shown) => shown || doc.isNew || painted.value)
}
