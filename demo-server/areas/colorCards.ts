/** Colour cards, which are products of a type of their own. */
import { daysAgo, defineArea } from '../core/index.ts'
import { COLOR_CARD, products } from './products.ts'

/**
 * Seeds colour cards for the first three products of a textile company. A card is stored in the
 * products collection itself, marked by its type and linked to its product, which is why there are
 * no routes here and why products must be seeded first.
 */
export default defineArea({
  after: ['products'],
  seed(session) {
    const { company } = session
    if (company.edition !== 'textile') return
    // The slice is a copy taken before the first card is added, so the loop can't come upon its
    // own cards.
    for (const [index, row] of products.rows(company).slice(0, 3).entries()) {
      // The view is needed for derived fields such as the category lists, from which the card
      // takes the first entry.
      const product = products.view(company, row)
      const link = {
        relProductId: product.id,
        relProductName: product.name,
        relProductNumber: product.number,
      }
      // A product numbered A1 gets the card SKA1. Its picture is reused for the image search, with
      // an empty address if it has none.
      products.add(session, {
        ...link,
        type: COLOR_CARD,
        number: `SK${product.number}`,
        name: `${product.name}色卡`,
        stockUnitId: product.stockUnitId,
        cateIds: product.prCateIdsList?.[0],
        cateFullName: product.prCateFullNames?.[0],
        searchImages: [{ id: product.id, url: product.picture ?? '' }],
        createTime: daysAgo(60 + index),
      })
    }
  },

  rights: [
    {
      module: 'productModule',
      group: 'colorCard',
      name: '色卡',
      actions: ['list', 'add'],
      editions: ['textile'],
    },
  ],
  menus: [
    {
      module: 'productModule',
      name: '色卡管理',
      icon: 'photo-o',
      route: { textile: '/sub-product/pages/colorCardManage' },
      needs: 'colorCard.list',
      order: 60,
    },
  ],
})
