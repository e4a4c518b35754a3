/*
 * Assembles the textile pre-order page: the shared pre-order state, the textile actions and the
 * commands behind them. Its own addition is the temporary edit, a flag that unlocks a confirmed
 * pre-order, protects lines already converted and sends the save to a different entry. The flag is
 * raised by an action and dropped when the record is filled in again or the page turns into a
 * copy.
 */
import { ref } from 'vue'
import { $api } from '@/api'
import type { PreOrderItem } from '@/api/types/pre-order'
import { saveDocument, useActions, type SaveOptions } from '@/documents'
import { sentApproval, useBookingCurrency } from '@/documents/booking'
import { toast } from '@/platform/dialogs'
import { isConverted } from '../../convertedLines'
import { preOrderCommands, saveOptions } from '../commands'
import type { PreOrderForm } from '../edition'
import { usePreOrder } from '../usePreOrder'
import { textileActions } from './actions'
import { textilePreOrder } from './edition'
import { useRevocation } from './useRevocation'

export function useTextilePreOrder() {
  /** A saved pre-order is being edited in place. */
  const temporary = ref(false)
  // The flag has to be tested first. `doc` is declared further down, and while the flag is false
  // it is not touched, so `usePreOrder` may call this during its own setup.
  const isTemporary = (): boolean => temporary.value && doc.confirmed

  const order = usePreOrder<PreOrderItem>({
    ...textilePreOrder,
    // Can lift the usual lock but does not add one.
    readOnly: (usual) => usual && !isTemporary(),
    editorQuery: (line) =>
      line
        ? { temporaryShow: isTemporary(), partDisabled: isTemporary() && isConverted(line) }
        : {},
    // Gives false outside a temporary edit and for unconverted lines, which lets the deletion go
    // ahead.
    keeps: (line) => isTemporary() && isConverted(line) && '已转单的不能删除！',
  })
  const { doc, lines } = order
  const takeCurrencyOf = useBookingCurrency(doc)
  const revocation = useRevocation(doc)

  doc.onCopy(() => (temporary.value = false))

  function save(own?: Partial<SaveOptions<PreOrderForm, PreOrderForm>>) {
    const plain = saveOptions(order)
    return saveDocument(doc, {
      ...plain,
      // The approval fields come last so that they replace those of the plain body.
      body: () => ({ ...plain.body(), ...sentApproval(doc.form) }),
      ...(isTemporary() && {
        // Outside a temporary edit the spread of `false` adds nothing, and the usual save entry
        // stays.
        send: (body: PreOrderForm) => $api.salePreOrder.remote('tempUpdate', body, true),
      }),
      ...own,
    })
  }
  // Whatever brings the stored record back has ended the edit.
  doc.onFill(() => (temporary.value = false))

  async function forceCompletion() {
    await doc.write($api.salePreOrder.remote('forceCompletion', { id: doc.id }, true))
    // Reached once the write has succeeded. The blank quantities take the action away without
    // waiting for a new read.
    for (const line of lines.items) line.saleQuantity = ''
    toast('清除库存在订量成功')
  }

  const actions = useActions(
    doc,
    textileActions(isTemporary, () => lines.items),
    {
      ...preOrderCommands(order),
      ...revocation.commands,
      // Wrapped so that whatever the caller passes does not end up as `own`.
      save: () => save(),
      submit: () => save({ question: '您确定确认提交审批吗', submit: order.approval.toStart }),
      editTemporarily: () => (temporary.value = true),
      clearOnOrder: () =>
        doc.ask(
          '清除后库存列表显示的在定量数据就会减去该单未转的数量',
          forceCompletion,
          '确认要清除库存在订量？',
        ),
    },
  )

  return { order, actions, revocation, takeCurrencyOf }
}
