/*
 * Supplies the coded choices, the starting values and the card of a development item. A new item
 * takes the first option of each code as its caption, so codes and captions have to be changed
 * together.
 */
import type { DevelopmentItem } from '@/api/types/processing'
import { joined } from '@/common/texts'
import type { LineCardView } from '@/documents'
import { numbered, priorities } from '../shared/order'

/** Each code travels with its caption, under the same name with "$". */
export const CODED = {
  devType: { label: '开发类型', options: numbered('仅作图', '压小样', '打大样') },
  priority: { label: '优先级', options: priorities },
  materialSource: {
    label: '素材来源',
    options: numbered('客户来样', '文件', '单图', '客户描述', '其他'),
  },
  colorStandard: { label: '对色标准', options: numbered('对显示屏', '对色样', '对潘通色') },
}

/** The codes are texts until they are picked. */
export const newItem = (): DevelopmentItem => ({
  devType: '1',
  devType$: '仅作图',
  priority: '1',
  priority$: '普通',
  materialSource: '1',
  materialSource$: '客户来样',
  colorStandard: '1',
  colorStandard$: '对显示屏',
  customerNumber: '',
  remark: '',
})

/**
 * The card's note is the stored caption `devType$`, so a pick must update the caption along with
 * the code.
 */
export const itemCard = (item: DevelopmentItem): LineCardView => ({
  title: joined('款号: ', item.number),
  note: item.devType$,
  variant: joined('布种: ', item.productName),
  quantity: joined('数量：', item.count, item.unitName),
})
