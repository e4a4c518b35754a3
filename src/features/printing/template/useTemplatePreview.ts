/*
 * Loads the templates for a document, selects one and has the server render it as HTML. Control
 * runs from getTemplateList through choose to getPrintPreview, and a changed switch renders again
 * with the shared options. Since requests can overlap, each takes a turn and only the latest may
 * change the page or the state.
 */
import { reactive, ref, shallowRef } from 'vue'
import { $api } from '@/api'
import type { Template } from '@/api/template'
import { createTurns } from '@/common/async'
import { PrintDocumentType } from '@/common/contracts/print'
import { dataOf } from '@/common/request'
import { sameValue, type Id } from '@/common/values'
import { toast } from '@/platform/dialogs'
import { storage } from '@/platform/storage'
import { $store } from '@/store'
import type { PrintedDocument } from '../printRequest'
import { FIRST_PAPER, paperOf, type Paper } from './paper'
import { previewBody, rememberOption, restoreOptions, type OptionName } from './printOptions'

/** The templates of a document's kind, the choices made, and the page that the server renders. */
export function useTemplatePreview(request: PrintedDocument) {
  const { companyId } = $store.globalInfo
  const storageKey = `defaultTemplateId${request.orderType}`
  const turns = createTurns()

  const templates = shallowRef<Template[]>([])
  const templateId = ref<Id>()
  const options = reactive(restoreOptions())
  const rendered = shallowRef<{ html: string; paper: Paper }>()
  /** How often a page has been laid out since prices were last hidden. */
  const revision = ref(0)
  const state = ref<'loading' | 'empty' | 'failed'>('empty')

  async function getPrintPreview() {
    if (templateId.value === undefined) return
    // Stored before rendering, so the choice is remembered even if the preview fails.
    storage.set(storageKey, templateId.value)
    // If two switches are changed quickly and the first request answers last, its isLatest() is
    // false and its page is dropped.
    const isLatest = turns.take()
    const body = { templateId: templateId.value, ...previewBody(request, options) }
    state.value = 'loading'
    try {
      const html = await $api.template.getTemplateHtml.post(body, true)
      if (!isLatest()) return
      if (html) {
        rendered.value = { html, paper: paperOf(html, rendered.value?.paper ?? FIRST_PAPER) }
      } else {
        state.value = 'failed'
        toast('票据预览加载失败')
      }
    } catch (error) {
      // An overtaken request leaves the state to the newer one, but its error still reaches the
      // caller.
      if (isLatest()) state.value = 'failed'
      throw error
    }
  }

  function choose(id: Id | undefined) {
    templateId.value = id
    return getPrintPreview()
  }

  async function getTemplateList() {
    if (!companyId) return
    const isPayment = sameValue(request.orderType, PrintDocumentType.payment)
    // Payments are printed with the receipt templates.
    const type = isPayment ? PrintDocumentType.receipt : request.orderType
    state.value = 'loading'
    const list = await dataOf(
      $api.template.list.post({ companyId, type, isFindCommon: 1, pageSize: 100 }),
    ).catch((error) => {
      state.value = 'failed'
      throw error
    })
    // Lasts only if the list has no template: with one, choose sets "loading" again before it
    // first waits.
    state.value = 'empty'
    // Must come before choose, because the first preview already sends this option.
    options.setTotalDebt = sameValue(list?.printShowLastDebt, 1)
    templates.value = list?.data ?? []
    const remembered = templates.value.find(({ id }) => sameValue(id, storage.get(storageKey)))
    // A remembered template that is no longer listed gives way to the first one. An empty list
    // passes undefined, and nothing is rendered.
    await choose((remembered ?? templates.value[0])?.id)
  }

  function checkChange(name: OptionName, on: boolean) {
    options[name] = on
    rememberOption(name, on)
    if (name === 'showMoney' && !on) {
      // No picture with prices goes out any more.
      rendered.value = undefined
      revision.value = 0
    }
    // This one is the company's setting, for everybody.
    if (name === 'setTotalDebt') {
      // Not awaited, as the preview below sends the new value itself.
      void $api.company.update.post({ id: companyId, printShowLastDebt: on ? 1 : 0 })
    }
    return getPrintPreview()
  }

  return {
    templates,
    templateId,
    options,
    rendered,
    revision,
    state,
    getTemplateList,
    choose,
    checkChange,
  }
}
