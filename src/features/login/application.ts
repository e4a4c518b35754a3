import type { Application } from '@/api/user'
import { isMobileNumber } from '@/common/formats'

/** Address, contact and remark stay out of the request until they are typed in. */
export const blankApplication = (): Application => ({
  companyName: '',
  industry: '',
  industryName: '',
  telephone: '',
  validCode: '',
  password: '',
  passwords: '',
})

/** Why no SMS code can be sent to the number, if none can. */
export function numberProblem(telephone: string) {
  if (!telephone) return '请填写手机号！'
  return isMobileNumber(telephone) ? undefined : '请填写正确的手机号！'
}

/** The first thing that the application lacks. The number's form is left to the server. */
export function applicationProblem(form: Application) {
  if (form.industry === '') return '请选择行业！'
  if (!form.contactName?.trim()) return '请填写联系人！'
  if (!form.telephone.trim()) return '请填写联系电话！'
  if (!form.validCode.trim()) return '请填写验证码！'
  return undefined
}
