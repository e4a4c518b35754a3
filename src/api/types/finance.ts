import type { Id, Numeric } from '@/common/values'
import type { Code, Flag, MasterRecord, Pictured } from './common'

export interface SettleAccount extends MasterRecord, Pictured {
  /** 1 WeChat, 2 Alipay, 3 bank card, 4 cash. */
  type?: Code
  type$?: string
  account?: string
  institution?: string
  holder?: string
  /** The opening balance. */
  preBalance?: Numeric
  balance?: Numeric
  /** The company's default account. */
  first?: Flag
  remark?: string
}

/** A settlement method. */
export interface PayType extends MasterRecord {
  /** What documents and the configuration store. */
  code?: Code
  /** 1 to 6 are the fixed methods. */
  cateId?: Code
  /** Marks those on the client. */
  fixation?: boolean
  isCash?: Flag
  settleAccountId?: Id
  settleAccountName?: string
}

/** A settlement method as the dictionary gives it. */
export interface PayTypeEntry {
  code: Code
  name: string
  id?: Id
  /** The id of the method's own record. */
  typeId?: Id
  isCash?: Flag
}

export interface Currency extends MasterRecord {
  /** The system currency that it was made from. */
  typeId?: Id
  sign?: string
  alias?: string
  exchangeRate?: Numeric
  isDefault?: Flag
}

/** The currency of a partner or a document. */
export interface CurrencyFields {
  currencyId?: Id
  currencyName?: string
  currencySign?: string
  currencyAlias?: string
  exchangeRate?: Numeric
}

export interface AccountItem extends MasterRecord {
  /**
   * 9002 receipt, 9003 payment, 9004 refund to a customer, 9005 refund from a supplier, 9007 deposit,
   * 9008 pre-purchase deposit, 9009 electroplating payment, 9011 freight.
   */
  code?: Code
  type?: Code
}
