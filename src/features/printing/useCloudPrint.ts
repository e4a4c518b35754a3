/*
 * Lists the company's cloud printers and sends a document to the chosen one. The printer's type
 * decides the job: an image printer gets the captured picture, any other gets the fields of
 * serverJob. The source supplies these fields and can refuse, and the print is recorded only after
 * a successful answer.
 */
import { computed, onMounted, shallowRef } from 'vue'
import { $api } from '@/api'
import type { Equipment } from '@/api/equipment'
import { rowsOf, succeeded } from '@/common/request'
import { sameValue } from '@/common/values'
import { showActionSheet, toast } from '@/platform/dialogs'
import { $store } from '@/store'
import { IMAGE_PRINTER, type PrintSource } from './printSource'

export interface Capture {
  /** A JPEG data URL. */
  data: string
  /** The same picture as a local file. */
  file: string
  sheet: HTMLElement
}

export function useCloudPrint(source: PrintSource | undefined, capture: () => Capture | undefined) {
  const { companyId } = $store.globalInfo
  const printers = shallowRef<Equipment[]>([])

  onMounted(async () => {
    if (!source || !companyId) return
    const query = { companyId, types: source.printerTypes, pageSize: 100 }
    printers.value = await rowsOf($api.equipment.list.post(query))
  })

  /** Gives the request, or the reason why there is none. */
  function send(document: PrintSource, printer: Equipment | undefined) {
    // The document's own refusal is reported before a missing printer.
    const refusal = document.refusal?.()
    if (refusal || !printer) return refusal ?? '请先选择云打印机'

    const target = { companyId, equipmentId: printer.id }
    if (!sameValue(printer.type, IMAGE_PRINTER)) {
      return $api.template.cloudPrint.post({ ...target, ...document.serverJob() }, true)
    }
    // Taken only for image printers, so the others can print while there is no capture yet.
    const image = capture()
    if (!image) return '正在加载单据'
    const picture = { orientation: 1, copies: 1, imageBase64: image.data }
    const job = { ...target, ...picture, ...document.imageJob(image.sheet) }
    return $api.template.cloudPrintImg.post(job, true)
  }

  async function cloudPrint() {
    const names = printers.value.map((printer) => printer.name)
    // A single printer is used without asking; an undefined index sends nothing.
    const index = names.length === 1 ? 0 : await showActionSheet(names, '请选择打印机')
    if (!source || index === undefined) return

    const request = send(source, printers.value[index])
    // Text is a reason to show, anything else is a request already under way.
    if (typeof request === 'string') return toast(request, 1000)
    const answer = await request
    // Without success nothing is recorded.
    if (!succeeded(answer)) return
    toast(answer.data, 1000)
    void source.record?.('cloud')
  }

  return { hasPrinters: computed(() => printers.value.length > 0), cloudPrint }
}
