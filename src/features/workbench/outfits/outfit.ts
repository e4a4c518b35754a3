import { onScopeDispose } from 'vue'
import { $api } from '@/api'
import type { OutfitRequest } from '@/api/ai'
import { succeeded } from '@/common/request'
import { showLoading, toast } from '@/platform/dialogs'
import { defineContract } from '@/platform/navigation'

export const typeList = [
  { name: '上衣', code: 'Upper-body' },
  { name: '下装', code: 'Lower-body' },
  { name: '连衣裙', code: 'Dress' },
]

/** The outfit-change page, to its galleries and its result page. */
export const outfitPage = defineContract<{ modelObj: OutfitRequest; AIUrl(): string }>('outfitPage')

/** A gallery, to the page that shows the tapped picture large. */
export const galleryPage = defineContract<{ imgUrl(): string; handBack(): void }>('galleryPage')

export function outfitProblem({ modelUrl, clothesUrl, clothesType }: OutfitRequest) {
  if (!modelUrl) return '请输入正请上传模特图！'
  if (!clothesUrl) return '请上传商品图！'
  return clothesType ? undefined : '请选择服装类型！'
}

/**
 * Gives the function that answers the address of the generated picture. The screen takes no taps until
 * the server has answered, which can take minutes, or the user has left the page.
 */
export function useGenerator() {
  let overlay: ReturnType<typeof showLoading> | undefined
  const hide = () => overlay?.hide()
  onScopeDispose(hide)

  return async function generate(request: OutfitRequest) {
    overlay = showLoading('正在换装中……')
    const answer = await $api.ai.changeClothes.post(request).finally(hide)
    if (!succeeded(answer)) return undefined
    if (!answer.data) toast('操作失败，请稍后重试')
    return answer.data
  }
}
