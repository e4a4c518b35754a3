/*
 * Lists the forms for records that other documents are built on, such as products, partners,
 * warehouses and units, each with how it is filled and where it saves. Small builders make the
 * repeated kinds: `paths` derives the save and detail paths from one base, `product`, `partner`
 * and `axis` cover variants, and `inDialog` supplies defaults for records edited over their list.
 * Values given later in a spread win, so the order of the spreads decides which default a row can
 * replace.
 */
import type { App, DemoUser } from '../../support'
import { rows, swipe } from '../../support/lists'
import { HOSTILE, type Form, type Stored } from '../form'

const PRODUCTS = '/sub-product/pages'
const COMPANY = '/sub-user/pages'
/**
 * 'products' also holds plain products, so the colour card form tells its own records by this
 * `type`.
 */
const COLOR_CARD = 6

const typeInto = (label: string) => (app: App) => app.field(label).fill(HOSTILE)
const unlock = (app: App) => app.tap('编辑')

/** The paths of a record that is added at `base/add` and changed at `base/update`. */
const paths = (base: string, detail: string, stored: Stored = {}) => ({
  save: `${base}/add`,
  stored: { detail: `${base}/${detail}`, save: `${base}/update`, ...stored },
})

/**
 * Keys in `changes` are field paths, with a dot for each level down, and the values give the
 * reason in words.
 */
const RATIO = 'the form shows the stored ratio in this field'
const QUOTATION = { 'productQuotationInfoList.productId': 'a new product had no id to give it' }
const STOCK_UNIT = 'a product with one unit is also sold in it'

/**
 * `folder` and `base` vary apart from each other: 'zd' and 'xb' have their own pages, under /zd
 * and /xb, but share the base /zdb/product.
 */
const product = (
  user: DemoUser,
  folder: string,
  base: string,
  changes?: Stored['changes'],
): Form => ({
  name: `${user} product`,
  user,
  page: `${PRODUCTS}${folder}/productDetail`,
  async fill(app) {
    await app.top.getByPlaceholder('请输入商品编号').first().fill('N900')
    await app.top.getByPlaceholder('请输入商品名称').fill(HOSTILE)
  },
  collection: 'products',
  ...paths(base, 'detail', { changes }),
})

/**
 * One word makes the names: 'supplier' gives the page /sub-customer/supplierDetail, the collection
 * 'suppliers' and the paths /supplier/add, /supplier/get and /supplier/update.
 */
const partner = (side: string, label: string): Form => ({
  name: side,
  page: `/sub-customer/${side}Detail`,
  fill: typeInto(label),
  collection: `${side}s`,
  ...paths(`/${side}`, 'get', {
    // The detail page is given the whole record as `item`, not just an id.
    open: (app, item) => app.open(`/sub-customer/${side}Detail`, { item }),
    changes: {
      locations: 'a customer’s addresses are read as texts too, but saved as records only',
    },
  }),
})

/**
 * The default lets it serve directly as a `fill`; the unit form passes the short name 板 instead.
 */
async function addNamed(app: App, name = HOSTILE) {
  await app.tap('新增')
  await app.field('名称').fill(name)
}

/** A record that is added and changed in a dialog over its list. */
function inDialog(form: Omit<Form, 'fill'> & Partial<Form>): Form {
  // Order matters: the defaults for `fill` and `button` stand before `...form`, so a form can
  // replace them. `stored` comes after it and is merged by itself; otherwise a form giving just
  // `button` there would lose `open` and `editable`.
  return {
    fill: addNamed,
    button: '确定',
    ...form,
    stored: {
      async open(app, { name }) {
        // The record is found again by its name in the list, so the name must be one that the list
        // shows.
        await app.open(form.page)
        await swipe(app, String(name), '编辑')
      },
      // By default no stored record counts as editable, and none of the forms built here replaces
      // this.
      editable: () => false,
      ...form.stored,
    },
  }
}

/**
 * For 'color' this gives the page colorManage and the collection 'colors', while `word` is what
 * the page shows, as in 新增颜色.
 */
const axis = (name: string, word: string, base: string, user: DemoUser) =>
  inDialog({
    name,
    user,
    page: `${PRODUCTS}/${name}Manage`,
    async fill(app) {
      await app.top.getByLabel(`新增${word}`).first().click()
      await app.field('名称').fill(HOSTILE)
    },
    save: `${base}/add`,
    collection: `${name}s`,
    stored: {
      // Replaces the default way in: tapping the name opens the record, with no swipe.
      async open(app, record) {
        await app.open(`${PRODUCTS}/${name}Manage`)
        await app.tap(String(record.name))
      },
      button: '保存',
      save: `${base}/update`,
    },
  })

/**
 * The group page is reached through the partner list, both to add a group and to reopen one, so
 * the two ways share this.
 */
async function openPartnerGroups(app: App) {
  await app.top.getByRole('button', { name: '分组', exact: true }).first().click()
  await app.at('/sub-customer/groupManage')
}

export default [
  product('textile', '', '/product', { ...QUOTATION, cutNewNum: RATIO, bigNewNum: RATIO }),
  product('zd', '/zd', '/zdb/product'),
  product('xb', '/xb', '/zdb/product'),
  product('bh', '/bh', '/grocery/bhProduct', {
    'skus.barCodes.otherPriceList.length': 'every price group is sent, one without a price as 0',
    'skus.barCodes.PG': 'the column of such a price group',
  }),
  {
    name: 'colour card',
    page: `${PRODUCTS}/colorCardDetail`,
    async fill(app) {
      await app.field('色卡编号').fill('SK9')
      await app.suggest('关联商品', '亚麻', 'Y4001/水洗亚麻')
      await app.pick('分类', '麻布')
    },
    collection: 'products',
    ...paths('/product', 'detail', {
      editable: ({ type }) => type === COLOR_CARD,
      changes: { cutUnitName: STOCK_UNIT, bigUnitName: STOCK_UNIT },
    }),
  },
  partner('customer', '客户名'),
  partner('supplier', '供应商'),
  {
    name: 'warehouse',
    page: '/sub-warehouse/pages/addwarehouse',
    fill: typeInto('仓库名称'),
    collection: 'warehouses',
    ...paths('/warehouse', 'get', { editable: ({ pid }) => Number(pid) > 0 }),
  },
  {
    name: 'category',
    page: `${PRODUCTS}/addCategory`,
    fill: typeInto('分类名称'),
    collection: 'categories',
    ...paths('/category', 'get', { editable: ({ pid }) => Number(pid) > 0 }),
  },
  {
    name: 'settlement account',
    page: '/sub-finance/SADetail',
    async fill(app) {
      await app.field('账户名').fill(HOSTILE)
      await app.field('类型').click()
      await app.choose('银行卡')
      await app.field('卡号').fill('6230')
    },
    collection: 'settleAccounts',
    ...paths('/settleAccount', 'get'),
  },
  {
    name: 'employee',
    page: `${COMPANY}/employeeDetail`,
    async fill(app) {
      await app.field('姓名').fill(HOSTILE)
      await app.field('职位').click()
      await app.top.getByRole('checkbox', { name: '业务员', exact: true }).click()
      // Confirms the choice of position among the checkboxes; it does not save the employee.
      await app.tap('确定')
    },
    collection: 'employees',
    ...paths('/employee', 'get', {
      unlock,
      editable: ({ name }) => name === '王志强',
    }),
  },
  {
    name: 'position',
    page: `${COMPANY}/positionLimits`,
    fill: typeInto('名称'),
    button: '确定',
    collection: 'roles',
    ...paths('/role', 'get', { button: '保存', editable: ({ name }) => name === '业务员' }),
  },
  {
    name: 'store',
    page: `${COMPANY}/storeDetail`,
    fill: typeInto('门店名称'),
    collection: 'stores',
    ...paths('/store', 'get', { unlock, refuses: '输入名称过长！' }),
  },
  {
    name: 'currency',
    page: `${COMPANY}/currencyDetail`,
    async fill(app) {
      await app.pick('选择币种', '欧元')
      await app.field('汇率').fill('7.85')
    },
    collection: 'currencies',
    ...paths('/productCurrency', 'detail', { unlock, refuses: '请输入正确的汇率！' }),
  },
  {
    name: 'company information',
    page: `${COMPANY}/companyInfo`,
    async fill(app) {
      // The company record exists already and is not added, so the fill itself has to unlock the
      // stored values, and the save goes to an update path.
      await unlock(app)
      await app.field('主营业务').fill(HOSTILE)
    },
    save: '/company/update',
    stored: { detail: '/company/get', unlock },
  },
  {
    name: 'company configuration',
    page: `${COMPANY}/companyConfig`,
    fill: (app) => app.field('产品快捷添加').click(),
    save: '/companyConfig/insertOrUpdate',
    stored: {
      detail: '/companyConfig/getDetail',
      changes: { id: 'the server finds it by company and module' },
      recomputes: { 'payTypeInfoObj.name': 'the marked pay types go with the dictionary’s names' },
    },
  },
  {
    name: 'to-do',
    page: '/sub-workbench/pages/sub/todoDetail',
    async fill(app) {
      await app.field('标题').fill('寄样')
      await app.field('内容').fill(HOSTILE)
      await app.pick('预计完成时间')
    },
    collection: 'todos',
    ...paths('/grocery/todo', 'detail', { editable: ({ title }) => title === '确认大货交期' }),
  },
  {
    name: 'memo',
    page: '/sub-workbench/pages/sub/memoDetail',
    fill: typeInto('内容'),
    collection: 'memos',
    ...paths('/memo', 'get', {
      save: '/memo/edit',
      // The `save` above replaces /memo/update, which `paths` would derive, because `...stored` is
      // spread last there.
      editable: ({ employeeName }) => employeeName === '陈建华',
    }),
  },

  axis('color', '颜色', '/productColor', 'textile'),
  axis('spec', '规格', '/grocery/productSpec', 'xb'),
  inDialog({
    name: 'partner group',
    page: '/sub-customer/customerList',
    async fill(app) {
      await openPartnerGroups(app)
      await addNamed(app)
    },
    save: '/customGroup/add',
    collection: 'customGroups',
    stored: {
      async open(app, { name }) {
        await app.open('/sub-customer/customerList')
        await openPartnerGroups(app)
        await swipe(app, String(name), '编辑')
      },
      button: '保存',
      save: '/customGroup/update',
    },
  }),
  inDialog({
    name: 'price group',
    user: 'bh',
    page: `${PRODUCTS}/bh/groupManage`,
    save: '/customGroup/add',
    collection: 'customGroups',
    stored: { button: '保存', save: '/customGroup/update' },
  }),
  inDialog({
    name: 'unit',
    fill: (app) => addNamed(app, '板'),
    page: `${PRODUCTS}/unitList`,
    button: '确认',
    save: '/unit/add',
    collection: 'units',
    stored: { save: '/unit/update', refuses: '名称过长' },
  }),
  inDialog({
    name: 'product type',
    user: 'bh',
    page: `${PRODUCTS}/productTypeList`,
    button: '确认',
    save: '/productType/insertOrUpdate',
    collection: 'productTypes',
  }),
  inDialog({
    name: 'delivery type',
    page: `${COMPANY}/deliveryList`,
    async fill(app) {
      await addNamed(app)
      await app.pick('类型', '物流')
    },
    save: '/deliveryType/insertOrUpdate',
    collection: 'deliveryTypes',
    stored: { button: '保存' },
  }),
  inDialog({
    name: 'custom parameter',
    page: `${COMPANY}/customParams`,
    button: '确认',
    save: '/customParam/insertOrUpdate',
    collection: 'customParams',
    stored: { refuses: '输入的名称过长' },
  }),
  inDialog({
    name: 'settlement method',
    page: '/sub-finance/payTypeList',
    async fill(app) {
      // This list labels its add button 添加, so `addNamed`, which taps 新增, does not fit here.
      await app.tap('添加')
      await app.field('结算方式').fill(HOSTILE)
    },
    save: '/payType/insertOrUpdate',
    collection: 'payTypes',
    stored: {
      async open(app, { name }) {
        await app.open('/sub-finance/payTypeList')
        // The row has its own button for editing, so it is picked by name instead of being swiped.
        await rows(app, String(name)).getByRole('button', { name: '编辑' }).click()
      },
    },
  }),
] satisfies Form[]
