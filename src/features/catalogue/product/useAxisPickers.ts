import {
  colorPicker,
  openColorPicker,
  openSpecPicker,
  specPicker,
} from '@/common/contracts/catalogue'
import { offer } from '@/platform/navigation'
import type { ProductForm } from './productForm'

/** The two lists from which a product's SKUs are made. */
export type Axis = 'color' | 'spec'

interface AxisPickerOptions {
  product: () => Pick<ProductForm, 'id' | 'name' | 'colors' | 'specs'>
  /** The pickers read the product's own colours and specs through the zd paths. */
  isZhiDai?: 1
  onChange: (axis: Axis) => void
}

/** Lets the colour and spec pickers replace a product's lists. */
export function useAxisPickers({ product, isZhiDai, onChange }: AxisPickerOptions) {
  // The product's own rows come without the `id` and `name` under which the lists are stored.
  offer(colorPicker, {
    selectColor(choice = []) {
      product().colors = [choice]
        .flat()
        .map((color) => ({ ...color, id: color.colorId, name: color.colorName }))
      onChange('color')
    },
  })
  offer(specPicker, {
    selectSpec(choice = []) {
      product().specs = [choice]
        .flat()
        .map((spec) => ({ ...spec, id: spec.specId, name: spec.specName }))
      onChange('spec')
    },
  })

  return function pick(axis: Axis) {
    const { id, name, colors, specs } = product()
    const query = { isZhiDai, selects: 1, proModel: id ? { id, name } : undefined } as const
    return axis === 'color'
      ? openColorPicker({ ...query, oldSelects: colors })
      : openSpecPicker({ ...query, oldSelects: specs })
  }
}
