/** Settlement accounts and methods, currencies and account items. */
import type { AccountItem, Currency, PayType, SettleAccount } from '@/api/types/finance'
import { cashFlowOf, Collection, defineArea, masterData, plus, refuse } from '../core/index.ts'

/**
 * The index is the account's type, so "微信" is 1; the empty first entry fills the unused 0.
 */
const accountTypes = ['', '微信', '支付宝', '银行卡', '现金']

/**
 * The type is spelled out because beforeSave refers to the constant within its own initializer,
 * where inference would go in a circle.
 */
export const settleAccounts: Collection<SettleAccount> = new Collection<SettleAccount>(
  'settleAccounts',
  {
    ...masterData,
    // The balance is worked out from the opening balance and the cash flow whenever a row is
    // viewed: 12000 and a flow of -500 give 11500.
    view: ({ id, type, preBalance }, company) => ({
      type$: accountTypes[Number(type)],
      balance: plus(preBalance, cashFlowOf(company, id)),
    }),
    // Keeps at most one account marked as first: saving one with the mark clears it on the
    // company's other rows, while saving one without it leaves them alone.
    beforeSave({ id, first }, { company }) {
      if (!Number(first)) return
      for (const other of settleAccounts.rows(company)) if (other.id !== id) other.first = 0
    },
    beforeRemove: ({ id }, { company }) =>
      cashFlowOf(company, id) && refuse('账户已有收支，不能删除'),
  },
)

export const payTypes = new Collection<PayType>('payTypes', {
  ...masterData,
  // Spreading false adds nothing, so a method whose cateId is above 6 keeps its own companyId.
  view: ({ settleAccountId, cateId }, company) => ({
    // The six fixed methods belong to the system.
    ...(Number(cateId) <= 6 && { companyId: 0 }),
    settleAccountName: settleAccounts.find(company, settleAccountId)?.name ?? '',
  }),
  // The code has to be filled in before cateId, which copies it; values that are already there are
  // kept.
  beforeSave(payType, { company }) {
    payType.code ??= company.count('payType')
    payType.cateId ??= payType.code
  },
})

export const currencies = new Collection<Currency>('currencies', {
  ...masterData,
  beforeSave: ({ name }) => name || refuse('请选择币种'),
  beforeRemove: ({ isDefault }) => isDefault && refuse('本币不能删除'),
})
export const accountItems = new Collection<AccountItem>('accountItems', masterData)

/**
 * A currency's typeId is its position plus one, both in the type list and in the seed, so a new
 * one belongs at the end.
 */
const currencyTypes = [
  { name: '人民币', alias: 'CNY', sign: '￥', exchangeRate: 1 },
  { name: '美元', alias: 'USD', sign: '$', exchangeRate: 7.1 },
  { name: '欧元', alias: 'EUR', sign: '€', exchangeRate: 7.8 },
  { name: '港币', alias: 'HKD', sign: 'HK$', exchangeRate: 0.91 },
]

/** By type: 1 income, 2 expense, 3 the system's own, 4 other costs of a document. */
// prettier-ignore
const accountItemNames = {
  3: { 9002: '销售收款', 9003: '采购付款', 9004: '客户退款', 9005: '供应商退款', 9007: '订金', 9008: '采购订金', 9009: '电镀付款', 9011: '运费' },
  1: { 1001: '利息收入', 1002: '废料收入' },
  2: { 2001: '房租', 2002: '水电费', 2003: '员工工资' },
  4: { 4001: '包装费', 4002: '装卸费' },
}

/**
 * 'GET /dict/payType' answers with the code as id and the row's own id as typeId. It leaves out
 * methods whose status is not 1, unless isAll is the text "true".
 */
export default defineArea({
  routes: {
    ...settleAccounts.routes({
      list: '/settleAccount/list',
      detail: '/settleAccount/get',
      add: '/settleAccount/add',
      update: '/settleAccount/update',
      remove: '/settleAccount/del',
    }),
    ...payTypes.routes({
      list: '/payType/PTList',
      detail: '/payType/detail',
      save: '/payType/insertOrUpdate',
      remove: '/payType/del',
    }),
    'GET /dict/payType': ({ isAll }: { isAll?: string }, { company }) =>
      payTypes
        .select(company, isAll === 'true' ? {} : { status: 1 })
        .map(({ id, code, name, isCash }) => ({ id: code, typeId: id, code, name, isCash })),
    ...currencies.routes({
      list: '/productCurrency/list',
      detail: '/productCurrency/detail',
      add: '/productCurrency/add',
      update: '/productCurrency/update',
      remove: '/productCurrency/del',
    }),
    'POST /productCurrency/typeList': () =>
      currencyTypes.map(({ name, alias, sign }, index) => ({ id: index + 1, name, alias, sign })),
    ...accountItems.routes({
      list: '/accountItem/list',
      detail: '/accountItem/get',
      add: '/accountItem/add',
      update: '/accountItem/update',
      remove: '/accountItem/del',
    }),
  },

  rights: [
    {
      module: 'financeModule',
      group: 'payType',
      name: '结算方式',
      actions: ['list', 'edit', 'del'],
    },
  ],
  // prettier-ignore
  menus: [
    { module: 'financeModule', name: '结算账户', icon: 'credit-pay', route: '/sub-finance/SAccount', order: 70 },
    { module: 'financeModule', name: '结算方式', icon: 'exchange', route: '/sub-finance/payTypeList', needs: 'payType.list', order: 71 },
  ],

  // The accounts come first because the payment methods are tied to the ids that adding them
  // returns.
  seed(session) {
    const holder = session.user.name
    // prettier-ignore
    const [bank, cash, weChat, alipay] = [
      { name: '工商银行', type: 3, account: '6222 0212 0000 1234', institution: '工商银行城中支行', holder, preBalance: 286000, first: 1 },
      { name: '现金账户', type: 4, preBalance: 12000 },
      { name: '微信收款', type: 1, account: '13805751101', preBalance: 8600 },
      { name: '支付宝收款', type: 2, account: '13805751101', preBalance: 5200 },
    ].map((account) => settleAccounts.add(session, account).id)

    const methods = {
      月结: '',
      现金: cash,
      暂欠款: '',
      微信: weChat,
      支付宝: alipay,
      银行转账: bank,
    }
    // A method tied to an account gets isCash 1 and one with an empty id 0, so 微信 has the mark and
    // 月结 does not.
    for (const [name, settleAccountId] of Object.entries(methods)) {
      payTypes.add(session, { name, settleAccountId, isCash: settleAccountId ? 1 : 0 })
    }
    // Yuan gets typeId 1 and is the default; dollars get 2.
    for (const [index, currency] of currencyTypes.slice(0, 2).entries()) {
      currencies.add(session, { ...currency, typeId: index + 1, isDefault: index === 0 ? 1 : 0 })
    }
    // Number-like keys are walked in ascending order, so the types are added as 1, 2, 3, 4
    // although 3 is written first. Keys arrive as text, hence the conversions.
    for (const [type, names] of Object.entries(accountItemNames)) {
      for (const [code, name] of Object.entries(names)) {
        accountItems.add(session, { name, code: Number(code), type: Number(type) })
      }
    }
  },
})
