/** The four industry editions: textile, product with a second unit, bags, general merchandise. */
export type Edition = 'default' | 'zd' | 'xb' | 'bh'

export const editions = {
  default: { styleType: 1, rightsSuffix: '', variant: 'url' },
  zd: { styleType: 2, rightsSuffix: '-zd', variant: 'url_zd' },
  xb: { styleType: 3, rightsSuffix: '-xb', variant: 'url_zd' },
  bh: { styleType: 4, rightsSuffix: '-bh', variant: 'url_bh' },
} as const satisfies Record<Edition, object>

export function editionOf(industry: number | string | undefined): Edition {
  const code = Number(industry)
  if (code === 1 || code === 2) return 'default'
  if (code === 10 || code === 11) return 'xb'
  return code === 12 ? 'bh' : 'zd'
}
