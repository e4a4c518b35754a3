import type { ListQuery, PageResult } from '@/common/request'
import { post } from './entry'
import type { ModelPicture } from './types/workbench'

// prettier-ignore
export const modelPicture = {
  modelPictureList: post<ListQuery, PageResult<ModelPicture>>('read', '/bsm/modelPicture/list'),
}
