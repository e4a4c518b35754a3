/** Products, each holding its SKUs, and the lookups of the line editors. */
import type { Product, ProductImage, Sku, SkuPrice } from '@/api/types/product'
import type { Id } from '@/common/values'
import { Collection, defineArea, groupBy, isId, masterData } from '../core/index.ts'
import { page, paged, same } from '../core/index.ts'
import type { Company, ListQuery, Routes, Session, Stored } from '../core/index.ts'
import { articles, productSeeds } from '../seeds/products.ts'
import { seededProduct } from '../seeds/seededProduct.ts'
import { categories, colors, productTypeName, specs, units } from './catalogue.ts'
import { addressOf } from './files.ts'
import { customers } from './partners.ts'

/**
 * Stores products with their SKUs and answers the lookups for prices, barcodes, colours, specs and
 * units. A save passes through normalise, which settles SKU ids, names, price tiers and pictures;
 * view adds the names and category paths that are derived on reading. The SKU helpers search the
 * products of a company, as SKUs have no collection of their own. The list, detail and lookup
 * handlers are built once per base path, so the editions share them. The type value 6 marks colour
 * cards, which plain lists leave out.
 */
export const COLOR_CARD = 6

type Choice = 'color' | 'spec'
type SkuKey = Pick<Sku, 'colorId' | 'specId'>

/** The colours or specs that a product's SKUs have. The rows carry no `id`. */
function choicesOf({ skus = [] }: Product, choice: Choice) {
  // SKUs without the id in question are dropped, so a product with colours but no specs gives an
  // empty spec list.
  const having = skus.filter((sku) => isId(sku[`${choice}Id`]))
  // One row per id, named after the first SKU of its group: red/S, red/M and blue/S give two
  // colours.
  return groupBy(having, (sku) => sku[`${choice}Id`]).map(([sku]) =>
    choice === 'color'
      ? { colorId: sku.colorId, colorName: sku.colorName, colorNo: sku.colorNo }
      : { specId: sku.specId, specName: sku.specName },
  )
}

/** zd goods have a retail price where cloth has tiers. Both are sold by tiers, the first of which it is. */
function tiersOf({ retailPrice, bulkPrices }: Sku) {
  // Undefined means that the SKU has no retail price field at all, and its tiers stay as sent. An
  // empty or zero price is a different case, handled below.
  if (retailPrice === undefined) return bulkPrices
  // The tier from 0 is left out because it is rebuilt from the retail price; keeping it would
  // leave the former price in front on a second save.
  const others = bulkPrices?.filter(({ startNum }) => Number(startNum) > 0) ?? []
  // A retail price of 1.45 with a tier from 100 gives tiers from 0 and from 100; a price of 0
  // leaves only the one from 100.
  return Number(retailPrice) > 0 ? [{ startNum: 0, unitPrice: retailPrice }, ...others] : others
}

/** A save sends lists and attachment ids where the record has JSON texts and pictures. */
function normalise(product: Stored<Product>, { company }: Session) {
  product.name ||= product.number ?? ''
  // A colour card takes just the last of its cateIds as category, and none when cateIds is absent.
  if (same(product.type, COLOR_CARD)) product.prCateIds = product.cateIds?.slice(-1) ?? []
  // A SKU with an id keeps it, since findSku finds SKUs by that id; a new one, such as the bare
  // key from ensureSku, gets the next id. Catalogue names win over sent ones, which remain only
  // where the catalogue has no entry.
  product.skus = (product.skus ?? []).map((sku) => ({
    ...sku,
    id: isId(sku.id) ? sku.id : company.nextId(),
    productId: product.id,
    bulkPrices: tiersOf(sku),
    colorName: colors.find(company, sku.colorId)?.name ?? sku.colorName ?? '',
    specName: specs.find(company, sku.specId)?.name ?? sku.specName ?? '',
  }))
  // Must follow the rebuilding of the SKUs above, whose colours and specs are merged with the
  // lists that were sent.
  for (const choice of ['color', 'spec'] as const) {
    const catalogue = choice === 'color' ? colors : specs
    const sent: unknown = product[`${choice}s`]
    // Text is what an earlier save stored and a client sends back after reading the detail.
    const entries: Sku[] = typeof sent === 'string' ? JSON.parse(sent) : (sent ?? [])
    // A fresh entry carries colorId or specId, while a stored one carries plain id.
    const ids = [
      ...entries.map((entry) => entry[`${choice}Id`] ?? entry.id),
      ...product.skus.map((sku) => sku[`${choice}Id`]),
    ]
    // Ids unknown to the catalogue vanish here. The Set removes repeats by comparing the catalogue
    // rows themselves, so a colour found in both the list and a SKU counts once.
    const chosen = new Set(ids.flatMap((id) => catalogue.find(company, id) ?? []))
    product[`${choice}s`] = JSON.stringify([...chosen].map(({ id, name }) => ({ id, name })))
  }
  for (const grid of ['searchImages', 'modelImages', 'colorCartImages'] as const) {
    const images: (Id | ProductImage)[] = product[grid] ?? []
    // An object is a picture from an earlier save and passes unchanged; only a bare id needs its
    // address.
    product[grid] = images.map((id) => (typeof id === 'object' ? id : { id, url: addressOf(id) }))
  }
}

export const products = new Collection<Product>('products', {
  ...masterData,
  defaults: { ...masterData.defaults, type: 1, prCateIds: [] },
  // A colour card usually has the number of its product.
  unique: ['number', 'type'],
  filters: {
    // Number and name are searched as one text, so a search may match in either.
    name: (product, text: string) => `${product.number} ${product.name}`.includes(text),
    cateId: (product, id) => !isId(id) || inCategory(product, id),
    // One matching category is enough, and a value that is no id lets every product through.
    prCateIds: (product, ids: Id[]) => ids.some((id) => !isId(id) || inCategory(product, id)),
  },
  beforeSave: normalise,
  // The category filters above depend on prCateIdsList from here, so they need viewed rows; on a
  // plain stored row they would find no category.
  view(product, company) {
    const unitName = (id: unknown) => units.find(company, id)?.name ?? ''
    const own = (product.prCateIds ?? []).flatMap((id) => categories.find(company, id) ?? [])
    const names = own.map(({ name }) => name)
    // The ancestors in pids come first and the category last: pids '3,5' with id 9 gives the path
    // 3, 5, 9. The full name joins the names along it with slashes.
    const paths = own.map(({ id, pids = '' }) => [...pids.split(',').filter(isId), id])
    const categoryName = (id: Id) => categories.find(company, id)?.name
    return {
      type$: same(product.type, COLOR_CARD) ? '色卡' : productTypeName(company, product.type),
      picture: product.searchImages?.[0]?.url ?? product.skus?.[0]?.picture ?? '',
      stockUnitName: unitName(product.stockUnitId),
      bigUnitName: unitName(product.bigUnitId),
      cutUnitName: unitName(product.cutUnitId),
      otherUnitName: unitName(product.otherUnitId),
      prCateIdsList: paths,
      prCateNameList: names,
      prCateFullNames: paths.map((path) => path.map(categoryName).join('/')),
      cateName: names.join('，'),
    }
  },
})

/**
 * Compares with each step of the paths, so asking for a parent category also finds products filed
 * under its children.
 */
const inCategory = ({ prCateIdsList = [] }: Product, id: Id) =>
  prCateIdsList.flat().some((own) => same(own, id))

export const allSkus = (company: Company) =>
  products.rows(company).flatMap((product) => (product.skus ?? []).map((sku) => ({ product, sku })))

/**
 * Walks the company's products until the id fits, and gives undefined when none does.
 */
export const findSku = (company: Company, skuId: unknown) =>
  allSkus(company).find(({ sku }) => same(sku.id, skuId))

/** A product's SKU of a colour and a spec; either may be "none". */
export function skuOf(product: Product | undefined, key: SkuKey) {
  // Two missing values agree whatever their form, so undefined matches '0'. As soon as one side is
  // an id, both must be the same.
  const alike = (a: unknown, b: unknown) => (isId(a) || isId(b) ? same(a, b) : true)
  return product?.skus?.find(
    (sku) => alike(sku.colorId, key.colorId) && alike(sku.specId, key.specId),
  )
}

/** The same, added to the product when it has none yet. */
export function ensureSku(session: Session, product: Stored<Product>, key: SkuKey) {
  if (!skuOf(product, key)) {
    // Saving through the collection gives the bare key its id and names in normalise.
    products.update(session, { id: product.id, skus: [...(product.skus ?? []), key] })
  }
  // Looks in the product object passed in, so callers must hand over the stored record that update
  // changes, not a copy.
  return skuOf(product, key)
}

export const unitRows = (company: Company, sku?: Sku) =>
  (sku?.barCodes ?? []).map((row) => ({ ...row, unitName: units.find(company, row.unitId)?.name }))

/** Colour cards are listed only when they are asked for. */
function listProducts(query: ListQuery, { company }: Session) {
  const wantsCards = same(query.type, COLOR_CARD)
  const rows = products.select(company, query)
  // Cards are removed before the page is cut, so they take no places on it.
  return page(
    rows.filter(({ type }) => wantsCards || !same(type, COLOR_CARD)),
    query,
  )
}

function editionRoutes(base: string): Routes {
  const choices = (choice: Choice) => (query: ListQuery, session: Session) => {
    // Without a product the spec path answers with the product list instead.
    if (choice === 'spec' && query.productId === undefined) return listProducts(query, session)
    const product = products.find(session.company, query.productId)
    const rows = product ? choicesOf(product, choice) : []
    // An empty keyword gives way to the name, so clients can search with either field.
    return paged(rows, { ...query, keyword: query.keyword || query.name })
  }
  return {
    ...products.routes({ detail: `${base}/detail`, remove: `${base}/del` }),
    [`POST ${base}/list`]: listProducts,
    [`POST ${base}/simpleList`]: (query: ListQuery, session: Session) => {
      // The status stands after the query and overrides one sent by the client.
      const { data, ...rest } = listProducts({ ...query, status: 1 }, session)
      return { ...rest, data: data.map(({ id, name, number }) => ({ id, name, number })) }
    },
    [`POST ${base}/colorList`]: choices('color'),
    [`POST ${base}/specList`]: choices('spec'),
    [`GET ${base}/getSku`]: (query: SkuKey & { productId: Id }, { company }: Session) =>
      skuOf(products.find(company, query.productId), query),
    [`POST ${base}/oper`]: ({ ids, status }: { ids: Id[]; status: number }, session: Session) => {
      for (const id of ids) {
        // Status 0 means removal here; other values are stored as the new status.
        if (same(status, 0)) products.remove(session, id)
        else products.update(session, { id, status })
      }
      return '操作成功'
    },
  }
}

function skuPrices(query: { customerId?: Id; skuIds: Id[]; unitIds: Id[] }, { company }: Session) {
  const groupId = customers.find(company, query.customerId)?.priceGroupId
  // Units belong to SKUs by position. A SKU without a price row for its unit is skipped, so the
  // answer can be shorter than the request; each row therefore names its skuId and unitId.
  return query.skuIds.flatMap((skuId, index): SkuPrice | [] => {
    const unitId = query.unitIds[index] ?? ''
    const row = findSku(company, skuId)?.sku.barCodes?.find((own) => same(own.unitId, unitId))
    if (!row) return []
    const { wholesalePrice, startCount, retailPrice, purchasePrice } = row
    const groupPrice = row.otherPriceList?.find((own) => same(own.priceGroupId, groupId))?.unitPrice
    const costs = { purchasePrice, costPrice: purchasePrice }
    return { skuId, unitId, groupPrice, wholesalePrice, startCount, retailPrice, ...costs }
  })
}

function barcodeLookup({ barCode }: { barCode: string }, { company }: Session) {
  const hit = allSkus(company).find(({ sku }) => sku.barCodes?.some((r) => r.barCode === barCode))
  // Products of the company come first; the seeded articles are the fallback, and an unknown code
  // gives an empty object.
  if (!hit) return articles.find((article) => article.barCode === barCode) ?? {}
  const { name, number, stockUnitId, stockUnitName } = products.view(company, hit.product)
  const product = { productName: name, productNumber: number, stockUnitId, stockUnitName }
  const { unitId, unitName } = unitRows(company, hit.sku).find((r) => r.barCode === barCode) ?? {}
  const own = { companyId: company.id, skuId: hit.sku.id, barCode, unitId, unitName }
  // Later spreads win, so the unit and barcode of the scanned row replace equally named fields of
  // the SKU.
  return { ...hit.sku, ...product, ...own }
}

export default defineArea({
  routes: {
    ...editionRoutes('/product'),
    ...editionRoutes('/zdb/product'),
    ...editionRoutes('/grocery/bhProduct'),
    // The bh saves can book opening stock, so they are in stock.ts.
    ...products.routes({ add: '/product/add', update: '/product/update' }),
    ...products.routes({ add: '/zdb/product/add', update: '/zdb/product/update' }),
    // Every photo looks like the first three products.
    'POST /product/listByImage': (query: ListQuery, session) =>
      page(listProducts({}, session).data.slice(0, 3), query),
    'POST /product/getSkus': (query: { productId: Id; colorAndSpecIds: SkuKey[] }, { company }) =>
      query.colorAndSpecIds.flatMap(
        (key) => skuOf(products.find(company, query.productId), key) ?? [],
      ),
    'POST /product/getSkuPictures': (query: ListQuery, { company }) =>
      paged(
        allSkus(company).flatMap(({ product, sku }) =>
          sku.picture ? { ...sku, name: product.name } : [],
        ),
        query,
      ),
    'POST /grocery/productSku/getSkuPrice': skuPrices,
    'GET /grocery/productSku/detail': barcodeLookup,
    'POST /grocery/product/getUnitList': ({ productId }: { productId: Id }, { company }) => {
      // The stock unit leads the list, followed by the others; ids without a unit are dropped.
      const { stockUnitId, otherUnitIds = [] } = products.get(company, productId)
      return [stockUnitId, ...otherUnitIds].flatMap((id) => units.find(company, id) ?? [])
    },
    'POST /grocery/product/getSkuBarCodeList': ({ skuIds }: { skuIds: Id[] }, { company }) => {
      const { product, sku } = findSku(company, skuIds[0]) ?? {}
      return {
        stockUnitId: product?.stockUnitId,
        stockUnitName: units.find(company, product?.stockUnitId)?.name,
        skuBarCodePriceList: unitRows(company, sku),
      }
    },
  },

  after: ['catalogue', 'partners'],
  seed(session) {
    // The company's edition picks the list of seeds, and the index lets seededProduct vary them.
    productSeeds[session.company.edition].forEach((seed, index) =>
      products.add(session, seededProduct(session, seed, index)),
    )
  },

  rights: [
    {
      module: 'productModule',
      group: 'product',
      suffixed: true,
      name: '商品',
      actions: ['list', 'detail', 'add', 'edit', 'del', 'sellPrice', 'purPrice'],
      sales: ['list', 'sellPrice'],
    },
  ],
})
