/** The outfit change. Drawings stand in for the photos, and the generated picture is always the same. */
import type { OutfitRequest } from '@/api/ai'
import type { ModelPicture } from '@/api/types/workbench'
import { cycle, defineArea, paged, refuse, type ListQuery } from '../core/index.ts'

/**
 * The garments are drawn in the same 240 by 320 space as the body, so they fit the figures without
 * being moved.
 */
const SHIRT = 'M98 92l22 10 22-10 30 16 14 44-20 7-12-28v72H86v-72l-12 28-20-7 14-44z'
const TROUSERS = 'M86 196h68l6 104h-32l-8-74-8 74H80z'
const DRESS = 'M100 92l20 12 20-12 14 8-10 56 32 104H64l32-104-10-56z'

/**
 * Takes the colour without its `#`, the form in which it also appears in the picture's address.
 */
const cloth = (path: string, hex: string) => `<path d="${path}" fill="#${hex}"/>`

const BODY = `<path d="M104 200v96M136 200v96M86 108l-24 92M154 108l24 92M120 70v40" fill="none"
stroke="#efc6a6" stroke-width="15" stroke-linecap="round"/><circle cx="120" cy="58" r="25" fill="#efc6a6"/>
<path d="M94 58a26 28 0 1 1 52 0q-10-6-14-18-14 16-38 18z" fill="#33292a"/>`
const LONG_HAIR = '<path d="M92 56a28 28 0 0 1 56 0l5 44H87z" fill="#33292a"/>'

/**
 * Later shapes cover earlier ones: long hair lies behind the body, and clothes lie over it. Single
 * garments are enlarged and moved back to the middle. For the shirt, the centre line at x = 120
 * becomes 180 when scaled by 1.5, and the shift of -60 returns it to 120.
 */
const drawings: Record<string, (hex: string) => string> = {
  man: (hex) => BODY + cloth(TROUSERS, '3d4f73') + cloth(SHIRT, hex),
  woman: (hex) => LONG_HAIR + BODY + cloth(DRESS, hex),
  shirt: (hex) => `<g transform="translate(-60 -62) scale(1.5)">${cloth(SHIRT, hex)}</g>`,
  trousers: (hex) => `<g transform="translate(-120 -336) scale(2)">${cloth(TROUSERS, hex)}</g>`,
  dress: (hex) => `<g transform="translate(-48 -86) scale(1.4)">${cloth(DRESS, hex)}</g>`,
}

/**
 * A shape without a drawing gives just the background. The colour goes into the markup as it is,
 * and the route's pattern limits it to the digits and the letters a to f.
 */
function figure({ shape, hex }: { shape: string; hex: string }) {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 240 320" width="600" height="800">
<path d="M0 0h240v320H0z" fill="#eef1f6"/>${drawings[shape]?.(hex) ?? ''}</svg>`
  return new Response(svg, { headers: { 'content-type': 'image/svg+xml' } })
}

const COLOURS = [
  '5b8def',
  'e58fa4',
  '58a889',
  'e8b04a',
  '8d7cc9',
  '7f8b9b',
  'd9774f',
  '4fa7bd',
  'b5a089',
  '2f3a4f',
  '9bbf65',
  'a8506e',
]

/**
 * Gives 24 pictures. A colour at index i returns at 23 - i, which is odd where i is even, so it
 * appears once on the man and once on the woman and no address repeats. The first 18 count as
 * adults, the last 6 as children.
 */
const models: ModelPicture[] = [...COLOURS, ...COLOURS.toReversed()].map((hex, index) => ({
  modelUrl: `/api/figures/${cycle(['man', 'woman'], index)}/${hex}`,
  modelSex: cycle([1, 2], index),
  modelSex$: cycle(['男', '女'], index),
  modelType: index < 18 ? 1 : 2,
  modelType$: index < 18 ? '成人' : '儿童',
}))

/**
 * The outfit request only has to be complete: all three fields are checked, but none of them
 * affects the picture returned.
 */
export default defineArea({
  routes: {
    'POST /bsm/modelPicture/list': (query: ListQuery) => paged(models, query),
    'POST /zqai/makeImg/changeClothes': ({ modelUrl, clothesUrl, clothesType }: OutfitRequest) =>
      modelUrl && clothesUrl && clothesType ? '/api/figures/woman/c8483c' : refuse('参数不完整'),
  },
  publicRoutes: { 'GET /figures/:shape/:hex{[0-9a-f]+}': figure },
  menus: [
    { module: 'gzt', name: '模特换装', icon: 'smile-o', route: '/sub-workbench/pages/model' },
  ],
})
