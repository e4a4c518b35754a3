/** Small records that are made in a dialog over another form, which must stay as typed. */
import type { App, DemoUser } from '../../support'
import { HOSTILE, recordsOf, type Form } from '../form'

const PRODUCT = '/sub-product/pages/bh/productDetail'

interface OnTheSpot {
  user?: DemoUser
  page: string
  label?: string
  text?: string
  open: (app: App) => Promise<unknown>
  save: string
  collection: string
}

/**
 * `open`, `label` and `text` are used up here, while the page, user, save path and collection pass
 * through `...form`. A form that gives no label types into 名称.
 */
const onTheSpot = (
  name: string,
  { open, label = '名称', text = HOSTILE, ...form }: OnTheSpot,
): Form => ({
  name: `${name} made on the spot`,
  async fill(app) {
    // The records are read before the dialog opens, for the user that the form runs as; with none
    // given that is 'textile'.
    const made = await recordsOf(app, form.user ?? 'textile', form.collection)
    // No two of them may have one name.
    const isTaken = made.some((record) => record.name === text)
    await open(app)
    // If 板 is already stored, 板2 is typed. Only the first name is looked up, so 板2 itself must
    // still be free.
    await app.field(label).fill(isTaken ? `${text}2` : text)
  },
  button: '确定',
  ...form,
})

/**
 * Three forms below save to this one collection with the same text, so the later ones can meet a
 * name that an earlier one has stored.
 */
const groups = { save: '/customGroup/add', collection: 'customGroups' }

export default [
  onTheSpot('address type', {
    page: '/sub-crm/pages/editCustomerAddr',
    async open(app) {
      await app.field('地址类型').click()
      await app.tap('新增类型')
    },
    ...groups,
  }),
  onTheSpot('type of loss', {
    page: '/sub-product/pages/productLoss',
    open: (app) => app.top.getByLabel(/^新增.*类型$/).click(),
    ...groups,
  }),
  onTheSpot('colour group', {
    page: '/sub-product/pages/colorManage',
    open: (app) => app.tap('新增分组'),
    ...groups,
  }),
  onTheSpot('position', {
    page: '/sub-user/pages/employeeDetail',
    async open(app) {
      await app.field('职位').click()
      await app.tap('新增职位')
    },
    save: '/role/add',
    collection: 'roles',
  }),
  onTheSpot('custom parameter', {
    user: 'bh',
    page: PRODUCT,
    label: '参数名称',
    open: (app) => app.field('添加自定义参数').click(),
    save: '/customParam/insertOrUpdate',
    collection: 'customParams',
  }),
  onTheSpot('unit', {
    user: 'bh',
    page: PRODUCT,
    label: '单位名称',
    text: '板',
    async open(app) {
      await app.field('单位').click()
      await app.tap('新增单位')
    },
    save: '/unit/add',
    collection: 'units',
  }),
]
