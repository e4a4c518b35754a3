import type { TransferOrder } from '@/api/transfer'
import type { CompanyConfig } from '@/api/types/companyConfig'
import { isOn, sameValue } from '@/common/values'

/** The `orderStatus` of a confirmed transfer. */
export const Progress = { toPick: 1, toReceive: 2, transferred: 3 } as const

export const PROGRESS_CAPTIONS: Partial<Record<string, string>> = {
  [Progress.toPick]: '待配货',
  [Progress.toReceive]: '待入库',
  [Progress.transferred]: '已调入',
}

export const isAt = ({ orderStatus }: TransferOrder, step: keyof typeof Progress) =>
  sameValue(orderStatus, Progress[step])

/** One step, with the warehouses on each line. The staged flow plans, picks and then receives. */
export const isSimpleFlow = (config: CompanyConfig) => isOn(config.simpleTransferFlow)
