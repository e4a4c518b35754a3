/*
 * Fetches the lookup rows that the server defines itself. The lookups are GET requests, and those
 * typed `void` send an empty object. `scanLogin` differs: it is a POST with the effect 'change',
 * so it runs under `stayUntilAnswered` but not `sendOnce`.
 */
import type { ListQuery } from '@/common/request'
import type { Id } from '@/common/values'
import { get, post } from './entry'
import type { Code, Named } from './types/common'
import type { PayTypeEntry } from './types/finance'

/** A row of one of the server's own dictionaries. */
export interface DictEntry {
  /**
   * May be missing, so match rows by `code`, which the type requires.
   */
  id?: Id
  code: Code
  name: string
}

// prettier-ignore
export const dict = {
  funcModule: get<void, DictEntry[]>('/dict/funcModule', '', 'off'),
  config: get<{ key: string }, string>('/dict/config', '', 'off'),
  payType: get<{ isAll: true } | void, PayTypeEntry[]>('/dict/payType', '', 'off'),
  paymentTerm: get<void, (DictEntry & { value: Code })[]>('/dict/paymentTerm', '', 'off'),
  stmtDiy: get<void, DictEntry[]>('/dict/stmtDiy', '', 'off'),
  deliveryType: get<void, Named[]>('/dict/deliveryType', '', 'off'),
  customParamsType: get<{ companyId: Id }, DictEntry[]>('/dict/customParamsType', '', 'off'),
  followType: get<ListQuery | void, DictEntry[]>('/dict/followType', '', 'off'),
  scanLogin: post<{ userId?: Id; randomNum: string }>('change', '/scanLogin', '', 'off'),
}
