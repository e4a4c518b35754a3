/** What products are described with: colours, specs, units, types and categories. */
import type { Category, Color, ProductType, Spec, Unit } from '@/api/types/catalogue'
import { Collection, defineArea, masterData, refuse, same } from '../core/index.ts'
import type { Company, Session } from '../core/index.ts'
import { categoryPictures, categoryTrees, type CategoryTree } from '../seeds/categories.ts'
import { unitNames } from '../seeds/products.ts'

/**
 * Keeps each company's lists of product attributes and offers them through standard routes.
 * Categories form a tree by pid, and saving one derives its ancestor path and level from its
 * parent, so a parent has to be stored before its children. Product types are known elsewhere by
 * cateId rather than by id. For colours and units, entryOf prefers a picked id, falls back to a
 * typed name and gives undefined when it has neither.
 */
const grouped = { ...masterData, defaults: { ...masterData.defaults, groupId: 0 } }

export const colors = new Collection<Color>('colors', grouped)
export const specs = new Collection<Spec>('specs', grouped)
export const units = new Collection<Unit>('units', masterData)

/** A picked colour, spec or unit, or one that joins its list under the typed name. */
export const entryOf = (
  session: Session,
  list: typeof colors | typeof units,
  id: unknown,
  name?: string,
) => list.find(session.company, id) ?? (name ? list.ensure(session, { name }) : undefined)

const productTypes = new Collection<ProductType>('productTypes', {
  ...masterData,
  defaults: { ...masterData.defaults, isDefault: 0, isCalculatePiece: 1 },
  // A cateId that is already set is kept, and the counter isn't touched then. The seed relies on
  // this to give its types 1 to 4. Otherwise a count of 1 would give 7.
  beforeSave(type, { company }) {
    // Numbers up to 6 belong to the fixed types.
    type.cateId ??= 6 + company.count('productType')
    // Keeps at most one default by clearing the flag on the stored types before this one is saved.
    // A type saved with 0 or no flag leaves the others as they are.
    if (Number(type.isDefault)) for (const other of productTypes.rows(company)) other.isDefault = 0
  },
})

/**
 * The code is a cateId, the same value the productType dictionary hands out as a string. An
 * unknown code gives undefined.
 */
export const productTypeName = (company: Company, code: unknown): string | undefined =>
  productTypes.where(company, { cateId: code })[0]?.name

/**
 * Names are unique only together with pid, so two branches may each have a category of the same
 * name.
 */
export const categories: Collection<Category> = new Collection<Category>('categories', {
  ...masterData,
  unique: ['name', 'pid'],
  // Refuses a parent that is the category itself or lies below it, since that would close the tree
  // into a loop. Moving category 5 under 9, whose pids are "2,5", compares 5 with 9, 2 and 5 and
  // is refused.
  beforeSave(category, { company }) {
    const parent = categories.find(company, category.pid)
    if (
      parent &&
      [parent.id, ...String(parent.pids).split(',')].some((id) => same(id, category.id))
    ) {
      refuse('上级分类不能是自己或自己的下级')
    }
    // A pid that matches no category becomes 0, which puts the category at the top.
    category.pid = parent?.id ?? 0
    category.status = Number(category.status)
    // A parent 9 with pids "2,5" and level 3 gives "2,5,9" and level 4. A top category has empty
    // pids, and the filter drops them so that its child gets "2" and not ",2".
    category.pids = [parent?.pids, parent?.id].filter(Boolean).join(',')
    category.level = Number(parent?.level ?? 0) + 1
  },
  // Removing a category that still has children would leave their pid pointing at nothing.
  beforeRemove({ id }, { company }) {
    if (categories.where(company, { pid: id }).length > 0) refuse('请先删除下级分类')
  },
})

/**
 * The detail name is a parameter because categories answer under "get" where the other lists use
 * "detail".
 */
const paths = (base: string, detail = 'detail') => ({
  list: `${base}/list`,
  detail: `${base}/${detail}`,
  add: `${base}/add`,
  update: `${base}/update`,
  remove: `${base}/del`,
})

export default defineArea({
  routes: {
    ...colors.routes(paths('/productColor')),
    ...specs.routes(paths('/grocery/productSpec')),
    ...units.routes(paths('/unit')),
    ...categories.routes(paths('/category', 'get')),
    ...categories.routes({ tree: '/category/fullList' }),
    ...productTypes.routes({
      list: '/productType/PTList',
      save: '/productType/insertOrUpdate',
      remove: '/productType/del',
    }),
    'GET /dict/productType': (_, { company }) =>
      productTypes.select(company, { status: 1 }).map((type) => ({
        code: String(type.cateId),
        name: type.name,
        isDefault: type.isDefault,
        isCalculatePiece: type.isCalculatePiece,
      })),
  },

  seed(session) {
    const { edition } = session.company
    for (const name of unitNames[edition]) units.add(session, { name })
    // Walks the tree depth first. The add is evaluated as an argument, so a category is stored and
    // has its id before its branch is planted under it. An empty branch ends the recursion, and
    // the missing pid of the first call makes top categories.
    const plant = (tree: CategoryTree, pid?: string) => {
      for (const [name, branch] of Object.entries(tree)) {
        const remark = Object.keys(branch).join('、')
        // A name without a picture keeps an undefined imageUrl instead of a path that ends in
        // "undefined".
        const imageUrl = categoryPictures[name] && `/api/swatches/${categoryPictures[name]}`
        plant(branch, categories.add(session, { name, pid, remark, imageUrl }).id)
      }
    }
    plant(categoryTrees[edition])
    const types = ['成品', '市场普货', edition === 'textile' ? '胚布' : '半成品', '原材料']
    types.forEach((name, index) =>
      productTypes.add(session, { name, cateId: index + 1, isDefault: index === 0 ? 1 : 0 }),
    )
  },

  rights: [
    {
      module: 'productModule',
      group: 'productType',
      name: '商品类型',
      actions: ['list', 'edit', 'del'],
    },
  ],
  menus: [
    {
      module: 'productModule',
      name: '商品管理',
      icon: 'bag-o',
      route: {
        textile: '/sub-product/pages/productManage',
        zd: '/sub-product/pages/zd/productManage',
        xb: '/sub-product/pages/xb/productManage',
        bh: '/sub-product/pages/bh/productManage',
      },
    },
    {
      module: 'productModule',
      name: '颜色管理',
      icon: 'brush-o',
      route: '/sub-product/pages/colorManage',
    },
    {
      module: 'productModule',
      name: '规格管理',
      icon: 'label-o',
      route: '/sub-product/pages/specManage',
    },
    {
      module: 'productModule',
      name: '分类管理',
      icon: 'cluster-o',
      route: '/sub-product/pages/categoryManage',
    },
    {
      module: 'productModule',
      name: '单位管理',
      icon: 'points',
      route: '/sub-product/pages/unitList',
    },
    {
      module: 'productModule',
      name: '商品类型',
      icon: 'apps-o',
      route: '/sub-product/pages/productTypeList',
      needs: 'productType.list',
    },
  ],
})
