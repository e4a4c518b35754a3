import { kinds, type ProcessingKind } from '../shared/kinds'

export interface ClothKind extends ProcessingKind {
  /**
   * A face layer on base materials, always roll by roll, under one order unit. Otherwise one list of
   * lines, each with its price, dye lot, photo and rolled-up rolls.
   */
  layered: boolean
  editor: string
  productLabel: string
  productPlaceholder: string
  rollsTitle: string
}

export type ClothKindName = 'faceLayer' | 'general'

export const clothKinds: Record<ClothKindName, ClothKind> = {
  faceLayer: {
    ...kinds.faceLayer,
    layered: true,
    editor: '/sub-factory/process/sub/orderItemsPgc',
    productLabel: '底材',
    productPlaceholder: '点击这里选择或输入底材',
    rollsTitle: '用料明细',
  },
  general: {
    ...kinds.general,
    layered: false,
    editor: '/sub-factory/process/sub/orderItemsPub',
    productLabel: '底布/布种',
    productPlaceholder: '点击这里选择或输入底布/布种',
    rollsTitle: '布匹明细',
  },
}
