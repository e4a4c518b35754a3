/** The road from a line to the product, colour and spec picker pages, and back. */
import type { Ref } from 'vue'
import type { LineIdentity } from '@/api/types/document'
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
import { follow } from '@/components/typeAhead/settle'
import { toast } from '@/platform/dialogs'
import { offer } from '@/platform/navigation'
import { catalogueEditions } from './editions'

export interface PickerRules {
  /** The product picker stays on the line's product type. */
  onlyType?: boolean
  /** The product picker starts on all types. */
  anyType?: boolean
  /** The pickers are not told of the document's customer. */
  pickersForAll?: boolean
  /** While this does not hold, the colour and the spec picker stay shut; a product's number unless given. */
  picksAxes?: (line: LineIdentity, axis: 'color' | 'spec') => unknown
  /** They then ask for the product. */
  asksForProduct?: boolean
  /** A picker that is confirmed with nothing ticked leaves the line's colour or spec. */
  keepsUnpicked?: boolean
  /** Receive the lists of pickers opened with `selects: 1`. */
  onColors?: (colors: ChosenColor[]) => unknown
  onSpecs?: (specs: ChosenSpec[]) => unknown
}

interface Choices {
  selectProduct(product: ProductHit): Promise<void>
  selectColor(color?: ChosenColor): Promise<void>
  selectSpec(spec?: ChosenSpec): Promise<void>
}

export function useCataloguePickers(
  line: Ref<LineIdentity>,
  rules: PickerRules & { edition: Edition; customerId: string },
  choices: Choices,
) {
  const { productPicker: productPickerPath, isZhiDai } = catalogueEditions[rules.edition]
  const scope = () => ({
    customerId: (!rules.pickersForAll && rules.customerId) || undefined,
    type: line.value.productType,
  })

  offer(productPicker, {
    selectProduct(product) {
      Object.assign(line.value, { productType: product.type, productTypeName: product.type$ ?? '' })
      follow(choices.selectProduct(product))
    },
  })
  offer(colorPicker, {
    selectColor(choice) {
      if (Array.isArray(choice)) follow(rules.onColors?.(choice))
      else if (choice || !rules.keepsUnpicked) follow(choices.selectColor(choice))
    },
  })
  offer(specPicker, {
    selectSpec(choice) {
      if (Array.isArray(choice)) follow(rules.onSpecs?.(choice))
      else if (choice || !rules.keepsUnpicked) follow(choices.selectSpec(choice))
    },
  })

  function openForProduct<Chosen>(
    axis: 'color' | 'spec',
    open: (query: AxisPickerQuery<Chosen>) => unknown,
    query: AxisPickerQuery<Chosen>,
  ) {
    const { productId: id, productName: name, productNumber } = line.value
    const mayOpen = rules.picksAxes ? rules.picksAxes(line.value, axis) : productNumber
    if (mayOpen) open({ ...scope(), isZhiDai, proModel: { id, name }, ...query })
    else if (rules.asksForProduct) toast('请选择商品！')
  }

  return {
    pickProduct: () =>
      openProductPicker(
        { ...scope(), ...(rules.anyType && { type: undefined }), onlyType: rules.onlyType },
        productPickerPath,
      ),
    pickColor(query: AxisPickerQuery<ChosenColor> = {}) {
      const { colorId, colorName } = line.value
      openForProduct('color', openColorPicker, { oldSelects: [{ colorId, colorName }], ...query })
    },
    pickSpec(query: AxisPickerQuery<ChosenSpec> = {}) {
      const { specId, specName } = line.value
      openForProduct('spec', openSpecPicker, { oldSelects: [{ specId, specName }], ...query })
    },
  }
}
