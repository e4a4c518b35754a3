/*
 * Describes the forms around customers: the customer, what hangs on one, and the settings for
 * rating, assignment and address types. Those that belong to a customer pick the first one from a
 * separate list page and return. Where one route saves both new and stored records, `saved`
 * supplies the routes; the others spell theirs out. Records without a page of their own are
 * reopened by swiping their row in a list, found by name.
 */
import type { App } from '../../support'
import { rows, swipe } from '../../support/lists'
import { HOSTILE, type Form } from '../form'

const CRM = '/sub-crm/pages'
/**
 * Used twice for stored address types: to open the settings at their tab, and to pick out the
 * records that belong there.
 */
const ADDRESS_TYPE = 15

async function pickCustomer(app: App, label = '所属客户') {
  // Kept before the click, since the list then becomes the top page and the way back could no
  // longer be read.
  const editor = await app.top.getAttribute('data-path')
  await app.field(label).click()
  await app.at('/sub-customer/selCustomerList')
  await rows(app).first().click()
  await app.at(editor ?? '')
}

async function fromSheet(app: App, label: string, item: string) {
  await app.field(label).click()
  await app.choose(item)
}

/**
 * `saved('/customerFollow')` saves at `/customerFollow/insertOrUpdate` and reads at
 * `/customerFollow/detail`. The collection stays with the row, as the assignment rules have none.
 */
const saved = (base: string) => ({
  save: `${base}/insertOrUpdate`,
  stored: { detail: `${base}/detail` },
})

export default [
  {
    name: 'crm customer',
    page: `${CRM}/editCustomer`,
    fill: (app) => app.field('客户名称').fill(HOSTILE),
    save: '/customer/add',
    collection: 'customers',
    stored: {
      detail: '/customer/get',
      save: '/customer/update',
      changes: { locations: 'addresses are read as texts too, but saved as records only' },
    },
  },
  {
    name: 'crm contact',
    page: `${CRM}/editCustomerContact`,
    async fill(app) {
      await app.field('姓名').fill(HOSTILE)
      await pickCustomer(app)
    },
    collection: 'customerContacts',
    ...saved('/customerContact'),
  },
  {
    name: 'crm address',
    page: `${CRM}/editCustomerAddr`,
    async fill(app) {
      await app.field('详细地址').fill(HOSTILE)
      await app.field('地址类型').click()
      await app.tap('一级代理')
      // The sheet closes with a transition; until it is gone it could catch the tap on the save
      // button.
      await app.top.getByRole('dialog').waitFor({ state: 'hidden' })
    },
    collection: 'customerAddresses',
    ...saved('/customerLocation'),
  },
  {
    name: 'crm pick-up person',
    page: `${CRM}/editCustomerAuthMan`,
    async fill(app) {
      await app.field('提货商名称').fill(HOSTILE)
      await pickCustomer(app)
    },
    collection: 'pickupPersons',
    ...saved('/authMerchant'),
  },
  {
    name: 'crm follow-up',
    page: `${CRM}/addCustomerFollow`,
    async fill(app) {
      await pickCustomer(app, '客户')
      await fromSheet(app, '跟进方式', '微信')
      await app.field('跟进内容').fill(HOSTILE)
    },
    collection: 'followUps',
    ...saved('/customerFollow'),
  },
  {
    name: 'crm care entry',
    page: `${CRM}/editCustomerCare`,
    async fill(app) {
      await app.field('概要').fill(HOSTILE)
      await app.pick('计划时间')
      // A zero, which code that tests a number for being falsy would take for an empty field.
      await app.field('提醒时间').fill('0')
    },
    collection: 'careEntries',
    ...saved('/customerCare'),
  },
  {
    name: 'crm rating criterion',
    page: `${CRM}/editLevelCondition`,
    async fill(app) {
      await fromSheet(app, '评判因素', '销售额')
      await app.field('范围值').fill('0')
      await app.field('分数值').fill('60')
    },
    collection: 'ratingCriteria',
    ...saved('/customerLevelStandard'),
  },
  {
    name: 'crm rating level',
    page: `${CRM}/levelList`,
    async fill(app) {
      await app.tap('新增')
      await app.field('评级名称').fill(HOSTILE)
    },
    button: '确定',
    save: '/customerLevel/insertOrUpdate',
    collection: 'customerLevels',
    stored: {
      // There is no `detail` here: the form is filled from the list, so the row is found by its
      // name.
      async open(app, { name }) {
        await app.open(`${CRM}/levelList`)
        await swipe(app, String(name), '编辑')
      },
    },
  },
  {
    name: 'crm assignment rules',
    page: `${CRM}/assignmentSetting`,
    fill: (app) => app.field('不成交划入公海的天数').fill('90'),
    ...saved('/customerRule'),
  },
  {
    name: 'crm address type',
    page: `${CRM}/customerSetting`,
    async fill(app) {
      await app.top.getByRole('tab', { name: '地址类型' }).click()
      await app.tap('新增')
      await app.field('名称').fill(HOSTILE)
    },
    button: '确定',
    save: '/customGroup/add',
    collection: 'customGroups',
    stored: {
      async open(app, { name }) {
        // With the type given, the page need not be switched to the tab by hand, as `fill` does.
        await app.open(`${CRM}/customerSetting`, { type: ADDRESS_TYPE })
        await swipe(app, String(name), '编辑')
      },
      button: '保存',
      save: '/customGroup/update',
      // The collection may hold groups of other types, which this tab does not edit. `Number`
      // accepts both 15 and "15".
      editable: ({ type }) => Number(type) === ADDRESS_TYPE,
    },
  },
  {
    name: 'crm customer tag',
    page: `${CRM}/customerList`,
    async fill(app) {
      // A tag is added on the page of a customer, so the first one is opened from the list.
      await rows(app).first().getByRole('heading').click()
      await app.tap('添加标签')
      await app.field('标签内容').fill(HOSTILE)
    },
    button: '确定',
    save: '/customerTag/insertOrUpdate',
    collection: 'customerTags',
  },
] satisfies Form[]
