/** The road from a line to the product, colour and spec picker pages, and back. */
import type { ProductHit } from '@/api/types/product'
import {
  colorPicker,
  openColorPicker,
  openProductPicker,
  openSpecPicker,
  productPicker,
  specPicker,
  type AxisPickerQuery,
  type ChosenColor,
  type ChosenSpec,
} from '@/common/contracts/catalogue'
import type { Edition } from '@/common/edition'
import { holdSave, settleNames } from '@/components/typeAhead/pendingWork'
import { toast } from '@/platform/dialogs'
import { offer } from '@/platform/navigation'
import type { SearchedLine, SearchRules } from './candidates'
import { catalogueEditions } from './editions'

export interface PickerRules {
  /** The product picker starts on all types, and not on the line's. A booking's stays on it. */
  picksAllTypes?: boolean
  /** Receive the lists of pickers opened with `selects: 1`. */
  onColors?: (colors: ChosenColor[]) => unknown
  onSpecs?: (specs: ChosenSpec[]) => unknown
}

interface Choices {
  selectProduct(product: ProductHit): Promise<void>
  selectColor(color?: ChosenColor): Promise<void>
  selectSpec(spec?: ChosenSpec): Promise<void>
}

/**
 * Registers the three offers when called, so a picker's answer comes back through them and not
 * through the `pick` functions returned below. A single choice goes on to `choices`, the same
 * functions that the line's own fields use.
 */
export function useCataloguePickers(
  { line, customerId }: SearchedLine,
  edition: Edition,
  { productType, isBooking, picksAllTypes, onColors, onSpecs }: PickerRules & SearchRules,
  choices: Choices,
) {
  const { productPicker: productPickerPath, isZhiDai } = catalogueEditions[edition]
  // Built anew for each opening, so it follows the line's current type; a `productType` rule goes
  // before that.
  const scope = () => ({
    customerId: customerId || undefined,
    type: productType ?? line.value.productType,
  })

  offer(productPicker, {
    selectProduct(product) {
      // Written before the choice, so that `typeOf` finds the same type on the line when the
      // product arrives and keeps the picker's caption. An empty caption gives way to the one in
      // the list of types.
      Object.assign(line.value, { productType: product.type, productTypeName: product.type$ ?? '' })
      holdSave(choices.selectProduct(product))
    },
  })
  offer(colorPicker, {
    selectColor(choice) {
      // An array goes to `onColors` alone and leaves the line's own colour as it is.
      holdSave(Array.isArray(choice) ? onColors?.(choice) : choices.selectColor(choice))
    },
  })
  offer(specPicker, {
    selectSpec(choice) {
      holdSave(Array.isArray(choice) ? onSpecs?.(choice) : choices.selectSpec(choice))
    },
  })

  function openForProduct<Chosen>(
    open: (query: AxisPickerQuery<Chosen>) => unknown,
    query: AxisPickerQuery<Chosen>,
  ) {
    // A typed product without an id still opens the picker, since a name or a number is enough.
    // `query` is spread last, so a caller's fields win over these.
    const { productId: id, productName: name, productNumber } = line.value
    if (name || productNumber) open({ ...scope(), isZhiDai, proModel: { id, name }, ...query })
    else toast('请选择商品！')
  }

  return {
    pickProduct: () =>
      openProductPicker(
        {
          ...scope(),
          ...(picksAllTypes && { type: undefined }),
          onlyType: isBooking || undefined,
        },
        productPickerPath,
      ),
    async pickColor(query: AxisPickerQuery<ChosenColor> = {}) {
      // The colour is read after this wait, and so are the product fields in `openForProduct`;
      // taken earlier, they could miss what changed meanwhile.
      await settleNames()
      const { colorId, colorName } = line.value
      openForProduct(openColorPicker, { oldSelects: [{ colorId, colorName }], ...query })
    },
    async pickSpec(query: AxisPickerQuery<ChosenSpec> = {}) {
      await settleNames()
      const { specId, specName } = line.value
      openForProduct(openSpecPicker, { oldSelects: [{ specId, specName }], ...query })
    },
  }
}
