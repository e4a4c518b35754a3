/** The company's own record and its delivery types. */
import type { Company as CompanyRecord, DeliveryType, PcAccess } from '@/api/types/company'
import type { Company } from '../core/company.ts'
import { Collection, defineArea, refuse } from '../core/index.ts'
import { deliveryTypes as fixedDeliveryTypes } from './dictionaries.ts'

/**
 * Serves and changes the company's record, which is kept in two places: name and address in the
 * profile, the rest in a single details row. Reading merges the two, and an update writes to both.
 * That row comes from the seed, and detailsOf refuses if it is missing. The company's delivery
 * types are kept here too, each mapped to one of the fixed types by number.
 */
const details = new Collection<Partial<CompanyRecord> & PcAccess>('companyDetails')

/** What is known of the company beyond its profile. */
export const detailsOf = (company: Company) => details.rows(company)[0] ?? refuse('公司不存在')

const deliveryTypes = new Collection<DeliveryType>('deliveryTypes', {
  defaults: { status: 1 },
  unique: ['name'],
  // The fixed types are numbered from 1, so 4 reads index 3. A type without a number gets an
  // undefined name.
  view: ({ defaultDeliveryType }) => ({
    defaultDeliveryType$: fixedDeliveryTypes[Number(defaultDeliveryType) - 1],
  }),
  // A given cateId is kept and only a missing one is drawn from the counter. The void keeps the
  // assigned number from becoming the hook's result.
  beforeSave: (type, { company }) => void (type.cateId ??= company.count('deliveryType')),
})

/**
 * Keyed by edition; the seed uses the text both as the main business and inside the introduction.
 */
const trades = {
  textile: '梭织、针织面料',
  zd: '织带、松紧带及服装辅料',
  xb: '拉杆箱、背包及皮具',
  bh: '日用百货批发',
}

export default defineArea({
  routes: {
    'GET /company/get': (_, { company }) => {
      const { name, address } = company.profile
      // The order of the spread matters. An update also copies name and address into the details
      // row, and that row has an id of its own, so the profile's values and the company's id must
      // come last to win.
      return { ...detailsOf(company), id: company.id, name, address, brilliantList: [] }
    },
    'POST /company/update': (changes: Partial<CompanyRecord>, { company }) => {
      // The defaults let a request change only the telephone, say, without losing the name. They
      // cover absent fields only, so an empty name gets through to the next check.
      const { name = company.profile.name, address = company.profile.address } = changes
      // Checked before anything is assigned, so a refused update leaves both the profile and the
      // details as they were. A name of spaces counts as empty.
      if (!name.trim()) refuse('公司名称不能为空')
      Object.assign(company.profile, { name, address })
      Object.assign(detailsOf(company), changes)
      return '修改成功'
    },
    'GET /company/getPcTurned': (_, { company }) => ({
      isPcTurnedOff: detailsOf(company).isPcTurnedOff,
    }),
    'POST /company/updatePcTurned': ({ isPcTurnedOff }: PcAccess, { company }) => {
      // Only this flag is written, so other fields sent along with it are ignored.
      detailsOf(company).isPcTurnedOff = isPcTurnedOff
      return { isPcTurnedOff }
    },
    ...deliveryTypes.routes({
      list: '/deliveryType/list',
      detail: '/deliveryType/detail',
      save: '/deliveryType/insertOrUpdate',
      remove: '/deliveryType/del',
    }),
  },

  seed(session) {
    const mainBusiness = trades[session.company.edition]
    details.add(session, {
      mainBusiness,
      telephone: '4008001688',
      introduction: `专营${mainBusiness}十余年，常备现货，支持来样定做。`,
      thumbnail: '',
      printShowLastDebt: 0,
      isPcTurnedOff: 1,
    })
    for (const [index, name] of fixedDeliveryTypes.entries()) {
      // Adds 1 because the view subtracts 1 when it looks the name up.
      deliveryTypes.add(session, { name, defaultDeliveryType: index + 1 })
    }
    // Shows a type with a name of its own that still maps to a fixed one, the fourth.
    deliveryTypes.add(session, { name: '同城快送', defaultDeliveryType: 4 })
  },

  rights: [
    { module: 'companyModule', group: 'company', name: '公司信息', actions: ['disable'] },
    {
      module: 'companyModule',
      group: 'currency',
      name: '币种管理',
      actions: ['add', 'edit', 'del'],
    },
    {
      module: 'companyModule',
      group: 'delivery',
      name: '发货方式',
      actions: ['list', 'add', 'edit', 'del'],
    },
    {
      module: 'companyModule',
      group: 'customParam',
      name: '自定义参数',
      actions: ['list', 'edit', 'del'],
    },
  ],
  menus: [
    {
      module: 'companyModule',
      name: '发货方式',
      icon: 'logistics',
      route: '/sub-user/pages/deliveryList',
      needs: 'delivery.list',
    },
    {
      module: 'companyModule',
      name: '自定义参数',
      icon: 'setting-o',
      route: '/sub-user/pages/customParams',
      needs: 'customParam.list',
    },
  ],
})
