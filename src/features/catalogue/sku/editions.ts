/** What the SKU page shows in the default, zd and xb editions. */
import { jargon } from '@/common/jargon'
import type { Rights } from '@/common/rights'
import { PRODUCT_RIGHTS } from '../rights'

interface PriceRow {
  label: string
  field: 'enterUnitPrice' | 'cutUnitPrice' | 'retailPrice' | 'wholesalePrice'
  /** The action that shows it, in an edition with rights. */
  needs: 'purPrice' | 'sellPrice'
}

interface SkuEdition {
  rights?: Rights
  colorLabel: () => string
  showsSpec?: boolean
  /** The company's and the supplier's number of the colour. */
  colorNumbers?: boolean
  warehouse?: boolean
  prices: PriceRow[]
  /** Tiers that are not edited are still tidied up by the save, unless they are kept. */
  tiers: 'edited' | 'cleaned' | 'kept'
}

const purchasePrice: PriceRow = { label: '采购价', field: 'enterUnitPrice', needs: 'purPrice' }

export const skuEditions: Record<'default' | 'zd' | 'xb', SkuEdition> = {
  default: {
    rights: PRODUCT_RIGHTS,
    colorLabel: () => jargon('colorName'),
    colorNumbers: true,
    prices: [purchasePrice, { label: '剪版价', field: 'cutUnitPrice', needs: 'sellPrice' }],
    tiers: 'edited',
  },
  zd: {
    colorLabel: () => jargon('colorName'),
    showsSpec: true,
    prices: [
      purchasePrice,
      { label: '零售价', field: 'retailPrice', needs: 'sellPrice' },
      { label: '批发价', field: 'wholesalePrice', needs: 'sellPrice' },
    ],
    tiers: 'cleaned',
  },
  xb: { colorLabel: () => '颜色', showsSpec: true, warehouse: true, prices: [], tiers: 'kept' },
}
