/** The product types as the product lists name them, and the menu that chooses one. */
import { sameValue } from '@/common/values'
import { choiceMenu } from '../filter/menus'

/** What the opener asked for. */
export interface TypeRequest {
  type: string
  onlyType: boolean
}

// The blank that ends "市场普货 " travels on into the lines of documents.
export const finishedGoods = [
  { name: '成品', value: 1 },
  { name: '市场普货 ', value: 2 },
]
const knownTypes = [...finishedGoods, { name: '胚布', value: 3 }]
export const anyType = { name: '全部', value: '' }

export const knownType = (type: unknown) => knownTypes.find(({ value }) => sameValue(value, type))

/** The opener's type holds until the user chooses, even one that the menu does not offer. */
export function textileTypeMenu({ type, onlyType }: TypeRequest) {
  if (onlyType) return false
  const preset = knownType(type)
  return choiceMenu('类型', 'type', [anyType, ...knownTypes], {
    preset: preset && [preset.value],
    write: (query, [chosen = type]) => Object.assign(query, { type: chosen }),
  })
}
