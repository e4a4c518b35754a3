/** The textile pre-purchase line: quantity and pieces are typed, since nobody knows the rolls yet. */
import { computed } from 'vue'
import type { PrePurchaseItem } from '@/api/types/pre-order'
import type { ClothRoll } from '@/api/types/document'
import { toNumber } from '@/common/decimal'
import { session } from '@/common/session'
import { pick, sameValue } from '@/common/values'
import { useSwitches } from '@/components/settings'
import { emptyFields } from '@/documents'
import { blankBoughtLine, buyingRules } from '@/documents/buying/line'
import { industryFields, revived } from '@/documents/lines/identity/industryFields'
import { useProductTypes } from '@/documents/lines/identity/productTypes'
import { useLineIdentity } from '@/documents/lines/identity/useLineIdentity'
import { tickedParams } from '@/documents/lines/params'
import { usePrice } from '@/documents/lines/price/usePrice'
import { lineAmount } from '@/documents/lines/pricing'
import { useLineEditor } from '@/documents/lines/useLineEditor'

type Line = PrePurchaseItem<ClothRoll[]>

// prettier-ignore
const SWITCHES = [
  'cgd_orderItems_splx', 'cgd_orderItems_bzgg', 'cgd_orderItems_xdsl', 'cgd_orderItems_xdps',
  'switchProParams', 'switchPrePurchaseParams',
] as const

// prettier-ignore
const KEPT = [
  'productId', 'productName', 'productNumber', 'supplierProductNumber', 'unitId', 'unitName',
  'productType', 'productTypeName',
] as const

/**
 * The editor owns the line; price, buying rules and identity all change it through the editor or
 * its `line`. The returned `amount` is also what `finish` stores, so the total on the page and the
 * one handed back agree.
 */
export function useTextileLine() {
  const hasPackSizes = sameValue(session.companyObj.industry, 2)
  // The switch `cgd_orderItems_bzgg` is left out unless the company's industry is 2.
  const switches = useSwitches(
    SWITCHES.filter((key) => hasPackSizes || key !== 'cgd_orderItems_bzgg'),
  )
  const types = useProductTypes()
  const editor = useLineEditor<Line>({
    blank: () => ({ ...blankBoughtLine(), ...emptyFields(['colorNo', 'packSize', 'totalPieces']) }),
    load: types.tryLoad,
    // An opened line is written back through `revived`, while a new one starts from the default
    // product type.
    ready: (): void => write(editor.wasOpened ? revived(line.value) : types.defaultType()),
    finish: (edited): Line => ({ ...edited, ...tickedParams(edited), totalPrice: amount.value }),
    // Only the product, its type and its unit pass to the next line. Quantity, pieces, price and
    // colour are not in `KEPT`.
    carryOver: (edited) => pick(edited, KEPT),
    // The count alone decides: a line with a product but a count of 0 is still empty.
    isEmpty: ({ totalCount }) => toNumber(totalCount) === 0,
  })
  const { line, write, places } = editor

  const amount = computed(() =>
    lineAmount(pick(line.value, ['totalCount', 'unitPrice']), places.value.amount),
  )

  const price = usePrice(editor, 'purchase')
  const buying = buyingRules(line)
  const identity = useLineIdentity(editor, {
    types,
    // A pack size goes with the product it was entered for, so a product change that is not marked
    // as typed clears it. Typing in the product field leaves it alone.
    onGoods(change) {
      buying.onGoods(change)
      if (change.field === 'product' && !change.typed) write({ packSize: '' })
    },
    // The industry fields are written after the buying rules have run, so they win wherever both
    // set the same field.
    onProduct(product) {
      buying.onProduct(product)
      write(industryFields(product.customVars))
    },
    onSku: price.skuFound,
  })

  return { editor, identity, switches, amount }
}
