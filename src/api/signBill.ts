import type { ListQuery, PageResult } from '@/common/request'
import { get, post } from './entry'
import type { ById } from './types/common'
import type { ElectronicContract } from './types/sales'

// prettier-ignore
export const signBill = {
  revoke: get<ById>('/electronicSignature/withdrawalOfSignature', '', 'off'),
  list: post<ListQuery, PageResult<ElectronicContract & ById>>('read', '/electronicSignature/getElectronicContractPage', '', 'off'),
  getQRCode: get<{ url: string }, string>('/attach/getQRCode', '', 'off'),
  getQRCodes: post<object>('read', '/attach/getQRCodes', '', 'off'),
}
