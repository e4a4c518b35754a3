/*
 * Supplies the commands that delete, reopen or void a textile pre-order, and the choice whether
 * the documents made from it go too. A command resets the choice and opens its question; the page
 * can show the choice while `offersChoice` is true, and the request carries its value once the
 * user confirms. The choice is one shared ref, which works because it is cleared at the start of
 * each command.
 */
import { computed, proxyRefs, ref } from 'vue'
import { $api } from '@/api'
import {
  DocumentStatus,
  removeDocument,
  reopenDocument,
  voidDocument,
  type DocumentPage,
} from '@/documents'
import type { Id } from '@/common/values'
import { REMOVED } from '@/documents/booking'
import { toast } from '@/platform/dialogs'
import type { PreOrderForm } from '../edition'

/**
 * These texts also identify the questions: `offersChoice` compares the open question with them.
 */
const QUESTIONS = {
  remove: '您确定要删除吗？删除后记录消失',
  reopen: '确定撤销订单吗？',
  abolish: '作废后该单不能编辑保存，只供查看！确认要作废吗？',
}

/** Delete, reopen and void, each of which can also void the documents made from the pre-order. */
export function useRevocation(doc: DocumentPage<PreOrderForm>) {
  const delConverted = ref(false)

  // True while one of the three questions is open and at least one id list has an entry, for
  // instance `saleOrderIds` [1].
  const offersChoice = computed(() => {
    const { saleOrderIds, purchasePreorderIds, outProcedureIds } = doc.form
    return (
      Object.values(QUESTIONS).includes(doc.question.text) &&
      [saleOrderIds, purchasePreorderIds, outProcedureIds].some((ids) => ids?.length)
    )
  })

  const asking = (ask: () => void) => () => {
    // Without this, a choice made in an earlier, cancelled question would carry over to the next
    // one.
    delConverted.value = false
    ask()
    doc.question.title = '提示'
  }

  const revoking = (status: DocumentStatus, question: string) => ({
    question,
    // The choice is read inside `send`, so a change made while the question is open is included.
    send: (id: Id) =>
      $api.salePreOrder.remote('revoke', { id, status, delConverted: delConverted.value }, true),
  })

  const commands = {
    remove: asking(() =>
      removeDocument(doc, {
        ...REMOVED,
        question: QUESTIONS.remove,
        send: (id) =>
          $api.salePreOrder.remote('del', { id, delConverted: delConverted.value }, true),
      }),
    ),
    reopen: asking(() =>
      reopenDocument(doc, {
        ...revoking(DocumentStatus.open, QUESTIONS.reopen),
        // With `finally` the message appears even if the reload fails, as the reopening itself has
        // succeeded by then.
        after: () => doc.reload().finally(() => toast('撤销成功')),
      }),
    ),
    abolish: asking(() =>
      voidDocument(doc, {
        ...revoking(DocumentStatus.voided, QUESTIONS.abolish),
        after: () => doc.reload().finally(() => toast('作废成功')),
      }),
    ),
  }

  return proxyRefs({ delConverted, offersChoice, commands })
}
