/*
 * Describes the electroplating return to the shared code for return documents: its endpoints,
 * rights, texts, lines and the order it is linked to. It reuses the supplier side with other
 * labels, and the usual line card with its details emptied.
 */
import { $api } from '@/api'
import { boughtPairLines, buyerOf, supplierSide } from '@/documents/returns'
import type { ReturnedPair, ReturnKind } from '@/documents/returns'
import { platingLifecycle } from './lifecycle'
import { orderPaper, returnPaper } from './papers'

const lines = boughtPairLines('/sub-electroplate/pages/returnOrderItems')

export const platingReturn: ReturnKind<ReturnedPair> = {
  ...platingLifecycle,
  name: '电镀退货单',
  moduleType: 3,
  rights: returnPaper.rights,
  api: $api.electroplateReturn,
  side: { ...supplierSide, partyLabel: '电镀厂', linkLabel: '关联电镀单' },
  lines: { ...lines, card: (line, state) => ({ ...lines.card(line, state), details: [] }) },
  // Reads the linked electroplating order, so it uses another endpoint than `api`, which serves
  // the return.
  readOrder: (id) => $api.electroplate.get.get({ id }),
  picker: '/sub-electroplate/pages/associatedsalesorder',
  pickerQuery: { type: 2 },
  orderPage: orderPaper.page,
  sendsRequestId: true,
  print: () => ({ ...returnPaper.print, moduleType: 3 }),
  newFields: () => ({ otherCost: '' }),
  fieldsOf: ({ deliveryType }) => ({ deliveryType }),
  fieldsOfOrder: buyerOf,
}
