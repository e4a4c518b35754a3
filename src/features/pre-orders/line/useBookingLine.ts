import { computed } from 'vue'
import { $api } from '@/api'
import type { PreOrderItem } from '@/api/types/pre-order'
import type { Edition } from '@/common/edition'
import { track } from '@/components/typeAhead/settle'
import { useProductTypes } from '@/documents/lines/identity/productTypes'
import { useLineIdentity, type IdentityRules } from '@/documents/lines/identity/useLineIdentity'
import { tickedParams } from '@/documents/lines/params'
import { lineAmount } from '@/documents/lines/pricing'
import { useHistoryPrice } from '@/documents/lines/useHistoryPrice'
import { useLineEditor } from '@/documents/lines/useLineEditor'
import { bookingUnitOf, lineProblem, reachedTierPrice } from './rules'

export interface BookingLineRules {
  edition: Edition
  /** Where the customer's last price is asked for. */
  priceHistory?: Parameters<typeof useHistoryPrice>[2]
  /** Laid over the usual rules of the identity block. */
  identity?: IdentityRules
}

/** A line of one quantity, priced by the SKU's tiers and then by the customer's last price. */
export function useBookingLine(rules: BookingLineRules) {
  const types = useProductTypes()
  const editor = useLineEditor<PreOrderItem>({
    blank: () => ({
      productType: '1',
      productTypeName: '成品',
      unitPrice: '',
      totalPieces: '',
      totalPrice: 0,
      remark: '',
      stockList: [],
      productCustomParamsObj: [],
      customParamsObj: [],
    }),
    load: types.load,
    ready() {
      if (!editor.wasOpened) Object.assign(line.value, types.defaultType())
      line.value.productTypeName ||= line.value.productType$
      line.value.sign = editor.query.sign ?? ''
    },
    problem: lineProblem,
    finish: (edited): PreOrderItem => ({
      ...edited,
      ...tickedParams(edited),
      totalPrice: amount.value,
    }),
  })
  const { line, customerId, places } = editor
  const { priceHistory = $api.saleOrder.skuHistoryPrice.post } = rules
  const history = useHistoryPrice(line, customerId, priceHistory)

  const amount = computed(() => {
    const { totalCount, unitPrice } = line.value
    return lineAmount({ totalCount, unitPrice }, places.value.amount)
  })

  function updateUnitPrice() {
    const price = reachedTierPrice(line.value.sku, line.value.totalCount)
    if (price !== undefined) line.value.unitPrice = price
    return track(history.applyLast({ anyClothType: true }))
  }

  const identity = useLineIdentity(editor, {
    edition: rules.edition,
    types,
    onlyType: true,
    unitOf: bookingUnitOf,
    axisQuery: () => ({ customerId }),
    onChange({ field, typed }) {
      history.forget()
      if (field !== 'product') return
      Object.assign(line.value, { supplierProductNumber: '', stockList: [] })
      // What is typed is a number only: goods outside the catalogue are named under "品名".
      if (typed) line.value.productName = ''
    },
    onSku: updateUnitPrice,
    // The last price that is on its way was asked for another unit.
    onUnit: history.cancel,
    ...rules.identity,
  })

  return { editor, identity, history, amount, updateUnitPrice, sign: editor.query.sign || '￥' }
}
