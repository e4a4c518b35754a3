/** The demo reads no pictures: whatever the photo shows, it "finds" the same sample. */
import { defineArea, refuse } from '../core/index.ts'
import { seededLine } from '../seeds/lines.ts'
import { units } from './catalogue.ts'
import { findSku } from './products.ts'

/** A line of the photographed order that the catalogue lacks. */
const UNMATCHED = { productName: '竹纤维洗碗巾', unitName: '袋', count: 20, unitPrice: 6.5 }

/**
 * Both routes check only that a file is there and never open it. The type of the request, not the
 * picture, decides the answer.
 */
export default defineArea({
  fileRoutes: {
    'POST /ai/ocr': ({ file }: { file?: File }) =>
      file ? [52.5, 48, 0, 50.5] : refuse('请选择要识别的图片'),
    'POST /ai/analyzeImg': ({ file, type }: { file?: File; type?: string }, { company }) => {
      if (!file) refuse('请选择要识别的图片')
      // One of the values is a string, so a client has to cope with numbers in either form.
      if (type === 'xima') return [25.5, '30', 28.8, 30, 27.6]
      // The names are spread over the seeded line, and a SKU that isn't found leaves the product
      // and colour names undefined.
      const products = [0, 1].map((index) => {
        const line = seededLine(company, index)
        const { product, sku } = findSku(company, line.skuId) ?? {}
        const names = {
          productName: product?.name,
          productNumber: product?.number,
          colorName: sku?.colorName,
          specName: sku?.specName,
          unitName: units.find(company, line.unitId)?.name,
        }
        return { ...line, ...names, count: line.totalCount }
      })
      // A product list has three entries, the last one unmatched. Any other type gets a single
      // line, not an array.
      return type === 'productList' ? [...products, UNMATCHED] : products[0]
    },
  },
})
