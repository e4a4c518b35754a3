/*
 * Runs the picture generator in a scope of its own, which stands for the page, and counts the
 * overlays.
 */
import { expect, it } from 'vitest'
import { effectScope } from 'vue'
import { fakeServer } from '@/common/testing'
import { overlays } from '@/platform/dialogs/state'
import { useGenerator } from './outfit'

it('blocks the screen while a picture is generated, but not after its page has gone', () => {
  // The answer never comes, so only stopping the scope can take the overlay away.
  fakeServer(() => new Promise(() => {}))
  const page = effectScope()
  const generate = page.run(useGenerator)!
  void generate({ modelUrl: 'a', clothesUrl: 'b', clothesType: 'Dress' })
  expect(overlays).toHaveLength(1)
  page.stop()
  expect(overlays).toHaveLength(0)
})
