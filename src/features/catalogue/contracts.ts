/** What the pages of the catalogue offer to one another. */
import { defineContract } from '@/platform/navigation'

/** Offered by a list below a product editor: start again at page 1, without the loading overlay. */
export const productList = defineContract<{ updateList(): unknown }>('productList')

/** Offered by the page below the price-group page, which calls it after each change. */
export const priceGroupWatcher = defineContract<{ updatePrice(): void }>('priceGroupWatcher')
