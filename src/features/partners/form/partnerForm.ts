/** A customer or supplier as its editor holds it, and the way back to the server's record. */
import type { Customer, CustomerBody, Supplier } from '@/api/types/partner'
import { isNumeric, toNumber } from '@/common/decimal'
import { isMobileNumber } from '@/common/formats'
import type { Picture } from '@/common/upload'
import { enabledOrDisabled, isBlank, parseJson, type Numeric } from '@/common/values'
import { NO_TELEPHONE } from '../partners'

export type StoredPartner = Partial<Customer & Supplier>

export interface PartnerForm extends Omit<StoredPartner, 'location'> {
  /** Always at least one line. */
  location: string[]
}

export const UNLIMITED = '不限'

export const grades = [
  { id: 1, name: '正常' },
  { id: 2, name: '小客' },
  { id: 3, name: '大客' },
]

export const newPartner = (): PartnerForm => ({
  name: '',
  remark: '',
  grade: 1,
  grade$: '正常',
  status: 1,
  status$: '启用',
  employeeName: '公共',
  location: [''],
  credit: UNLIMITED,
  type: 1,
  type$: '微信',
  sort: 100,
  first: false,
  picture: '',
})

/** Text that is no JSON list is an address that was written elsewhere. */
function addressLines(location?: string | null) {
  const lines = parseJson<unknown>(location)
  // Text such as `108` parses, but to a number, so the original string is kept as the single line.
  // A missing value and the text `null` both give one blank line.
  if (!Array.isArray(lines)) return [location === 'null' ? '' : (location ?? '')]
  return lines.length > 0 ? lines.map((line) => line ?? '') : ['']
}

/**
 * A stored 0 is shown as UNLIMITED, and `supplierBody` turns that word back into 0, so the two
 * must change together.
 */
export const checkedCredit = (credit: Numeric) => (toNumber(credit) === 0 ? UNLIMITED : credit)

/** The server's record over the list row that the editor was opened with. */
export function readPartner(detail: StoredPartner, row: StoredPartner = {}): PartnerForm {
  // The detail wins wherever both hold a field. The phone is taken out so that the list's
  // placeholder can be dropped instead of being saved as a number.
  const { telephone, ...stored } = { ...row, ...detail }
  return {
    ...stored,
    ...(telephone !== undefined && telephone !== NO_TELEPHONE && { telephone }),
    status: enabledOrDisabled(detail.status),
    location: addressLines(stored.location),
    credit: checkedCredit(stored.credit),
  }
}

export const picturesOf = (...urls: (string | undefined)[]): Picture[] =>
  urls.flatMap((url) => (url ? [{ url }] : []))

/**
 * Without a head picture the attachment id is blanked too, so it cannot outlive its picture.
 * Credit that is not numeric, such as UNLIMITED or an empty field, goes out as 0.
 */
export const supplierBody = (form: PartnerForm): StoredPartner => ({
  ...form,
  head: form.head || '',
  attachId: form.head ? form.attachId : '',
  location: JSON.stringify(form.location),
  credit: isNumeric(form.credit) ? form.credit : 0,
})

/**
 * `locationsList` leaves under the name `locations` and replaces a `locations` that came with the
 * record. When it is null or missing the value is undefined, which JSON leaves out.
 */
export const customerBody = ({ locationsList, ...form }: PartnerForm): CustomerBody => ({
  ...supplierBody(form),
  businessLicensePicture: form.businessLicensePicture || '',
  otherPictures: form.otherPictures ?? [],
  locations: locationsList ?? undefined,
})

/**
 * Returns the first message to show, or false when both phones pass. A blank phone passes.
 */
export function supplierProblem({ mobilePhone, telephone }: PartnerForm) {
  const isWrong = (phone?: string) => !isBlank(phone) && !isMobileNumber(phone)
  if (isWrong(mobilePhone)) return '请输入正确的电话！'
  return isWrong(telephone) && '请输入正确的手机号！'
}
