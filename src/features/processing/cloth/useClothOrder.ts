/*
 * Runs the page of a cloth processing order, for both the layered and the general kind. The
 * document is read into the form, and filling it also sets the lines and the mode of showing
 * rolls. Both entry modes are refs offered to the line editor, which writes them back when a line
 * is finished. Saves and roll-ups of an order already confirmed send the same body, built from the
 * form, the lines, the modes and the custom parameters loaded on opening.
 */
import { reactive, ref, shallowRef } from 'vue'
import { $api } from '@/api'
import type { CustomValue } from '@/api/types/common'
import type { ClothRoll } from '@/api/types/document'
import type { ProcessingOrder, ProcessingSkuItem } from '@/api/types/processing'
import { openPrint } from '@/common/contracts/print'
import { toMinute } from '@/common/dates'
import { toNumber } from '@/common/decimal'
import { rowsOf } from '@/common/request'
import { session } from '@/common/session'
import { storedSwitch } from '@/components/settings/useSwitches'
import {
  DocumentStatus,
  presetDeliveryType,
  removeDocument,
  reopenDocument,
  SAVE_QUESTION,
  saveDocument,
  useActions,
  useDocument,
  useLines,
  usualActions,
} from '@/documents'
import { toast } from '@/platform/dialogs'
import { offer } from '@/platform/navigation'
import { loggedInStaff, ORDER_PRINT } from '../shared/order'
import { generalCard, layerCard } from './card'
import type { ClothKind } from './clothKinds'
import { datesProblem, formOf, linesProblem, newForm, orderBody, type ClothForm } from './codec'
import { BATCH_INPUT, entryModes, SHOW_CLOTHS } from './contract'
import { openLabels } from './labels'
import { rollUpFields } from './rolls'

const PROCESS_PARAMS = 13

const PRINT_MENU = [
  { ...usualActions.print, menu: '打印/分享', text: '加工单' },
  // Labels are written from the lines as they stand.
  {
    text: '布卷标签',
    run: 'printLabels' as const,
    menu: '打印/分享',
    when: usualActions.print.when,
  },
]

export function useClothOrder({ layered, byArtId, rights, listFlag, editor }: ClothKind) {
  const api = $api.yhcprocess
  const doc = useDocument<ClothForm, ProcessingOrder>({
    name: '加工单',
    rights,
    listFlag,
    captions: { 1: '已保存', 2: '修改中' },
    form: { ...newForm(), ...loggedInStaff() },
    read: (id) => api.detail.get({ id }),
    // A layered order keeps its times as they came; for a general one they are cut to the minute
    // before the form is made.
    toForm(order) {
      const times = {
        orderTime: toMinute(order.orderTime),
        deliveryTime: toMinute(order.deliveryTime),
      }
      return formOf(layered ? order : { ...order, ...times })
    },
  })
  presetDeliveryType(doc)

  const params = shallowRef<CustomValue[]>([])
  doc.onOpen(async () => {
    const query = { companyId: session.companyId, groupType: PROCESS_PARAMS }
    params.value = await rowsOf($api.customParam.list.get(query))
  })

  // The stored switches are only the starting values. A layered order starts with rolls shown
  // whatever was stored, and `onFill` may change the mode again to suit the stored lines.
  const isBatchInput = ref(storedSwitch(BATCH_INPUT) ?? false)
  const showCloths = ref(layered || (storedSwitch(SHOW_CLOTHS) ?? false))
  offer(entryModes, { isBatchInput, showCloths })

  // The line is held by reference, since `saveRollUp` finds it among the lines by identity and
  // writes the result into it.
  const rollUp = reactive({ show: false, line: {} as ProcessingSkuItem })
  const lines = useLines<ProcessingSkuItem>(doc, {
    editor,
    // Only the card of a general line gets the callback that opens the roll-up for that line.
    card: (line) =>
      layered
        ? layerCard(line)
        : generalCard(line, () => Object.assign(rollUp, { show: true, line })),
  })
  doc.onFill((order) => {
    // If one line has rolls, they are shown. Lines with a quantity such as 120 but no rolls hide
    // them on a general order and show them on a layered one. With neither, the mode stays as it
    // was.
    lines.items = order.skuItems ?? []
    // An editor that hides the rolls would drop the stored ones, and one that shows them hides a typed quantity.
    if (lines.items.some((line) => line.cloth?.length)) showCloths.value = true
    else if (lines.items.some((line) => toNumber(line.totalCount) > 0)) showCloths.value = layered
  })

  // The caller passes the lines, so a roll-up can send changed copies while the page still holds
  // the former ones. The modes travel as 1 or 0.
  const bodyOf = (items: ProcessingSkuItem[]) => ({
    companyId: session.companyId,
    ...orderBody(doc.form, items, { params: params.value, hasOrderUnit: layered }),
    showCloths: Number(showCloths.value),
    isBatchInput: Number(isBatchInput.value),
    status: DocumentStatus.confirmed,
    byArtId,
    requestId: doc.requestId,
  })

  /** On an open order the rolls go with its save; a saved one has no save, so they are sent at once. */
  const saveRollUp = (rolls: ClothRoll[]) =>
    doc.perform(async () => {
      // The line is taken before the write is awaited, so the result goes to the line the save
      // began with.
      const { line } = rollUp
      const fields = rollUpFields(rolls)
      if (doc.confirmed) {
        // The new figures go out on a copy of the line. Should the write throw, the page's line
        // stays as it was and the roll-up stays open; the fields are assigned only afterwards.
        const items = lines.items.map((item) => (item === line ? { ...item, ...fields } : item))
        await doc.write(api.infoUpdate.post(bodyOf(items), true))
        toast('保存成功！')
      }
      Object.assign(line, fields)
      rollUp.show = false
    })

  const actions = useActions(
    doc,
    [
      { ...usualActions.remove, more: false },
      // Also on a void order.
      { ...usualActions.save, when: (order) => !order.confirmed && order.may('edit') },
      usualActions.reopen,
      ...(layered ? PRINT_MENU : [usualActions.print]),
    ],
    {
      save: () =>
        saveDocument(doc, {
          // The dates are checked first, and the lines only once the dates pass, so one problem is
          // reported at a time.
          check: () => datesProblem(doc.form) || linesProblem(lines.items, layered),
          body: () => bodyOf(lines.items),
          question: SAVE_QUESTION,
          send: api.insertOrUpdate.post,
        }),
      reopen: () => reopenDocument(doc, { send: (id) => api.revoke.post({ id }, true) }),
      remove: () => removeDocument(doc, { send: (id) => api.delete.post({ id }, true) }),
      print: () =>
        openPrint({
          orderId: doc.id,
          batchInput: isBatchInput.value,
          ...ORDER_PRINT,
          styleType: 2,
          moduleType: 1,
          signBtnShow: false,
        }),
      printLabels: () => openLabels({ items: lines.items, formData: doc.form }),
    },
  )

  return { doc, lines, actions, isBatchInput, rollUp, saveRollUp }
}
