/** What an electronic contract's state means, and the two things a user can do with it. */
import { $api } from '@/api'
import type { ElectronicContract } from '@/api/types/sales'
import { useWriteGuard } from '@/common/async'
import { openWebView } from '@/common/contracts/webView'
import { succeeded } from '@/common/request'
import { getFunction } from '@/common/rights'
import { sameValue, type Id } from '@/common/values'
import { showModal, toast } from '@/platform/dialogs'

export interface Contract extends ElectronicContract {
  id: Id
  signType$?: string
  sourceType$?: string
}

export const signTypes = [
  { id: '1', name: '手写签名' },
  { id: '2', name: '人脸验证' },
  { id: '3', name: '人脸验证+手写签名' },
]

/**
 * Returns a copy. An unknown sign type gets no caption, while an unknown source shows its raw code
 * and a missing one an empty text.
 */
export const withCaptions = (contract: Contract): Contract => ({
  ...contract,
  signType$: signTypes.find(({ id }) => sameValue(id, contract.signType))?.name,
  sourceType$: sameValue(contract.sourceType, 1) ? '销售单' : String(contract.sourceType ?? ''),
})

export type Stage = 'waiting' | 'signed' | 'received' | 'withdrawn'

/**
 * Status 2 covers two stages, and `consignStatus` splits them: 2 with 2 is received, 2 with
 * anything else is signed. A status other than 1, 2 or 3 has no stage.
 */
export function stageOf({ status, consignStatus }: ElectronicContract): Stage | undefined {
  if (sameValue(status, 1)) return 'waiting'
  if (sameValue(status, 2)) return sameValue(consignStatus, 2) ? 'received' : 'signed'
  return sameValue(status, 3) ? 'withdrawn' : undefined
}

/**
 * A received contract may still lack its attachment, and that is the very page `viewContract`
 * opens.
 */
export const mayView = (contract: Contract) =>
  stageOf(contract) === 'received' && !!contract.contractAttach

/**
 * Once the contract is received it can no longer be withdrawn, whatever the user's rights.
 */
export const mayWithdraw = (contract: Contract) =>
  stageOf(contract) === 'signed' && getFunction('revoke', 'saleModule', 'eContract')

export const viewContract = ({ contractAttach }: Contract) =>
  openWebView({ title: '合同', url: contractAttach, isContractAttach: true })

/**
 * `onWithdrawn` runs after the user has agreed and the server has succeeded. A refusal or a failed
 * answer ends the withdrawal without it.
 */
export function useWithdrawal(onWithdrawn: () => unknown) {
  return useWriteGuard().guard(async ({ id }: Contract) => {
    if (!(await showModal({ content: '确定要进行撤销签单该操作吗?' }))) return
    if (!succeeded(await $api.signBill.revoke.get({ id }))) return
    toast('撤销成功！')
    await onWithdrawn()
  })
}
