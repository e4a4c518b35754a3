import { computed, proxyRefs, shallowRef } from 'vue'
import { $api } from '@/api'
import type { Code } from '@/api/types/common'
import type { PayTypeEntry } from '@/api/types/finance'
import { reportError } from '@/common/errors'
import { accountOfPayType } from '@/common/queries'
import { rowsOf } from '@/common/request'
import { isBlank, isOn, sameValue } from '@/common/values'
import type { DocumentWith } from '../lifecycle/types'

/** In force until the company's own have arrived. */
const BUILT_IN: PayTypeEntry[] = [
  { code: 1, name: '月结' },
  { code: 2, name: '现金' },
  { code: 3, name: '暂欠款' },
]

export interface PayTypeOptions {
  /** The right without which no cash type is offered. */
  cashRight?: string
  /** The field of a pay type that the configuration's `receiveType` is looked for in. */
  defaultBy?: 'code' | 'id'
  /** The field of that pay type that a new document takes; the same unless given. */
  defaultAs?: 'code' | 'id'
  /** Keeps to the built-in types: the company's own and its default are not asked for. */
  fixed?: boolean
}

/** The settlement methods, and the form's `receiveType` among them. */
export function usePayTypes(
  doc: DocumentWith<{ receiveType?: Code }>,
  { cashRight, defaultBy = 'code', defaultAs = defaultBy, fixed }: PayTypeOptions = {},
) {
  const all = shallowRef(BUILT_IN)
  /** Also those that were switched off: the documents made with them keep them. */
  const everUsed = shallowRef<PayTypeEntry[]>([])
  const offered = computed(() =>
    !cashRight || doc.may(cashRight) ? all.value : all.value.filter((type) => !isOn(type.isCash)),
  )
  const chosen = computed(() =>
    offered.value.find((type) => sameValue(type.code, doc.form.receiveType)),
  )

  const nameOf = (code: Code | undefined) =>
    [...all.value, ...everUsed.value].find((type) => sameValue(type.code, code))?.name

  if (!fixed) {
    doc.onOpen(() =>
      rowsOf($api.dict.payType.get()).then((rows) => (all.value = rows), reportError),
    )

    doc.onNew(() => {
      const type = offered.value.find((one) => sameValue(one[defaultBy], doc.configObj.receiveType))
      if (type) doc.form.receiveType = type[defaultAs]
    })

    doc.onFill(async () => {
      const { receiveType } = doc.form
      if (isBlank(receiveType) || nameOf(receiveType)) return
      everUsed.value = await rowsOf($api.dict.payType.get({ isAll: true }))
    })
  }

  /** The settlement account that the chosen pay type posts to, if it names one. */
  async function account() {
    const id = chosen.value?.typeId
    return id ? accountOfPayType(id) : undefined
  }

  return proxyRefs({
    offered,
    /** As a picker's options: a document stores the code. */
    options: computed(() => offered.value.map(({ code, name }) => ({ id: code, name }))),
    isCash: computed(() => isOn(chosen.value?.isCash)),
    nameOf,
    account,
  })
}

export type PayTypes = ReturnType<typeof usePayTypes>
