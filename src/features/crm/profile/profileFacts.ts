/*
 * Turns a customer record into labelled values for display, grouped in cards or as a row of
 * amounts. Both exports first build an object from label to value and then pass it through
 * `filled`, so a fact is hidden by giving it a blank value rather than by a condition in the
 * display.
 */
import type { Customer } from '@/api/types/partner'
import { toNumber } from '@/common/decimal'
import { isBlank, type Numeric } from '@/common/values'

type Facts = Record<string, Numeric>

/**
 * The pairs keep the order in which the labels are written, so moving a line in the objects below
 * moves it on the page.
 */
const filled = (facts: Facts) => Object.entries(facts).filter(([, value]) => !isBlank(value))

/** The cards of "客户信息": what is known of the customer, without the fields that nobody filled. */
export function factCards(customer: Customer, showsSalesman: boolean) {
  // Without `showsSalesman` the salesman is undefined and so drops out as a blank. Otherwise
  // `employeeName` steps in when `salesmanName` is empty.
  const cards: Record<string, Facts> = {
    基本信息: {
      客户编号: customer.number,
      别名: customer.alias,
      业务员: showsSalesman ? customer.salesmanName || customer.employeeName : undefined,
      分组: customer.groupName,
      来源: customer.sourceName,
      意向等级: customer.intentionLevelName,
      成交状态: customer.transactionStatus$,
      门店: customer.storeName,
      电话: customer.telephone,
      联系人: customer.contactName,
      联系电话: customer.contactPhone,
      部门: customer.department,
      职务: customer.position,
      生日: customer.birthday,
      邮箱: customer.email,
      最近跟进: customer.lastFollowUpTime,
      创建时间: customer.createTime,
      备注: customer.remark,
    },
    公司信息: {
      公司名称: customer.companyName,
      公司地址: customer.companyLocation,
      公司负责人: customer.companyOwner,
      团队规模: customer.companyTeamSize,
      产能: customer.companyCapacity,
      经营模式: customer.companyBusinessModeName,
      生产模式: customer.companyProductionModeName,
      网址: customer.website,
    },
    结算信息: {
      币种: customer.currencyName,
      付款条件: customer.paymentTerm$,
      结算日: customer.settlementDate,
      开户银行: customer.bankName,
      银行账号: customer.bankAccount,
      银行代码: customer.bankCode,
    },
  }
  // Blanks go first and empty cards second: a customer whose only settlement fact is the currency
  // keeps that card with one pair, and one with none loses the card.
  return Object.entries(cards)
    .map(([title, facts]) => ({ title, facts: filled(facts) }))
    .filter(({ facts }) => facts.length > 0)
}

/** The amounts that the record came with. A credit limit of 0 is none. */
export const amountsOf = (customer: Customer) =>
  filled({
    销售总额: customer.totalSale,
    累计欠款: customer.totalDebt,
    期初欠款: customer.preUnpaid,
    信用额度: toNumber(customer.credit) ? customer.credit : undefined,
  })
