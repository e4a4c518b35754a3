import { $api } from '@/api'
import type { CompanyConfig } from '@/api/types/companyConfig'
import type { PayType } from '@/api/types/finance'
import { loadConfig } from '@/common/companyConfig'
import { succeeded } from '@/common/request'
import { useLoaded } from '@/common/useLoaded'
import { isOn, sameValue } from '@/common/values'
import { toast } from '@/platform/dialogs'

const STAMPS = ['id', 'createTime', 'creatorId', 'updateTime', 'updatorId']

/** The whole general configuration goes back, in the form in which the server takes it. */
const withDefault = (config: CompanyConfig & { exceptionReportType?: unknown }, row: PayType) => ({
  ...Object.fromEntries(Object.entries(config).filter(([field]) => !STAMPS.includes(field))),
  hasDistributionFlow: isOn(config.hasDistributionFlow) ? 1 : 0,
  exceptionReportTypes: config.exceptionReportType,
  receiveType: row.code,
})

/** The settlement method that sales documents start with. */
export function useDefaultPayType() {
  const config = useLoaded(() => loadConfig(1))

  async function setDefault(row: PayType) {
    // Sent without its other fields, the configuration would be wiped.
    if (!config.data) await config.reload()
    if (!config.data) return toast('配置加载失败，请稍后重试')
    if (!succeeded(await $api.companyConfig.update.post(withDefault(config.data, row)))) return
    toast('设置成功！')
    await config.reload()
  }

  return {
    isDefault: (row: Partial<PayType>) => sameValue(row.code, config.data?.receiveType),
    setDefault,
  }
}
