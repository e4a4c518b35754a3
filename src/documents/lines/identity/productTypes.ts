import { shallowRef } from 'vue'
import { $api } from '@/api'
import type { Code, Flag } from '@/api/types/common'
import type { LineIdentity } from '@/api/types/document'
import { reportError } from '@/common/errors'
import { dataOf } from '@/common/request/answers'
import { session } from '@/common/session'
import { isOn, sameValue } from '@/common/values'

interface LineProductType {
  id: number
  name: string
  isDefault?: Flag
  isCalculatePiece?: Flag
}

export const STANDARD_PRODUCT_TYPES: LineProductType[] = [
  { id: 1, name: '成品' },
  { id: 2, name: '市场普货' },
  { id: 3, name: '胚布' },
]

export const GRID_PRODUCT_TYPES: LineProductType[] = [
  { id: 1, name: '成品' },
  { id: 2, name: '市场普货' },
  { id: 4, name: '原材料' },
]

/** The company's product types. Editors that never call `load` keep the list they start with. */
export function useProductTypes(initial = STANDARD_PRODUCT_TYPES) {
  const list = shallowRef(initial)
  const find = (code?: Code) => list.value.find(({ id }) => sameValue(id, code))

  async function load() {
    const query = { companyId: session.companyId }
    const entries = await dataOf($api.productType.productTypeList.get(query))
    list.value = (entries ?? []).map((entry) => ({ ...entry, id: Number(entry.code) }))
  }

  /** For editors that can do with the standard types. */
  const tryLoad = () => load().catch(reportError)

  /** The two fields of a new line. */
  function defaultType() {
    const type = list.value.find(({ isDefault }) => isOn(isDefault))
    return { productType: type?.id ?? 1, productTypeName: type?.name ?? '成品' }
  }

  /** The caption of a stored line's type. One that the list lacks keeps what the line came with. */
  const captionOf = ({ productType, productTypeName }: LineIdentity) => ({
    productTypeName: find(productType)?.name ?? productTypeName,
  })

  /** A type that the list lacks counts pieces. */
  function countsPieces(code?: Code) {
    const flag = find(code)?.isCalculatePiece
    return flag !== false && !sameValue(flag, 0)
  }

  return { list, load, tryLoad, find, defaultType, captionOf, countsPieces }
}

export type ProductTypes = ReturnType<typeof useProductTypes>
