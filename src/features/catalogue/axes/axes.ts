/** Colours and specs, the two axes of a product's SKUs, are kept and chosen in the same way. */
import { $api } from '@/api'
import {
  colorPicker,
  specPicker,
  type ChosenColor,
  type ChosenSpec,
} from '@/common/contracts/catalogue'
import { groupTypes } from '@/common/groupTypes'
import { jargon } from '@/common/jargon'
import { requireOpener } from '@/platform/navigation'

/** A colour or a spec, of the product or of the catalogue. */
export type Tag = Partial<ChosenColor & ChosenSpec> & { checked?: boolean }

export interface Axis {
  word: () => string
  idKey: 'colorId' | 'specId'
  nameKey: 'colorName' | 'specName'
  groupType: string
  api: typeof $api.color | typeof $api.spec
  /** The product entry that lists a product's own. */
  ownList: 'colorList' | 'specList'
  ownCaption: (tag: Tag) => string
  useHandBack: () => (choice: Tag | Tag[]) => void
}

export const axes = {
  color: {
    word: () => jargon('colorName'),
    idKey: 'colorId',
    nameKey: 'colorName',
    groupType: String(groupTypes.color),
    api: $api.color,
    ownList: 'colorList',
    ownCaption: ({ colorNo, colorName }) => [colorNo, colorName].filter(Boolean).join(' | '),
    useHandBack() {
      const opener = requireOpener(colorPicker)
      return (choice) => opener.selectColor(choice as ChosenColor | ChosenColor[])
    },
  },
  spec: {
    word: () => '规格',
    idKey: 'specId',
    nameKey: 'specName',
    groupType: String(groupTypes.spec),
    api: $api.spec,
    ownList: 'specList',
    ownCaption: ({ specName }) => specName ?? '',
    useHandBack() {
      const opener = requireOpener(specPicker)
      return (choice) => opener.selectSpec(choice as ChosenSpec | ChosenSpec[])
    },
  },
} satisfies Record<string, Axis>
