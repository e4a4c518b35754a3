/** The demo companies and who can log in to them. */

export type Edition = 'textile' | 'zd' | 'xb' | 'bh'

export const PASSWORD = '123456'

/**
 * `Company` spreads a profile into an object of its own, so a field replaced through the
 * `configure` control does not reach this list.
 */
export interface CompanyProfile {
  name: string
  /**
   * Copied into `Company.edition` on construction; changing the profile later leaves that field as
   * it was.
   */
  edition: Edition
  industry: number
  address: string
  /** Every kind of document goes through an approval flow. */
  hasApprovalFlows?: boolean
  /** Login names. */
  accounts: { boss: string; sales?: string; workshop?: string }
}

// prettier-ignore
export const companyProfiles: CompanyProfile[] = [
  { name: '绍兴锦澜纺织有限公司', edition: 'textile', industry: 1, address: '绍兴市柯桥区金柯桥大道 1288 号', accounts: { boss: 'textile', sales: 'sales', workshop: 'workshop' } },
  { name: '东莞恒彩织带有限公司', edition: 'zd', industry: 3, address: '东莞市虎门镇连升路 66 号', accounts: { boss: 'zd' } },
  { name: '广州远行箱包有限公司', edition: 'xb', industry: 10, address: '广州市花都区狮岭镇宝峰路 18 号', accounts: { boss: 'xb' } },
  { name: '义乌百惠日用百货商行', edition: 'bh', industry: 12, address: '义乌市稠州北路 799 号', accounts: { boss: 'bh' } },
  { name: '苏州云锦布业有限公司', edition: 'textile', industry: 1, address: '苏州市吴江区盛泽镇市场路 208 号', hasApprovalFlows: true, accounts: { boss: 'approval' } },
]

/**
 * `satisfies` demands an entry for each edition without widening the entries to plain `object`.
 * The suffix goes behind a group code: `saleOrder` becomes `saleOrder-zd` for `zd`.
 */
export const editions = {
  textile: { styleType: 1, suffix: '', caption: '纺织版' },
  zd: { styleType: 2, suffix: '-zd', caption: '织带版' },
  xb: { styleType: 3, suffix: '-xb', caption: '箱包版' },
  bh: { styleType: 4, suffix: '-bh', caption: '百货版' },
} satisfies Record<Edition, object>
