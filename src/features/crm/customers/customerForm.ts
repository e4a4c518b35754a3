/** A customer as these pages hold it, and the way back to the server's record. */
import type { Code, Named } from '@/api/types/common'
import type { CustomerAddress, CustomerContact } from '@/api/types/crm'
import type { Customer, CustomerBody } from '@/api/types/partner'
import { session } from '@/common/session'
import { sameValue } from '@/common/values'
import { enumerations } from '@/local/enumerations'
import { mobileProblem, statusOf } from '../shared/values'
import { PUBLIC_POOL } from './customerActions'

/**
 * A customer in editing, with both lists present where a stored record may lack them.
 * `newCustomer` and `readCustomer` each fill them with arrays, so rows can be added without a
 * test. On saving, `customerProblem` checks the form and `customerBody` turns it into what the
 * server takes.
 */
export interface CustomerForm extends Customer {
  contacts: CustomerContact[]
  /**
   * Sent under another name: `customerBody` turns it into `locations`.
   */
  locationsList: CustomerAddress[]
}

/** The salesman of a customer in the pool. */
export const NOBODY = { id: PUBLIC_POOL, name: '公共' }

/**
 * The ids are the codes kept in the record; `readCustomer` looks up the names for display.
 */
export const businessModes = [
  { id: 1, name: '外销' },
  { id: 2, name: '内销' },
]

export const productionModes = [
  { id: 1, name: '外发' },
  { id: 2, name: '自营生产' },
]

// prettier-ignore
const EMPTY_FIELDS = [
  'alias', 'number', 'mobilePhone', 'telephone', 'contactName', 'contactPhone', 'email', 'website',
  'department', 'position', 'birthday', 'idName', 'idNo', 'remark',
  'companyName', 'companyLocation', 'companyOwner', 'companyTeamSize', 'companyCapacity',
  'companyBusinessMode', 'companyBusinessModeName', 'companyProductionMode', 'companyProductionModeName',
  'bankName', 'bankAccount', 'bankCode', 'groupId', 'groupName', 'source', 'sourceName',
  'levelId', 'levelName', 'storeId', 'storeName', 'currencyId', 'currencyName',
  'paymentTerm$', 'receiveType$', 'settlementDate', 'remindPaymentDays', 'finalLoosePaymentDays',
  'credit', 'preUnpaid', 'intermediaryFee', 'sampleQuota', 'grade$', 'level$',
  'ratingStandard', 'ratingStandardName', 'approveStatus$', 'targetCompanyId', 'relatedOnlineUser',
  'createTime', 'creatorId', 'updateTime', 'updatorId', 'attachId', 'head', 'cardAttachId', 'cardUrl',
]

/** What the server expects of a new customer, though no row of the form shows it. */
const UNSHOWN_FIELDS = {
  receiveType: 1,
  settleTimeType: 1,
  settleTimeType$: '结算日期计算',
  deliveryType: 1,
  deliveryType$: '自提',
  grade: 1,
  level: 20,
  manualRatingStandard: 0,
  transactionStatus: 0,
  transactionStatus$: '未成交',
  approveStatus: 0,
  isPublicSea: 0,
  isSimpleUpdate: 0,
  isTemp: false,
  mzDebt: 0,
  saleCountMonth3: 0,
}

/**
 * The blank fields come first, then the defaults that no row shows, then the values set here, so a
 * later group wins if a field is ever listed twice. The user becomes both salesman and owner,
 * which is why one id fills `salesman` and `businessId`. The object and its two lists are new at
 * each call, so one draft does not leak into the next.
 */
export function newCustomer(): CustomerForm {
  // The defaults apply to missing values only, and `companyObj` itself must be there, or the
  // destructuring throws.
  const { employeeId = '', employeeName = '' } = session.companyObj
  return {
    ...Object.fromEntries(EMPTY_FIELDS.map((field) => [field, ''])),
    ...UNSHOWN_FIELDS,
    id: '',
    name: '',
    companyId: session.companyId,
    salesman: employeeId,
    businessId: employeeId,
    salesmanName: employeeName,
    creatorName: employeeName,
    exchangeRate: 1,
    paymentTerm: 5,
    status: 1,
    status$: '启用',
    contacts: [],
    locationsList: [],
  }
}

/**
 * Undefined when no option has the code, and `readCustomer` relies on that: an owner of '0' is
 * shown as 公共, while for any other owner `??` falls back to the stored salesman's name.
 */
const nameIn = (options: Named[], code?: Code) =>
  options.find(({ id }) => sameValue(id, code))?.name

/** The server sends no captions for the modes and the intention level. */
export const readCustomer = (stored: Customer): CustomerForm => ({
  ...stored,
  status: statusOf(stored),
  intentionLevelName: nameIn(enumerations.intentionLevelList, stored.intentionLevel),
  companyBusinessModeName: nameIn(businessModes, stored.companyBusinessMode),
  companyProductionModeName: nameIn(productionModes, stored.companyProductionMode),
  salesmanName: nameIn([NOBODY], stored.businessId) ?? stored.salesmanName,
  contacts: stored.contacts ?? [],
  locationsList: stored.locationsList ?? [],
})

/**
 * Returns the first problem as a text. With a name given, the phone's check decides, and it gives
 * false for an empty phone.
 */
export const customerProblem = ({ name, mobilePhone }: CustomerForm) =>
  name ? mobileProblem(mobilePhone) : '请填写客户姓名'

/**
 * `locationsList` is split off so that the addresses go out only as `locations`. An attachment id
 * is sent only along with its picture: if `head` is empty and `attachId` is '9', both go out as
 * '', so a removed picture leaves no id behind. Pictures that are missing become '' or an empty
 * list, and `contacts` pass through unchanged.
 */
export const customerBody = ({ locationsList, ...form }: CustomerForm): CustomerBody => ({
  ...form,
  head: form.head || '',
  attachId: (form.head && form.attachId) || '',
  cardUrl: form.cardUrl || '',
  cardAttachId: (form.cardUrl && form.cardAttachId) || '',
  businessLicensePicture: form.businessLicensePicture || '',
  otherPictures: form.otherPictures ?? [],
  locations: locationsList,
})
