/*
 * Checks a company's phone number by length alone, with 11 characters still allowed and a missing
 * one accepted, and builds the body of its save.
 */
import type { Company } from '@/api/types/company'
import type { Picture } from '@/common/upload'

export const companyProblem = ({ telephone }: Company) =>
  String(telephone ?? '').length > 11 && '请输入正确的电话号码'

/** Every field goes back as it came, except `brilliantList`. */
export const companyBody = (company: Company, picture?: Picture): Company => ({
  ...company,
  brilliantList: undefined,
  attachIdThumb: picture?.attachId || '',
  thumbnail: picture?.attachId ? picture.url : company.thumbnail,
})
